import { computed, reactive, shallowRef, watch } from 'vue'
import { awaited } from '@/core/screens/answers'
import { dayShown } from '@/core/screens/day'
import { listen } from '@/core/screens/events'
import type { Id } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import { useList } from '@/ui/list/list'
import { getLabels, getMainPush, getMaterials, getPrelaunch, type LabelCategory, type MaterialFilter, type PicturedGroup } from '../api'
import { choiceOf, firstTab, nextGroup, tabsOf, type LibraryTab } from './tabs'

const keyOf = ({ name, labelCategoryId }: LibraryTab) => `${name} ${labelCategoryId}`

/** The published materials under their tabs. What couldn't be loaded of the tabs is missing, and comes with the next refresh. */
export function useLibrary() {
  const categories = shallowRef<LabelCategory[]>()
  const mainPush = shallowRef<PicturedGroup[]>()
  const prelaunch = shallowRef<PicturedGroup[]>()
  const tabs = computed(() => tabsOf(categories.value, mainPush.value, prelaunch.value))

  const filter = reactive<MaterialFilter>({ materialStatus: '3', showStatus: 0 })
  /** by name and category, as tabs may still join the row */
  const chosen = shallowRef('')
  const tab = computed(() => tabs.value.find((one) => keyOf(one) === chosen.value))

  const list = useList(getMaterials, { of: 'material', query: () => ({ ...filter }) })

  let isIncomplete = false
  const loadTabs = latest(async () => {
    const missing = [
      mainPush.value ? undefined : getMainPush().then((found) => (mainPush.value = found)),
      categories.value ? undefined : getLabels().then((found) => (categories.value = found)),
      prelaunch.value ? undefined : getPrelaunch().then((found) => (prelaunch.value = found)),
    ]
    const ended = await awaited(Promise.allSettled(missing))
    const failed = ended.find((end) => end.status === 'rejected')
    isIncomplete = Boolean(failed)
    if (failed) $tool.showFailure(failed.reason)
  })

  function choose(at: number) {
    chosen.value = tabs.value[at] ? keyOf(tabs.value[at]) : ''
    Object.assign(filter, choiceOf(tabs.value[at]))
    return list.restart()
  }
  /** The list follows its tabs, or comes without them. */
  async function load() {
    await loadTabs()
    if (tab.value) return list.refresh()
    return choose(firstTab(tabs.value))
  }
  void load()
  // what is pushed today no longer is tomorrow
  watch(dayShown, () => {
    mainPush.value = prelaunch.value = undefined
    chosen.value = ''
    void load()
  })
  listen('connected', () => void (isIncomplete && load()))

  return {
    list, tabs, tab, filter, load, choose,
    at: computed(() => (tab.value ? tabs.value.indexOf(tab.value) : 0)),
    chooseLabel(id: Id) {
      filter.labelId = id
      void list.restart()
    },
    chooseGroup(id: Id) {
      filter.materialGroupId = nextGroup(filter.materialGroupId, id, tab.value?.groups ?? [])
      void list.restart()
    },
    chooseKind(kind: string) {
      filter.materialFileType = kind
      void list.restart()
    },
  }
}
