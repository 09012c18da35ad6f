import { room, type World } from '..'
import { Refusal } from '../../server/answer'
import { hoursAfter, stamp } from '../calendar'
import { coupons } from '../money/coupons'
import { ledger } from '../money/ledger'
import { people, root, teamLeader } from '../people'
import { answersAlone } from '../player'
import { roleOf, type Order } from './order'
import { orders } from './store'

/** Money asked back for an order that was paid and hasn't left yet. */
export interface Refund {
  id: number
  orderNo: string
  /** 1 waits for consent, 2 revoked, 3 closed because the parcels had left, 4 agreed */
  state: 1 | 2 | 3 | 4
  applicantId: number
  /** 1 not wanted any more, 2 wrong entry, 3 other, 4 too slow */
  refundType: number
  applyTime: string
  /** who still has to agree, next one first */
  waitsFor: number[]
  confirmTime: string
  confirmorName: string
  /** when each member of the chain got the money back from above */
  paidBack: Record<number, string>
}

/** Whether money has got as far as a filter wants it, "0" not yet and "1" done; where there is nobody above or below, it is neither. */
export const hasGot = (refundStatus: string, side: '上家' | '下家', wanted = '') => !wanted || refundStatus.includes(`${side}${wanted === '1' ? '已' : '未'}退款`)

/** How an order that was given back stands; agreed to, the money may still be with whoever is above. */
export const refundedWord = (refundStatus: string) => (refundStatus.startsWith('上家未退款') ? '已同意退款' : '已退款')

/** Filters for what is still to be paid, whatever days were chosen for what has been. */
export const unpaid = (side: 'Parent' | 'Lower') =>
  ({ [`refundStatus${side}`]: '0', [`refundSuccessTime${side}From`]: '', [`refundSuccessTime${side}To`]: '' })

export const refunds = room((world) => {
  const all = pastRefunds(world)
  for (const one of all) if (one.state === 4) noteRefund(orders(world).find(one.orderNo)!, one)
  const lastPast = 7000 + all.length
  const of = (order: Order) => all.filter((one) => one.orderNo === order.orderNo).at(-1)
  return {
    /** was there before this world began */
    isPast: (id: number) => id <= lastPast,
    /** newest first */
    all() {
      for (const one of all)
        if (one.state === 1 && orders(world).find(one.orderNo)?.stage === 'shipped') one.state = 3
      return [...all].reverse().sort((one, other) => other.applyTime.localeCompare(one.applyTime))
    },
    /** the newest one */
    of,
    isOpen: (order: Order) => of(order)?.state === 1 && order.stage !== 'shipped',
    add(one: Omit<Refund, 'id'>) {
      const refund = { ...one, id: 7001 + all.length }
      all.push(refund)
      return refund
    },
  }
})

/** Whoever looks at the order finds who gave the money back. */
const noteRefund = (order: Order, { confirmTime, confirmorName: operatorName }: Omit<Refund, 'id'>) =>
  void order.operations.push({ operateType: '退款', operateTime: confirmTime, operatorName })

/** An hour after it was paid, somebody asked for the money; whoever had paid agreed, and passed it on. */
function agreedAtOnce(world: World, order: Order): Omit<Refund, 'id'> {
  const [applicantId = 0] = order.chain
  const payer = order.payment!.peopleId
  const later = (hours: number) => stamp(hoursAfter(order.payment!.time, hours))
  return {
    orderNo: order.orderNo, applicantId, refundType: 1 + (order.id % 4), applyTime: later(1), state: 4, waitsFor: [], confirmTime: later(3),
    confirmorName: people(world).get(payer).nickName, paidBack: { [payer]: later(3), ...(payer === applicantId ? {} : { [applicantId]: later(6) }) },
  }
}

/** What had been asked for before today: some waits for the distributor, the rest is over. */
function pastRefunds(world: World): Refund[] {
  const name = (peopleId: number) => people(world).get(peopleId).nickName
  const later = (time: string, hours: number) => stamp(hoursAfter(time, hours))
  const candidates = orders(world).past().filter((one) => one.chain.length === 3 && one.payment)
  const waiting = candidates.filter((one) => one.stage === 'exported').slice(0, 4)
  const left = candidates.filter((one) => one.stage === 'shipped').slice(0, 2)
  const [known, ofTeam] = [false, true].map((team) => candidates.filter((one) => one.stage === 'refunded' && one.chain.includes(teamLeader) === team))

  // who pays alone needs nobody's consent
  const alone = orders(world).past().filter((one) => one.chain.length === 2 && one.stage === 'refunded')
  const upwards = [...known!, ...left, ...waiting, ...ofTeam!].map((order, i): Refund => {
    const [applicantId = 0, payer = 0] = order.chain
    const agreed = order.stage === 'refunded'
    const own = order === waiting[2]
    const applyTime = later(order.payment!.time, 1)
    // nobody lets the one below wait for weeks
    const isPassedOn = i % 2 || applyTime < stamp(hoursAfter(world.now(), -20 * 24))
    return {
      id: 7001 + i, orderNo: order.orderNo, applicantId: own ? payer : applicantId, refundType: 1 + (i % 4), applyTime,
      state: agreed ? 4 : order.stage === 'shipped' ? 3 : order === waiting[3] ? 2 : 1,
      waitsFor: agreed ? [] : own ? [root] : [payer, root],
      confirmTime: agreed ? later(applyTime, 2) : '', confirmorName: agreed ? name(payer) : '',
      paidBack: agreed ? { [payer]: later(applyTime, 2), ...(isPassedOn ? { [applicantId]: later(applyTime, 5) } : {}) } : {},
    }
  })
  return [...upwards, ...alone.map((order, i) => ({ ...agreedAtOnce(world, order), id: 7001 + upwards.length + i }))]
}

/** A coupon was used for all orders of a payment, and comes back with the last of them. */
export const isPaymentBack = (world: World, { payment }: Order) =>
  orders(world).all().every((one) => one.payment?.outTradeNo !== payment?.outTradeNo || one.stage === 'refunded')

/** The last consent was given: the payer has the money back, the goods are in stock again. */
function finish(world: World, refund: Refund, peopleId: number, time = stamp(world.now())) {
  const order = orders(world).find(refund.orderNo)!
  // before anything changes: a new ledger reads what has happened from the records
  const book = ledger(world)
  refund.state = 4
  refund.confirmTime = time
  refund.confirmorName = people(world).get(peopleId).nickName
  order.stage = 'refunded'
  orders(world).restock(order)
  orders(world).note(order, '退款', peopleId, time)
  if (!order.payment) return
  book.payBack(order, { time })
  refund.paidBack[order.payment.peopleId] = refund.confirmTime
  const { peopleId: payer, couponName, time: paid } = order.payment
  if (couponName && isPaymentBack(world, order)) coupons(world).giveBack(payer, couponName, paid)
}

/** Asks for the money back. True: nobody else had to agree, it is done. */
export function applyRefund(world: World, peopleId: number, orderNo: unknown, refundType: number, combinationConfirm = false): boolean {
  const order = orders(world).get(peopleId, orderNo)
  const role = roleOf(people(world).get(peopleId))
  if (order.stage === 'shipped') throw new Refusal('E009', '订单已发货，请申请售后')
  if ((order.stage !== 'paid' && order.stage !== 'exported') || refunds(world).isOpen(order))
    throw new Refusal('E004', '订单状态已变化，请刷新后再试')
  const linked = orders(world).linked(order)
  const isGroup = order.link?.code === 'C003'
  if (isGroup && !combinationConfirm) throw new Refusal('C001', '组合商品关联订单将同时退款')

  let done = true
  // the warehouse may have some of its boxes already
  const isLeft = (part: Order) => (part.stage === 'paid' || part.stage === 'exported') && !refunds(world).isOpen(part)
  for (const one of isGroup ? linked.filter(isLeft) : [order]) {
    // everyone between the applicant and the payer agrees, and the warehouse once it has the order
    const waitsFor = one.chain.slice(one.chain.indexOf(role) + 1).filter((above) => above !== root || one.stage === 'exported')
    const refund = refunds(world).add({
      orderNo: one.orderNo, state: 1, applicantId: role, refundType, applyTime: stamp(world.now()), waitsFor,
      confirmTime: '', confirmorName: '', paidBack: {},
    })
    if (waitsFor.length) done = false
    else finish(world, refund, peopleId)
  }
  return done
}

function openRefund(world: World, peopleId: number, orderNo: unknown): Refund {
  const order = orders(world).get(peopleId, orderNo)
  const refund = refunds(world).of(order)
  if (!refund || !refunds(world).isOpen(order)) throw new Refusal('E004', '退款状态已变化，请刷新后再试')
  return refund
}

/** Whether somebody else still has to agree. */
export function confirmRefund(world: World, peopleId: number, orderNo: unknown): boolean {
  const refund = openRefund(world, peopleId, orderNo)
  if (refund.waitsFor[0] !== roleOf(people(world).get(peopleId))) throw new Refusal('E004', '该退款无需您同意')
  refund.waitsFor.shift()
  if (refund.waitsFor.length) orders(world).note(orders(world).find(refund.orderNo)!, '同意退款', peopleId)
  else finish(world, refund, peopleId)
  return refund.waitsFor.length > 0
}

/** Two hours after it was asked, the warehouse takes a parcel out again, unless it has left by then. Members whom nobody plays agree within one, and pass on the money. */
export function answerRefunds(world: World, since: string) {
  const now = stamp(world.now())
  const later = (time: string, hours: number) => stamp(hoursAfter([time, since].sort()[1]!, hours))
  for (const one of refunds(world).all()) {
    const order = orders(world).find(one.orderNo)!
    let hours = 0
    // one that was taken back stays so, also where the money is asked for again
    while (one.waitsFor.length && one.state === 1 && order.stage !== 'shipped') {
      const [holder = 0] = one.waitsFor
      if (holder !== root && !answersAlone(world, holder)) break
      hours += holder === root ? 2 : 0.8
      const time = later(one.applyTime, hours)
      if (time > now || time > stamp(orders(world).departureOf(order))) break
      one.waitsFor.shift()
      if (one.waitsFor.length) orders(world).note(order, '同意退款', holder, time)
      else finish(world, one, holder, time)
    }
  }
  // looking up an order lets its parcel leave: that comes after all answers
  for (const one of refunds(world).all()) {
    const order = orders(world).find(one.orderNo)!
    for (const [i, below] of order.chain.slice(0, -2).entries()) {
      const creditor = order.chain[i + 1]!
      const paid = one.paidBack[creditor]
      const time = one.state === 4 && paid && !one.paidBack[below] && answersAlone(world, creditor) && later(paid, 3)
      if (time && time <= now) refundBelow(world, creditor, one.orderNo, time)
    }
  }
}

export function revokeRefund(world: World, peopleId: number, orderNo: unknown) {
  const refund = openRefund(world, peopleId, orderNo)
  if (refund.applicantId !== roleOf(people(world).get(peopleId))) throw new Refusal('E004', '只能撤销自己的退款申请')
  refund.state = 2
}

/** The member gives the one below their money back. Returns when. */
export function refundBelow(world: World, peopleId: number, orderNo: unknown, time = stamp(world.now())): string {
  const order = orders(world).get(peopleId, orderNo)
  const refund = refunds(world).of(order)
  const below = order.chain[order.chain.indexOf(peopleId) - 1]
  if (refund?.state !== 4 || below === undefined || refund.paidBack[below]) throw new Refusal('E004', '该订单无需退款下家')
  ledger(world).payBack(order, { creditor: peopleId, time })
  return (refund.paidBack[below] = time)
}

/** How a refund looks to one member of the chain, and what they may do with it. */
export function refundFor(order: Order, refund: Refund | undefined, role: number) {
  const at = order.chain.indexOf(role)
  const below = order.chain[at - 1]
  const flag = (set: boolean) => (set ? '1' : '0')
  const open = refund?.state === 1 && order.stage !== 'shipped'
  const agreed = refund?.state === 4
  const lowerDue = agreed && role !== root && below !== undefined && !refund.paidBack[below]
  const hasAgreed = open && at > order.chain.indexOf(refund.applicantId) && !refund.waitsFor.includes(role)
  const upper = `上家${refund?.paidBack[role] ? '已' : '未'}退款`
  const lower = `下家${below !== undefined && refund?.paidBack[below] ? '已' : '未'}退款`
  return {
    refundStatus: hasAgreed ? '已同意，等待平台处理' : open ? '退款申请中' : !agreed ? '' : role === root ? lower : below === undefined ? upper : `${upper}/${lower}`,
    refundConfirmFlag: flag(open && refund.waitsFor[0] === role),
    refundRevokeFlag: flag(open && refund.applicantId === role),
    refundLowerFlag: flag(lowerDue),
    refundSuccessTimeParent: refund?.paidBack[role] ?? '',
    refundSuccessTimeLower: (below !== undefined && refund?.paidBack[below]) || '',
  }
}
