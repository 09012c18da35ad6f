import { room } from '.'
import { Refusal } from '../server/answer'
import { activities, activityBy, prize, stageOf, type Activity, type Prize } from './activities'
import { dayFrom, hoursAfter, stamp } from './calendar'
import { orders, type Line } from './orders'
import { costFor } from './orders/order'
import { people, type Member } from './people'

/** Something won, on its way to the winner. */
export interface Winning extends Pick<Prize, 'prizeName' | 'prizeImageUrl' | 'prizeType'> {
  id: number
  peopleId: number
  activityId: number
  activityName: string
  /** -1 can't be claimed yet, 0 waits, 1 claimed or given out, 2 sent, 3 too late */
  receiveStatus: -1 | 0 | 1 | 2 | 3
  /** 2: cancelled */
  auditStatus: 0 | 1 | 2
  /** 3 the winner claims it, 1 it is given out at a certain time, 0 without being asked for */
  provideWay: 0 | 1 | 3
  winningTime: string
  receiveStartTime: string
  receiveEndTime: string
  receiveTime: string
  sendTime: string
  updateDate: string
  provideTime: string
  exceedReceiveEndTimeFlag: boolean
  refuseReason: string
  /** through whose link the winner came */
  sharePeopleId: number | null
  /** where it goes */
  line: Line | null
  realName: string
  /** who gets the money */
  cash: Cash | null
}
export interface Cash {
  realName: string
  idNo: string
  bankCardNo: string
  bankName: string
  bankPhone: string
}

export type Running = Pick<Activity, 'startTime' | 'endTime'>
/** Whether somebody became a member in that time, and still is one. */
export const cameDuring = ({ applyTime, level }: Member, { startTime, endTime }: Running) => Boolean(level) && applyTime >= startTime && applyTime <= endTime

/** Draws of all activities, and what was won by them. */
export const winnings = room((world) => {
  const all: Winning[] = []
  let newest = 9000
  const spent = new Map<string, number>()
  const granted = new Map<string, number>()
  const told = new Map<string, number>()
  const sharers = new Map<string, number>()
  const key = (peopleId: number, activityId: number) => `${peopleId} ${activityId}`
  /** how the next draws end, by the prize's name */
  const next: string[] = []
  let draws = 0

  function add(peopleId: number, activityId: number, won: Prize, given: Partial<Winning> = {}): Winning {
    const later = won.prizeType === 2
    const { activityName, endTime } = activityBy(world, activityId)
    const one: Winning = {
      id: ++newest, peopleId, activityId, activityName,
      prizeName: won.prizeName, prizeImageUrl: won.prizeImageUrl, prizeType: won.prizeType,
      receiveStatus: 0, auditStatus: 0, provideWay: later ? 0 : 3, winningTime: stamp(world.now()),
      receiveStartTime: '', receiveEndTime: later ? '' : stamp(dayFrom(world, 7, '23:59:59')), receiveTime: '', sendTime: '', updateDate: '', provideTime: later ? stamp(hoursAfter(endTime, 34)) : '',
      exceedReceiveEndTimeFlag: false, refuseReason: '', sharePeopleId: sharers.get(key(peopleId, activityId)) ?? null, line: null, realName: '', cash: null, ...given,
    }
    all.unshift(one)
    return one
  }

  // somebody with a prize in every state
  const at = (days: number, time = '10:20') => stamp(dayFrom(world, days, time))
  function own(activityId: number, winningTime: string, name: string, type: Prize['prizeType'], given: Partial<Winning>, peopleId = 10000002) {
    add(peopleId, activityId, prize(name, type), { winningTime, ...given })
    // each took one of the draws that there are for the whole time
    const drawn = key(peopleId, activityId)
    if (!activityBy(world, activityId).ladder?.daily) spent.set(drawn, (spent.get(drawn) ?? 0) + 1)
  }
  const home: Line = { address: '浙江省杭州市余杭区良渚街道玉鸟路8号2幢301室', receiverName: '林晓芸', receiverPhone: '13810000002', goodsPieces: 1 }
  own(57, at(-24, '08:52'), '芒果1箱', 1, { receiveStatus: 3, receiveEndTime: at(-17, '23:59:59'), exceedReceiveEndTimeFlag: true })
  own(57, at(-23, '12:40'), '现金66元', 4, { auditStatus: 2, updateDate: at(-21, '15:06'), refuseReason: '银行卡号与姓名不一致，请联系客服重新登记。' })
  own(57, at(-21, '19:17'), '水果礼包', 2, { receiveStatus: 1, receiveEndTime: '', receiveTime: at(-15), auditStatus: 1, provideWay: 0 })
  own(57, at(-19, '21:33'), '蜜瓜1箱', 1, { receiveStatus: 2, receiveTime: at(-18, '09:05'), sendTime: at(-17, '16:30'), line: home })
  own(58, at(-14, '13:28'), '现金188元', 4, { receiveStatus: 1, receiveTime: at(-13, '11:02'), cash: { realName: '林晓芸', idNo: '33019919860314002X', bankCardNo: '6228482320004417028', bankName: '中国农业银行杭州文一路支行', bankPhone: '13810000002' } })
  own(58, at(-6, '20:45'), '水果礼盒', 1, { receiveStatus: -1, receiveStartTime: at(3, '00:00'), receiveEndTime: at(10, '23:59:59') })
  own(52, at(-4, '11:36'), '神秘礼盒', 2, { receiveEndTime: '', provideWay: 1, provideTime: at(2) })
  own(52, at(-2, '18:09'), '葡萄1箱', 1, { receiveStatus: 1, receiveTime: at(-1, '12:15'), line: home })
  own(53, at(-2, '21:54'), '荣誉奖杯', 5, { receiveEndTime: at(5, '23:59:59') })
  own(57, at(-17, '20:11'), '粽子礼盒', 1, { receiveEndTime: at(5, '23:59:59') })
  own(57, at(-16, '22:26'), '现金88元', 4, { receiveEndTime: at(5, '23:59:59') })
  // two who came by a link of that member
  add(10000003, 57, prize('柠檬1箱', 1), { winningTime: at(-18, '14:47'), receiveEndTime: at(4), sharePeopleId: 10000002 })
  add(10000005, 57, prize('芒果1箱', 1), { winningTime: at(-17, '09:38'), receiveEndTime: at(4), sharePeopleId: 10000002 })
  // others had luck, too
  for (const { id, free, startTime, prizes } of activities(world))
    if (free && startTime < at(0, '00:00'))
      prizes.filter(({ prizeType }) => prizeType !== 3).forEach(({ prizeName, prizeType }, i) => own(id, stamp(hoursAfter(startTime, 10.3 + 25 * i)), prizeName, prizeType, {}, 10000107 + 3 * i))
  all.sort((a, b) => b.winningTime.localeCompare(a.winningTime))

  /** what counts towards further draws */
  function progress(peopleId: number, activity: Activity): number {
    const { ladder, goodsIds, startTime, endTime } = activity
    if (!ladder) return 0
    // the last day still counts once it is over
    const since = ladder.daily ? [stamp(world.now()), endTime].sort()[0]!.slice(0, 10) : startTime
    if (ladder.dimension === 7) return people(world).referredBy(peopleId).filter((one) => cameDuring(one, activity)).length
    const team = [3, 4].includes(ladder.dimension)
    const ofTeam = new Set(team ? people(world).team(peopleId).map((one) => one.peopleId) : [peopleId])
    return orders(world).all()
      .filter((one) => one.payment && one.payment.time >= since && one.payment.time <= endTime && one.stage !== 'refunded' && ofTeam.has(one.chain[0]!) && goodsIds.includes(one.goodsId))
      .reduce((sum, one) => sum + (ladder.dimension % 2 ? one.goodsPieces : costFor(world, one, peopleId)), 0)
  }
  const earned = (peopleId: number, activity: Activity) => {
    const reached = progress(peopleId, activity)
    return (activity.ladder?.tiers ?? []).filter(({ condition }) => reached >= condition).reduce((sum, tier) => sum + tier.lotteryNumber, 0)
  }
  const left = (peopleId: number, activity: Activity) => {
    const at = key(peopleId, activity.id)
    return Math.max(0, activity.free + earned(peopleId, activity) + (granted.get(at) ?? 0) - (spent.get(at) ?? 0))
  }

  /** when it reaches a winner who has nothing more to do for it: on its day, or once the money is sent */
  const dueTime = ({ provideWay, provideTime, cash, receiveTime }: Winning) =>
    provideWay === 3 ? cash && stamp(hoursAfter(receiveTime, 30)) : provideTime

  function letTimePass() {
    const now = stamp(world.now())
    for (const one of all) {
      if (one.receiveStatus === -1 && one.receiveStartTime <= now) one.receiveStatus = 0
      const due = one.receiveStatus === 0 && one.auditStatus !== 2 && dueTime(one)
      if (due && due <= now) Object.assign(one, { receiveStatus: 1, receiveTime: due, auditStatus: 1 })
      if (one.line && one.receiveStatus === 1 && one.auditStatus !== 2 && hoursAfter(one.receiveTime, 30) <= world.now())
        Object.assign(one, { receiveStatus: 2, sendTime: stamp(hoursAfter(one.receiveTime, 30)) })
      if (one.receiveStatus === 0 && one.provideWay === 3 && !one.receiveTime && one.receiveEndTime < now)
        Object.assign(one, { receiveStatus: 3, exceedReceiveEndTimeFlag: true })
    }
  }

  return {
    /** newest first */
    all() {
      letTimePass()
      return all
    },
    add,
    /** The next draw ends with this prize: `winnings.next('现金88元')`. Otherwise they take turns. */
    next: (...names: string[]) => void next.push(...names),
    progress,
    left,
    /** further draws, earned elsewhere: by a quiz */
    grant: (peopleId: number, activityId: number, draws = 1) => void granted.set(key(peopleId, activityId), (granted.get(key(peopleId, activityId)) ?? 0) + draws),
    /** who came to an activity through whose link */
    sharerOf: (peopleId: number, activityId: number) => sharers.get(key(peopleId, activityId)),
    comesThrough: (peopleId: number, activityId: number, sharer: number) => void sharers.set(key(peopleId, activityId), sharer),
    /** draws earned since this was last asked */
    freshlyEarned(peopleId: number, activity: Activity): number {
      const at = key(peopleId, activity.id)
      const total = earned(peopleId, activity) + (granted.get(at) ?? 0)
      // whoever has used some knew of them
      const before = Math.max(told.get(at) ?? 0, (spent.get(at) ?? 0) - activity.free)
      // who gives goods back and buys them again has made those draws
      told.set(at, Math.max(before, total))
      return Math.max(0, total - before)
    },
    draw(peopleId: number, activity: Activity): Prize {
      if (stageOf(world, activity) !== 1) throw new Refusal('E003', stageOf(world, activity) ? '活动已结束' : '活动未开始')
      if (left(peopleId, activity) < 1) throw new Refusal('E004', '暂无抽奖次数')
      const at = key(peopleId, activity.id)
      spent.set(at, (spent.get(at) ?? 0) + 1)
      const named = next.shift()
      const won = activity.prizes.find((one) => one.prizeName === named) ?? activity.prizes[draws++ % activity.prizes.length]!
      if (won.prizeType !== 3) add(peopleId, activity.id, won)
      return won
    },
    /** refuses a prize that is somebody else's: only the winner gets it, or whose link they came by */
    get(peopleId: number, id: unknown): Winning {
      letTimePass()
      const found = all.find((one) => one.id === Number(id) && [one.peopleId, one.sharePeopleId].includes(peopleId))
      if (!found) throw new Refusal('E005', '中奖记录不存在')
      return found
    },
  }
})
