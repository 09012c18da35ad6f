import { room } from '.'
import { Refusal } from '../server/answer'
import { bankedAt, dayFrom, stamp } from './calendar'
import { cards } from './money/cards'
import { orders } from './orders/store'
import { people } from './people'

interface Account {
  accountName: string
  accountNo: string
  accountBank: string
}
interface Transfer {
  id: number
  peopleId: number
  /** "" for what was paid for no order */
  orderNo: string
  what: string
  amount: number
  /** when the member was told of it */
  toldTime: string
  account?: Account
  /** when the money went on its way */
  paidSince?: string
}

/**
 * Money that the platform pays to members' bank accounts: for goods that travelled in the heat, and to who leaves. Some
 * have yet to say to which. What is paid back for a claim goes the way it came.
 */
export const transfers = room((world) => {
  const all: Transfer[] = [10000004, 10000004, 10000002].map((peopleId, i) => {
    const longArrived = stamp(dayFrom(world, -6 - i))
    const { orderNo, goodsPieces } = orders(world).past().filter((one) => one.chain[0] === peopleId && one.stage === 'shipped' && one.sendTime < longArrived)[i]!
    return { id: 9001 + i, peopleId, orderNo, what: '高温补偿', amount: 5 * goodsPieces, toldTime: stamp(dayFrom(world, -1 - i, '15:20')) }
  })
  const get = (peopleId: number, id: unknown) => {
    const found = all.find((one) => one.id === Number(id) && one.peopleId === peopleId)
    if (!found) throw new Refusal('E001', '转账不存在')
    return found
  }

  /** how far one is, in words, and since when */
  function stateOf(one: Transfer) {
    if (!one.paidSince) return { step: 0, status: '待提交收款账户', words: '请提交您的收款账户', since: one.toldTime }
    const arrival = bankedAt(one.paidSince)
    return arrival <= stamp(world.now()) ? { step: 2, status: '已到账', words: '款项已转入您的银行账户', since: arrival } : { step: 1, status: '处理中', words: '款项将在3个工作日内到账', since: one.paidSince }
  }

  return {
    of: (peopleId: number) => all.filter((one) => one.peopleId === peopleId).map((one) => ({ ...one, ...stateOf(one) })),
    pay: (peopleId: number, what: string, amount: number, account: Account, time = stamp(world.now())) =>
      void all.push({ id: 9001 + all.length, peopleId, orderNo: '', what, amount, account, toldTime: time, paidSince: time }),
    view(peopleId: number, id: unknown) {
      const found = get(peopleId, id)
      const { orderNo, what, amount, account } = found
      const { step, status, words, since } = stateOf(found)
      const order = orders(world).find(orderNo)
      const name = (who: number | undefined) => people(world).find(who)?.nickName ?? 'Velmora平台'
      return {
        bankTransfer: {
          templateStatus: status, templateTitle: words, transferBusinessType: what, transferAmount: amount.toFixed(2), endTime: step === 2 ? since : '',
          transferAccountName: account?.accountName ?? '', transferAccountNo: account?.accountNo ?? '', transferError: '',
          commitBankStatus: account ? '1' : '0',
        },
        bankInfo: account ? cards(world).of(peopleId).find((one) => one.bankNo === account.accountNo) ?? null
          : cards(world).of(peopleId).find((one) => one.defaultReceiveFlag) ?? null,
        afterSale: null,
        orderD: order ? {
          goodsImageUrl: order.goodsImageUrl, goodsName: order.goodsName, retailPrice: order.retailPrice, goodsPieces: order.goodsPieces, goodsAmountShipping: order.freight,
          refundStatus: 0, orderNo, orderNos: null, commitFromPeopleName: name(order.chain[0]), commitToPeopleName: name(order.chain[1]),
        } : null,
      }
    },
    payTo(peopleId: number, id: unknown, account: Account) {
      const one = get(peopleId, id)
      if (one.account) throw new Refusal('E001', '收款账户已提交，请勿重复操作')
      if (!account.accountNo || !account.accountName) throw new Refusal('E001', '收款账户不完整')
      Object.assign(one, { account, paidSince: stamp(world.now()) })
    },
  }
})

/** Where prizes in money are paid to, as members have typed it. */
export const prizeAccounts = room(() => new Map<number, Account>())
