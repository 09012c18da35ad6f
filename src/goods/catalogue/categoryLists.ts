import { computed, effectScope, ref, watch } from 'vue'
import type { Id } from '@/core/record'
import { useRecord } from '@/core/requests'
import { $tool } from '@/core/tool'
import { useList, type List, type Page } from '@/ui/list/list'
import { listFirstLevel } from './categories/api'

interface Counted<T> {
  rows: T[]
  count: number
}

/**
 * A list of everything and one for each goods category, for `<TabbedLists>`. `load` gets the tab's category ("" for all)
 * beside what `query` says.
 */
export function useCategoryLists<T, Q extends object>(
  load: (page: Page<T>, query: Q & { category: Id }) => Promise<Counted<T>>,
  query: () => Q,
) {
  const scope = effectScope()
  const lists = new Map<Id, List<T, Counted<T>>>()
  function listOf(category: Id) {
    const found = lists.get(category) ?? scope.run(() => useList(load, { query: () => ({ ...query(), category }) })) as List<T, Counted<T>>
    lists.set(category, found)
    return found
  }

  const { record: categories, failure, load: loadCategories } = useRecord(listFirstLevel)
  watch(failure, (failed) => $tool.showMessage(failed?.message))

  const chosen = ref(0)
  const tabs = computed(() => [{ id: '', name: '全部' }, ...(categories.value ?? [])].map(({ id, name }, i) => {
    const list = listOf(id)
    return { name, list, count: (i === chosen.value && list.loaded && list.reply?.count) || undefined }
  }))
  const list = computed(() => tabs.value[chosen.value]!.list)

  return {
    chosen,
    tabs,
    /** that of the chosen tab */
    list,
    restart: () => list.value.restart(),
    /** the categories may have changed, too */
    renew(tab = chosen.value) {
      chosen.value = tab
      void loadCategories()
      return list.value.restart()
    },
  }
}
