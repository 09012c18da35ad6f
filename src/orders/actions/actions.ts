import { Failure, tryAgain, type CallOptions, type Reply } from '@/core/servers/http'
import { tellChange } from '@/core/screens/changes'
import { flag, goodsKey, type Id } from '@/core/values/record'
import { router } from '@/core/screens/router'
import { readUser } from '@/core/servers/session'
import { useSettling } from '@/core/servers/settling'
import { choose } from '@/core/screens/choose'
import { formatDate, today } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { givenBack, owedBelow, whichOrder } from '../amounts'
import type { OrderNote, OrderRecord } from '../api'
import { paidNos, type UnheardPayment } from '../handover'
import { payOrder } from '../payment'
import { changeOrders, checkClaimable, getOrderedGoods } from './api'
import { couriersOf, type Action } from './buttons'
import { takeStep, type Step } from './steps'

/**
 * What has become of an order: these fields have changed, it has gone on to somebody else, there is nothing left to see,
 * or only the server knows. Each screen follows in its own way.
 */
export type After = Partial<OrderRecord> | 'gone' | 'over' | 'stale'

/** Nothing is returned where nothing was done. `dates` are those of the list around the order. */
export type Doing = (order: OrderRecord, dates?: { dateFrom: string; dateTo: string }) => Promise<After | undefined>

const send = (call: string, body: object, options?: CallOptions) => $tool.loading('', changeOrders(call, body, options))

/**
 * Says how a request ended, and what has become of the order. After a refusal, or without an answer, what the server shows
 * next is true. Nothing came of it where the member has thought better of it.
 */
async function conclude<T>(request: Promise<Reply<T> | undefined>, after: (reply: Reply<T>) => After, text?: string): Promise<After | undefined> {
  try {
    const reply = await request
    if (!reply) return undefined
    $tool.showMessage(text ?? reply.message)
    return after(reply)
  } catch (error) {
    $tool.showFailure(error)
    return 'stale'
  }
}

/** Some orders hang together: the server says so by a code, and the member is asked before it is sent again for all of them. */
async function askAgain<T>(refusal: unknown, questions: Partial<Record<string, string>>, words: Parameters<typeof $tool.showConfirm>[1], again: () => Promise<T>) {
  const question = refusal instanceof Failure && questions[refusal.code]
  if (!question) throw refusal
  return (await $tool.showConfirm(question, { ...words, isRefusal: true })) ? again() : undefined
}

/** Asks, then takes the step. */
const simply = (step: Step, title: string, after: After | (() => After), message: string | ((order: OrderRecord) => string) = ''): Doing => async (order, dates) => {
  const { orderNo } = order
  const words = typeof message === 'string' ? message : message(order)
  if (!(await $tool.showConfirm([whichOrder(order), words].filter(Boolean).join('\n'), { title }))) return undefined
  return conclude(takeStep(step, orderNo, { orderNo, ...(step === 'check' && dates) }), () => (typeof after === 'function' ? after() : after))
}

/** Whoever may pay pays what they have reconciled, the others submit it. */
function reconciled(): After {
  const pays = readUser()?.payFlag === 1
  return { checkFlag: '', orderStatus: '已对账', payFlag: pays ? '1' : '', commitFlag: pays ? '' : '1' }
}

/** Does what the bar offers for all orders that the filters find; `note` are their sums, once they are known. */
export async function sendBatch(call: 'check' | 'commit', found: object, note: Partial<OrderNote>): Promise<After | undefined> {
  const title = { check: '确认批量对账吗?', commit: '确认批量提交吗?' }[call]
  const words = [note.orderCount && `共${note.orderCount}笔订单`, call === 'check' && Number(note.goodsAmountReceivable) && owedBelow(note)]
  if (!(await $tool.showConfirm(words.filter(Boolean).join('\n'), { title }))) return undefined
  return conclude(send(`${call}Batch`, { ...found, commitToPeopleId: null }, { unanswered: '网络不稳定，请以刷新后的订单为准' }), () => 'gone')
}

const cancelledTogether: Partial<Record<string, string>> = {
  C001: 'rozi专区关联订单将同时取消',
  C002: '周期性发货关联订单将同时取消',
  C003: '组合商品关联订单将同时取消',
}

/** The money for it may have been taken, and nobody has heard yet. */
const isBeingPaid = (orderNo: string) =>
  useSettling<unknown, UnheardPayment>('payment', { word: '付款', concerns: (payment) => paidNos(payment).includes(orderNo) }).isOpen()
const paidPerhaps = '上次付款还没有结果。已经扣款的，请不要取消，稍后会自动更新。'

/** What an order had taken can be had again: whoever goes back to the goods finds as much there. */
async function tellStock(goodsId: Id) {
  const { stock } = await getOrderedGoods(goodsId)
  if (stock !== undefined) tellChange('goods', goodsKey({ id: goodsId }), { stock })
}

const cancel: Doing = async (order) => {
  const { orderNo, goodsId } = order
  const ask = (confirm?: 'true') => takeStep('cancel', orderNo, {}, { params: { orderNo, confirm } })
  if (!(await $tool.showConfirm([whichOrder(order), isBeingPaid(orderNo) && paidPerhaps].filter(Boolean).join('\n'), { title: '确认取消订单吗？', confirm: '取消订单', cancel: '保留订单' }))) return undefined
  const words = { title: '确认取消订单吗?', confirm: '一起取消', cancel: '保留订单' }
  return conclude(ask().catch((refusal) => askAgain(refusal, cancelledTogether, words, () => ask('true'))), () => {
    tellStock(goodsId).catch(() => undefined)
    return 'stale'
  }, '取消成功')
}

const refundReasons = [['不想要了', 1], ['订单填写有误', 2], ['发货太慢', 4], ['其他', 3]] as const

const applyRefund: Doing = async (order) => {
  const { orderNo } = order
  const reason = refundReasons[await choose(refundReasons.map(([text]) => text), '请选择退款原因')]
  if (!reason || !(await $tool.showConfirm(`${whichOrder(order)}\n款项审核通过后，原路退回给付款账户`, { title: '您确认需要申请退款吗？' }))) return undefined
  const ask = (combinationConfirm?: true) =>
    takeStep<{ autoConfirm?: boolean } | null>('applyRefund', orderNo, { orderNo, refundType: reason[1], combinationConfirm })
  const request = ask().catch(async (refusal: unknown) => {
    if (refusal instanceof Failure && refusal.code === 'C002') return void (await $tool.showAlert(refusal.message, { title: '', isReport: true }))
    // other rows change, too
    return askAgain(refusal, { C001: '组合商品关联订单将同时退款' }, { title: '确认退款吗？' }, async () => ({ ...(await ask(true)), data: undefined }))
  })
  return conclude(request, ({ data, message }) => {
    if (data === undefined) return 'stale'
    return flag(data?.autoConfirm) ? 'gone' : { refundApplyFlag: '', refundRevokeFlag: '1', refundStatus: message }
  })
}

const claims = [
  { text: '问题件售后(未收到货)', form: 'wtj' },
  { text: '理赔件售后(已收到货)', form: 'lpj' },
] as const

/** The server knows until when something may be claimed. */
async function sayTooLate(refusal: unknown) {
  const { code, message } = refusal as Failure
  const title = '温馨提示'
  if (code === 'E001') await $tool.showAlert(message, { title, confirm: '知道了' })
  else if (code !== 'E002') $tool.showFailure(refusal)
  else if (await $tool.showConfirm(message, { title, confirm: '联系客服' })) await router.push({ name: 'qiyuContact' })
}

const afterSale: Doing = async ({ orderNo }) => {
  const claim = claims[await choose(claims.map(({ text }) => text))]
  if (!claim) return undefined
  try {
    await $tool.loading('', checkClaimable(claim.form, orderNo))
  } catch (refusal) {
    return void (await sayTooLate(refusal))
  }
  return void (await router.push({ name: claim.form, query: { orderNo } }))
}

const recordDate = (opensOn: (order: OrderRecord) => string | undefined): Doing => async (order) => {
  // the wheels of a date picker are much to load for a list of orders
  const { pickDate } = await $tool.loading('', import('@/ui/form/pickDate'))
  const goodsManufactureData = await pickDate('选择年月日', opensOn(order), formatDate(today(), 'yyyy-MM-dd'))
  if (!goodsManufactureData) return undefined
  return conclude(send('addManufactureData', { orderNo: order.orderNo, goodsManufactureData }, { unanswered: tryAgain }), () => ({ goodsManufactureData, operationFlag: '2' }))
}

const oneMore: Doing = async (order) => {
  const { goodsId, goodsCategorySpecId: mainGoodsId, combinationId, goodsType, goodsTypeNew } = await $tool.loading('', getOrderedGoods(order.goodsId))
  const goods = mainGoodsId && goodsType === 2 ? { mainGoodsId, id: goodsId } : { id: mainGoodsId || combinationId || goodsId }
  await router.push({ name: 'import', query: { ...goods, goodsType: goodsType || undefined, goodsTypeNew: goodsTypeNew || undefined } })
  return undefined
}

export const chooseCourier: Doing = async ({ orderNo, supportExpress }) => {
  const any = '不指定'
  const couriers = [any, ...couriersOf(supportExpress)]
  const courier = couriers[await choose(couriers, '请选择快递')]
  if (!courier || !(await $tool.showConfirm('', { title: courier === any ? '确认不指定吗?' : `确认指定${courier}吗?` }))) return undefined
  const expressRemarks = courier === any ? '' : courier
  return conclude(send('addOrderExpress', { orderNo, express: expressRemarks }, { form: true, unanswered: tryAgain }), () => ({ expressRemarks }))
}

export const doings: Record<Action, Doing> = {
  oneMore,
  cancel,
  afterSale,
  applyRefund,
  pay: payOrder,
  renewalDate: recordDate((order) => order.goodsManufactureData ?? undefined),
  perfectDate: recordDate(() => undefined),
  delete: simply('delete', '确认删除吗?', 'over'),
  back: simply('back', '退回后提交人的订单将失效', 'over', '确认要退回吗？'),
  check: simply('check', '确认对账吗?', reconciled, owedBelow),
  // it leaves what is still to be done, but not the list of all orders
  commit: simply('commit', '确认要提交吗?', 'stale'),
  visit: simply('visit', '确认回访吗?', { visitFlag: '', visitStatus: '已回访' }),
  revokeRefund: simply('revokeRefund', '确认撤销退款吗?', { refundApplyFlag: '1', refundRevokeFlag: '', refundStatus: '' }),
  confirmRefund: simply('confirmRefund', '确认同意退款吗?', 'gone', givenBack),
  successRefund: simply('successRefund', '确认退款下家吗？', { refundLowerFlag: '' }, givenBack),
}
