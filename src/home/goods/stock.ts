import { followChanges } from '@/core/screens/changes'
import { sameId } from '@/core/values/record'
import type { GoodsListItem } from './api'

/** Whoever has just ordered finds as much left here as on the goods' own page. */
export const followStock = (shown: () => GoodsListItem[]) =>
  followChanges('goods', ({ id, now }) => {
    for (const one of shown()) if (now && sameId(one.id, id)) Object.assign(one, now)
  })
