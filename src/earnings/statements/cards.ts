import { router } from '@/core/screens/router'
import { text } from '@/core/values/record'
import { openOrder } from '@/orders'
import { income, refund, type Signed } from '../amounts'
import type { Income, Refund, Trade } from './api'

type Tone = Signed['tone']
interface Word {
  text: string
  tone: Tone
}
/** One record as its card shows it. It has no name: two goods of one order may have brought the same. */
export interface Card {
  picture?: string
  tag?: Word
  /** what matters most, at the upper right */
  end: Word
  facts: [label: string, value: string][]
  open?: () => unknown
}

const tagged = (words: string | undefined, tone: Tone): Word | undefined => (words ? { text: words, tone } : undefined)

export const incomeCard = (one: Income): Card => ({
  picture: one.imgUrl,
  tag: tagged({ 1: '订单利润', 2: '优惠奖励' }[one.incomeType], 'ok'),
  end: income(one.receivable),
  facts: [['订单号：', one.orderNo], ['订单内容：', one.orderContent], ['支付时间：', one.paidTime], ['支付方：', one.paidPeopleNickname]],
  open: () => openOrder(one.orderNo),
})
export const rewardCard = (one: Income) => incomeCard({ ...one, incomeType: 2 })

const afterSale = { 2: { name: '售后问题件', opens: 'wtjDetail' }, 3: { name: '售后理赔件', opens: 'lpjDetail' } }
export function refundCard(one: Refund): Card {
  const claimed = afterSale[one.refundType as keyof typeof afterSale] ?? undefined
  const id = text(one.afterSaleAgentId)
  return {
    picture: one.imgUrl,
    tag: tagged(one.refundType === 1 ? '售前退款' : claimed?.name, 'bad'),
    end: refund(one.refundFee),
    facts: [
      ['订单号：', one.orderNo], ['订单内容：', one.orderContent],
      [`${claimed ? '完结' : '同意'}时间：`, one.refundConfirmTime], ['收款方：', one.paidPeopleNickname],
    ],
    open: () => (claimed && id ? router.push({ name: claimed.opens, query: { id } }) : openOrder(one.orderNo)),
  }
}

const channels = ['微信收款', '通联收款', '通联退款', '支付宝收款', '支付宝退款']
const states: Partial<Record<number, string>> = { 0: '待处理', 1: '交易成功', 3: '待支付' }
/** The two kinds of business colour them in their own ways. */
export const tradeCard = (tones: { back: Tone; open: Tone; done: Tone }) => ({ type = -1, status = -1, amount, tradeTime, tradeNo }: Trade): Card => ({
  tag: tagged(channels[type], type === 2 || type === 4 ? tones.back : 'ok'),
  end: { text: states[status] ?? '交易失败', tone: !states[status] ? 'dim' : status === 1 ? tones.done : tones.open },
  facts: [['金额：', `${amount}元`], ['交易时间：', tradeTime || '-'], ['交易单号：', tradeNo || '-']],
})
