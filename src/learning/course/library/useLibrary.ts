import { computed, shallowReactive, shallowRef } from 'vue'
import type { Id } from '@/core/record'
import { latest } from '@/core/requests'
import { useList, type Page } from '@/ui/list/list'
import { fetchCategories, listLibrary, type Filter } from './api'

interface Tab extends Omit<Filter, 'keyword'> {
  name: string
}

/** A category of the older library: all of it, or one of its parts. */
export function useLibrary(pid: Id) {
  const keyword = shallowRef('')
  const chosen = shallowRef(0)
  const tabs = shallowRef<Tab[]>([])
  const open = computed(() => tabs.value[chosen.value])
  // the count changes when a course is deleted
  const courses = useList(async (page: Page<unknown>, filter: Filter) => shallowReactive(await listLibrary(page, filter)), { query: (): Filter => ({ keyword: keyword.value, typeId: open.value?.typeId ?? '', pid: open.value?.pid }) })

  const ask = latest(fetchCategories)
  async function load() {
    const found = await ask(pid).then(
      (parts): Tab[] | undefined => parts && [{ name: '全部', typeId: '', pid }, ...parts.map(({ id: typeId, title: name }) => ({ name, typeId, pid }))],
      // without its parts, the category still shows
      (): Tab[] => [{ name: '全部', typeId: pid }],
    )
    if (!found) return
    tabs.value = found
    if (chosen.value >= found.length) chosen.value = 0
    await courses.restart()
  }
  function search(words: string) {
    keyword.value = words
    void load()
  }
  /** the open one tells how much is in it */
  const names = computed(() => tabs.value.map(({ name }, i) => (i === chosen.value && courses.reply?.count ? `${name}(${courses.reply.count})` : name)))

  void load()
  return { chosen, open, names, courses, search }
}
