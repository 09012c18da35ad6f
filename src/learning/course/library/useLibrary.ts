import { computed, shallowReactive, shallowRef, watch } from 'vue'
import type { Failure } from '@/core/servers/http'
import type { Id } from '@/core/values/record'
import { useRecord } from '@/core/servers/requests'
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
  const tabs = useRecord(async (): Promise<Tab[]> => {
    const parts = await fetchCategories(pid).catch((failure: Failure) => {
      if (!failure.code) throw failure
      return undefined
    })
    // without its parts, the category still shows
    if (!parts) return [{ name: '全部', typeId: pid }]
    return [{ name: '全部', typeId: '', pid }, ...parts.map(({ id: typeId, title: name }) => ({ name, typeId, pid }))]
  })
  const open = computed(() => tabs.record.value?.[chosen.value])
  // the count changes when a course is deleted
  const courses = useList(async (page: Page<unknown>, filter: Filter) => shallowReactive(await listLibrary(page, filter)), { query: (): Filter => ({ keyword: keyword.value, typeId: open.value?.typeId ?? '', pid: open.value?.pid }), of: 'course' })
  watch(tabs.record, (found) => {
    if (!found) return
    if (chosen.value >= found.length) chosen.value = 0
    void courses.restart()
  })

  function search(words: string) {
    keyword.value = words
    // nothing found by one word stands under another
    tabs.record.value = undefined
    void tabs.load()
  }
  // an empty field means all
  watch(typed, (words) => words || !keyword.value || search(''))
  /** the open one tells how much is in it */
  const nameOf = ({ name }: Tab) => (name === open.value?.name && courses.loaded && courses.reply?.count ? `${name}(${courses.reply.count})` : name)

  return { typed, chosen, open, tabs, nameOf, courses, search }
}
