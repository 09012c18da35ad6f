import { expect, test } from 'vitest'
import type { IncentiveRanking, Task } from './api'
import { stepsOf } from './progress'
import { placeNews, placeNote, progressOf, rangeNews, standingOf, titleOf, type Piece, type Telling } from './wording'

const said = (lines: Piece[][]) => lines.map((line) => line.map((piece) => (typeof piece === 'string' ? piece : Object.values(piece)[0])).join('')).join('|')
const task = (given: Partial<Task>): Task =>
  ({ id: 1, taskType: 1, examineTarget: 1, incrWay: 2, thresholdIndex: 0, reached: 5, missing: 0, conditions: [], tiers: [10, 20, 30].map((condition) => ({ condition })), ...given }) as Task
const sales: Telling = { kind: 'sales', coefficientUnit: '件', placeOrderFlag: false }
const recruits: Telling = { kind: 'recruits', coefficientUnit: '', placeOrderFlag: false }
const buyers: Telling = { ...recruits, placeOrderFlag: true }

test.each<[Partial<Task>, Telling, string]>([
  [{ next: 10 }, sales, '您已销售5件，达到10件，获得对应奖品'],
  [{ examineTarget: 2 }, sales, '您带领团队已销售5件，已获得全部奖品'],
  [{ incrWay: 1, prizeNum: 3, cycleNumber: 3 }, sales, '您已销售5件，已获得全部奖品'],
  [{ incrWay: 1, prizeNum: 0, examineTarget: 2 }, sales, '您带领团队已销售5件，获得0件奖品'],
  [{ incrWay: 3 }, sales, '您已销售5件，预计获得?件对应奖励，|继续努力冲刺下一档！|奖励不重复获得'],
  [{ incrWay: 3, reached: 30, condition: 30 }, sales, '您已销售30件，预计获得最高奖励！|奖励不重复获得'],
  [{ incrWay: 3, reached: 0 }, sales, '您还没有销售数据哦，努力冲刺奖励吧！'],
  [{ next: 10 }, recruits, '已招商5人，达到10人，获得对应奖品'],
  [{ reached: 0 }, buyers, '暂无有效掌柜数据哦，努力冲刺奖励吧！'],
])('progress %j', (given, telling, words) => expect(said(progressOf(task(given), telling))).toBe(words))

test('ranges tell what is missing to a better prize', () => {
  expect(said(rangeNews(task({ reached: 0, missing: 10 }), recruits))).toBe('已招商0人|达到10人，获得对应奖品')
  expect(said(rangeNews(task({ reached: 12, missing: 8 }), buyers))).toBe('已完成有效掌柜12人|再完成有效掌柜8人，可获得更高价值奖品！')
  expect(said(rangeNews(task({ reached: 50, missing: 0 }), recruits))).toBe('已招商50人|预计获得最高价值奖励！')
})

test('rankings have their own titles, sentences and thresholds', () => {
  const ranking = task({ taskType: 2, ranking: 3, thresholdIndex: 50 })
  expect([titleOf(ranking, sales), titleOf({ ...ranking, examineTarget: 2 }, buyers), titleOf({ ...ranking, incrWay: 4 }, recruits)]).toEqual(['个销排行奖励', '团队活动排行奖励', '个人招商排行'])
  expect(said([placeNews(ranking, sales, true), placeNote(ranking, sales)])).toBe('您已销售5件，您现在是第3名，继续加油！|总销售50件以上且进入排名可获得对应奖品')
  expect(said([placeNews({ ...ranking, ranking: undefined }, recruits, false), placeNote({ ...ranking, thresholdIndex: 0 }, buyers)])).toBe('已招商5人，未进入排名，继续加油！|完成有效掌柜人数进入排名可获得对应奖品')
})

test.each([
  [3, 60, '第3名，保持排名获得奖励'], [3, 40, '第3名，暂未获得奖励'], [12, 60, '第12名，暂未获得奖励'], [0, 0, '未上榜，暂未获得奖励'],
])(
  'place %i with %i', (ranking, score, words) =>
    expect(standingOf({ own: { ranking, score, headImageUrl: '', nickname: '林' }, lastRanking: 10, thresholdIndex: 50 } as IncentiveRanking)).toBe(words))

test.each([[5, -0.5], [10, 0], [15, 0.5], [20, 1], [30, 2], [99, 2]])('%i lies at %f among 10, 20, 30', (reached, steps) => expect(stepsOf(reached, [10, 20, 30])).toBe(steps))
