import { computed, reactive, shallowRef, toRaw } from 'vue'
import { followChanges } from '@/core/screens/changes'
import { latest, once } from '@/core/servers/requests'
import { onShown } from '@/core/screens/screen'
import { asItCame } from '@/core/values/asItCame'
import { today } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { useFilters } from '@/ui/filter/useFilters'
import { useList, type Page } from '@/ui/list/list'
import { fetchChoices, fetchTotals, listInvoiceable, type InvoiceOrderRow, type Totals } from '../api'
import { openForm } from './filled'
import { orderQuery, plainFilter, taxChoice, type OrderFilter } from './filter'
import { afterReload, chosenTotals, isTicked, mostYuan, noTicks, tick, type Ticks } from './ticks'

/** The orders that can be invoiced, and those of them that one application is to cover. */
export function useInvoiceable() {
  const filter: OrderFilter = reactive(plainFilter(today()))
  const filters = useFilters({
    filter, plain: (day) => ({ ...plainFilter(day), initStatus: filter.initStatus }), count: (asked) => fetchChoices(orderQuery(asked)),
    restart(): Promise<unknown> {
      // what was ticked belongs to other filters
      untick()
      return orders.restart()
    },
  })
  const { typed, find } = filters

  const load = filters.withCount((page: Page<InvoiceOrderRow>, asked: OrderFilter) => listInvoiceable(page, orderQuery(asked)))
  const orders = useList(load, {
    query: () => filter,
    id: 'orderNo',
    ended({ page, reply }) {
      if (page.number > 1 || !reply) return
      ticks.value = afterReload(ticks.value, reply)
      if (ticks.value.all) void sumUp()
    },
  })

  const ticks = shallowRef<Ticks>(noTicks())
  /** of all orders that the filters find; unknown while they are being asked for */
  const found = shallowRef<Totals>()
  const askTotals = latest(fetchTotals)
  const totals = computed(() => chosenTotals(ticks.value, found.value))

  function untick() {
    askTotals.drop()
    ticks.value = noTicks()
  }
  async function sumUp() {
    found.value = undefined
    try {
      found.value = (await askTotals(orderQuery(filter))) ?? found.value
    } catch (error) {
      untick()
      $tool.showFailure(error)
    }
  }
  const all = computed({
    get: () => ticks.value.all,
    set(on) {
      untick()
      if (!on) return
      ticks.value = { all: true, orders: [] }
      void sumUp()
    },
  })

  function reset() {
    Object.assign(filter, plainFilter(today()))
    void find()
  }
  onShown(({ from, first }) => {
    if (first || !['bill', 'successBill', 'billingRecord'].includes(from)) return
    typed.value = ''
    reset()
  })

  // what was asked for can't be chosen again, also where the member was back here before the answer came
  followChanges('invoice', ({ id }) => void (id === undefined && reset()))

  const apply = once(async () => {
    const { orders: count, totalAmount } = totals.value
    if (!count || !totalAmount) return $tool.showMessage(all.value ? '当前无可开票订单' : '请选择申请开票订单')
    if (totalAmount > mostYuan) return void (await $tool.showConfirm('申请订单总金额不能大于10万元'))
    const chosen = ticks.value.orders
    await openForm({
      keyWord: filter.keyword,
      selectedAll: all.value ? 2 : '',
      orderNos: all.value ? chosen.map(({ orderNo }) => orderNo).join() : '',
      amountType: 1,
      dateFrom: filter.dateFrom,
      dateTo: filter.dateTo,
      commitIdList: JSON.stringify(filter.submitters.map(({ commitId }) => commitId)),
      goodsIdList: JSON.stringify(filter.goods),
      hasTaxs: String(taxChoice(filter)),
    }, all.value ? [] : chosen.map((row) => ({ ...asItCame(row, toRaw(row)), checked: true })))
  })

  return {
    typed, filter, orders, all, totals, apply, reset, find,
    choices: filters.note,
    narrowed: filters.narrowed,
    isSumming: () => askTotals.busy,
    isTicked: (row: InvoiceOrderRow) => isTicked(ticks.value, row),
    isPartial: () => ticks.value.orders.length > 0,
    tick: (row: InvoiceOrderRow) => (ticks.value = tick(ticks.value, row, orders.rows)),
  }
}

export type Invoiceable = ReturnType<typeof useInvoiceable>
