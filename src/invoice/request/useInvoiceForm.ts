import { computed, ref, shallowReactive, shallowRef, watch } from 'vue'
import { minus } from '@/core/values/money'
import { latest, once, useRecord } from '@/core/servers/requests'
import { tellChange } from '@/core/screens/changes'
import { keepsDraft } from '@/core/screens/entries'
import { listen } from '@/core/screens/events'
import { useInSight } from '@/core/screens/layer'
import { usePicker } from '@/core/screens/picks'
import { router } from '@/core/screens/router'
import { onLeft, onShown, useGiven, useQuery, useVisible } from '@/core/screens/screen'
import { loginNumber, readUser } from '@/core/servers/session'
import { useSettling } from '@/core/servers/settling'
import { stepTo } from '@/core/screens/steps'
import { $tool } from '@/core/screens/tool'
import { apply, fetchAmount, findTitles, type BillType, type CompanyTitle, type InvoiceOrderRow } from '../api'
import { useInvoiceHandover } from '../handover'
import { applicationOf, selectionOf } from './application'
import { electronic, noEntries, withPick, withProposal, type Details, type Electronic } from './entry'
import { filedSince } from './filed'
import { electronicProblem, paperProblem } from './problems'
import { useDelivery } from './useDelivery'
import { useKept } from './useKept'

interface Filed {
  billType: BillType
  taxamt: number
  companyName: string
}

/** An application on its way: what is typed, whom it names, what it comes to, and how it is sent. */
export function useInvoiceForm() {
  keepsDraft()
  const query = useQuery()
  const handover = useInvoiceHandover()
  const visible = useVisible()
  const inSight = useInSight()
  const { orders = '[]', type: asked = '1' } = useGiven<'orders' | 'type'>()
  const selection = selectionOf(query, JSON.parse(orders) as InvoiceOrderRow[])
  // a copied link doesn't say which ones were chosen one by one
  const hasOrders = selection.selectedAll || selection.orderList.length > 0
  const kind = ref<BillType>(1)

  // a refused invoice is asked for again as it was
  const isAnew = !query.edit
  const entries = shallowRef((isAnew && handover.unsent) || noEntries())
  const form = computed(() => electronic(entries.value))
  const type = (typed: Partial<Electronic>) => (entries.value = { ...entries.value, typed: { ...entries.value.typed, ...typed } })
  const { lacksAccount, earlierKind, forget } = useKept(entries, kind)
  const beginning = earlierKind ?? (Number(asked) as BillType)

  let isSent = false
  const login = loginNumber.value
  onLeft(() => {
    if (isAnew && login === loginNumber.value) handover.unsent = isSent ? undefined : entries.value
  })
  onShown(({ first }) => {
    if (first) return
    renewQualification().catch(() => undefined)
    countIfUnknown()
  })
  listen('connected', () => visible.value && countIfUnknown())

  const { qualification, delivery, deliver, isApproved, renew: renewQualification } = useDelivery(entries)

  /** by kind; what isn't there is unknown */
  const amounts = shallowReactive<Partial<Record<BillType, number>>>({})
  const application = (billType = kind.value) =>
    applicationOf(billType, { entries: entries.value, selection, taxamt: amounts[billType], qualification: qualification.value, delivery: delivery.value, member: readUser() })
  const askAmount = latest(async (billType: BillType) => {
    // what goods without tax take off an invoice on paper shows only beside the full amount
    const full = billType === 1 || query.edit ? undefined : amounts[1] ?? (await fetchAmount(application(1))).totalAmount
    return { billType, full, ...(await fetchAmount(application(billType))) }
  })
  async function count() {
    delete amounts[kind.value]
    const reply = await askAmount(kind.value)
    if (reply) amounts[reply.billType] = reply.totalAmount
    return reply
  }
  /** It may have been asked for without a network, or while nobody was signed in. */
  function countIfUnknown() {
    if (hasOrders && amounts[kind.value] === undefined && !askAmount.busy) count().catch(() => undefined)
  }
  /** Resolves once the member has read what is to be said about it. */
  async function renewAmount() {
    const reply = await count()
    if (!reply) return
    const { full, totalAmount, afterSaleStatus } = reply
    if (full !== undefined && totalAmount !== full)
      await $tool.showAlert('免税商品无法开具增值税专用发票，已将部分订单过滤', { title: '' })
    else if (afterSaleStatus)
      await $tool.showAlert('您申请开票的订单有部分正在售后中，售后完结退款后将影响开票金额', { title: '确认申请吗？' })
  }

  function show(billType: BillType) {
    kind.value = billType
    return renewAmount()
  }
  /** An invoice on paper is for those whose qualification holds at this moment. */
  const mayHave = latest(async (billType: BillType) => {
    if (billType === 1) return { allowed: true }
    const renewed = renewQualification()
    if (isApproved()) renewed.catch(() => undefined)
    else await renewed
    return { allowed: isApproved() }
  })
  const choose = async (billType: BillType) => {
    const answer = await mayHave(billType)
    // the member has chosen another kind meanwhile
    if (!answer) return
    if (answer.allowed) return show(billType)
    $tool.showMessage('请您到“我的发票-增票资质”中开通与维护增票信息')
    if (amounts[kind.value] === undefined) await renewAmount()
  }

  function propose() {
    const { record: titles, failure } = useRecord(() => findTitles('', query.billId))
    watch(titles, (found) => found?.[0] && (entries.value = withProposal(entries.value, found[0])))
    watch(failure, (why) => why && $tool.showFailure(why))
  }
  if (hasOrders) {
    propose()
    if (beginning === 1) renewQualification().catch(() => undefined)
    choose(beginning).catch($tool.showFailure)
  }

  const confirming = ref(false)
  const check = once(async () => {
    if (kind.value === 2 && !isApproved()) return choose(2)
    const problem = kind.value === 1 ? electronicProblem(form.value) : paperProblem(delivery.value)
    if (problem) return $tool.showMessage(problem)
    if (amounts[kind.value] === undefined) await renewAmount()
    confirming.value = amounts[kind.value] !== undefined && !isNothing()
  })
  /** only goods without tax: there is nothing to put on paper */
  const isNothing = () => kind.value === 2 && amounts[2] !== undefined && amounts[2] <= 0

  const settle = useSettling('invoice', {
    word: '申请',
    keeps: ({ billType, taxamt, companyName }: Filed) => ({ billType, taxamt, companyName }),
    find: async (sent, at) =>
      (await filedSince(at))
        .filter((one) => one.billType === sent.billType && (!one.companyName || one.companyName === sent.companyName) && Math.abs(minus(one.taxamt, sent.taxamt)) < 0.01)
        .map(({ id, applyTime: time }) => ({ id, time })),
  })
  const submit = once(async () => {
    const body = application()
    if (!body.taxamt) {
      confirming.value = false
      return $tool.showMessage('请重新确认金额')
    }
    const { taxamt, orderList } = body
    // the server's rows may differ from one try to the next, their numbers don't
    const filled = { ...body, taxamt, orderList: orderList.map(({ orderNo }) => orderNo) }
    try {
      await settle(filled, (sent) => $tool.loading('正在提交开票申请', apply({ ...sent, orderList })))
    } catch (error) {
      confirming.value = false
      // a refund may have changed the amount since it was asked for
      if (!settle.isOpen()) count().catch(() => undefined)
      return $tool.showFailure(error)
    }
    confirming.value = false
    isSent = true
    forget()
    tellChange('invoice')
    Object.assign(handover, { unsent: undefined, moreInfo: undefined, billTotalMoney: '' })
    if (!visible.value) $tool.showMessage('提交成功')
    await inSight()
    await router.replace(stepTo({ name: 'successBill' }))
  })

  const pickDetails = usePicker('moreContent', (changed: Partial<Details>) => {
    type(changed)
    if (changed.bankAccount) lacksAccount.value = false
  })
  function openDetails() {
    handover.moreInfo = form.value
    void pickDetails()
  }

  return {
    kind, hasOrders, lacksAccount, form, entries, type, delivery, deliver, qualification, amounts, application,
    choose, confirming, check, submit, openDetails, isApproved, isNothing,
    isCounting: () => mayHave.busy || askAmount.busy,
    pick: (title: CompanyTitle) => (entries.value = withPick(entries.value, title)),
  }
}

export type InvoiceForm = ReturnType<typeof useInvoiceForm>
