import type { World } from '..'
import { Refusal } from '../../server/answer'
import { stamp } from '../calendar'
import { sum, withdrawalFee, yuan } from './amounts'
import { cards } from './cards'
import { ledger } from './ledger'
import { place, type Placed } from './payments'

function checkWithdrawal(world: World, peopleId: number, amount: number) {
  const book = ledger(world)
  if (!(amount > withdrawalFee) || yuan(amount) !== amount) throw new Refusal('E001', '请输入正确的提现金额')
  if (amount > 50_000) throw new Refusal('E001', '单次提现最高5万元，请分次提现')
  if (amount > book.balance(peopleId, 'wallet')) throw new Refusal('E001', '可用余额不足')
  if (book.balance(peopleId, 'debt') > 0) throw new Refusal('E001', '您有待支付的售后欠款，请先支付')
}

/** Pays out from the balance wallet; what isn't settled yet stays. */
export function withdraw(world: World, peopleId: number, amount: number, outTradeNo = '') {
  checkWithdrawal(world, peopleId, amount)
  const book = ledger(world)
  const time = stamp(world.now())
  book.add({ time, peopleId, account: 'wallet', amount: yuan(withdrawalFee - amount), what: 'withdrawal', outTradeNo })
  book.add({ time, peopleId, account: 'wallet', amount: -withdrawalFee, what: 'fee', outTradeNo })
}

/** The member asks for it; the wallet pays out like it pays for anything, after a code. */
export function placeWithdrawal(world: World, peopleId: number, amount: number, bankNo: string): Placed {
  const hour = world.now().getHours()
  if (hour < 7 || hour >= 20) throw new Refusal('E001', '提现时间为上午7点至晚上20点，请到时再来')
  if (!cards(world).of(peopleId).some((one) => one.wallet && one.bankNo === bankNo)) throw new Refusal('E001', '提现银行卡不存在')
  checkWithdrawal(world, peopleId, amount)
  return place(world, {
    peopleId, way: 'wallet', amount, goodsDesc: '提现', things: [`withdrawal ${peopleId}`],
    book: ({ outTradeNo }) => withdraw(world, peopleId, amount, outTradeNo),
  })
}

/** What the member owes the platform, with the entry up to which that holds. What refunds took beyond the balance is owed, too, until later earnings bear it. */
export function debtOf(world: World, peopleId: number) {
  const book = ledger(world)
  const lacking = Math.max(0, -book.balance(peopleId, 'wallet'))
  return { paymentAmount: sum(book.balance(peopleId, 'debt'), lacking), lacking, lastId: book.of(peopleId, 'debt').at(-1)?.id ?? 0 }
}

/** Starts to pay it; refused where more has come since the member looked. */
export function placeDebt(world: World, peopleId: number, seen: { paymentAmount: unknown; lastId: unknown }): Placed {
  const { paymentAmount, lacking, lastId } = debtOf(world, peopleId)
  if (paymentAmount <= 0) throw new Refusal('E001', '没有待支付的欠款')
  if (Number(seen.paymentAmount) !== paymentAmount || Number(seen.lastId) !== lastId) throw new Refusal('E004', '欠款金额已变化，请刷新后再试')
  return place(world, {
    peopleId, way: 'messenger', amount: paymentAmount, goodsDesc: '售后欠款', things: [`debt ${peopleId}`],
    book({ time, outTradeNo }) {
      if (lacking) {
        ledger(world).add({ time, peopleId, account: 'debt', amount: lacking, what: 'refund' })
        ledger(world).add({ time, peopleId, account: 'wallet', amount: lacking, what: 'transfer', outTradeNo })
      }
      ledger(world).add({ time, peopleId, account: 'debt', amount: -paymentAmount, what: 'pay', outTradeNo })
      ledger(world).add({ time, peopleId, account: 'outside', amount: -paymentAmount, what: 'pay', outTradeNo })
    },
  })
}
