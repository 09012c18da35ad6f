import { computed, reactive, ref } from 'vue'
import { followChanges } from '@/core/screens/changes'
import { once } from '@/core/servers/requests'
import { onShown, useQuery } from '@/core/screens/screen'
import { formatDate, monthsBefore, today } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { useFilters } from '@/ui/filter/useFilters'
import { useList } from '@/ui/list/list'
import { openOrders } from '../index'
import { getCustomerNote, listCustomerOrders, type CustomerFilter, type CustomerNote, type CustomerOrder } from './api'
import type { Action } from './buttons'
import { offerPayment, sayDone, settle, settleAll } from './settle'

const lastMonths = (to: Date) => ({ commitTimeFrom: formatDate(monthsBefore(to, 3), 'yyyy-MM-dd'), commitTimeTo: formatDate(to, 'yyyy-MM-dd') })
const anybody = { consumerId: '', goodsId: '', goodsName: '' } as const

/** The customers' orders by status: what filters them, when they load, and what is done with them. */
export function useCustomerOrders() {
  const { keyword = '' } = useQuery()
  const tab = ref(0)
  const plain = (day: Date): CustomerFilter => ({ orderStatus: tab.value + 1, keyword: '', ...lastMonths(day), ...anybody })
  const filter = reactive({ ...plain(today()), keyword })
  const filters = useFilters({ filter, plain, restart: (): Promise<unknown> => list.value.restart(), count: getCustomerNote })
  const note = computed((): Partial<CustomerNote> => filters.note.value ?? {})

  const load = filters.withCount(listCustomerOrders)
  const lists = [0, 1, 2].map((status) =>
    useList(load, { id: 'orderNo', query: () => filter, of: 'customerOrder', isTurn: () => status === tab.value }))
  const list = computed(() => lists[tab.value]!)
  followChanges('customerOrder', ({ now }) => void (now === null && filters.recount()))

  /** Shows a tab anew, for all customers and goods. */
  function showAll(index = tab.value) {
    tab.value = index
    Object.assign(filter, { orderStatus: index + 1, ...anybody })
    filters.forget()
    return filters.find()
  }
  onShown(({ from, first, aside }) => {
    if (first || aside || from === 'consumerOrderDetail') return
    Object.assign(filter, lastMonths(today()))
    void showAll(0)
  })

  return {
    tab, filter, note, lists,
    typed: filters.typed,
    narrowed: filters.narrowed,
    pick: (index: number) => void showAll(index),
    search: () => void showAll(),
    reset() {
      filters.clear()
      return filters.findInDrawer()
    },
    /** something was chosen in the drawer */
    filtered: () => filters.findInDrawer(),
    act: once(async (action: Action, order: CustomerOrder) => {
      if (action === 'remind') return $tool.showMessage('顾客正在支付中，请提醒顾客在小程序付款')
      if (!(await settle(action, order))) return undefined
      if (action !== 'confirm') return sayDone(action)
      return (await offerPayment()) ? openOrders(1) : undefined
    }),
    /** all orders of one customer are confirmed together */
    canConfirmAll: computed(() => tab.value === 0 && filter.consumerId !== ''),
    confirmAll: once(async () => {
      const { rows } = list.value
      const isDone = rows.length ? await settleAll({ ...filter }, [...rows], note.value) : undefined
      if (isDone === undefined) return
      // whose orders are done makes room for the others
      const shown = showAll()
      if (isDone && (await offerPayment('批量收款成功'))) return openOrders(1)
      await shown
    }),
  }
}

export type CustomerOrders = ReturnType<typeof useCustomerOrders>
