import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { dayShown } from '@/core/screens/day'
import { listen } from '@/core/screens/events'
import { latest } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { onLeft, onShown, useQuery } from '@/core/screens/screen'
import { readUser } from '@/core/servers/session'
import { today } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { isNarrowed } from '@/ui/filter/narrowed'
import { followToday } from '@/ui/form/followToday'
import { useList, type Page } from '@/ui/list/list'
import type { After } from '../actions/actions'
import { getNote, listOrders, type OrderNote, type OrderRecord } from '../api'
import { useOrdersHandover } from '../handover'
import { fits, plainFilter, tabsFor, type Occasion, type OrderFilter } from './filter'

/** Coming back from these, the member finds the list as they left it. */
const returning = ['orderDetailView', 'import', 'wtj', 'lpj', 'wtjDetail', 'lpjDetail', 'qiyuContact']

/** The member's orders by status: what filters them, when they load, and what becomes of a row. */
export function useOrderList() {
  const handover = useOrdersHandover()
  const query = useQuery()
  const user = shallowRef(readUser())
  const level = computed(() => user.value?.level ?? null)
  const tabs = tabsFor(level.value)
  const tabIndex = ref(0)
  const tab = computed(() => tabs[tabIndex.value] ?? 'all')

  const filter: OrderFilter = reactive(plainFilter('opened', 'all', level.value, today()))
  /** what the filters have begun with */
  const begun = shallowRef<Occasion>('opened')
  /** the search field; what was searched for is in the filter */
  const typed = ref('')

  const note = shallowRef<Partial<OrderNote>>({})
  const loadNote = latest(() => getNote({ ...filter }))
  /** When counts and sums can't be had, the old ones stay. */
  const renewNote = () => void loadNote().then((fresh) => fresh && (note.value = fresh), () => undefined)

  const lists = tabs.map((name) =>
    useList(
      (page: Page<OrderRecord>, asked: OrderFilter) => {
        if (page.number === 1) renewNote()
        return listOrders(page, asked)
      },
      { id: 'orderNo', whole: name === 'pending', query: () => filter },
    ),
  )
  const list = computed(() => lists[tabIndex.value]!)

  /** the filters whose orders are shown, and until when the same ones needn't be asked for again */
  let shownFor = { filter: '', until: 0 }

  /** Shows what the filters find. Every change of them ends here, so that `shownFor` stays true. */
  async function showFound() {
    const mine = (shownFor = { filter: JSON.stringify(filter), until: Infinity })
    const rows = await list.value.restart()
    mine.until = rows ? Date.now() + 3000 : 0
  }
  async function search() {
    filter.keyword = typed.value
    const isShown = JSON.stringify(filter) === shownFor.filter && Date.now() < shownFor.until
    if (!isShown) await showFound()
  }
  // nothing is left out by a word that can't be seen any more
  watch(typed, (words) => void (!words && filter.keyword && search()))

  function resetFilter(why: Occasion) {
    begun.value = why
    Object.assign(filter, plainFilter(why, tab.value, level.value, today()))
    typed.value = ''
    if (why !== 'reset') note.value = {}
  }
  function beginAnew() {
    handover.asked = false
    user.value = readUser()
    tabIndex.value = Math.min(handover.orderTabIndex, tabs.length - 1)
    resetFilter('opened')
    typed.value = query.keyword ?? ''
    Object.assign(filter, { goodsId: query.goodsId ?? '', keyword: typed.value })
  }
  beginAnew()

  followToday(filter, (day) => {
    const { dateFrom, dateTo } = plainFilter(begun.value, tab.value, level.value, day)
    return { dateFrom, dateTo }
  }, () => void showFound())

  function changeTab(index: number) {
    if (index === tabIndex.value) return
    handover.orderTabIndex = tabIndex.value = index
    resetFilter('tab')
    void showFound()
  }

  /** Brings the list up to date with what was done to an order. */
  function follow(after: After, order?: Pick<OrderRecord, 'orderNo'>) {
    if (after === 'stale') return list.value.refresh()
    const row = list.value.rows.find((one) => one.orderNo === order?.orderNo)
    if (!row) return undefined
    if (typeof after === 'object') Object.assign(row, after)
    if (typeof after === 'string' || !fits(filter, row)) list.value.remove(row.orderNo)
    return renewNote()
  }

  onShown(({ from, first }) => {
    const { needRefersh, visited, asked } = handover
    Object.assign(handover, { needRefersh: '', visited: '' })
    const flagged = query.queryFlag === '1'
    if (flagged) void router.replace({ name: 'order', query: { ...query, queryFlag: '2' } })
    if (first) return
    if (asked || !returning.includes(from)) {
      beginAnew()
      void showFound()
    } else if (needRefersh || flagged) void list.value.refresh()
    else if (visited) void follow({ visitFlag: '', visitStatus: '已回访' }, { orderNo: visited })
  })
  onLeft(({ to }) => {
    if (['ucenter', 'consumerOrder', 'consumerOrderDetail'].includes(to)) handover.orderTabIndex = 0
  })
  listen('fromApp', () => void list.value.refresh())

  return {
    user, level, tabs, tab, filter, typed, note, lists, list, search, follow,
    tabIndex: computed({ get: () => tabIndex.value, set: changeTab }),
    narrowed: computed(() => isNarrowed(filter, plainFilter(begun.value, tab.value, level.value, dayShown.value))),
    /** something was chosen in the drawer, which hides how the list loads */
    filtered() {
      filter.keyword = typed.value
      return $tool.loading('查询中', showFound())
    },
    reset() {
      resetFilter('reset')
      return $tool.loading('查询中', search())
    },
  }
}

export type OrderList = ReturnType<typeof useOrderList>
