import { computed, inject, provide, reactive, type ComputedRef, type InjectionKey } from 'vue'
import { useQuery } from '@/core/screens/screen'
import type { GoodsRecord } from '../record'
import { copyOf } from '@/core/values/asItCame'
import { useGoodsChoices, type GoodsChoices } from './choices'
import type { GoodsScreen } from './rows'
import { sortRule, type SortRule } from './sort'

export interface GoodsSheet {
  screen: GoodsScreen
  goods: GoodsRecord
  choices: GoodsChoices
  sort: ComputedRef<SortRule>
  /** a preview */
  isFixed: boolean
}

const key: InjectionKey<GoodsSheet> = Symbol('goods')

/** A goods with all that its rows need: `useGoodsSheet('preview', record)`, then `<GoodsCards />` below. */
export function useGoodsSheet(screen: GoodsScreen, record: GoodsRecord): GoodsSheet {
  const query = useQuery()
  const goods = reactive(copyOf(record)) as GoodsRecord
  const sheet = {
    screen,
    goods,
    choices: useGoodsChoices(goods),
    sort: computed(() => sortRule(query, goods)),
    isFixed: screen.startsWith('preview'),
  }
  provide(key, sheet)
  return sheet
}

/** The goods that the rows around belong to. */
export const useSheet = () => inject(key)!
