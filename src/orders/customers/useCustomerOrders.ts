import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { dayShown } from '@/core/screens/day'
import { latest, once } from '@/core/servers/requests'
import { onShown, useQuery } from '@/core/screens/screen'
import { formatDate, monthsBefore, today } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { isNarrowed } from '@/ui/filter/narrowed'
import { followToday } from '@/ui/form/followToday'
import { useList, type Page } from '@/ui/list/list'
import { useOrdersHandover } from '../handover'
import { openOrders } from '../index'
import { getCustomerNote, listCustomerOrders, type CustomerFilter, type CustomerNote, type CustomerOrder } from './api'
import type { Action } from './buttons'
import { offerPayment, sayDone, settle, settleAll, type End } from './settle'

const lastMonths = (to = today()) => ({ commitTimeFrom: formatDate(monthsBefore(to, 3), 'yyyy-MM-dd'), commitTimeTo: formatDate(to, 'yyyy-MM-dd') })
const anybody = { consumerId: '', goodsId: '', goodsName: '' } as const

/** The customers' orders by status: what filters them, when they load, and what is done with them. */
export function useCustomerOrders() {
  const handover = useOrdersHandover()
  const tab = ref(0)
  /** the search field; what was searched for is in the filter */
  const typed = ref(useQuery().keyword ?? '')
  const filter: CustomerFilter = reactive({ orderStatus: 1, keyword: typed.value, ...lastMonths(), ...anybody })
  const note = shallowRef<Partial<CustomerNote>>({})

  const loadNote = latest(() => getCustomerNote({ ...filter }))
  /** When counts and sums can't be had, the old ones stay. */
  const renewNote = () => void loadNote().then((fresh) => fresh && (note.value = fresh), () => undefined)

  const lists = [0, 1, 2].map(() =>
    useList(
      (page: Page<CustomerOrder>, asked: CustomerFilter) => {
        if (page.number === 1) renewNote()
        return listCustomerOrders(page, asked)
      },
      { id: 'orderNo', query: () => filter },
    ),
  )
  const list = computed(() => lists[tab.value]!)
  followToday(filter, lastMonths, () => void list.value.refresh())

  /** Shows what the filters find, and what stands in the search field. */
  function showFound() {
    filter.keyword = typed.value
    return list.value.restart()
  }
  // nothing is left out by a word that can't be seen any more
  watch(typed, (words) => void (!words && filter.keyword && showFound()))

  /** Shows a tab anew, for all customers and goods. */
  function showAll(index = tab.value) {
    tab.value = index
    Object.assign(filter, { orderStatus: index + 1, ...anybody })
    note.value = { ...note.value, orderCount: undefined }
    return showFound()
  }
  function beginAnew() {
    Object.assign(filter, lastMonths())
    return showAll(0)
  }
  /** One order has left the tab. */
  function remove(orderNo: string) {
    list.value.remove(orderNo)
    renewNote()
  }

  onShown(({ from, first }) => {
    const { needRefersh, settled } = handover
    Object.assign(handover, { needRefersh: '', settled: '' })
    if (first) return
    if (from !== 'consumerOrderDetail' || needRefersh) void beginAnew()
    else if (settled) remove(settled)
  })

  const follow = (end: End, orderNo = '') => (end === 'one' ? remove(orderNo) : end && showAll())
  const act = once(async (action: Action, order: CustomerOrder) => {
    if (action === 'remind') return $tool.showMessage('顾客正在支付中，请提醒顾客在小程序付款')
    const end = await settle(action, order)
    const done = end === 'one' || end === 'several'
    if (done && action === 'confirm' && (await offerPayment())) return openOrders(1)
    if (done && action !== 'confirm') sayDone(action)
    return follow(end, order.orderNo)
  })

  return {
    tab, filter, typed, note, lists, act,
    pick: (index: number) => void showAll(index),
    search: () => void showAll(),
    reset() {
      typed.value = ''
      Object.assign(filter, lastMonths())
      void showAll()
    },
    narrowed: computed(() => isNarrowed(filter, { ...filter, ...lastMonths(dayShown.value), ...anybody })),
    /** something was chosen in the drawer, which hides how the list loads */
    filtered: (text = '正在查询中') => $tool.loading(text, showFound()),
    /** all orders of one customer are confirmed together */
    canConfirmAll: computed(() => tab.value === 0 && filter.consumerId !== ''),
    confirmAll: once(async () => {
      const first = list.value.rows[0]
      const { commitTimeFrom, commitTimeTo, consumerId, goodsId, goodsName, keyword } = filter
      const found = { commitTimeFrom, commitTimeTo, consumerId, goodsId, goodsName, keyword, orderCount: note.value.orderCount }
      if (first) follow(await settleAll({ ...found, firstId: first.id }))
    }),
  }
}

export type CustomerOrders = ReturnType<typeof useCustomerOrders>
