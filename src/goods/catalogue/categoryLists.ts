import { followChanges, type Kind } from '@/core/screens/changes'
import { computed, effectScope, ref, shallowReactive, watch } from 'vue'
import { sameId, type Id } from '@/core/values/record'
import { useRecord } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import { useList, type Page } from '@/ui/list/list'
import { listCategories } from '../form/api'

interface Counted<T> {
  rows: T[]
  count: number
}

/**
 * A list of everything and one for each goods category, for `<TabbedLists>`. `load` gets the tab's category ("" for all)
 * beside what `query` says; `name` tells what changes call a row.
 */
export function useCategoryLists<T extends { id: Id }, Q extends object>(
  load: (page: Page<T>, query: Q & { category: Id }) => Promise<Counted<T>>,
  query: () => Q,
  of: Kind,
  name = ({ id }: T): Id => id,
) {
  const scope = effectScope()
  function makeList(category: Id) {
    return useList(async (page: Page<T>, asked: Q & { category: Id }) => {
      // whoever tries again wants the other tabs, too
      if (failure.value) void loadCategories()
      return shallowReactive(await load(page, asked))
    }, { query: () => ({ ...query(), category }), id: name, of })
  }
  const made = new Map<Id, ReturnType<typeof makeList>>()
  // before the lists take it off
  followChanges(of, ({ id, now }) => {
    for (const { reply, rows } of made.values()) if (now === null && reply && rows.some((row) => sameId(name(row), id))) reply.count--
  })
  function listOf(category: Id) {
    const found = made.get(category) ?? scope.run(() => makeList(category))!
    made.set(category, found)
    return found
  }

  const { record: categories, failure, load: loadCategories } = useRecord(() => listCategories(0, 1))
  watch(failure, (failed) => $tool.showMessage(failed?.message))

  const chosen = ref(0)
  const all = computed(() => [{ value: '', label: '全部' }, ...(categories.value ?? [])])
  const current = computed(() => listOf(all.value[chosen.value]?.value ?? ''))
  const count = computed(() => (current.value.loaded ? current.value.reply?.count : undefined))
  const tabs = computed(() => all.value.map(({ value, label }, i) =>
    ({ name: label, list: listOf(value), count: (i === chosen.value && count.value) || undefined })))

  return {
    chosen,
    tabs,
    /** how many the chosen tab has in all; unset until they arrive */
    count,
    restart: () => current.value.restart(),
  }
}
