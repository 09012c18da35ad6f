import { readUser } from '@/core/servers/session'
import { outcome, type Outcome } from '@/core/servers/requests'
import { useSettling } from '@/core/servers/settling'
import { $tool } from '@/core/screens/tool'
import { confirmBatch, getCustomerOrder, settleOrder, type CustomerOrder } from './api'
import { buttonsFor } from './buttons'

const doings = {
  confirm: { what: '收款', title: '确认收款吗?', done: '确认收款成功', then: '' },
  cancel: { what: '取消', title: '确认取消订单吗?', done: '取消成功', then: '' },
  return: { what: '退回', title: '确认退回吗?', done: '退回成功', then: '退回后订单将回到待收款状态' },
} as const
export type Settling = keyof typeof doings

/** What else is dealt with at the same time, as the member is asked about it. */
const linked = (kind: '周期性发货' | '组合商品', what: string, then = '') => `${kind}关联订单将同时${what}${then && `，${then}`}`

/**
 * How it ended: this order has changed, others have, too, or only the server knows; "repriced": it has to be looked at
 * again first. Nothing where nothing was done.
 */
export type End = 'one' | 'several' | 'unknown' | 'repriced' | undefined

const codeOf = (result: Outcome<unknown>) => (result.is === 'refused' ? result.failure.code : '')

/** Says how a request ended that didn't succeed. */
function trouble(result: Outcome<unknown>): End {
  if (result.is === 'refused') return void $tool.showMessage(result.failure.message)
  $tool.showMessage('网络不稳定，请以刷新后的订单为准')
  return 'unknown'
}
async function repriced(): Promise<End> {
  await $tool.showAlert('商品价格变动，请刷新页面', { title: '温馨提示', confirm: '我知道了' })
  return 'repriced'
}

/** Asks, sends, and asks once more where a group of goods hangs together. A success is left to the caller to tell. */
export async function settle(call: Settling, { orderNo, goodsTypeNew }: Pick<CustomerOrder, 'orderNo' | 'goodsTypeNew'>): Promise<End> {
  const { what, title, then } = doings[call]
  const periodic = goodsTypeNew === 1
  if (!(await $tool.showConfirm(periodic ? linked('周期性发货', what, then) : then, { title }))) return undefined
  const settleOnce = useSettling<string>(`customer's ${call} ${orderNo}`, {
    word: what,
    async isDone() {
      const order = await getCustomerOrder({ orderNo, peopleId: String(readUser()?.peopleId) })
      return !buttonsFor(order).some(({ action }) => action === call)
    },
  })
  const send = (together: boolean) => outcome(() => settleOnce(orderNo, () => $tool.loading('', settleOrder(call, orderNo, together))))
  let result = await send(periodic)
  if (call === 'confirm' && codeOf(result) === 'E002') return repriced()
  const group = codeOf(result) === 'C003'
  if (group) {
    if (!(await $tool.showConfirm(linked('组合商品', what, then), { title }))) return undefined
    result = await send(true)
  }
  if (result.is !== 'done') return trouble(result)
  return periodic || group ? 'several' : 'one'
}

export const sayDone = (call: Settling) => $tool.showMessage(doings[call].done)

/** The money is there: the order now waits in the member's own list. True for going on to pay it. */
export const offerPayment = () => $tool.showConfirm('', { title: doings.confirm.done, confirm: '去支付', cancel: '关闭' })

const batchQuestions: Partial<Record<string, string>> = { C002: linked('周期性发货', '收款'), C003: linked('组合商品', '收款') }

/** The money of all orders that the filters have found. Each kind of linked orders is asked about once. */
export async function settleAll(found: Parameters<typeof confirmBatch>[0]): Promise<End> {
  if (!(await $tool.showConfirm('确认批量收款吗?'))) return undefined
  const asked = new Set<string>()
  for (;;) {
    const result = await outcome(() => $tool.loading('', confirmBatch(found, asked.size > 0)))
    const code = codeOf(result)
    if (code === 'E002' && !asked.size) return repriced()
    const question = batchQuestions[code]
    if (question && !asked.has(code)) {
      if (!(await $tool.showConfirm(question, { title: '确认批量收款吗?' }))) return undefined
      asked.add(code)
      continue
    }
    if (result.is !== 'done') return trouble(result)
    $tool.showMessage('批量收款成功')
    return 'several'
  }
}
