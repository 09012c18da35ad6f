import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { listen } from '@/core/screens/events'
import type { Failure } from '@/core/servers/http'
import type { Id } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { useList, type Page } from '@/ui/list/list'
import { fetchCategories, listLibrary, type Filter } from './api'

interface Tab extends Omit<Filter, 'keyword'> {
  name: string
}

/** A category of the older library: all of it, or one of its parts. */
export function useLibrary(pid: Id) {
  /** in the search field */
  const typed = shallowRef('')
  const keyword = shallowRef('')
  const chosen = shallowRef(0)
  const tabs = shallowRef<Tab[]>([])
  const open = computed(() => tabs.value[chosen.value])
  // the count changes when a course is deleted
  const courses = useList(async (page: Page<unknown>, filter: Filter) => shallowReactive(await listLibrary(page, filter)), { query: (): Filter => ({ keyword: keyword.value, typeId: open.value?.typeId ?? '', pid: open.value?.pid }), of: 'course' })

  const ask = latest(fetchCategories)
  /** nobody answered */
  const failure = shallowRef<Failure>()
  async function load() {
    failure.value = undefined
    const found = await ask(pid).then(
      (parts): Tab[] | undefined => parts && [{ name: '全部', typeId: '', pid }, ...parts.map(({ id: typeId, title: name }) => ({ name, typeId, pid }))],
      // without its parts, the category still shows
      (refused: Failure): Tab[] | undefined => {
        if (refused.code) return [{ name: '全部', typeId: pid }]
        failure.value = refused
        return undefined
      },
    )
    if (!found) return
    tabs.value = found
    if (chosen.value >= found.length) chosen.value = 0
    await courses.restart()
  }
  function search(words: string) {
    keyword.value = words
    // nothing found by one word stands under another
    tabs.value = []
    void load()
  }
  // an empty field means all
  watch(typed, (words) => words || !keyword.value || search(''))
  listen('connected', () => void (failure.value && load()))
  /** the open one tells how much is in it */
  const names = computed(() => tabs.value.map(({ name }, i) => (i === chosen.value && courses.loaded && courses.reply?.count ? `${name}(${courses.reply.count})` : name)))

  void load()
  return { typed, chosen, open, names, courses, search, failure, load }
}
