import { tellChange } from '@/core/screens/changes'
import { Failure } from '@/core/servers/http'
import { readUser } from '@/core/servers/session'
import { useSettling } from '@/core/servers/settling'
import { $tool } from '@/core/screens/tool'
import { yuanText } from '@/core/values/money'
import { whichOrder } from '../amounts'
import {
  confirmBatch, getCustomerOrder, listCustomerOrders, settleOrder, type CustomerFilter, type CustomerNote, type CustomerOrder, type FullCustomerOrder,
} from './api'
import { buttonsFor } from './buttons'

const doings = {
  confirm: { what: '收款', title: '确认收款吗?', done: '确认收款成功', then: '', words: {} },
  cancel: { what: '取消', title: '确认取消订单吗?', done: '取消成功', then: '', words: { confirm: '取消订单', cancel: '保留订单' } },
  return: { what: '退回', title: '确认退回吗?', done: '退回成功', then: '退回后订单将回到待收款状态', words: {} },
} as const
export type Settling = keyof typeof doings

/** What else is dealt with at the same time, as the member is asked about it. */
const linked = (kind: '周期性发货' | '组合商品', what: string, then = '') => `${kind}关联订单将同时${what}${then && `，${then}`}`

const codeOf = (failure: unknown) => (failure instanceof Failure ? failure.code : '')

/** Says why nothing was done, or that nobody knows; the lists then show what is true. */
async function explain(failure: unknown, isPriced: boolean) {
  if (isPriced && codeOf(failure) === 'E002') await $tool.showAlert('商品价格变动，请刷新页面', { title: '温馨提示', confirm: '我知道了', isReport: true })
  else $tool.showFailure(failure)
  tellChange('customerOrder')
}

/**
 * Asks, sends, and asks once more where a group of goods hangs together. True where it was done: the lists know of it by
 * then, and telling the member is left to the caller.
 */
export async function settle(call: Settling, order: CustomerOrder | FullCustomerOrder): Promise<boolean> {
  const { orderNo } = order
  const { what, title, then, words } = doings[call]
  const periodic = order.goodsTypeNew === 1
  const question = [whichOrder(order), periodic ? linked('周期性发货', what, then) : then]
  if (!(await $tool.showConfirm(question.filter(Boolean).join('\n'), { title, ...words }))) return false
  const settleOnce = useSettling(`customer's ${call} ${orderNo}`, {
    word: what,
    async isDone() {
      const order = await getCustomerOrder({ orderNo, peopleId: String(readUser()?.peopleId) })
      return !buttonsFor(order).some(({ action }) => action === call)
    },
  })
  async function send(together: boolean, isAsked = false): Promise<boolean> {
    try {
      await settleOnce(null, () => $tool.loading('', settleOrder(call, orderNo, together)))
    } catch (failure) {
      if (!isAsked && codeOf(failure) === 'C003')
        return (await $tool.showConfirm(linked('组合商品', what, then), { title, ...words, isRefusal: true })) && send(true, true)
      await explain(failure, call === 'confirm')
      return false
    }
    if (together) tellChange('customerOrder')
    else tellChange('customerOrder', orderNo, null)
    // confirmed, it is the member's own order; sent back, it no longer is
    if (call !== 'cancel') tellChange('order')
    return true
  }
  return send(periodic)
}

export const sayDone = (call: Settling) => $tool.showMessage(doings[call].done)

/** The money is there: what was ordered now waits in the member's own list, and lapses there unpaid. True for going on to it: to pay it, or to submit it. */
export function offerPayment(title: string = doings.confirm.done) {
  const pays = readUser()?.payFlag === 1
  return $tool.showConfirm('', { title, confirm: pays ? '去支付' : '去提交', cancel: '关闭', isReport: true })
}

const batchQuestions: Partial<Record<string, string>> = { C002: linked('周期性发货', '收款'), C003: linked('组合商品', '收款') }

/**
 * The money of all orders that the filters have found, and the list has shown. Each kind of linked orders is asked about once.
 * Whether it came in; undefined where the member has thought better of it.
 */
export async function settleAll(filter: CustomerFilter, orders: CustomerOrder[], { orderCount, goodsAmountReceivable: total }: Partial<CustomerNote>): Promise<boolean | undefined> {
  const title = '确认批量收款吗?'
  const counted = orderCount && `共${orderCount}笔订单${Number(total) ? `，应收${yuanText(total)}` : ''}`
  if (!(await $tool.showConfirm(counted ? `${title}\n${counted}` : title))) return undefined
  async function areSettled() {
    const paid = await listCustomerOrders({ number: 1, size: 20 }, { ...filter, orderStatus: 2 })
    return paid.some(({ orderNo }) => orders.some((one) => one.orderNo === orderNo))
  }
  // no answer: they have left for the paid ones, or nobody knows
  const send = (together: boolean) => confirmBatch(filter, { firstId: orders[0]!.id, orderCount }, together).catch(async (error) => {
    if (!(error instanceof Failure && error.noReply && (await areSettled().catch(() => false)))) throw error
  })
  const asked = new Set<string>()
  for (;;) {
    try {
      await $tool.loading('', send(asked.size > 0))
      tellChange('order')
      return true
    } catch (failure) {
      const code = codeOf(failure)
      const question = batchQuestions[code]
      if (!question || asked.has(code)) {
        await explain(failure, !asked.size)
        return false
      }
      if (!(await $tool.showConfirm(question, { title, isRefusal: true }))) return undefined
      asked.add(code)
    }
  }
}
