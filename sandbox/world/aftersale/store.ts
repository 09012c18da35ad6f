import { dice, room, type World } from '..'
import { byDay, hoursAfter, stamp } from '../calendar'
import type { Order } from '../orders/order'
import { orders } from '../orders/store'
import { picture } from '../pictures'
import { resent, type Case } from './case'
import { farDistributors } from '../people/shops'

/** All after-sale cases, newest first. */
export const afterSales = room((world) => {
  const all = pastCases(world)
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
  }
})

/** How many fruits lie in a box of a goods: as its name says, else as many as fit. */
const countIn = (goodsName: string) => Number(/(\d+)(?:枚|根|个装|盒)/.exec(goodsName)?.[1] ?? (goodsName.includes('单果') ? 1 : 12))

/** A few dozen cases of the last weeks, most of them over. */
function pastCases(world: World): Case[] {
  const { int, pick } = dice(23)
  const [first, last] = [600, 100].map((hours) => stamp(byDay(world, hoursAfter(world.now(), -hours))))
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
    const time = (hours: number) => stamp(byDay(world, hoursAfter(filed, hours)))
    const top = order.chain.length - 1
    const state = fresh ? 'open' : pick(['done', 'done', 'done', 'refused', 'revoked'] as const)
    const at = fresh ? Math.min(top, 1 + (i % 3 ? 0 : 1)) : top
    const count = countIn(order.goodsName)
    const bad = Math.min(int(1, 4), count)
    const payer = order.chain[top - 1]!
    const again = state === 'done' && i % 5 === 2
    // what an open one will bring once everybody has agreed
    const share = (state === 'done' || state === 'open') && !again ? (afterSaleType === 1 ? 1 : bad / count) / order.parcels.length : 0
    const step = (hours: number, processContent: string) =>
      ({ processTime: time(hours), processContent, afterSaleProcessImgs: [], afterSaleProcessVideos: [] })
    const ends = {
      open: '', revoked: '申请人已撤销',
      done: again ? resent(order) : afterSaleType === 1 ? '已核实丢件，款项原路退回' : '已核实，按比例退款，款项原路退回',
      refused: afterSaleType === 1 ? '快递已提供签收照片，已拒绝' : '照片无法证明问题，已拒绝',
    }
    return {
      id: 8001 + i, afterSaleType, orderNo: order.orderNo, trackingNos: [order.parcels[0]!.trackingNo],
      chain: order.chain, at, state, commitTime: time(0), endTime: state === 'open' ? '' : time(20),
      reason: afterSaleType === 1 ? pick(['3', '3', '4']) : pick(fresh ? ['7'] : ['7', '7', '9']), customerRequirement: again ? '1' : '2',
      afterSaleDesc: afterSaleType === 1 ? '客户说一直没有收到，请帮忙核实' : `打开就有${bad}个坏的，照片已拍`,
      percent: afterSaleType === 1 ? null : [count, bad],
      evidenceImageUrls: afterSaleType === 1 ? [] : [picture(`goods/${encodeURIComponent(order.goodsName.split(' ')[0]!)}-${order.id}.png`)],
      videoUrl: '',
      processes: [...(ends[state] ? [step(20, ends[state])] : []), ...(at > 1 ? [step(3, '上家已同意并提交')] : []), step(0, '提交申请')],
      share,
      paidBack: share && state === 'done' ? { [payer]: time(21), ...(top === 2 && i % 2 ? { [order.chain[0]!]: time(30) } : {}) } : {},
    }
  })
}
