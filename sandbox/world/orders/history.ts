import { dice, type World } from '..'
import { dayFrom, dayOf, hoursAfter, stamp } from '../calendar'
import { goods, palletFreight, sendDays } from '../goods'
import { sum } from '../money/amounts'
import { vegetableCoupon } from '../money/coupons'
import { mainDistributor, people, type Member } from '../people'
import { regions } from '../regions'
import { customers, daysOnRecord, livesByHabit, numberOf, purchasesOf } from '../sales/habits'
import { draft, type Draft } from './draft'
import type { Order } from './order'
import { byPallet } from './parcels'
import { orderOf, pastSale, type Sale } from './pastSale'

const favourites = [1001, 1201, 1002, 1008, 1001, 1006, 1011, 1103, 1201, 1302, 1401, 1012, 1017, 1301, 1102, 1305, 3002]
const [submitting, withLongName, payingAlone, careful, longThere] = [10000003, 10000005, 10000004, 10000026, 10000020]

/** An order gets its number from its day and its place among all. */
export const numbered = (one: Draft, id: number): Order =>
  Object.assign(one, { id, orderNo: one.commitTime.slice(2, 10).replaceAll('-', '') + String(id).padStart(6, '0') })

/** What was sold before today. */
export function ordersBefore(world: World): Order[] {
  // those that follow from habits go first, so that the others keep their well-known numbers
  const habitual = [...habitualOrders(world), neverPaid(world)]
  const past = [...habitual.map((one, i) => numbered(one, 1 + i)), ...recentOrders(world).map((one, i) => numbered(one, 100001 + i))]
  useCoupon(world, past)
  return past
}

/** The coupon that has been used was used for one of the orders. */
function useCoupon(world: World, past: Order[]) {
  const { couponName, minPurchase, discountAmount: couponAmount, goodsCategoryId } = vegetableCoupon
  const since = stamp(dayFrom(world, -19))
  const paid = past.filter(({ payment, goodsId, exclusiveAgentPrice, goodsPieces }) => payment?.peopleId === mainDistributor && payment.time > since &&
    goods(world).get(goodsId).goodsCategoryId === goodsCategoryId && exclusiveAgentPrice * goodsPieces >= minPurchase).find(({ stage }) => stage === 'shipped')?.payment
  if (paid) Object.assign(paid, { couponName, couponAmount, amount: sum(paid.amount, -couponAmount) })
}

/** Ordered by the pallet for a market. */
export const palletOrder = {
  days: -40, goodsId: 1201,
  line: { address: '浙江省杭州市余杭区勾庄农副产品物流中心8区12号', receiverName: '林晓芸', receiverPhone: '13810000002', goodsPieces: 200 },
}
function neverPaid(world: World): Draft {
  const { days, goodsId, line } = palletOrder
  const [one, place] = [goods(world).get(goodsId), regions(world).locate(line.address)]
  const made = draft(world, one, line, place, mainDistributor, dayFrom(world, days, '16:02:10'))
  return { ...made, freight: palletFreight(world, one.freight, place, line.goodsPieces), remarks: byPallet, lapsed: 'late' }
}

/** The same orders every time, counted back from the world's now. */
function recentOrders(world: World): Draft[] {
  const random = dice(7)
  const { int, pick } = random
  const past: Draft[] = []
  function sell(sellerId: number, hours: number, until: Sale['until'], goodsId = pick(favourites), goodsPieces = pick([1, 1, 1, 2, 2, 3])) {
    const order = pastSale(world, random, { sellerId, hours, until, goodsId, goodsPieces })
    past.push(order)
    return order
  }
  const many = (count: number, each: (i: number) => void) => void Array.from({ length: count }, (_, i) => each(i))

  // the main distributor and the shopkeepers who submit to them
  const known = people(world).all().filter((one) => !people(world).isNewcomer(one.peopleId))
  const below = known.filter((one) => one.parentId === mainDistributor && one.level === 3 && !one.payFlag).map((one) => one.peopleId)
  const anybody = () => pick([mainDistributor, submitting, submitting, withLongName, withLongName, pick(below)])
  sell(submitting, 0, 'checked', 1001, 2)
  sell(withLongName, 0.8, 'checked', 1201, 10)
  many(4, (i) => sell(mainDistributor, 1 + i * 5.4, 'checked', undefined, 2))
  many(18, (i) => sell(pick([submitting, withLongName, 10000024]), 1.9 + i * 1.1, 'checked', undefined, 1))
  many(6, (i) => sell(i % 2 ? submitting : withLongName, 0.5 + i, 'new'))
  many(3, (i) => sell(withLongName, 30 + i * 20, 'late'))
  many(9, (i) => sell(anybody(), 2 + i * 2, 'paid'))
  // one piece each, or yesterday would stand out; thrown for all the same, as the orders below go on from there
  many(16, (i) => sell(anybody(), 13 + i * 0.6, 'exported', pick(favourites), Math.min(1, pick([1, 1, 1, 2, 2, 3]))))
  many(138, (i) => sell(anybody(), 38 + i * 4.6, 'shipped'))
  many(70, (i) => sell(anybody(), 780 + i * 20, 'shipped'))
  many(5, (i) => sell(submitting, 50 + i * 90, 'refunded'))
  many(4, (i) => sell(submitting, 1 + i * 3, 'own'))

  // who pays alone, and the other distributors with theirs
  many(5, (i) => sell(payingAlone, 1 + i * 4, 'own'))
  many(2, (i) => sell(payingAlone, 3 + i * 5, 'paid'))
  many(3, (i) => sell(payingAlone, 14 + i * 2, 'exported'))
  many(60, (i) => sell(payingAlone, 40 + i * 30, 'shipped'))
  many(3, (i) => sell(10000008, 2 + i, 'own'))
  for (const one of known)
    if (one.level !== 1 && one.payFlag && !livesByHabit(one) && ![mainDistributor, payingAlone, careful].includes(one.peopleId))
      many(one.level === 2 ? 20 : 4, () => {
        const hours = int(30, 1400)
        // what was sold before somebody joined, somebody else has sold
        const wasThere = one.applyTime < stamp(hoursAfter(world.now(), -hours - 2)) || one.applyTime > stamp(world.now())
        sell(wasThere ? one.peopleId : longThere, hours, 'shipped')
      })

  ordersThatNeedCare(world, (goodsId, hours) => sell(careful, hours, 'own', goodsId, 1))
  return past.sort((a, b) => (a.commitTime < b.commitTime ? -1 : 1))
}

/** Three months, up to where the sales above begin. */
function habitualOrders(world: World): Draft[] {
  const today = numberOf(dayOf(world.now()))
  const until = (seller: Member) => (livesByHabit(seller) ? today : today - (seller.peopleId === payingAlone ? 76 : 29))
  return customers(world).filter(({ inShop }) => !inShop).flatMap((one) => purchasesOf(world, one, today - daysOnRecord, until(one.seller)))
    .map((purchase) => orderOf(world, purchase)).sort((a, b) => (a.commitTime < b.commitTime ? -1 : 1))
}

/** One ordered ahead, one whose goods went off sale, a group and a periodic goods whose orders hang together. */
function ordersThatNeedCare(world: World, sell: (goodsId: number, hours: number) => Draft) {
  sell(1023, 3)
  sell(1018, 6)
  const link = (orders: Draft[], code: 'C002' | 'C003', id: number) => {
    const { receiverName, receiverPhone, address, regionCode, commitTime, invalidDate, operations } = orders[0]!
    for (const one of orders)
      Object.assign(one, { receiverName, receiverPhone, address, regionCode, commitTime, invalidDate, operations, link: { code, id } })
  }
  const group = goods(world).get(4001)
  const parts = group.parts.map((id) => sell(id, 8))
  link(parts, 'C003', 1)
  for (const one of parts) Object.assign(one, { combinationId: group.id, combinationName: group.goodsName })

  const weeks = sendDays(goods(world).get(3001), dayOf(dayFrom(world, 3))).map((presetSendTime) => Object.assign(sell(3001, 10), { presetSendTime }))
  link(weeks, 'C002', 2)
}
