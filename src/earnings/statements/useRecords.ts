import { computed, reactive, ref, shallowReactive, shallowRef, watch } from 'vue'
import { listen } from '@/core/screens/events'
import { Failure } from '@/core/servers/http'
import { latest } from '@/core/servers/requests'
import { useQuery } from '@/core/screens/screen'
import { formatDate, parseDate, today } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { isNarrowed } from '@/ui/filter/narrowed'
import { useList } from '@/ui/list/list'
import { noNote, type Choice, type Query } from './api'
import type { Kind } from './kinds'

/** The records behind a day's amount: what is looked for, what was found, and what it comes to. */
export function useRecords(kind: Kind) {
  const plain = kind.begin(formatDate(parseDate(useQuery().day) ?? today(), 'yyyy-MM-dd'))
  const query: Query = reactive({ ...plain })
  /** the search field; what was searched for is in the query */
  const typed = ref('')
  /** what was chosen in the drawer, by field */
  const chosen = shallowReactive<Partial<Record<string, Choice>>>({})

  const list = useList(kind.list, { query: () => query })
  const note = shallowRef(noNote)
  const failure = shallowRef<Failure>()
  const ask = latest(() => kind.sumUp({ ...query }))
  async function sumUp() {
    failure.value = undefined
    try {
      note.value = (await ask()) ?? note.value
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      // sums of another query would pass for those of this one
      note.value = noNote
      failure.value = error
      $tool.showFailure(error)
    }
  }
  listen('connected', () => void (failure.value?.noReply && sumUp()))
  void sumUp()

  function find(change: Partial<Query> = {}) {
    Object.assign(query, change, { keyword: typed.value.trim() })
    void sumUp()
    void list.restart()
  }
  // nothing is left out by a word that can't be seen any more
  watch(typed, (words) => void (!words && query.keyword && find()))

  return {
    query, typed, chosen, list, note, failure, find, sumUp,
    isBusy: computed(() => ask.busy || list.loading === 1),
    narrowed: computed(() => isNarrowed(query, plain)),
    choose(field: string, choice: Choice | undefined) {
      chosen[field] = choice
      find({ [field]: choice?.value ?? '' })
    },
    reset() {
      for (const field in chosen) delete chosen[field]
      find(plain)
    },
  }
}

export type Records = ReturnType<typeof useRecords>
