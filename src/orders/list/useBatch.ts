import { computed, ref, shallowRef, watch } from 'vue'
import { fetchStars } from '@/account'
import { sum } from '@/core/values/money'
import { sameId } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import { sendBatch } from '../actions/actions'
import type { useActions } from '../actions/useActions'
import { previewCoupon, type OrderRecord } from '../api'
import { payOrders } from '../payment'
import { batchFor, isPart, isRewarded, sharedStars, tickedIn, tickProblem, toldFilters } from './batch'
import { countTap } from './usage'
import type { OrderList } from './useOrderList'

/** Many orders in one step: which are ticked, and what the button of the bar does with them. */
export function useBatch({ list, filter, tab, level, note }: OrderList, run: ReturnType<typeof useActions>['run']) {
  const rows = computed(() => list.value.rows)
  const step = computed(() => batchFor(rows.value, filter, tab.value, level.value))

  /** many wait to be reconciled, and could be at once if they were of one submitter */
  const ofMany = computed(() => {
    const [row, other] = rows.value
    return Boolean(other) && !filter.commitFromPeopleId && batchFor(rows.value, { ...filter, commitFromPeopleId: row!.commitFromPeopleId }, tab.value, level.value) === 'check'
  })

  /** numbers of the ticked orders */
  const ticked = ref<string[]>([])
  /** when they were last there: who turns back from paying finds a list that has come anew */
  let before: OrderRecord[] = []
  watch(rows, (now) => {
    if (tab.value !== 'pending' || !now.length) return
    ticked.value = tickedIn(now, before, ticked.value)
    before = now
  })
  const chosen = computed(() => (step.value === 'pay' ? rows.value.filter((row) => ticked.value.includes(row.orderNo)) : []))
  /** others of the same set are left out, and will be paid all the same */
  const linked = computed(() => (isPart(chosen.value, rows.value) ? '另有关联订单将同时支付，未计入合计' : ''))
  const orderNos = computed(() => chosen.value.map((row) => row.orderNo))

  const askPreview = latest(async () => {
    const orders = chosen.value
    const offers = orders.map(({ starNum }) => starNum).filter((one) => one > 0)
    const [found, stars] = await Promise.all([previewCoupon(orderNos.value), offers.length > 1 ? fetchStars().then(({ balance }) => balance, () => 0) : Infinity])
    const starsTogether = sharedStars(offers, stars)
    const { totalPayAmount, ...coupon } = found
    // nothing is left to pay only where something takes it off
    const total = totalPayAmount || coupon.discountAmount || starsTogether ? totalPayAmount : undefined
    return { ...coupon, total, starsTogether, isRewarded: level.value === 2 && isRewarded(orders, sum(total, coupon.discountAmount, starsTogether)) }
  })
  const preview = shallowRef<Awaited<ReturnType<typeof askPreview>>>()
  watch(() => orderNos.value.join(), (some) => {
    preview.value = undefined
    if (some) askPreview().then((newest) => newest && (preview.value = newest), () => undefined)
    else askPreview.drop()
  })

  const allTicked = computed({
    get: () => chosen.value.length === rows.value.length,
    set(on) {
      const problem = tickProblem(rows.value)
      if (problem) $tool.showMessage(problem)
      else ticked.value = on ? rows.value.map((row) => row.orderNo) : []
    },
  })

  /** The filters tell the server which orders are meant, up to the newest one that the member has seen. */
  function whatIsFound() {
    const goods = note.value.goods?.find((one) => sameId(one.goodsId, filter.goodsId))
    return { ...toldFilters(filter), ...(goods && { goodsId: goods.goodsId }), goodsName: goods?.goodsName ?? null, firstId: rows.value[0]?.id }
  }

  async function doStep() {
    if (!step.value) return undefined
    if (step.value === 'pay') countTap('pay')
    if (step.value === 'pay') return payOrders(orderNos.value, whatIsFound(), preview.value?.total, linked.value)
    const after = await sendBatch(step.value, whatIsFound(), note.value)
    if (after !== 'gone') return after
    // whose orders are done makes room for the others
    Object.assign(filter, { commitFromPeopleId: '', goodsId: '' })
    await list.value.refresh()
    return 'stale'
  }

  return { step, ofMany, ticked, chosen, linked, preview, all: allTicked, run: () => run(doStep) }
}
