import { beginAll, room, type World } from '..'
import { Refusal } from '../../server/answer'
import { paidFor } from '../orders/inShops'
import { people } from '../people'
import { sum } from './amounts'
import type { Entry } from './bookings'
import { ledger } from './ledger'

/** Contracts that the payment institution has drawn up, by the number that their page goes by. */
const contracts = room(() => new Map<string, number>())

/** The member has an account at the institution; it becomes a wallet once they have signed there. Returns the contract's number. */
export function drawUpContract(world: World, peopleId: number, phone?: string): string {
  const one = people(world).get(peopleId)
  if (one.wallet === 3) throw new Refusal('E001', '您已开通余额钱包')
  if (!one.identity) throw new Refusal('E001', '请先完成身份认证')
  beginAll(world)
  one.wallet = 2
  if (phone) one.walletPhone = phone
  const number = `C${peopleId}${contracts(world).size}`
  contracts(world).set(number, peopleId)
  return number
}

/** False where there is no such contract. */
export function signContract(world: World, number: string): boolean {
  const peopleId = contracts(world).get(number)
  if (!peopleId) return false
  people(world).get(peopleId).wallet = 3
  return true
}
export const isSigned = (world: World, number: string) => people(world).find(contracts(world).get(number) ?? 0)?.wallet === 3

/** What an entry was about, for whoever reads the wallet's book. */
function tradeOf(world: World, { orderNo, what, time }: Entry) {
  // what had been earned before the book begins stands in one line
  if (what === 'opening') return { goodsName: '此前收入合计', paidTime: time, payer: 'Velmora平台' }
  if (what === 'transfer') return { goodsName: '支付售后欠款', paidTime: time, payer: null }
  const { order, payer } = orderNo ? paidFor(world, orderNo) : {}
  const goodsName = order?.goodsName ?? null
  return {
    // beside what the same order has earned
    goodsName: what === 'reward' && goodsName ? `优惠奖励：${goodsName}` : goodsName,
    paidTime: order?.payment?.time ?? null,
    payer: payer?.name ?? null,
  }
}

const others = { withdrawal: 0, fee: 1, pay: 6, refund: 4, opening: 2, transfer: 5, expiry: 6 }
/** 0 withdrawal, 1 fee, 2 and 3 earned by customers and members below, 4 paid back to the member, 5 to others, or what the member lacked for that, 6 spent */
const typeOf = ({ what, trade, amount }: Entry) => (what !== 'earning' && what !== 'reward' ? others[what] : amount < 0 ? 5 : trade === 'team' ? 3 : 2)

/** What was earned and given back before it settled never reaches the wallet. */
function reaching(entries: Entry[]) {
  const key = (one: Entry) => one.trade && `${one.orderNo} ${one.settleTime}`
  const left = new Map<unknown, number>()
  for (const one of entries) left.set(key(one), sum(left.get(key(one)) ?? 0, one.amount))
  return entries.filter((one) => !one.trade || left.get(key(one)))
}

const newest = (one: { time: string; id: number }, other: { time: string; id: number }) =>
  one.time === other.time ? other.id - one.id : one.time < other.time ? 1 : -1

/** Whatever has moved a wallet's balance, the newest first, each with what was there afterwards. */
export function movements(world: World, peopleId: number) {
  let balance = 0
  return ledger(world).settled(reaching(ledger(world).of(peopleId, 'wallet')))
    .map((one) => ({ ...one, time: one.settleTime, bookedTime: one.time }))
    .sort(newest)
    .reverse()
    .map((one) => ({ ...one, type: typeOf(one), balance: (balance = sum(balance, one.amount)), ...tradeOf(world, one) }))
    .reverse()
}

/** What was earned and will reach the balance later. */
export const awaited = (world: World, peopleId: number) =>
  reaching(ledger(world).of(peopleId, 'wallet'))
    .filter((one) => !ledger(world).isSettled(one))
    .sort(newest)
    .map((one) => ({ ...one, ...tradeOf(world, one) }))
