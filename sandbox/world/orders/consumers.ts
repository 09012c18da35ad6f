import { dice, room, type World } from '..'
import { Refusal } from '../../server/answer'
import { afterSales } from '../aftersale/store'
import { buyers, type Buyer } from '../buyers'
import { hoursAfter, stamp } from '../calendar'
import { freightTo, goods, type Goods } from '../goods'
import { sum, yuan } from '../money/amounts'
import { mainDistributor } from '../people'
import { portrait } from '../pictures'
import { regions } from '../regions'
import { shopShelf } from '../sales/habits'
import { piecesBy } from './groups'
import { shopOrders } from './inShops'
import { voidNames, type Order } from './order'
import { canOrder, saveOrders } from './save'
import { orders } from './store'

/** What a customer has ordered from a member; confirmed, it becomes the member's own order. */
export interface ConsumerOrder {
  id: number
  orderNo: string
  sellerId: number
  buyer: Buyer
  goodsId: number
  goodsName: string
  goodsPieces: number
  /** agreed with the customer */
  retailPrice: number
  freight: number
  /** 1 to be paid, 2 paid, 3 cancelled */
  orderStatus: 1 | 2 | 3
  /** the customer pays in the mini program, not to the member */
  consumerCanPay: boolean
  commitTime: string
  /** the day in which the customer may pay begins here */
  openSince: string
  placeTime: string
  cancelTime: string
  /** the member's orders that came of it */
  made: string[]
  /** what a customer who paid in the mini program gets */
  own?: Order
}

/** Newer orders have smaller numbers: they come first. Some come in the same minute. */
const idAt = (time: string, i: number) => 1e12 - Date.parse(`${time.replace(' ', 'T')}Z`) / 10 - (i % 50)

/** whose customers order from them */
const sellers = [mainDistributor, 10000003, 10000004]

const placed = room((world) => {
  const { int, pick } = dice(31)
  const all: ConsumerOrder[] = []
  for (const [sellerId, open, paid] of [[mainDistributor, 6, 14], [10000003, 3, 9], [10000004, 4, 25]] as const)
    for (let i = 0; i < open + paid + 3; i++) {
      const isOpen = i < open
      const time = (hours: number) => stamp(hoursAfter(world.now(), -hours))
      const hours = (isOpen ? 1 + i * 2 : 30 + i * 25) + ((i * 37 + sellerId) % 53) / 71
      const buyer = pick(buyers(world).of(sellerId))
      const one = goods(world).get(i === 1 ? 4001 : i === 2 ? 3001 : pick(shopShelf))
      const goodsPieces = int(1, 3)
      // thrown for all the same: those who paid are told by what became of it
      if (!isOpen && i < open + paid) continue
      all.push({
        id: idAt(time(hours), i), orderNo: `G${time(hours).slice(2, 10).replaceAll('-', '')}${5001 + all.length}`, sellerId, buyer,
        goodsId: one.id, goodsName: one.goodsName, goodsPieces,
        // one price has changed since
        retailPrice: i === 3 ? yuan(one.retailPrice - 2) : one.retailPrice,
        freight: yuan((freightTo(world, one.freight, regions(world).pathTo(buyer.regionCode)) ?? 0) * goodsPieces),
        orderStatus: isOpen ? 1 : 3, consumerCanPay: i % 4 === 0, commitTime: time(hours), openSince: time(hours),
        placeTime: '', cancelTime: isOpen ? '' : time(hours - 0.5 - ((i * 29 + sellerId) % 47) / 15.5), made: [],
      })
    }
  return all
})

/** Customers who have paid the member: the member's own orders came of it. */
const paidToMembers = room((world) => {
  function behind({ id, orderNo, chain: [sellerId = 0], goodsId, goodsName, goodsPieces, retailPrice, freight, commitTime: placeTime, receiverPhone }: Order): ConsumerOrder | undefined {
    const buyer = buyers(world).byPhone(receiverPhone)
    if (!buyer) return undefined
    const commitTime = stamp(hoursAfter(placeTime, -((id * 29) % 47) / 60))
    return {
      id: idAt(commitTime, id), orderNo: `G${orderNo}`, sellerId, buyer, goodsId, goodsName, goodsPieces, retailPrice, freight,
      orderStatus: 2, consumerCanPay: false, commitTime, openSince: commitTime, placeTime, cancelTime: '', made: [orderNo],
    }
  }
  return orders(world).past().filter(({ id, link, chain, payment }) => payment && !link && id % 3 === 0 && sellers.includes(chain[0]!)).flatMap((one) => behind(one) ?? [])
})

/** Customers who paid in the mini program: what the member earned by it has the same number. */
const paidInShops = (world: World) => shopOrders(world).all().map((own): ConsumerOrder => {
  const { id, orderNo, chain: [sellerId = 0], goodsId, goodsName, goodsPieces, retailPrice, freight, commitTime, payment, receiverName: name, receiverPhone: phone, address, regionCode } = own
  const buyer = buyers(world).byPhone(phone) ?? { id, sellerId, name, phone, address, regionCode }
  return {
    id: idAt(commitTime, id), orderNo, sellerId, buyer, goodsId, goodsName, goodsPieces, retailPrice, freight,
    orderStatus: 2, consumerCanPay: true, commitTime, openSince: commitTime, placeTime: payment!.time, cancelTime: '', made: [], own,
  }
})

/** All of them by now: who hasn't paid within a day has lost the order. */
export function consumerOrders(world: World): ConsumerOrder[] {
  // what the members haven't paid for in time has lapsed, too
  orders(world).all()
  const all = [...placed(world), ...paidToMembers(world), ...paidInShops(world)]
  const now = stamp(world.now())
  for (const one of all) {
    const end = one.orderStatus === 1 ? stamp(hoursAfter(one.openSince, 24)) : now
    if (end < now) Object.assign(one, { orderStatus: 3, cancelTime: end })
  }
  return all
}

function own(world: World, peopleId: number, orderNo: unknown, status?: 1 | 2): ConsumerOrder {
  const one = consumerOrders(world).find((order) => order.orderNo === orderNo && order.sellerId === peopleId)
  if (!one) throw new Refusal('E004', '订单不存在')
  if (status && one.orderStatus !== status) throw new Refusal('E004', '订单状态已变化，请刷新后再试')
  return one
}

/** Groups and periodic goods bring several orders: `confirmed` says that the member knows. */
function askTogether(world: World, one: ConsumerOrder, confirmed: boolean, what: string) {
  const { goodsType, goodsTypeNew } = goods(world).get(one.goodsId)
  if (confirmed) return
  if (goodsTypeNew) throw new Refusal('C002', `周期性发货关联订单将同时${what}`)
  if (goodsType === 4) throw new Refusal('C003', `组合商品关联订单将同时${what}`)
}

function mayConfirm(world: World, one: ConsumerOrder, confirmed: boolean) {
  if (one.consumerCanPay) throw new Refusal('E004', '顾客正在支付中，请提醒顾客在小程序付款')
  const wanted = goods(world).get(one.goodsId)
  if (!canOrder(world, wanted)) throw new Refusal('E006', '商品已下架')
  const { retailPrice } = wanted
  if (retailPrice !== one.retailPrice) {
    // whoever looks again finds the price of today
    one.retailPrice = retailPrice
    throw new Refusal('E002', '商品价格变动')
  }
  askTogether(world, one, confirmed, '收款')
}

/** The member has got the customer's money: the order enters the member's own list. */
export function confirmConsumerOrder(world: World, peopleId: number, orderNo: unknown, confirmed = false) {
  const one = own(world, peopleId, orderNo, 1)
  mayConfirm(world, one, confirmed)
  const { address, name, phone } = one.buyer
  const count = saveOrders(world, peopleId, {
    goodsId: one.goodsId, orders: [{ address, receiverName: name, receiverPhone: phone, goodsPieces: one.goodsPieces }],
  })
  one.made = orders(world).all().slice(0, count).map((order) => order.orderNo)
  one.orderStatus = 2
  one.placeTime = stamp(world.now())
}

/** Whether there is enough for all of them: takes their pieces, and puts them back. */
function checkStock(world: World, found: ConsumerOrder[]) {
  const { get, take, giveBack } = goods(world)
  const taken: [Goods[], number][] = []
  try {
    for (const { goodsId, goodsPieces } of found) {
      const wanted = [goodsId, ...get(goodsId).parts].map(get)
      take(wanted, goodsPieces)
      taken.push([wanted, goodsPieces])
    }
  } finally {
    for (const [wanted, pieces] of taken) for (const one of wanted) giveBack(one, pieces)
  }
}

/** All that the filters find and that customers pay to the member; none if one of them is refused. Returns how many. */
export function confirmConsumerOrders(world: World, peopleId: number, filter: ConsumerFilter, confirmed = false): number {
  const found = matchingConsumerOrders(world, peopleId, { ...filter, orderStatus: '1' }).filter((one) => !one.consumerCanPay)
  for (const one of found) mayConfirm(world, one, confirmed)
  checkStock(world, found)
  for (const one of found) confirmConsumerOrder(world, peopleId, one.orderNo, confirmed)
  return found.length
}

export function cancelConsumerOrder(world: World, peopleId: number, orderNo: unknown, confirmed = false) {
  const one = own(world, peopleId, orderNo, 1)
  askTogether(world, one, confirmed, '取消')
  one.orderStatus = 3
  one.cancelTime = stamp(world.now())
}

/** what came of it is still with the member, or has come to nothing */
const mayReturn = (world: World, one: ConsumerOrder) =>
  one.made.length > 0 && one.made.map((orderNo) => orders(world).find(orderNo)!).every(({ stage, lapsed, chain }) => stage === 'open' && (lapsed || chain.length === 1))

/** Back to waiting for the customer's money, as long as the member has neither paid nor submitted it. */
export function returnConsumerOrder(world: World, peopleId: number, orderNo: unknown, confirmed = false) {
  const one = own(world, peopleId, orderNo, 2)
  if (!mayReturn(world, one)) throw new Refusal('E004', '订单已提交或支付，不能退回')
  askTogether(world, one, confirmed, '退回')
  for (const made of one.made) {
    const order = orders(world).find(made)!
    if (order.lapsed) continue
    orders(world).lapse(order, 'returned')
    orders(world).note(order, '退回', peopleId)
  }
  Object.assign(one, { orderStatus: 1, openSince: stamp(world.now()), placeTime: '', made: [] })
}

export type ConsumerFilter = Partial<Record<
  'orderStatus' | 'keyword' | 'commitTimeFrom' | 'commitTimeTo' | 'consumerId' | 'goodsId' | 'lastId', string
>>

/** Newest first; `lastId` names the row that the page follows. */
export function matchingConsumerOrders(world: World, peopleId: number, filter: ConsumerFilter): ConsumerOrder[] {
  const { keyword = '', commitTimeFrom, commitTimeTo } = filter
  return consumerOrders(world)
    .filter((one) =>
      one.sellerId === peopleId &&
      (!filter.orderStatus || one.orderStatus === Number(filter.orderStatus)) &&
      (!commitTimeFrom || one.commitTime.slice(0, 10) >= commitTimeFrom) &&
      (!commitTimeTo || one.commitTime.slice(0, 10) <= commitTimeTo) &&
      (!filter.consumerId || one.buyer.id === Number(filter.consumerId)) &&
      (!filter.goodsId || one.goodsId === Number(filter.goodsId)) &&
      (!filter.lastId || one.id > Number(filter.lastId)) &&
      [one.buyer.name, one.buyer.phone, one.goodsName].some((text) => text.includes(keyword.trim())))
    .sort((a, b) => a.id - b.id)
}

export function consumerOrderRow(world: World, one: ConsumerOrder) {
  const { id, orderNo, goodsId, goodsName, goodsPieces, retailPrice, consumerCanPay, commitTime, placeTime, cancelTime, buyer } = one
  const { goodsImageUrl, goodsTypeNew, goodsType } = goods(world).get(goodsId)
  const { province, city, area } = regions(world).pathTo(buyer.regionCode)
  const { detail } = regions(world).locate(buyer.address)
  const lapses = stamp(hoursAfter(one.openSince, 24))
  const made = one.own ? [one.own] : one.made.flatMap((orderNo) => orders(world).find(orderNo) ?? [])
  // of several deliveries, single ones may have been paid back
  const kept = made.filter(({ stage }) => stage !== 'refunded')
  const hasLeft = kept.length > 0 && kept.every(({ stage }) => stage === 'shipped')
  const isRefunded = made.length > 0 && !kept.length
  // the customer has paid, and nothing comes of it: the member didn't pay in time, or it was cancelled
  const ended = made.every(({ lapsed }) => lapsed) && made[0]?.lapsed
  return {
    id, orderNo, goodsId, goodsName, goodsPieces, retailPrice, consumerCanPay, commitTime, placeTime, cancelTime, goodsImageUrl, goodsTypeNew,
    headimgurl: portrait(buyer.name, buyer.id),
    consumerId: buyer.id,
    consumerNickname: buyer.name,
    consumerPhone: buyer.phone,
    receiverName: buyer.name,
    receiverPhone: buyer.phone,
    combinationName: goodsType === 4 ? goodsName : '',
    goodsAmountShipping: one.freight,
    goodsAmountReceivable: sum(retailPrice * goodsPieces, one.freight),
    orderStatus: ['', one.consumerCanPay ? '待付款' : '待收款', hasLeft && !isRefunded ? '已发货' : '已付款', '已取消'][one.orderStatus]!,
    expirationTime: one.orderStatus === 1 ? lapses : '',
    cancelType: one.orderStatus !== 3 ? '' : one.cancelTime === lapses ? '超时未付款' : '掌柜已取消订单',
    returnFlag: mayReturn(world, one) ? 1 : 0,
    refundStatus: ended ? voidNames[ended] : isRefunded ? '已退款' : kept.length < made.length ? '部分退款' : '',
    afterSaleStatus: made.some((order) => afterSales(world).ofOrder(order).some(({ state }) => state === 'open')) ? 1 : null,
    presetSendTime: '',
    provinceName: province?.regionName ?? '',
    cityName: city?.regionName ?? '',
    areaName: area?.regionName ?? '',
    address: detail,
  }
}

export function consumerOrderSummary(world: World, peopleId: number, filter: ConsumerFilter) {
  const found = matchingConsumerOrders(world, peopleId, filter)
  /** what could be chosen instead counts as well */
  const without = (key: keyof ConsumerFilter) => matchingConsumerOrders(world, peopleId, { ...filter, [key]: '' })
  return {
    orderCount: found.length,
    goodsPieces: found.reduce((count, one) => count + one.goodsPieces, 0),
    goodsAmountReceivable: sum(...found.map((one) => one.retailPrice * one.goodsPieces + one.freight)),
    goodsAmountShipping: sum(...found.map((one) => one.freight)),
    consumerCount: new Set(found.map((one) => one.buyer.id)).size,
    consumers: piecesBy(without('consumerId'), (one) => one.buyer.id, (consumerId, goodsPieces, { buyer }) => ({ consumerId, consumerNickname: buyer.name, goodsPieces })),
    goods: piecesBy(without('goodsId'), (one) => one.goodsId, (goodsId, goodsPieces, { goodsName }) => ({ goodsId, goodsName, goodsPieces })),
  }
}
