import { reactive } from 'vue'
import { Failure } from '@/core/servers/http'
import { latest } from '@/core/servers/requests'
import { readUser } from '@/core/servers/session'
import { $tool } from '@/core/screens/tool'
import { countUse } from '@/core/servers/usage'
import { goodsKey } from '@/core/values/record'
import { useList } from '@/ui/list/list'
import { getCategories, type Category } from '../page/api'
import { getImportGoods, getSections, type Section } from './api'

const place = { appSource: 6, locationName: '导入订单' }
const all = { id: '', name: '全部' }

/** Goods by category and section, or what a keyword finds among them. */
export function useBrowse() {
  const state = reactive({
    keyword: '',
    categories: [] as Category[],
    category: 0,
    /** of the category; none where it isn't divided */
    sections: [] as Section[],
    section: 0,
    /** why there is nothing to choose from */
    failure: undefined as Failure | undefined,
  })

  /** Sections that couldn't be loaded with their goods come with the next try. */
  let missing: Category['id'] | undefined
  function withSections(...given: Parameters<typeof getImportGoods>) {
    if (missing !== undefined) void showSections(missing)
    return getImportGoods(...given)
  }

  const goods = useList(withSections, {
    id: goodsKey,
    query() {
      const section = state.sections[state.section]
      return {
        keyword: state.keyword,
        goodsCategoryId: state.categories[state.category]?.id ?? '',
        subCategoryId: section?.isTag ? '' : (section?.id ?? ''),
        tagCategoryId: section?.isTag ? section.id : '',
      }
    },
  })

  /** Counts that a category is looked at; the first one, with all goods, isn't counted. */
  function seeCategory() {
    const { id, name } = state.categories[state.category] ?? all
    if (id) countUse({ ...place, locationType: 2, businessId: id, buriedPointName: name, buriedPointType: 2, userRole: 0 })
  }
  const seePage = () =>
    countUse({ ...place, locationType: 1, buriedPointName: 'Tab主页面', buriedPointType: 1, userRole: readUser()?.level === 2 ? 1 : 2 })

  const loadSections = latest(async (id: Category['id']) => {
    const sections = await getSections(id)
    return sections.length ? [all, ...sections] : []
  })

  async function showSections(id: Category['id']) {
    missing = undefined
    try {
      state.sections = (await loadSections(id)) ?? state.sections
    } catch {
      missing = id
    }
  }

  function choose(category: number) {
    Object.assign(state, { category, sections: [], section: 0 })
    seeCategory()
    seePage()
    void showSections(state.categories[category]!.id)
    void goods.restart()
  }

  const loadCategories = latest(getCategories)

  return {
    state,
    goods,
    seeCategory,
    seePage,
    choose,
    chooseSection(section: number) {
      state.section = section
      void goods.restart()
    },

    /** Starts again with all categories. A keyword holds in each of them. */
    async load(keyword = '') {
      state.keyword = keyword
      state.failure = undefined
      try {
        const categories = await loadCategories()
        if (!categories) return
        state.categories = [all, ...categories]
        choose(0)
      } catch (error) {
        if (state.categories.length) $tool.showFailure(error)
        else state.failure = error instanceof Failure ? error : new Failure({})
      }
    },
  }
}
