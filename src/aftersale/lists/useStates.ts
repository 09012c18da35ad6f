import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { dayShown } from '@/core/screens/day'
import type { Reply } from '@/core/servers/http'
import { latest, outcome } from '@/core/servers/requests'
import { today } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { isNarrowed } from '@/ui/filter/narrowed'
import { followToday } from '@/ui/form/followToday'
import { useList, type List, type Page } from '@/ui/list/list'
import type { Filter } from './filter'

interface Calls<Row, Note, F extends Filter> {
  /** field that names a row */
  id: keyof Row & string
  /** the filter that a state begins with on a day */
  begin: (state: number, today: Date) => F
  /** a page of a state's rows; `own` holds what has arrived so far */
  load: (state: number, page: Page<Row>, filter: F, own: State<Row, Note>) => Promise<Row[]>
  count: (state: number, filter: F) => Promise<Note>
}

/** A state of what is listed: its rows, and what the server counts for the same filter. */
export interface State<Row, Note> {
  list: List<Row, Row[]>
  note: Note | undefined
  recount: () => Promise<void>
  /** resolves once the rows that came last are counted */
  counted: Promise<void>
  /** nothing is counted yet; what is on its way was for another filter */
  forget: () => void
}

/** Lists by state, 0 the first, each with rows and counts of its own; the filter is that of the chosen one. */
export function useStates<Row, Note, F extends Filter>(names: readonly string[], { id, begin, load, count }: Calls<Row, Note, F>) {
  const chosen = shallowRef(0)
  const filter = shallowReactive(begin(0, today()))
  /** the search field; what was searched for is in the filter */
  const typed = shallowRef('')

  const states = names.map((_, state): State<Row, Note> => {
    const newest = latest(() => count(state, { ...filter }))
    const own: State<Row, Note> = shallowReactive({
      note: undefined,
      // what can't be counted keeps its last counts
      recount: async () => void (own.note = (await newest().catch(() => undefined)) ?? own.note),
      counted: Promise.resolve(),
      forget() {
        newest.drop()
        own.note = undefined
      },
      list: useList((page: Page<Row>, asked: F) => load(state, page, asked, own), {
        id,
        query: () => filter,
        ended: ({ reply, page }) => void (reply && page.number === 1 && (own.counted = own.recount())),
      }),
    })
    return own
  })
  const shown = computed(() => states[chosen.value]!)
  followToday<Filter>(filter, (day) => {
    const { dateFrom, dateTo } = begin(chosen.value, day)
    return { dateFrom, dateTo }
  }, () => void shown.value.list.refresh())

  function clear(state: number) {
    Object.assign(filter, begin(state, today()))
    typed.value = ''
  }
  /** Shows what the filters find, and what stands in the search field; rows of another query never stay under them. */
  function showFound() {
    filter.keyword = typed.value
    return shown.value.list.restart()
  }
  // nothing is left out by a word that can't be seen any more
  watch(typed, (words) => void (!words && filter.keyword && showFound()))
  /** the drawer shows the counts, not the rows */
  const findInDrawer = () => $tool.loading('查询中', showFound().then(() => shown.value.counted))

  return {
    chosen, filter, typed, states, shown,
    pick(state: number) {
      clear(state)
      states[state]!.forget()
      void states[state]!.list.restart()
    },
    search: () => void showFound(),
    narrowed: computed(() => isNarrowed(filter, begin(chosen.value, dayShown.value))),
    /** Another filter; without one, the list is only asked for again. */
    narrow(change: Partial<F> = {}) {
      Object.assign(filter, change)
      return findInDrawer()
    },
    reset() {
      clear(chosen.value)
      return findInDrawer()
    },
    /** Does something about a row: asks, sends, says how it ended, and lets `done` change what is shown. `send` covers the screen itself. */
    async settle<T>(question: string, row: Row, send: (row: Row) => Promise<Reply<T | undefined>>, done: (row: Row, data: T, list: List<Row, Row[]>) => void) {
      const { list, recount } = shown.value
      if (!(await $tool.showConfirm(question))) return
      const result = await outcome(() => send(row))
      if (result.is === 'refused') return $tool.showFailure(result.failure)
      if (result.is === 'unknown') {
        $tool.showMessage('网络中断，请核对退款状态')
        return void list.refresh()
      }
      $tool.showMessage(result.value.message)
      const { data } = result.value
      // looked up after a lost answer: the list tells the rest
      if (data === undefined) return void list.refresh()
      const now = list.rows.find((one) => one[id] === row[id])
      if (now) done(now, data, list)
      void recount()
    },
  }
}
