import { inFull, income, net, refund, type Figure } from '../amounts'
import type { RevenueDay, RevenueSums } from './api'

/** The screens on which a day's amounts are told apart. */
interface Details {
  income: string
  refund: string
  trades: string
}
const team: Details = { income: 'distributionEnterComing', refund: 'distributionRefundDetail', trades: 'earnTransferDetail' }
const retail: Details = { income: 'retailEnterComing', refund: 'retailRefundDetail', trades: 'retailEarningDetail' }

const mainFigures = (day: RevenueDay, opens: Details): (Figure | undefined)[] => [
  day.income ? { name: '订单收入', ...income(day.income), opens: opens.income } : undefined,
  day.refundFee ? { name: '订单退款', ...refund(day.refundFee), opens: opens.refund } : undefined,
  { name: '小计', ...net(day.balance), opens: day.settleCompleted ? opens.trades : undefined },
]

export const retailFigures = (day: RevenueDay) => mainFigures(day, retail)

export function teamFigures(day: RevenueDay): (Figure | undefined)[] {
  const { balanceYesterday, arrearsPaid } = day
  const more: Figure[] = []
  if (balanceYesterday !== 0) more.push({ name: '昨日结余', text: inFull(balanceYesterday), tone: 'bad' })
  if (arrearsPaid > 0) more.push({ name: '支付欠款', ...income(arrearsPaid), opens: 'refundPaidList' })
  return [...mainFigures(day, team), ...more]
}

export const revenueSummary = ({ income, refund, total }: RevenueSums) =>
  `订单收入：${inFull(income)}，订单退款：${inFull(refund)}，合计：${inFull(total)}`
