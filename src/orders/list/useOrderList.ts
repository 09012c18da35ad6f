import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { memberKey } from '@/core/phone/stored'
import { followChanges } from '@/core/screens/changes'
import { listen } from '@/core/screens/events'
import { note as noteHere, noted, type Whereabouts } from '@/core/screens/noted'
import { onLeft, onShown, useQuery, useVisible } from '@/core/screens/screen'
import { $tool } from '@/core/screens/tool'
import { readUser } from '@/core/servers/session'
import { today } from '@/core/values/time'
import { useFilters } from '@/ui/filter/useFilters'
import { useList } from '@/ui/list/list'
import { fetchDiscountRank } from '@/wallet'
import { getNote, listOrders, type OrderNote } from '../api'
import { useOrdersHandover } from '../handover'
import { fits, plainFilter, tabsFor, type Occasion, type OrderFilter } from './filter'

/** Coming back from these, the member finds the list as they left it. */
const returning = ['orderDetailView', 'import', 'wtj', 'lpj', 'wtjDetail', 'lpjDetail', 'qiyuContact']

/** The member's orders by status: what filters them, and when they load. */
export function useOrderList() {
  const handover = useOrdersHandover()
  const query = useQuery()
  const user = shallowRef(readUser())
  const level = computed(() => user.value?.level ?? null)
  const tabs = tabsFor(level.value)
  const tabIndex = ref(0)
  const tab = computed(() => tabs[tabIndex.value] ?? 'all')

  /** what the filters have begun with */
  const begun = shallowRef<Occasion>('opened')
  const plain = (day: Date) => plainFilter(begun.value, tab.value, level.value, day)
  const filter: OrderFilter = reactive(plain(today()))

  /** the filters whose orders are shown, and until when the same ones needn't be asked for again */
  let shownFor = { filter: '', until: 0 }
  async function restart() {
    const mine = (shownFor = { filter: JSON.stringify(filter), until: Infinity })
    mine.until = (await list.value.restart()) ? Date.now() + 3000 : 0
  }
  const filters = useFilters({ filter, plain, restart, count: getNote })
  const { typed, recount, withCount, find } = filters
  const note = computed((): Partial<OrderNote> => filters.note.value ?? {})

  const loadRows = withCount(listOrders)
  /** An empty list says what waits elsewhere: it comes along with the counts, so that no old one is told. */
  const load = async (...asked: Parameters<typeof listOrders>) => {
    const rows = await loadRows(...asked)
    if (!rows.length) await filters.counted()
    return rows
  }
  const lists = tabs.map((name, i) =>
    useList(load, { id: 'orderNo', whole: name === 'pending', query: () => filter, of: ['order', 'stars'], isTurn: () => i === tabIndex.value }))
  const list = computed(() => lists[tabIndex.value]!)
  /** The filters with which the member has gone to pay. Until it is paid, what they found is what they want to see. */
  let payingFor = ''
  followChanges('order', async ({ id, now }) => {
    if (!id && payingFor) {
      const isThere = payingFor === JSON.stringify(filter)
      payingFor = ''
      // the payment app has told late: the member is back already, and may look at something else by now
      if (visible.value) return void (isThere ? openAnew() : find())
    }
    if (!now && now !== null) return
    // what doesn't belong here any more makes room for the next
    void recount()
    if (list.value.rows.length === 1) await filters.counted()
    const row = list.value.rows.find(({ orderNo }) => orderNo === id)
    if (row && !fits(filter, row)) list.value.remove(row.orderNo)
  })

  /** pieces of the tab that the list leaves out, as they are reconciled and the shown ones aren't, or the other way round */
  const others = computed(() => {
    if (tab.value !== 'pending' || level.value !== 2) return 0
    return { 1: note.value.status2Pieces, 2: note.value.status1Pieces }[filter.orderStatus] ?? 0
  })
  function showOthers() {
    filter.orderStatus = filter.orderStatus === '1' ? '2' : '1'
    return find()
  }

  async function search() {
    const isShown = JSON.stringify({ ...filter, keyword: typed.value.trim() }) === shownFor.filter && Date.now() < shownFor.until
    if (isShown) list.value.told++
    else await find()
  }

  function begin(when: Occasion) {
    begun.value = when
    filters.clear()
  }
  function beginAnew(left?: Whereabouts) {
    handover.asked = false
    user.value = readUser()
    if (left) handover.orderTabIndex = left.tab
    tabIndex.value = Math.min(handover.orderTabIndex, tabs.length - 1)
    begin('opened')
    filters.forget()
    typed.value = filter.keyword = left?.keyword ?? query.keyword ?? ''
    filter.goodsId = query.goodsId ?? ''
    filter.orderStatus = left?.status || filter.orderStatus
  }
  const left = handover.asked ? undefined : noted().list
  /** tomorrow the list begins anew */
  const now = () => `${memberKey(user.value)} ${today().toDateString()}`
  beginAnew(left?.of === now() ? left : undefined)
  const visible = useVisible()
  watch((): Whereabouts => ({ of: now(), tab: tabIndex.value, keyword: filter.keyword, status: filter.orderStatus }), (list) => visible.value && noteHere({ list }), { immediate: true })

  function changeTab(index: number) {
    if (index === tabIndex.value) return
    handover.orderTabIndex = tabIndex.value = index
    begin('later')
    filters.forget()
    void find()
  }

  function openAnew() {
    beginAnew()
    void find()
  }
  onShown(({ from, first, aside }) => {
    if (first || (!handover.asked && (aside || returning.includes(from)))) return
    if (from === 'orderpayView' && payingFor && !handover.asked) return void find()
    openAnew()
  })
  onLeft(({ to }) => {
    payingFor = to === 'orderpayView' ? JSON.stringify(filter) : ''
    if (['ucenter', 'consumerOrder', 'consumerOrderDetail'].includes(to)) handover.orderTabIndex = 0
  })
  listen('fromApp', () => void list.value.refresh())
  // a link from a payment outside the app: how the member's reward compares
  if (query.discount) fetchDiscountRank(query.discount).then($tool.showMessage, () => undefined)

  return {
    user, level, tabs, tab, filter, typed, note, lists, list, search, find, others, showOthers,
    tabIndex: computed({ get: () => tabIndex.value, set: changeTab }),
    narrowed: filters.narrowed,
    /** something was chosen in the drawer */
    filtered: () => filters.findInDrawer(),
    reset() {
      begin('later')
      return filters.findInDrawer(search)
    },
  }
}

export type OrderList = ReturnType<typeof useOrderList>
