import { computed, ref, shallowRef, watch } from 'vue'
import { dayShown } from '@/core/screens/day'
import { listen } from '@/core/screens/events'
import { $tool } from '@/core/screens/tool'
import { Failure } from '@/core/servers/http'
import { latest } from '@/core/servers/requests'
import { today } from '@/core/values/time'
import { followToday } from '@/ui/form/followToday'
import { isNarrowed } from './narrowed'

interface Options<F, N> {
  /** reactive, as the server gets it; `keyword` is what was searched for */
  filter: F
  /** what stands there before anything is chosen; what sorts the list, and narrows nothing, as it stands now */
  plain: (today: Date) => F
  /** loads the list in front for another filter */
  restart: () => Promise<unknown>
  /** sums and choices of what the filter finds, where there are any */
  count?: (filter: F) => Promise<N>
}

/**
 * For a list with a search field and a drawer beside it. Each choice holds at once, along with the words in the field; the
 * list is loaded by `withCount`, so that what the drawer says always belongs to it.
 *   const filters = useFilters({ filter, plain, restart: () => orders.restart(), count: sumUp })
 *   const load = filters.withCount(listOrders)
 *   const orders = useList(load, { query: () => filter })
 */
export function useFilters<F extends { keyword: string }, N = never>({ filter, plain, restart, count }: Options<F, N>) {
  /** the search field; what was searched for is in the filter */
  const typed = ref(filter.keyword)
  const note = shallowRef<N>()
  const failure = shallowRef<Failure>()
  const ask = latest(async () => count?.({ ...filter }))
  let counted = Promise.resolve()

  async function askAnew() {
    failure.value = undefined
    try {
      note.value = (await ask()) ?? note.value
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      failure.value = error
    }
  }
  /** What can't be counted keeps its last counts. */
  const recount = () => (counted = askAnew())
  listen('connected', () => void (failure.value?.noReply && recount()))

  /** Shows what the filters find. */
  function find() {
    filter.keyword = typed.value.trim()
    return restart()
  }
  function clear() {
    Object.assign(filter, plain(today()))
    typed.value = filter.keyword
  }
  // nothing is left out by a word that can't be seen any more
  watch(typed, (words) => void (!words && filter.keyword && find()))
  followToday(filter, plain, () => void restart())

  return {
    typed, note, failure, recount, find, clear,
    isCounting: () => ask.busy,
    /** resolves once the rows that came last are counted */
    async counted() {
      for (let last; last !== counted;) await (last = counted)
    },
    /** nothing is counted yet; what is on its way was for another list */
    forget() {
      ask.drop()
      note.value = undefined
    },
    withCount: <P extends { number: number; again?: true }, R>(load: (page: P, filter: F) => Promise<R>) => (page: P, asked: F) => {
      if (page.number === 1 && !page.again) void recount()
      return load(page, asked)
    },
    narrowed: computed(() => isNarrowed(filter, plain(dayShown.value))),
    /** Something was chosen in the drawer, which hides how the list loads. */
    findInDrawer: (work: () => Promise<unknown> = find) => $tool.loading('查询中', work().then(() => counted)),
  }
}
