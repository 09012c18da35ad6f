import type { World } from '..'
import { Refusal } from '../../server/answer'
import { stamp } from '../calendar'
import { yuan } from './amounts'
import { ledger } from './ledger'
import { place, type Placed } from './payments'

/** The payment institution keeps this much of each withdrawal. */
export const withdrawalFee = 0.5

/** Pays out from the balance wallet; what isn't settled yet stays. Returns the trade number. */
export function withdraw(world: World, peopleId: number, amount: number): string {
  const book = ledger(world)
  if (!(amount > withdrawalFee) || yuan(amount) !== amount) throw new Refusal('E001', '请输入正确的提现金额')
  if (amount > book.balance(peopleId, 'wallet')) throw new Refusal('E001', '可用余额不足')
  if (book.balance(peopleId, 'debt') > 0) throw new Refusal('E001', '您有待支付的售后欠款，请先支付')
  const time = stamp(world.now())
  const outTradeNo = `W${time.replace(/\D/g, '')}${book.of(peopleId, 'wallet').length}`
  book.add({ time, peopleId, account: 'wallet', amount: yuan(withdrawalFee - amount), what: 'withdrawal', outTradeNo })
  book.add({ time, peopleId, account: 'wallet', amount: -withdrawalFee, what: 'fee', outTradeNo })
  return outTradeNo
}

/** What the member owes the platform, with the entry up to which that holds. */
export function debtOf(world: World, peopleId: number) {
  const book = ledger(world)
  return { paymentAmount: book.balance(peopleId, 'debt'), lastId: book.of(peopleId, 'debt').at(-1)?.id ?? 0 }
}

/** Starts to pay it; refused where more has come since the member looked. */
export function placeDebt(world: World, peopleId: number, seen: { paymentAmount: unknown; lastId: unknown }): Placed {
  const { paymentAmount, lastId } = debtOf(world, peopleId)
  if (paymentAmount <= 0) throw new Refusal('E001', '没有待支付的欠款')
  if (Number(seen.paymentAmount) !== paymentAmount || Number(seen.lastId) !== lastId) throw new Refusal('E004', '欠款金额已变化，请刷新后再试')
  return place(world, {
    peopleId, way: 'messenger', amount: paymentAmount, goodsDesc: '售后欠款', things: [`debt ${peopleId}`],
    book({ time, outTradeNo }) {
      ledger(world).add({ time, peopleId, account: 'debt', amount: -paymentAmount, what: 'pay', outTradeNo })
      ledger(world).add({ time, peopleId, account: 'outside', amount: -paymentAmount, what: 'pay', outTradeNo })
    },
  })
}
