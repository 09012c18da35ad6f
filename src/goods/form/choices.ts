import { computed, reactive, shallowRef, watch } from 'vue'
import { listChoices } from '@/core/servers/dictionary'
import { followChanges, type Kind } from '@/core/screens/changes'
import { latest, useRecord } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import type { GoodsRecord } from '../record'
import { bare } from '@/core/values/text'
import { listCategories, listLabels, listSuppliers, listTemplates, listTopics, type Choice } from './api'

export type Categorized = Pick<GoodsRecord, 'parentGoodsCategoryId' | 'goodsCategoryId' | 'goodsCategoryName'>

/** A list to pick from. `ensure`, which a tap on its row calls, waits for it, and asks again where it failed. */
export function useChoices<C extends { label: string } = Choice>(fetch: () => Promise<C[]>, { says = false, of }: { says?: boolean; of?: Kind } = {}) {
  const { record, failure, load } = useRecord(fetch, { of })
  if (says) watch(failure, (failed) => $tool.showMessage(failed?.message))
  let answer: Promise<unknown> = new Promise((resolve) => void watch([record, failure], resolve, { once: true }))
  return reactive({
    all: computed(() => record.value ?? []),
    async ensure() {
      const hasFailed = Boolean(failure.value)
      if (hasFailed) answer = load()
      await answer
      if (hasFailed && !says) $tool.showMessage(failure.value?.message)
    },
  })
}

/** The second-level categories go by the first level: another one empties them at once. */
function useSubCategories(goods: Categorized) {
  const known = shallowRef<Choice[]>()
  const find = latest((first: string) => listCategories(first, 2))
  async function load() {
    known.value = undefined
    if (!goods.parentGoodsCategoryId) return find.drop()
    known.value = await find(goods.parentGoodsCategoryId).catch(() => undefined) ?? known.value
  }
  let answer = Promise.resolve()
  watch(() => goods.parentGoodsCategoryId, () => (answer = load()), { immediate: true })
  // one may have been added for this goods
  followChanges('category', () => (answer = load()))
  return reactive({
    all: computed(() => known.value ?? []),
    isKnown: computed(() => Boolean(known.value)),
    async ensure() {
      if (!known.value && !find.busy) answer = load()
      await answer
    },
  })
}

export const useCategories = (goods: Categorized) => ({
  categories: useChoices(() => listCategories(0, 1)),
  subCategories: useSubCategories(goods),
})

/** Everything that a goods' rows are picked from. */
export const useGoodsChoices = (goods: GoodsRecord) => ({
  templates: useChoices(listTemplates, { says: true, of: 'shippingTemplate' }),
  suppliers: useChoices(listSuppliers, { says: true }),
  ...useCategories(goods),
  topics: useChoices(listTopics),
  labels: useChoices(listLabels),
  lives: useChoices(() => listChoices('live_url')),
})
export type GoodsChoices = ReturnType<typeof useGoodsChoices>

export const named = <C extends { label: string }>(all: C[], typed: string) => all.filter(({ label }) => bare(label).includes(bare(typed)))

/**
 * The id behind a typed or picked name; "" where there is none. While the list isn't known, the stored one stands. Unset below a
 * category that has no second level: then the first is all that there is to say.
 */
export function subCategoryId({ goodsCategoryId, goodsCategoryName }: Categorized, { all, isKnown }: ReturnType<typeof useSubCategories>) {
  if (!isKnown) return goodsCategoryId
  if (!all.length) return undefined
  const same = all.filter(({ label }) => bare(label) === bare(goodsCategoryName))
  return (same.find(({ value }) => value === goodsCategoryId) ?? same.at(-1))?.value ?? ''
}
