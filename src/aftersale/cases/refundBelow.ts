import { useSettling } from '@/core/servers/settling'
import { $tool } from '@/core/screens/tool'
import { givenBack, whichOrder } from '@/orders'
import { anyCase, isPaidBelow, refundCaseBelow, type Case } from './api'

export const refundQuestion = (one: Case) =>
  `确认退款下家吗？\n${whichOrder(one)}\n${givenBack({ goodsAmountReceivable: Number(one.goodsAmountRefund) ? one.goodsAmountRefund : undefined })}`

interface Days { dateFrom: string; dateTo: string }
/** Pays back the one below, once. After a lost answer the case is looked for where it was found: in a list, and among its days. */
export async function refundBelow(one: Case, agentStatus: number, { dateFrom, dateTo }: Days) {
  const refund = useSettling(`refund below ${one.id}`, {
    word: '退款', keeps: (): Days => ({ dateFrom, dateTo }), isDone: (dates) => isPaidBelow(one, agentStatus, { ...anyCase(), ...dates }),
  })
  return (await refund(null, () => $tool.loading('', refundCaseBelow(one)))) ?? { code: '200', message: '退款成功', data: undefined }
}
