import type { Incentive, IncentiveRanking, Kind, Task } from './api'

/** A piece of a sentence: plain, a figure, or the next aim. */
export type Piece = string | { value: string } | { aim: string }

/** Sales are told in the activity's unit and its own words, new members in people. */
export interface Telling extends Pick<Incentive, 'coefficientUnit' | 'placeOrderFlag'> {
  kind: Kind
}

const value = (words: string): Piece => ({ value: words })
const aim = (words: string): Piece => ({ aim: words })

function words({ kind, coefficientUnit, placeOrderFlag }: Telling) {
  if (kind === 'sales') return { unit: coefficientUnit, done: '销售', verb: '销售' }
  return { unit: '人', done: placeOrderFlag ? '完成有效掌柜' : '招商', verb: placeOrderFlag ? '完成' : '招商' }
}

/** "您已销售 126件" */
function opening(task: Task, telling: Telling): Piece[] {
  const { unit, done } = words(telling)
  const who = telling.kind === 'recruits' ? '' : task.examineTarget === 2 ? '您带领团队' : '您'
  return [`${who}已${done}`, value(`${task.reached}${unit}`), '，']
}

export function titleOf({ taskType, examineTarget, incrWay }: Task, { kind, placeOrderFlag }: Telling): string {
  const isRanking = taskType === 2
  if (kind === 'sales') return `${examineTarget === 1 ? '个销' : '团销'}${isRanking ? '排行' : '任务'}奖励`
  const whose = `${examineTarget === 1 ? '个人' : '团队'}${placeOrderFlag ? '活动' : '招商'}`
  return isRanking ? `${whose}排行${incrWay === 4 ? '' : '奖励'}` : `${whose}奖励`
}

/** How far the member is, and what comes next: line by line. */
export function progressOf(task: Task, telling: Telling): Piece[][] {
  const { unit, done } = words(telling)
  const { reached, incrWay, examineTarget, next, prizeNum, cycleNumber, condition, tiers } = task
  const begins = opening(task, telling)
  if (telling.kind === 'recruits' && reached <= 0) return [[`暂无${done === '招商' ? '招商' : '有效掌柜'}数据哦，努力冲刺奖励吧！`]]

  if (incrWay === 1) {
    const getsMore = examineTarget === 1 ? cycleNumber === undefined || (prizeNum ?? 0) < cycleNumber : prizeNum !== undefined
    return [getsMore ? [...begins, '获得', value(`${prizeNum ?? 0}件`), '奖品'] : [...begins, '已获得全部奖品']]
  }
  if (incrWay === 2) return [next ? [...begins, '达到', aim(`${next}${unit}`), '，获得对应奖品'] : [...begins, '已获得全部奖品']]

  if (reached <= 0) return [[`${examineTarget === 2 ? '您的团队' : '您'}还没有销售数据哦，努力冲刺奖励吧！`]]
  const highest = tiers.at(-1)?.condition
  const isHighest = condition !== undefined && condition === highest
  return [
    [...begins, ...(isHighest ? ['预计获得最高奖励！'] : ['预计获得', value(`${condition ?? '?'}${unit}`), '对应奖励，'])],
    ...(isHighest ? [] : [['继续努力冲刺下一档！']]),
    ['奖励不重复获得'],
  ]
}

/** What each step takes, and how often. */
export function stepNote({ tiers, cycleNumber }: Task, telling: Telling): Piece[] {
  const { unit, verb } = words(telling)
  return [`每${verb}`, aim(`${tiers[0]?.condition ?? 0}${unit}`), '，获得', aim('1件'), '奖品，', cycleNumber ? `最多获得${cycleNumber}件奖品` : '奖品数量上不封顶']
}

/** The two lines above a scale of ranges. */
export function rangeNews({ reached, missing }: Task, telling: Telling): Piece[][] {
  const { done } = words(telling)
  const first = [`已${done}`, value(`${reached}人`)]
  if (reached > 0 && missing <= 0) return [first, ['预计获得最高价值奖励！']]
  return [first, reached > 0 ? [`再${done}`, aim(`${missing}人`), '，可获得更高价值奖品！'] : ['达到', aim(`${missing}人`), '，获得对应奖品']]
}

/** Where the member stands in a ranking. Under a tab, which names it, the sentence is shorter. */
export function placeNews(task: Task, telling: Telling, underTab: boolean): Piece[] {
  const isShort = telling.kind === 'recruits' && (underTab || task.incrWay === 4)
  return [...opening(task, telling), ...(task.ranking ? [isShort ? '现在是' : '您现在是', value(`第${task.ranking}名`)] : ['未进入排名']), '，继续加油！']
}
export function placeNote({ thresholdIndex, incrWay }: Task, telling: Telling): Piece[] {
  const { unit, done, verb } = words(telling)
  const ending = telling.kind === 'recruits' && incrWay === 4 ? '以上可进入排名获得对应奖品' : '以上且进入排名可获得对应奖品'
  if (thresholdIndex > 0) return [`总${verb}`, aim(`${thresholdIndex}${unit}`), ending]
  if (telling.kind === 'sales') return ['总销售件数进入排名可获得对应奖品']
  return [`${telling.placeOrderFlag ? done : `总${done}`}人数进入排名可获得对应奖品`]
}

/** What the member's own place means for the prize. */
export function standingOf({ own, lastRanking, thresholdIndex }: IncentiveRanking): string {
  if (!own || !lastRanking || own.ranking <= 0) return '未上榜，暂未获得奖励'
  const wins = own.ranking <= lastRanking && own.score >= thresholdIndex
  return `第${own.ranking}名，${wins ? '保持排名获得奖励' : '暂未获得奖励'}`
}
