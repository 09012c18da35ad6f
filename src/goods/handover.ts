import { handover } from '@/core/screens/handover'
import type { Id } from '@/core/values/record'
import { router } from '@/core/screens/router'
import type { GoodsRecord, RelatedGoods } from './record'

/**
 * What the pickers hand to the goods form that lies behind them: each sets its field and goes back. The form takes it when
 * the member returns; what nobody has taken by the next opening of a form is forgotten.
 */
export const useGoodsPicks = handover(() => ({
  /** the blocks of the detail editor as JSON text; "" once they are all gone */
  subDetail: undefined as string | undefined,
  associatedGoods: undefined as RelatedGoods[] | undefined,
  course: undefined as { bcCourseId: Id; courseTitle: string } | undefined,
  material: undefined as { id: Id; goodsName: string } | undefined,
  /** a template, or the freight rules of this goods alone */
  template: undefined as { id?: Id; templateName?: string } | undefined,
  serviceScope: undefined as string | undefined,
}))

/** Lets the related goods be picked; `isPreview` only shows them. */
export const openRelated = ({ relatedList, goodsName }: Pick<GoodsRecord, 'relatedList' | 'goodsName'>, isPreview = false) =>
  router.push({
    name: 'relatedGoods',
    query: { itemList: relatedList.length ? JSON.stringify(relatedList) : undefined, goodsName, isPreview: isPreview ? 1 : undefined },
  })

/** Opens the detail editor; `isPreview` takes away the way to change anything. The details are too long for an address. */
export const openDetail = (goodsDetails: string, isPreview = false) =>
  router.push({ name: 'initEdit', query: { isPreview: isPreview ? 1 : undefined }, state: { given: { goodsDetails } } })
