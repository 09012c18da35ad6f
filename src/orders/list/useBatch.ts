import { computed, ref, shallowRef, watch } from 'vue'
import { $http } from '@/core/http'
import { latest } from '@/core/requests'
import { $tool } from '@/core/tool'
import { sendBatch } from '../actions/actions'
import type { useActions } from '../actions/useActions'
import { payOrders } from '../payment'
import { batchFor, tickedIn, tickProblem } from './batch'
import { countTap } from './usage'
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
export function useBatch({ list, filter, tab, level, note }: OrderList, run: ReturnType<typeof useActions>['run']) {
  const ticked = ref<string[]>([])
  const rows = computed(() => list.value.rows)
  const step = computed(() => batchFor(rows.value, filter, tab.value, level.value))
  const chosen = computed(() => (step.value === 'pay' ? rows.value.filter((row) => ticked.value.includes(row.orderNo)) : []))
  const orderNos = computed(() => chosen.value.map((row) => row.orderNo))

  watch(rows, (now, before) => (ticked.value = tickedIn(now, before, ticked.value)))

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
    const goodsName = note.value.goods?.find((one) => one.goodsId === goodsId)?.goodsName ?? null
    return {
      dateFrom, dateTo, commitFromPeopleId: commitFromPeopleId || null, keyword, goodsId: goodsId || null, goodsName, firstId: rows.value[0]?.id,
    }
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
    run: () => run(async () => {
      if (!step.value) return undefined
      if (step.value === 'pay') countTap('pay')
      const after = await (step.value === 'pay' ? payOrders(orderNos.value, found()) : sendBatch(step.value, found()))
      // whose orders are done makes room for the others
      if (after === 'gone') Object.assign(filter, { commitFromPeopleId: '', goodsId: '' })
      return after && 'stale'
    }),
  }
}
