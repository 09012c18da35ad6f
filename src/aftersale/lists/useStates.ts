import { computed, shallowReactive, shallowRef } from 'vue'
import { followChanges, type Kind } from '@/core/screens/changes'
import { Failure, type Reply } from '@/core/servers/http'
import { today } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { useFilters } from '@/ui/filter/useFilters'
import { useList, type List, type Page } from '@/ui/list/list'
import type { Filter } from './filter'

interface Calls<Row, Note, F extends Filter> {
  /** field that names a row */
  id: keyof Row & string
  of: Kind
  /** the filter that a state begins with on a day */
  begin: (state: number, today: Date) => F
  /** A page of a state's rows. `counted` resolves to what the server counts for the same filter, as far as it is known. */
  load: (state: number, page: Page<Row>, filter: F, counted: () => Promise<Note | undefined>) => Promise<Row[]>
  count: (state: number, filter: F) => Promise<Note>
}

/** Lists by state, 0 the first; filter and counts are those of the chosen one. */
export function useStates<Row, Note, F extends Filter>(names: readonly string[], { id, of, begin, load, count }: Calls<Row, Note, F>) {
  const chosen = shallowRef(0)
  const filter = shallowReactive(begin(0, today()))
  const filters = useFilters<F, Note>({
    filter, plain: (day) => begin(chosen.value, day), restart: () => shown.value.restart(), count: (asked) => count(chosen.value, asked),
  })
  const { note, find, clear, forget, recount } = filters
  async function counted() {
    await filters.counted()
    return note.value
  }

  const lists = names.map((_, state): List<Row, Row[]> => {
    const loadPage = filters.withCount((page: Page<Row>, asked: F) => load(state, page, asked, counted))
    return useList(loadPage, { id, of, isTurn: () => state === chosen.value, query: () => filter })
  })
  const shown = computed(() => lists[chosen.value]!)
  followChanges(of, ({ now }) => void (now === null && recount()))

  return {
    chosen, filter, note, lists,
    typed: filters.typed,
    narrowed: filters.narrowed,
    pick(state: number) {
      chosen.value = state
      clear()
      forget()
      void find()
    },
    search: () => void find(),
    /** Another filter; without one, the list is only asked for again. */
    narrow(change: Partial<F> = {}) {
      Object.assign(filter, change)
      return filters.findInDrawer()
    },
    reset() {
      clear()
      return filters.findInDrawer()
    },
    /** Does something about a row: asks, sends, says how it ended, and lets `done` change what is shown. `send` covers the screen itself. */
    async settle<T>(question: string, row: Row, send: (row: Row) => Promise<Reply<T | undefined>>, done: (row: Row, data: T, list: List<Row, Row[]>) => void) {
      const list = shown.value
      if (!(await $tool.showConfirm(question))) return
      try {
        const { message, data } = await send(row)
        $tool.showMessage(message)
        const now = list.rows.find((one) => one[id] === row[id])
        if (now && data !== undefined) done(now, data, list)
        // looked up after a lost answer: the list tells the rest
        else return void (await list.renew())
        void recount()
      } catch (error) {
        if (!(error instanceof Failure)) throw error
        $tool.showFailure(error)
        await list.renew()
      }
    },
  }
}
