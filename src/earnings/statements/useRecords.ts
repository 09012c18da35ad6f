import { computed, reactive, shallowReactive, watch } from 'vue'
import { useQuery } from '@/core/screens/screen'
import { $tool } from '@/core/screens/tool'
import { formatDate, parseDate, today } from '@/core/values/time'
import { useFilters } from '@/ui/filter/useFilters'
import { useList } from '@/ui/list/list'
import { noNote, type Choice, type Query } from './api'
import type { Kind } from './kinds'

/** The records behind a day's amount: what is looked for, what was found, and what it comes to. */
export function useRecords(kind: Kind) {
  const of = parseDate(useQuery().day)
  const plain = (day: Date) => kind.begin(formatDate(of ?? day, 'yyyy-MM-dd'))
  const query: Query = reactive(plain(today()))
  /** what was chosen in the drawer, by field */
  const chosen = shallowReactive<Partial<Record<string, Choice>>>({})

  const filters = useFilters({ filter: query, plain, restart: (): Promise<unknown> => list.restart(), count: kind.sumUp })
  const { typed, note, failure, recount, narrowed } = filters
  const load = filters.withCount(kind.list)
  const list = useList(load, { query: () => query })
  watch(failure, (why) => why && $tool.showFailure(why))

  function find(change: Partial<Query> = {}) {
    Object.assign(query, change)
    void filters.find()
  }

  return {
    query, typed, chosen, list, failure, find, narrowed,
    sumUp: recount,
    // sums of another query would pass for those of this one
    note: computed(() => (failure.value ? noNote : note.value ?? noNote)),
    isBusy: computed(() => filters.isCounting() || list.loading === 1),
    choose(field: string, choice: Choice | undefined) {
      chosen[field] = choice
      find({ [field]: choice?.value ?? '' })
    },
    reset() {
      for (const field in chosen) delete chosen[field]
      find(plain(today()))
    },
  }
}

export type Records = ReturnType<typeof useRecords>
