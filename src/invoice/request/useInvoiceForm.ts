import { computed, ref, shallowReactive, shallowRef, watch } from 'vue'
import { text } from '@/core/values/record'
import { latest, once, useRecord } from '@/core/servers/requests'
import { tellChange } from '@/core/screens/changes'
import { keepsDraft } from '@/core/screens/entries'
import { listen } from '@/core/screens/events'
import { useInSight } from '@/core/screens/layer'
import { router } from '@/core/screens/router'
import { onShown, useGiven, useQuery, useVisible } from '@/core/screens/screen'
import { readUser } from '@/core/servers/session'
import { isSending } from '@/core/servers/sending'
import { useSettling } from '@/core/servers/settling'
import { stepTo } from '@/core/screens/steps'
import { $tool } from '@/core/screens/tool'
import { apply, fetchAmount, findTitles, type Application, type BillType, type CompanyTitle, type InvoiceOrderRow } from '../api'
import { applicationOf, selectionOf } from './application'
import { electronic, hasCompany, withPick, withProposal, withTyped, type Electronic, type Entries } from './entry'
import { hasArrived } from './filed'
import { filledIn } from './filled'
import { detailsProblem, electronicProblem, paperProblem } from './problems'
import { useDelivery } from './useDelivery'

/** An application on its way: what is typed, whom it names, what it comes to, and how it is sent. */
export function useInvoiceForm() {
  keepsDraft()
  const query = useQuery()
  const visible = useVisible()
  const inSight = useInSight()
  const { orders = '[]', of } = useGiven<'orders' | 'of'>()
  const selection = selectionOf(query, JSON.parse(orders) as InvoiceOrderRow[])
  // a copied link doesn't say which ones were chosen one by one
  const hasOrders = selection.selectedAll || selection.orderList.length > 0

  const filled = filledIn(of)
  /** stands there until the screen closes */
  const sent = shallowRef<Entries>()
  const entries = computed({
    get: () => sent.value ?? filled.value,
    set: (now) => void (sent.value ? (sent.value = now) : (filled.value = now)),
  })
  const kind = computed({ get: () => entries.value.kind, set: (chosen) => (entries.value = { ...entries.value, kind: chosen }) })
  const form = computed(() => electronic(entries.value))
  const type = (typed: Partial<Electronic>) => (entries.value = withTyped(entries.value, typed))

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
    if (kind.value !== 1 || amounts[1] === undefined) await show(1)
  }

  function propose() {
    const { record: titles, failure, load } = useRecord(() => {
      const known = hasCompany(entries.value) && entries.value.title
      return known ? findTitles(known.companyName) : findTitles('', query.billId)
    })
    watch(titles, (found) => found && (entries.value = withProposal(entries.value, found)))
    watch(failure, (why) => why && $tool.showFailure(why))
    // what stood there was the last one's, which has arrived
    watch(() => entries.value.title, (title) => title || load())
  }
  if (hasOrders) {
    propose()
    if (kind.value === 1) renewQualification().catch(() => undefined)
    choose(kind.value).catch($tool.showFailure)
  }

  const openDetails = () => router.push({ name: 'moreContent', state: { given: { of } } })
  const confirming = ref(false)
  const check = once(async () => {
    if (kind.value === 2 && !isApproved()) return choose(2)
    const problem = kind.value === 1 ? electronicProblem(form.value) : paperProblem(delivery.value)
    if (problem) return $tool.showMessage(problem)
    const wrongDetail = kind.value === 1 && detailsProblem(entries.value.typed)
    if (wrongDetail) return openDetails().then(() => $tool.showMessage(wrongDetail))
    if (amounts[kind.value] === undefined) {
      // the server would only say that these orders are invoiced
      if (await clearArrived()) return
      await renewAmount()
    }
    confirming.value = amounts[kind.value] !== undefined && !isNothing()
  })
  /** only goods without tax: there is nothing to put on paper */
  const isNothing = () => kind.value === 2 && amounts[2] !== undefined && amounts[2] <= 0

  const settle = useSettling('invoice', {
    word: '申请',
    keeps: ({ billType, taxamt, companyName, orderList }: Application) => ({ billType, taxamt, companyName, orderNo: text(orderList[0]?.orderNo), of }),
    isDone: hasArrived,
  })
  /** Of an invoice that has arrived, though its answer was lost, nothing is left for the next. */
  async function clearArrived() {
    const earlier = await settle.findEarlier()
    if (!earlier) return false
    filledIn(earlier.of).value = undefined
    tellChange('invoice')
    $tool.showMessage('上次申请已经成功，请核对后再申请')
    return true
  }
  if (hasOrders && !isSending()) clearArrived().catch($tool.showFailure)

  const submit = once(async () => {
    const wanted = application()
    if (!wanted.taxamt) {
      confirming.value = false
      return $tool.showMessage('请重新确认金额')
    }
    const mine = (sent.value = entries.value)
    filled.begin()
    try {
      await settle(wanted, (one) => $tool.loading('正在提交开票申请', apply(one)))
    } catch (error) {
      confirming.value = false
      // another one that is open by now stays as it was read
      if (!filled.isBegun()) {
        filled.begin(mine)
        sent.value = undefined
      }
      // a refund may have changed the amount since it was asked for
      if (!settle.isOpen()) count().catch(() => undefined)
      return $tool.showFailure(error)
    }
    confirming.value = false
    if (!filled.isBegun()) filled.value = undefined
    tellChange('invoice')
    if (!visible.value) $tool.showMessage('提交成功')
    await inSight()
    await router.replace(stepTo({ name: 'successBill' }))
  })

  return {
    kind, hasOrders, form, entries, type, delivery, deliver, qualification, amounts, application,
    choose, confirming, check, submit, openDetails, isApproved, isNothing,
    isCounting: () => mayHave.busy || askAmount.busy,
    pick: (title: CompanyTitle) => (entries.value = withPick(entries.value, title)),
  }
}

export type InvoiceForm = ReturnType<typeof useInvoiceForm>
