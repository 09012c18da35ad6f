import { readUser } from '@/core/servers/session'
import { Failure, type CallOptions, type Reply } from '@/core/servers/http'
import { useSettling } from '@/core/servers/settling'
import { $tool } from '@/core/screens/tool'
import { getOrder, type OrderRecord } from '../api'
import { changeOrders } from './api'
import { words } from './buttons'

/** Steps that an order takes once, each with the flag that offers it; an order can be cancelled until it is void. */
const flags = {
  cancel: undefined,
  delete: 'delFlag',
  back: 'backFlag',
  check: 'checkFlag',
  commit: 'commitFlag',
  visit: 'visitFlag',
  applyRefund: 'refundApplyFlag',
  revokeRefund: 'refundRevokeFlag',
  confirmRefund: 'refundConfirmFlag',
  successRefund: 'refundLowerFlag',
} satisfies Partial<Record<keyof typeof words, keyof OrderRecord | undefined>>
export type Step = keyof typeof flags
/** What a refund offers next. Without it something else has become of the order, such as that it was sent. */
const next: Partial<Record<Step, keyof OrderRecord>> = { applyRefund: 'refundRevokeFlag', revokeRefund: 'refundApplyFlag' }

/** The order's own page tells whether a step was taken. */
async function isTaken(step: Step, orderNo: string): Promise<boolean> {
  try {
    const order = await getOrder({ orderNo, peopleId: String(readUser()?.peopleId) })
    const flag = flags[step]
    if (!flag) return Number(order.invalidStatus) === 1
    if (order[flag] === '1') return false
    const sign = next[step]
    if (sign && order[sign] !== '1') throw new Failure({})
    return true
  } catch (error) {
    // there is no such order any more
    if (step === 'delete' && error instanceof Failure && !error.noReply) return true
    throw error
  }
}

/** Takes a step by the call of its name. Where the answer got lost and it turns out to be taken, the reply has no data. */
export async function takeStep<T = unknown>(step: Step, orderNo: string, body: object = { orderNo }, options?: CallOptions): Promise<Reply<T | undefined>> {
  const word = words[step]
  const settle = useSettling(`${step} ${orderNo}`, { word, isDone: () => isTaken(step, orderNo) })
  return (await settle(null, () => $tool.loading('', changeOrders<T>(step, body, options)))) ?? { code: '200', message: `${word}成功`, data: undefined }
}
