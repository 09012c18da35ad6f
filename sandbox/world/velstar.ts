import { room } from '.'
import { Refusal } from '../server/answer'
import { afterSales } from './aftersale/store'
import { dayOf, stamp, yearAfter } from './calendar'
import { ledger, sum } from './money'
import type { Entry } from './money/bookings'
import { groupsBy } from './orders/groups'
import { people } from './people'

/** Kinds of change, by the server's number. */
export const kinds = { 0: '订单抵扣', 1: '退款返还', 2: '系统赠送', 3: 'Velstar转赠', 5: 'PK奖励', 7: '到期' } as const
const kindOf = ({ what }: Entry): keyof typeof kinds =>
  what === 'pay' ? 0 : what === 'refund' ? 1 : what === 'transfer' ? 3 : what === 'reward' ? 5 : what === 'expiry' ? 7 : 2

/** Points: what the ledger says about them, in the words of the server. */
export const velstar = room((world) => {
  const of = (peopleId: number) => ledger(world).of(peopleId, 'stars')
  /** last entry that each member was told of */
  const told = new Map<number, number>()
  const news = (peopleId: number) => {
    const since = told.get(peopleId) ?? of(peopleId).filter((one) => one.what === 'opening').at(-1)?.id ?? 0
    return of(peopleId).filter((one) => one.id > since && one.amount > 0 && ['reward', 'transfer'].includes(one.what))
  }
  const total = (some: { amount: number }[]) => sum(...some.map((one) => one.amount))
  /** Payments less what has come back of them; those of which nothing is left are no payments. */
  function keptBy(entries: Entry[], kept: boolean) {
    const back = groupsBy(entries.filter((one) => kept && one.what === 'refund'), (one) => one.orderNo)
    return entries.map((one) => {
      const returned = one.what === 'pay' ? total(back.get(one.orderNo) ?? []) : 0
      return { ...one, amount: sum(one.amount, returned), back: returned }
    }).filter((one) => one.amount)
  }

  return {
    countNews: (peopleId: number) => total(news(peopleId)),
    tell: (peopleId: number) => void told.set(peopleId, of(peopleId).at(-1)?.id ?? 0),

    sums(peopleId: number) {
      const now = stamp(world.now())
      const gains = (since: string) => total(of(peopleId).filter((one) => one.amount > 0 && one.time.startsWith(since)))
      return {
        balance: ledger(world).balance(peopleId, 'stars'), todayIncome: gains(now.slice(0, 10)), monthIncome: gains(now.slice(0, 7)),
        saveMoney: -total(of(peopleId).filter((one) => ['pay', 'refund'].includes(one.what))) || 0,
      }
    },
    /** What runs out next, if it does so within a month. */
    expiring(peopleId: number) {
      const soon = dayOf(new Date(world.now().getTime() + 30 * 864e5))
      const left = ledger(world).unspent(of(peopleId)).filter(({ day }) => day <= soon)
      const next = left.filter(({ day }) => day === left[0]!.day)
      return next.length ? `${total(next)}个Velstar将于${next[0]!.day}到期` : ''
    },

    /** Newest first. `kept`: what orders took has in it what they gave back, so that it adds up to what was saved. */
    changes: (peopleId: number, kept = false) => keptBy(of(peopleId), kept).sort((a, b) => (a.time < b.time ? 1 : a.time > b.time ? -1 : b.id - a.id)).map((one) => {
      const flowType = kindOf(one)
      const claim = afterSales(world).all().find(({ orderNo }) => one.orderNo && orderNo === one.orderNo)
      const other = one.fromId && people(world).get(one.fromId).nickName
      return {
        id: one.id, flowType, flowTypeName: kinds[flowType], changeNum: one.amount, createDate: one.time, revokeFlag: 0, remarks: one.remarks ?? (flowType === 2 ? '感谢您的支持' : null),
        flowContent: flowType === 5 ? '上月PK榜奖励' : flowType === 7 ? '自获得之日起一年内有效' : one.orderNo ? `订单号：${one.orderNo}${one.back ? `，已退回${one.back}` : ''}` : other ? (one.amount > 0 ? `来自${other}` : `转给${other}`) : '平台回馈会员',
        validDate: one.amount > 0 ? yearAfter(one.time) : null, orderNo: one.orderNo || null,
        refundType: flowType === 1 ? (claim ? claim.afterSaleType + 1 : 1) : null, businessNo: claim?.id ?? null,
        // a contest is rewarded in the month after it
        platformFlowId: flowType === 5 ? one.time.slice(0, 7) : null,
      }
    }),

    transfer(fromId: number, toId: number, amount: number, remarks: string) {
      if (!Number.isInteger(amount) || amount <= 0) throw new Refusal('E001', '请输入正确的Velstar数额')
      if (fromId === toId || people(world).get(toId).level !== 2) throw new Refusal('E001', '只能转给其他经销商')
      if (ledger(world).balance(fromId, 'stars') < amount) throw new Refusal('E001', 'Velstar余额不足')
      const time = stamp(world.now())
      ledger(world).add({ time, peopleId: fromId, account: 'stars', amount: -amount, what: 'transfer', fromId: toId, remarks })
      ledger(world).add({ time, peopleId: toId, account: 'stars', amount, what: 'transfer', fromId, remarks })
    },
  }
})
