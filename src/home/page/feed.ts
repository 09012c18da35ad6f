import { computed, reactive } from 'vue'
import { goodsKey, type Id } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import { useList } from '@/ui/list/list'
import { getCategories, getGoods, type Category } from './api'
import { track } from './track'

interface Tab {
  id: Id
  label: string
  /** goods in it, once known */
  num?: number
}

/** All goods, or those of one category. */
export function useFeed() {
  const feed = reactive({ tabs: [] as Tab[], index: 0 })
  const tab = computed(() => feed.tabs[feed.index])

  const list = useList(getGoods, {
    id: goodsKey,
    query: () => ({ goodsCategoryId: tab.value?.id }),
    ended({ reply }) {
      if (tab.value && reply) tab.value.num = reply.count
    },
  })

  const load = latest(async () => {
    const categories = await getCategories()
    const toTab = ({ id, name }: Category): Tab => ({ id, label: name })
    feed.tabs = [{ id: '', label: '全部' }, ...categories.map(toTab)]
    feed.index = Math.min(feed.index, categories.length)
    await list.refresh()
  })

  const see = () => tab.value?.id && track(['模块专区', 2, tab.value.label, 2], { businessId: tab.value.id })

  return {
    feed,
    list,
    load: () => load().catch((error) => $tool.showFailure(error)),
    choose(index: number) {
      if (index === feed.index) return
      feed.index = index
      see()
      void list.restart()
    },
    /** a goods was tapped: counts for the category it was found in */
    tapped: see,
  }
}
export type FeedState = ReturnType<typeof useFeed>
