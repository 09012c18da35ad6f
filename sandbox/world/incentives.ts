import { room } from '.'
import { activityBy, prize, type Activity, type Prize } from './activities'
import { beginning } from './beginning'
import { dayOf, hoursAfter, stamp } from './calendar'
import { groupsBy } from './orders/groups'
import { people, type Member } from './people'
import { rankings } from './rankings'
import { salesLines } from './sales'
import { cameDuring, winnings, type Running } from './winnings'

interface TierRule extends Prize {
  condition?: number
  conditionMax?: number
  places?: [number, number]
  balance?: number | null
}
interface TaskRule {
  taskType: 1 | 2
  examineTarget: 1 | 2
  incrWay: 1 | 2 | 3 | 4
  cycleNumber?: number
  thresholdIndex?: number
  tiers: TierRule[]
}

const tier = (condition: number, name: string, balance: number | null = null, more: Partial<TierRule> = {}): TierRule => ({ ...prize(name, name.startsWith('现金') ? 4 : 1, 60), condition, balance, ...more })
const place = (from: number, to: number, name: string): TierRule => ({ ...prize(name, 1, 100), places: [from, to] })
const range = (condition: number, conditionMax: number, name: string) => tier(condition, name, null, { conditionMax })

const places = [place(1, 1, '鲜果礼盒'), place(2, 3, '秦岭土蜂蜜2罐'), place(4, 10, '水蜜桃1箱')]
const rules: Record<number, TaskRule[]> = {
  51: [
    { taskType: 1, examineTarget: 1, incrWay: 2, tiers: [tier(10, '水蜜桃1箱', 86), tier(20, '现金红包88元'), tier(30, '蜂蜜1罐', 0)] },
    { taskType: 2, examineTarget: 1, incrWay: 2, thresholdIndex: 5, tiers: places },
    { taskType: 2, examineTarget: 2, incrWay: 2, tiers: places },
  ],
  50: [
    { taskType: 1, examineTarget: 1, incrWay: 1, cycleNumber: 3, tiers: [tier(50, '樱桃2斤', 300)] },
    { taskType: 1, examineTarget: 2, incrWay: 3, tiers: [tier(100, '水蜜桃1箱'), tier(200, '鲜果礼盒')] },
  ],
  // ends in winter
  59: [
    { taskType: 1, examineTarget: 1, incrWay: 4, tiers: [range(1, 2, '苹果1箱'), range(3, 5, '蜂蜜1罐'), range(6, 9, '现金红包88元'), range(10, 9999, '鲜果礼盒')] },
    { taskType: 2, examineTarget: 1, incrWay: 4, thresholdIndex: 1, tiers: [...places.slice(0, 2), place(4, 10, '苹果1箱')] },
  ],
  54: [{ taskType: 1, examineTarget: 1, incrWay: 2, tiers: [tier(1, '水蜜桃1箱'), tier(5, '鲜果礼盒')] }],
}

/** What members are rewarded for: sums of what was sold, or who was brought in, while the activity runs. */
export const incentives = room((world) => {
  const told = new Set<number>()
  const isForSales = ({ dimension }: Activity) => dimension === 1
  const lastDayOf = ({ endTime }: Running) => [endTime.slice(0, 10), dayOf(world.now())].sort()[0]!

  /** who came by a member during an activity: those who have sold something by its end count, the others wait for a first order */
  function recruitsDuring(time: Running) {
    const recruits = people(world).all().filter((one) => cameDuring(one, time))
    const lines = salesLines(world, { from: time.startTime.slice(0, 10), to: lastDayOf(time), sellers: new Set(recruits.map((one) => one.peopleId)) })
    /** when each of them sold for the first time */
    const sold = new Map(lines.filter((one) => !one.refunded).reverse().map((one) => [one.chain[0]!, one.commitTime]))
    const brought = (peopleId: number, counts: boolean) => recruits.filter((one) => one.referrerId === peopleId && sold.has(one.peopleId) === counts)
    return { valid: (peopleId: number) => brought(peopleId, true), waiting: (peopleId: number) => brought(peopleId, false), countsSince: (one: Member) => sold.get(one.peopleId) }
  }

  function standings(activity: Activity, teams: boolean) {
    if (isForSales(activity)) return rankings(world).sales({ from: activity.startTime.slice(0, 10), to: lastDayOf(activity), teams, ...(activity.goodsIds.length && { goodsIds: activity.goodsIds }) })
    const { valid } = recruitsDuring(activity)
    const { levels } = activity
    return people(world).all().filter(({ level }) => level && (!levels || levels.includes(level)))
      .map((one) => ({ peopleId: one.peopleId, nickName: one.nickName, headImageUrl: one.headImageUrl, rank: 0, score: valid(one.peopleId).length }))
      .filter(({ score }) => score).sort((a, b) => b.score - a.score || a.peopleId - b.peopleId).map((one, i) => ({ ...one, rank: i + 1 }))
  }
  /** how many of a prize have gone to somebody by now */
  function givenOut(activity: Activity, { examineTarget, incrWay, cycleNumber = 1 }: TaskRule, { condition = 1 }: TierRule) {
    const times = (score: number) => (incrWay === 1 ? Math.min(cycleNumber, Math.floor(score / condition)) : Number(score >= condition))
    return standings(activity, examineTarget === 2).reduce((count, { score }) => count + times(score), 0)
  }
  const ownOf = (peopleId: number, activity: Activity, teams: boolean) => standings(activity, teams).find((one) => one.peopleId === peopleId)

  /** What somebody has won by now: tiers count at once, all else when the activity is over. */
  function earned(peopleId: number, activity: Activity): TierRule[] {
    const isOver = activity.endTime < stamp(world.now())
    return (rules[activity.id] ?? []).flatMap(({ taskType, examineTarget, incrWay, cycleNumber = 1, thresholdIndex = 0, tiers }) => {
      if (!isOver && (taskType !== 1 || incrWay !== 2)) return []
      const { score = 0, rank = 0 } = ownOf(peopleId, activity, examineTarget === 2) ?? {}
      if (taskType === 2) return score < thresholdIndex ? [] : tiers.filter(({ places: [first, last] = [1, 0] }) => rank >= first && rank <= last)
      const reached = tiers.filter(({ condition = 0 }) => score >= condition)
      if (incrWay === 1) return Array.from({ length: Math.min(cycleNumber, Math.floor(score / (tiers[0]!.condition ?? 1))) }, () => tiers[0]!)
      return incrWay === 2 ? reached : reached.slice(-1)
    }).filter(({ balance }) => balance !== 0)
  }
  /** prizes that were won since the last look */
  function giveOut(peopleId: number, activity: Activity) {
    const known = winnings(world).all().filter((one) => one.peopleId === peopleId && one.activityId === activity.id && one.auditStatus !== 2)
    for (const one of earned(peopleId, activity)) {
      const at = known.findIndex(({ prizeName }) => prizeName === one.prizeName)
      if (at >= 0) known.splice(at, 1)
      // what was won before this world began has been received
      else if (activity.endTime < beginning(world).at) told.add(winnings(world).add(peopleId, activity.id, one, { winningTime: activity.endTime, provideWay: 0, receiveStatus: 1, receiveEndTime: '' }).id)
      else {
        // whenever somebody looks, they have the same time for it
        const receiveEndTime = stamp(hoursAfter(activity.endTime, 10 * 24))
        winnings(world).add(peopleId, activity.id, one, { receiveEndTime, ...(activity.endTime < stamp(world.now()) && { winningTime: activity.endTime }) })
      }
    }
  }
  const wonBy = (peopleId: number, activityId: number, name: string) =>
    winnings(world).all().find((one) => one.peopleId === peopleId && one.activityId === activityId && one.prizeName === name && one.auditStatus !== 2)

  return {
    standings,
    recruitsDuring,
    rulesOf: (activityId: unknown) => rules[Number(activityId)] ?? [],
    tasksFor(peopleId: number, activityId: unknown) {
      const activity = activityBy(world, activityId)
      giveOut(peopleId, activity)
      return this.rulesOf(activityId).map((task, i) => {
        const { tiers, incrWay, examineTarget } = task
        const own = ownOf(peopleId, activity, examineTarget === 2)
        const reached = own?.score ?? 0
        const next = tiers.find(({ condition = 0 }) => condition > reached)?.condition ?? null
        const top = tiers.filter(({ condition = 0 }) => condition && condition <= reached).at(-1)?.condition ?? null
        const step = tiers[0]?.condition ?? 1
        return {
          id: 10 * Number(activityId) + i, taskType: task.taskType, examineTarget, incrWay, cycleNumber: task.cycleNumber ?? null, thresholdIndex: task.thresholdIndex ?? null,
          taskDetailMap: {
            ...(isForSales(activity) ? { sale: reached, nextSale: next } : { attractInvestment: reached, nextAttractInvestment: next, minAttractInvestment: next ? next - reached : 0 }),
            prizeNum: incrWay === 1 ? Math.min(task.cycleNumber ?? Infinity, Math.floor(reached / step)) : null,
            condition: top, conditions: incrWay === 1 ? [0, 1, 2, 3].map((times) => times * step) : null, ranking: own?.rank ?? null,
            taskRulesDetail: tiers.map(({ places: [startRanking, endRanking] = [null, null], ...one }) =>
              ({ ...one, balance: one.balance && Math.max(1, one.balance - givenOut(activity, task, one)), startRanking, endRanking, lotteryWinningRecordId: wonBy(peopleId, Number(activityId), one.prizeName)?.id ?? null })),
          },
        }
      })
    },
    /** what was won in all of them, also by who doesn't look */
    settle(peopleId: number) {
      for (const id of Object.keys(rules)) giveOut(peopleId, activityBy(world, id))
    },
    /** prizes that the winner hasn't been told of */
    fresh(peopleId: number, activityId: unknown) {
      giveOut(peopleId, activityBy(world, activityId))
      const news = winnings(world).all().filter((one) => one.peopleId === peopleId && one.activityId === Number(activityId) && one.auditStatus !== 2 && !told.has(one.id))
      for (const { id } of news) told.add(id)
      return [...groupsBy(news, ({ prizeName }) => prizeName)].map(([prizeName, all]) => ({ prizeName, prizeCount: all.length }))
    },
  }
})
