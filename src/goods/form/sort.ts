import type { GoodsRecord } from '../record'

export interface SortRule {
  /** why nothing can be typed, or what to type */
  prompt: string
  editable: boolean
}

/** Whether a goods may be given its place in the lists. The query is that of the screen. */
export function sortRule(query: { id?: string; copyId?: string; goodsType?: string }, { saleFlag }: Pick<GoodsRecord, 'saleFlag'>): SortRule {
  const no = (prompt: string) => ({ prompt, editable: false })
  if (query.copyId) return no('复制商品不能设置排序')
  if (!query.id) return no('新建商品不能设置排序')
  if (saleFlag === 0) return no('下架商品不能设置排序')
  if (['2', '4'].includes(query.goodsType ?? '')) return no('子商品编辑不能设置排序')
  return { prompt: '请输入商品排序', editable: true }
}
