import { room, type World } from '..'
import { Refusal } from '../../server/answer'
import { stamp } from '../calendar'
import { codes } from '../codes'
import type { Payment } from '../orders/order'
import { people } from '../people'
import { ledger } from './ledger'

/** What somebody pays for. */
interface Purchase {
  peopleId: number
  way: Payment['way']
  amount: number
  goodsDesc: string
  /** Moves what was paid for, and the money with it; refuses what can't be paid any more. */
  book(payment: { time: string; outTradeNo: string }): void
  /** things that can only be paid once: placing them again replaces the earlier payment */
  things: unknown[]
}

export interface Placed extends Purchase {
  outTradeNo: string
  bizOrderNo: string
  state: 'placed' | 'paid' | 'released'
}

/** Payments on their way, each found by its trade number. */
const payments = room(() => [] as Placed[])

/** The wallet's codes go to a phone of its own. */
function phoneOfWallet(world: World, peopleId: number) {
  const { walletPhone } = people(world).get(peopleId)
  if (!walletPhone) throw new Refusal('E001', '请先绑定钱包注册手机号')
  return walletPhone
}

/** Starts a payment; for the wallet a code is sent. */
export function place(world: World, purchase: Purchase): Placed {
  const list = payments(world)
  for (const one of list)
    if (one.state === 'placed' && one.things.some((thing) => purchase.things.includes(thing))) one.state = 'released'
  const number = `${stamp(world.now()).replace(/\D/g, '')}${String(list.length + 1).padStart(4, '0')}`
  const placed: Placed = { ...purchase, outTradeNo: `T${number}`, bizOrderNo: `B${number}`, state: 'placed' }
  list.push(placed)
  if (purchase.way === 'wallet') codes(world).send('pay', phoneOfWallet(world, purchase.peopleId))
  return placed
}

const find = (world: World, number: string | undefined) =>
  payments(world).find((one) => one.outTradeNo === number || one.bizOrderNo === number)

/** The money has arrived: what was paid for and the ledger move together, and only once. */
export function settle(world: World, number: string | undefined) {
  const placed = find(world, number)
  if (!placed || placed.state === 'released') throw new Refusal('E004', '支付已取消，请重新下单支付')
  if (placed.state === 'paid') return
  const { peopleId, way, amount, outTradeNo } = placed
  // before anything changes: a new ledger reads what has happened from the records
  const book = ledger(world)
  if (way === 'wallet' && book.balance(peopleId, 'wallet') < amount) throw new Refusal('E004', '余额不足')
  placed.book({ time: stamp(world.now()), outTradeNo })
  placed.state = 'paid'
}

/** The balance wallet pays after the code that was sent when the payment was placed. */
export function payByWallet(world: World, peopleId: number, bizOrderNo: string | undefined, code: string | undefined) {
  codes(world).use('pay', phoneOfWallet(world, peopleId), code)
  settle(world, bizOrderNo)
}

/** What costs nothing is confirmed with a code alone. */
export function payNothing(world: World, placed: Placed, code: string | undefined) {
  if (placed.amount > 0) throw new Refusal('E004', '订单金额已变化，请重新支付')
  codes(world).use('pay', people(world).get(placed.peopleId).phone, code)
  settle(world, placed.outTradeNo)
}

/** The member gave up; a paid one stays paid. */
export function releasePayment(world: World, outTradeNo: string | undefined) {
  const placed = find(world, outTradeNo)
  if (placed?.state === 'placed') placed.state = 'released'
}
