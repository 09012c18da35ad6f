import { computed, ref, shallowRef, watch } from 'vue'
import { sameId } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import { sendBatch } from '../actions/actions'
import type { useActions } from '../actions/useActions'
import { previewCoupon, type OrderRecord } from '../api'
import { payOrders } from '../payment'
import { batchFor, tickedIn, tickProblem, toldFilters } from './batch'
import { countTap } from './usage'
import type { OrderList } from './useOrderList'

/** Many orders in one step: which are ticked, and what the button of the bar does with them. */
export function useBatch({ list, filter, tab, level, note }: OrderList, run: ReturnType<typeof useActions>['run']) {
  const rows = computed(() => list.value.rows)
  const step = computed(() => batchFor(rows.value, filter, tab.value, level.value))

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
  const orderNos = computed(() => chosen.value.map((row) => row.orderNo))

  const askPreview = latest(async () => {
    const { totalPayAmount, ...coupon } = await previewCoupon(orderNos.value)
    // nothing is left to pay only where a coupon takes it off
    return { ...coupon, total: totalPayAmount || coupon.discountAmount ? totalPayAmount : undefined }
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
    if (step.value === 'pay') return payOrders(orderNos.value, whatIsFound(), preview.value?.total)
    const after = await sendBatch(step.value, whatIsFound(), note.value)
    if (after !== 'gone') return after
    // whose orders are done makes room for the others
    Object.assign(filter, { commitFromPeopleId: '', goodsId: '', goodsName: '' })
    await list.value.refresh()
    return 'stale'
  }

  return { step, ticked, chosen, preview, all: allTicked, run: () => run(doStep) }
}
