import { computed, ref, shallowRef, watch } from 'vue'
import { $http } from '@/core/http'
import { latest, once, outcome } from '@/core/requests'
import { useVisible } from '@/core/screen'
import { $tool } from '@/core/tool'
import { selectOrder } from '../handover'
import { payOrders } from '../payment'
import { batchFor, tickedAtFirst, tickProblem } from './batch'
import type { OrderList } from './useOrderList'

/** What the best coupon takes off the ticked orders. */
interface Preview {
  discountAmount: number
  /** 1 from a least purchase on */
  couponType: number
  minPurchase: number
  totalPayAmount: number
}

/** Many orders in one step: which are ticked, and what the button of the bar does with them. */
export function useBatch({ list, filter, tab, level, note }: OrderList) {
  const visible = useVisible()
  const ticked = ref<string[]>([])
  const rows = computed(() => list.value.rows)
  const step = computed(() => batchFor(rows.value, filter, tab.value, level.value))
  const chosen = computed(() => (step.value === 'pay' ? rows.value.filter((row) => ticked.value.includes(row.orderNo)) : []))
  const orderNos = computed(() => chosen.value.map((row) => row.orderNo))

  watch(() => list.value.reply, () => {
    ticked.value = tickedAtFirst(rows.value)
    // whoever pays a single order meanwhile doesn't take these along
    if (visible.value) selectOrder.set(orderNos.value)
  })

  const preview = shallowRef<Preview>()
  const askPreview = latest(() => $http.post<Preview>('/api/coupon/orderMaxCoupon', { orderNos: orderNos.value, app: 'APP' }))
  watch(() => orderNos.value.join(), (some) => {
    preview.value = undefined
    if (some) askPreview().then((reply) => reply && (preview.value = reply.data), () => undefined)
    else askPreview.drop()
  })

  /** The filters tell the server which orders are meant, up to the newest one that the member has seen. */
  function found() {
    const { dateFrom, dateTo, commitFromPeopleId, keyword, goodsId } = filter
    const goodsName = note.value.goods?.find((one) => one.goodsId === goodsId)?.goodsName ?? ''
    return { dateFrom, dateTo, commitFromPeopleId, keyword, goodsId, goodsName, firstId: rows.value[0]?.id }
  }

  async function send(call: 'check' | 'commit') {
    const title = { check: '确认批量对账吗?', commit: '确认批量提交吗?' }[call]
    if (!(await $tool.showConfirm('', { title }))) return
    const result = await outcome($http.post(`/api/order/${call}Batch`, { ...found(), commitToPeopleId: null }))
    // without an answer, the list tells what has been done
    if (result.is === 'refused') $tool.showMessage(result.failure.message)
    if (result.is === 'done') {
      $tool.showMessage(result.value.message)
      Object.assign(filter, { commitFromPeopleId: '', goodsId: '' })
    }
    await list.value.restart()
  }

  return {
    step, ticked, chosen, preview,
    all: computed({
      get: () => chosen.value.length === rows.value.length,
      set(on) {
        const problem = tickProblem(rows.value)
        if (problem) $tool.showMessage(problem)
        else ticked.value = on ? rows.value.map((row) => row.orderNo) : []
      },
    }),
    run: once(async () => {
      if (step.value !== 'pay') return step.value && send(step.value)
      if ((await payOrders(orderNos.value, found())) === 'stale') await list.value.restart()
    }),
  }
}
