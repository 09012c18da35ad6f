import { sameId, type Id } from '@/core/values/record'
import type { GoodsPriceRecord, SpecItem } from './api'

/** What the page was opened with; any of it may be missing. */
export type ImportQuery = Readonly<Partial<Record<string, string>>>

/** There are pieces left, or there is no limit. */
const hasLeft = (pieces: number | null) => pieces === null || pieces > 0

/** The spec to begin with. `remembered` was chosen earlier, for this goods or another one. */
export function specToChoose(specs: SpecItem[], remembered: Id, query: ImportQuery): Id | undefined {
  const wanted = [query.isMeter ? query.goodsId : undefined, remembered].find((id) => specs.some((one) => sameId(one.id, id)))
  if (wanted) return wanted

  const first = specs[0]
  const offered = specs.find((one) => one.showFlag !== 0 && one.saleFlag !== 0)
  if (query.from === 'baopin') {
    // opened from a shared link: what can be ordered ahead counts
    const ahead = remembered ? offered : specs.find((one) => hasLeft(one.preStock))
    return (specs.some((one) => one.preStock) && ahead ? ahead : first)?.id
  }
  if (query.from) return remembered || query.from !== 'goodsDetail' ? undefined : query.selectGoodsId
  if (remembered) return (offered ?? first)?.id
  if (query.mainGoodsId) return query.id
  if (query.fromInfo && query.standardGoodsId) return query.standardGoodsId
  const inStock = specs.find((one) => hasLeft(one.stock) && one.saleFlag === 1)
  return (inStock ?? specs.find((one) => one.showFlag === 1 && one.saleFlag === 1) ?? first)?.id
}

/** The same for a delivery by the pallet. */
export function specForLogistics(specs: SpecItem[], remembered: Id, { from }: ImportQuery): Id | undefined {
  if (specs.some((one) => sameId(one.id, remembered))) return remembered
  if (from && from !== 'baopin') return undefined
  const stock = from ? 'preStock' : 'stock'
  return (specs.find((one) => hasLeft(one[stock])) ?? specs[0])?.id
}

/** Title of the spec chooser, with what is left of the chosen one. */
export function specTitle(record: GoodsPriceRecord | undefined, ahead: boolean): string {
  if (!record) return '选择规格'
  if (!ahead && (record.showFlag === 0 || record.saleFlag === 0)) return '选择规格（该规格已下架）'
  const left = ahead ? record.preStock : record.stock
  return left === null ? '选择规格' : `选择规格（库存：${Math.max(0, left)}）`
}

/** Pieces left of a goods without specs, while it is on sale; nothing where there is no limit. */
export function stockOf({ showFlag, saleFlag, stock }: GoodsPriceRecord, goodsType?: string) {
  const counted = (goodsType === '1' || goodsType === '4') && showFlag !== 0 && saleFlag !== 0
  return counted && stock !== null && stock >= 0 ? stock : undefined
}
