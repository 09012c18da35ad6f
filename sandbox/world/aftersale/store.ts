import { dice, room, type World } from '..'
import { hoursAfter, stamp } from '../calendar'
import type { Order } from '../orders/order'
import { orders } from '../orders/store'
import { people } from '../people'
import { picture } from '../pictures'
import { givesBack, resentWords, sentAgain, type Case, type SentParcel } from './case'
import { farDistributors } from '../people/shops'

/** All after-sale cases, newest first. */
export const afterSales = room((world) => {
  const all = pastCases(world)
  all.push(...advancedCases(world, 8001 + all.length))
  return {
    all: () => [...all].sort((a, b) => b.id - a.id),
    find: (id: unknown) => all.find((one) => one.id === Number(id)),
    add(one: Omit<Case, 'id'>): Case {
      const made = { ...one, id: 8001 + all.length }
      all.push(made)
      return made
    },
    /** the cases of a parcel, the newest last */
    ofParcel: (trackingNo: string) => all.filter((one) => one.trackingNos.includes(trackingNo)),
    ofOrder: (order: Order) => all.filter((one) => one.orderNo === order.orderNo),
    /** the number of the order for which a parcel was sent again */
    sentAgainFor: (trackingNo = '') => all.find(({ resent }) => resent?.trackingNo === trackingNo)?.orderNo,
    /** all that has left for an order, what was sent again last */
    parcelsOf: (order: Order): SentParcel[] => [
      ...order.parcels.map((one) => ({ ...one, sendTime: order.sendTime, worth: 1 / order.parcels.length })),
      ...all.flatMap(({ orderNo, resent }) => (resent && orderNo === order.orderNo ? resent : [])),
    ],
  }
})

/** whose customer has their money back from the platform */
const debtor = 10000020

/** A parcel was lost: the platform has paid the customer, and the seller, who had the money back, hasn't passed it on. */
function advancedCases(world: World, id: number): Case[] {
  const order = orders(world).past().filter((one) => one.chain[0] === debtor && one.stage === 'shipped' && one.sendTime < stamp(hoursAfter(world.now(), -200))).sort((one, other) => (one.sendTime < other.sendTime ? 1 : -1))[0]
  if (!order) return []
  const time = (hours: number) => stamp(hoursAfter(order.sendTime, hours))
  const step = (processTime: string, processContent: string) => ({ processTime, processContent, afterSaleProcessImgs: [], afterSaleProcessVideos: [] })
  return [{
    ...claimFor(order, 1, 1, '2'), id, trackingNos: order.parcels.map(({ trackingNo }) => trackingNo), share: 1, at: 1, state: 'done', isAdvanced: true,
    commitTime: time(75), endTime: time(99), paidBack: { [debtor]: time(99) },
    processes: [step(time(99), '已核实丢件，款项原路退回；顾客的退款由平台先行垫付'), step(time(75), '提交申请')],
  }]
}

/** What a customer says about an order, and which part of it they want back. */
function claimFor(order: Order, afterSaleType: 1 | 2, spoilt: number, customerRequirement: string) {
  const count = countIn(order.goodsName)
  const bad = Math.min(spoilt, count)
  return {
    afterSaleType, orderNo: order.orderNo, trackingNos: [order.parcels[0]!.trackingNo], chain: order.chain, from: 0, customerRequirement, videoUrl: '',
    reason: afterSaleType === 1 ? '3' : '7',
    afterSaleDesc: afterSaleType === 1 ? '客户说一直没有收到，请帮忙核实' : `打开就有${bad}个坏的，照片已拍`,
    percent: afterSaleType === 1 ? null : [count, bad] as [number, number],
    evidenceImageUrls: afterSaleType === 1 ? [] : [picture(`goods/${encodeURIComponent(order.goodsName.split(' ')[0]!)}-${order.id}.png`)],
    share: (afterSaleType === 1 ? 1 : bad / count) / order.parcels.length,
  }
}

/** How many fruits lie in a box of a goods: as its name says, else as many as fit. */
const countIn = (goodsName: string) => Number(/(\d+)(?:枚|根|个装|盒)/.exec(goodsName)?.[1] ?? (goodsName.includes('单果') ? 1 : 12))

/** A few dozen cases of the last weeks, most of them over. */
function pastCases(world: World): Case[] {
  const { int, pick } = dice(23)
  const [first, last] = [600, 100].map((hours) => stamp(hoursAfter(world.now(), -hours)))
  // long enough ago for a whole case, yet in the lists' first month
  const claimed = orders(world).past()
    // the far ones sell without a fault
    .filter((one) => !farDistributors.some(([id]) => id === one.chain[0]))
    .filter((one) => one.stage === 'shipped' && one.sendTime < last! && one.sendTime > first!)
    .filter((_one, i) => i % 4 === 0)
    .reverse()

  return claimed.map((order, i) => {
    const fresh = i >= claimed.length - 9
    const drawn = pick([1, 2, 2] as const)
    const afterSaleType = fresh ? (i % 3 === 1 ? 1 : 2) : drawn
    const filed = hoursAfter(order.sendTime, int(40, 70))
    const time = (hours: number) => stamp(hoursAfter(filed, hours))
    const top = order.chain.length - 1
    const state = fresh ? 'open' : pick(['done', 'done', 'done', 'refused', 'revoked'] as const)
    const at = fresh ? Math.min(top, 1 + (i % 3 ? 0 : 1)) : top
    const spoilt = int(1, 4)
    const payer = order.chain[top - 1]!
    const again = state === 'done' && i % 5 === 2
    // what an open one will bring once everybody has agreed
    const claim = claimFor(order, afterSaleType, spoilt, again ? '1' : '2')
    const share = (state === 'done' || state === 'open') && !again ? claim.share : 0
    const step = (hours: number, processContent: string) =>
      ({ processTime: time(hours), processContent, afterSaleProcessImgs: [], afterSaleProcessVideos: [] })
    const resent = again ? sentAgain(order, claim.trackingNos, time(20), claim.trackingNos.length / order.parcels.length) : undefined
    const ends = {
      open: '', revoked: `${people(world).get(order.chain[0]).nickName}撤销了申请`,
      done: resent ? resentWords(resent) : `${afterSaleType === 1 ? '已核实丢件' : '已核实，按比例退款'}，${givesBack(world, order)}`,
      refused: afterSaleType === 1 ? '快递已提供签收照片，已拒绝' : '照片无法证明问题，已拒绝',
    }
    return {
      ...claim, id: 8001 + i, at, state, commitTime: time(0), endTime: state === 'open' ? '' : time(20),
      reason: afterSaleType === 1 ? pick(['3', '3', '4']) : pick(fresh ? ['7'] : ['7', '7', '9']),
      processes: [...(ends[state] ? [step(20, ends[state])] : []), ...(at > 1 ? [step(3, '上家已同意并提交')] : []), step(0, '提交申请')],
      share, resent,
      paidBack: share && state === 'done' ? { [payer]: time(21), ...(top === 2 && i % 2 ? { [order.chain[0]!]: time(30) } : {}) } : {},
    }
  })
}
