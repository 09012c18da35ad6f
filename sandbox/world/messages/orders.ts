import type { World } from '..'
import { afterSales } from '../aftersale/store'
import { beginning } from '../beginning'
import { monthAndDay, stamp } from '../calendar'
import { invitedOrders } from '../memberShop'
import { matchingOrders } from '../orders/list'
import { omitted, roleOf, type Order } from '../orders/order'
import { refunds } from '../orders/refunds'
import { orders } from '../orders/store'
import { people, root } from '../people'
import { toPage, type Notification, type Teller } from './notification'

// What becomes of a member's orders.

const nameOf = ({ receiverName, goodsName }: Pick<Order, 'receiverName' | 'goodsName'>) => `${receiverName}的${goodsName}`
const toOrder = (orderNo: string, peopleId: number) => ({ type: 1, ...toPage(`/orderDetailView?orderNo=${orderNo}&peopleId=${peopleId}`) }) as const

/** parcels that have left, newest first */
export const parcels: Teller = (world, peopleId) =>
  matchingOrders(world, peopleId, { orderStatus: '6' })
    .sort((a, b) => (a.sendTime < b.sendTime ? 1 : -1))
    .slice(0, 40)
    .map((one) => ({ id: one.id, title: '订单已发货', summary: `${nameOf(one)}已发出，请留意物流。`, createDate: one.sendTime, ...toOrder(one.orderNo, peopleId) }))

/** Members give each other their money outside the app: nobody looks for it in the wallet. */
function handedDown(world: World, chain: number[], role: number): string {
  const above = chain[chain.indexOf(role) + 1]
  return above && above !== root ? `，由${people(world).get(above).nickName}转给您，不经过余额钱包` : ''
}

/** refunds since the world began: whoever has to agree hears of them, whoever gets money back, and whoever asked too late */
export const refunded: Teller = (world, peopleId) => {
  const role = roleOf(people(world).get(peopleId))
  return refunds(world).all().flatMap(({ id, orderNo, state, waitsFor, applicantId, applyTime, confirmTime, paidBack }) => {
    const order = orders(world).find(orderNo)!
    const what = nameOf(order)
    const isTold = (time: string) => time >= beginning(world).at || !refunds(world).isPast(id)
    const told: Notification[] = []
    if (state === 1 && waitsFor[0] === role)
      told.push({ id: id * 1000, title: '退款申请待处理', summary: `${what}申请退款，请处理。`, createDate: applyTime, ...toOrder(orderNo, peopleId) })
    if (paidBack[role] && isTold(paidBack[role]))
      told.push({ id: id * 1000 + 1, title: '退款成功', summary: `${what}已退款${handedDown(world, order.chain, role)}。`, createDate: paidBack[role], ...toOrder(orderNo, peopleId) })
    // whose customer waits for the parcel knows that none will come, before the money is there
    else if (state === 4 && role !== root && order.chain.includes(role) && isTold(confirmTime))
      told.push({ id: id * 1000 + 3, title: '退款已通过', summary: `${what}不再发货，款项由上家退给您。`, createDate: confirmTime, ...toOrder(orderNo, peopleId) })
    if (state === 3 && applicantId === role && isTold(order.sendTime))
      told.push({ id: id * 1000 + 2, title: '退款申请已关闭', summary: `${what}已经发出，没有退款。收到后有问题，可以申请售后。`, createDate: order.sendTime, ...toOrder(orderNo, peopleId) })
    return told
  })
}

/** orders that came to nothing where a member had passed them up, or because they didn't pay in time: their customer still waits */
export const lost: Teller = (world, peopleId) => {
  const role = roleOf(people(world).get(peopleId))
  // what comes week by week was ordered once
  const isFirst = ({ id, link }: Order) => link?.code !== 'C002' || link.id === id
  return orders(world).all()
    .filter(isFirst)
    .filter(({ lapsed, chain }) => lapsed && (chain.slice(0, -1).includes(role) || ((lapsed === 'late' || lapsed === 'offSale') && chain[0] === role)))
    .map((one) => {
      const { operateTime, operatorName } = one.operations.at(-1)!
      const [title, summary, createDate] = one.lapsed === 'late' ? ['订单已失效', `${nameOf(one)}：${omitted(world, one)}，请重新下单。`, one.invalidDate] as const
        : one.lapsed === 'offSale' ? ['订单已失效', `${nameOf(one)}已下架，请换一种商品下单。`, one.invalidDate] as const
        : one.lapsed === 'returned' ? ['订单已退回', `${operatorName}退回了${nameOf(one)}。`, operateTime] as const : ['订单已取消', `${operatorName}取消了${nameOf(one)}。`, operateTime] as const
      return { id: one.id, title, summary, createDate, ...toOrder(one.orderNo, peopleId) }
    })
    .filter(({ createDate }) => createDate >= beginning(world).at)
}

/** what was ordered ahead and lies with the member, once it can be paid for: a day later it lapses */
export const onSale: Teller = (world, peopleId) => {
  const one = people(world).get(peopleId)
  const role = roleOf(one)
  return orders(world).all()
    .filter(({ shelfTime, stage, lapsed, chain }) => shelfTime && shelfTime <= stamp(world.now()) && stage === 'open' && !lapsed && chain.at(-1) === role)
    .map((order) => ({
      id: 800_000_000 + order.id, title: '预售订单可以付款了', createDate: order.shelfTime!, ...toOrder(order.orderNo, peopleId),
      summary: `${nameOf(order)}已开售，请在${monthAndDay(order.invalidDate)}${order.invalidDate.slice(10, 16)}前${one.payFlag ? '付款' : '提交上家付款'}，否则订单失效。`,
    }))
}

/** claims that wait for the member, what became of those for their own sales and of those that they filed, and the money that came down to them */
export const claimed: Teller = (world, peopleId) => {
  const role = roleOf(people(world).get(peopleId))
  const since = beginning(world).at
  return afterSales(world).all().flatMap(({ id, state, chain, from, at, orderNo, afterSaleType, endTime, paidBack, processes }) => {
    if (!chain.includes(role)) return []
    const told: Notification[] = []
    const tell = (number: number, title: string, createDate: string, words: string) => createDate >= since &&
      told.push({ id: id * 1000 + number, type: 1, title, summary: `${nameOf(orders(world).find(orderNo)!)}${words}`, createDate, ...toPage(`/${afterSaleType === 1 ? 'wtj' : 'lpj'}Detail?id=${id}`) })
    if (state === 'open' && chain[at] === role) tell(1, '售后申请待处理', processes[0]!.processTime, '申请售后，请处理。')
    const isLast = chain[0] === role
    // whoever has the money back gives it to the one below
    const passesOn = !isLast && paidBack[role]
    if (passesOn) tell(2, '售后已完结', passesOn, '，请在“售后管理”中退款下家。')
    else if ((state === 'done' || state === 'refused') && (isLast || chain[from] === role)) tell(2, state === 'done' ? '售后已完结' : '售后未通过', endTime, '，处理结果请查看。')
    if (isLast && paidBack[role] && paidBack[role] !== endTime) tell(3, '售后已退款', paidBack[role], `，已退款${handedDown(world, chain, role)}。`)
    return told
  })
}

/** what buyers owe who came by the member's invitation */
export const invited: Teller = (world, peopleId) =>
  invitedOrders(world).filter(({ hostId }) => hostId === peopleId).map(({ id, name, phone, amount, time, orderNos: [orderNo = '', ...more] }) => ({
    id: 940_000 + id, createDate: time, title: '有人通过您的邀请下单', summary: `${name}应转账￥${amount.toFixed(2)}。请确认到账后再${people(world).get(peopleId).payFlag ? '付款发货' : '提交上家'}。`,
    ...toOrder(orderNo, peopleId), ...(more.length && toPage(`/order?keyword=${phone}`)), type: 2,
  }))
