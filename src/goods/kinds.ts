import { number, type Id } from '@/core/values/record'
import { router } from '@/core/screens/router'

export type GoodsKind = 'standard' | 'multi' | 'periodic' | 'group'

interface Kinded {
  id: Id
  goodsType?: number | string | null
  goodsTypeNew?: number | string | null
}

export function kindOf({ goodsType, goodsTypeNew }: Omit<Kinded, 'id'>): GoodsKind {
  if (number(goodsType) === 4) return 'group'
  if (number(goodsType) === 2) return 'multi'
  return number(goodsTypeNew) === 1 ? 'periodic' : 'standard'
}

const forms = { standard: 'publish', multi: 'publishMulti', periodic: 'publishPeriodic', group: 'publishGroup' } as const
const previews = { standard: 'preview', multi: 'previewMulti', periodic: 'previewPeriodic', group: 'previewGroup' } as const

/** Opens the form for a new goods. */
export const addGoods = (kind: GoodsKind) => router.push({ name: forms[kind] })

/**
 * Opens a goods of the merchants' lists, in the form or preview of its kind. `within` is the `goodsType` of the goods
 * whose member it is: 2 for a spec, 4 for a part of a group.
 */
export function openGoods(goods: Kinded, action: 'view' | 'copy' | 'edit', within?: 2 | 4) {
  const kind = within ? 'standard' : kindOf(goods)
  if (action === 'view') return router.push({ name: previews[kind], query: { id: goods.id } })
  if (action === 'copy') return router.push({ name: forms[kind], query: { copyId: goods.id } })
  return router.push({ name: forms[kind], query: { id: goods.id, goodsType: within } })
}
