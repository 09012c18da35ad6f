import type { SpecialGoods, SpecialKind } from './api'
import { membersProblem, membersToSend } from './members'

interface Checked {
  kind: SpecialKind
  goods: SpecialGoods
  /** the second-level category behind the typed name */
  subCategoryId: string
  isSortable: boolean
}

/** What has to be put right first; "" when the goods can go. */
export function specialProblem({ kind, goods, subCategoryId, isSortable }: Checked): string {
  if (!goods.goodsImageUrl) return '请选择图片'
  if (!goods.goodsName) return '请填写商品名称'
  if (!goods.parentGoodsCategoryId) return '请选择商品类别(一级)'
  if (!subCategoryId) return '请输入/选择正确的商品类别(二级)'
  if (isSortable && !/^\+?\d+$/.test(goods.goodsSort)) return '商品排序必须是大于等于0的正整数'
  return membersProblem(kind, goods.members)
}

/** The record as the server takes it. Goods that aren't on sale have no place in the lists; a copy keeps its original's. */
export function specialToSend({ kind, goods, subCategoryId, isSortable, isCopy, categoryName }: Checked & { isCopy: boolean; categoryName: string }) {
  const { members, goodsExplosivesImageUrl, ...record } = goods
  const goodsSort = isSortable || isCopy ? goods.goodsSort : ''
  return {
    ...record,
    ...(kind === 'multi' ? { goodsExplosivesImageUrl } : {}),
    saleFlag: goods.saleFlag ?? '',
    goodsType: kind === 'multi' ? 2 : '4',
    // the server keeps its own where the list didn't come
    ...(categoryName ? { parentGoodsCategoryName: categoryName } : {}),
    goodsCategoryId: subCategoryId,
    goodsSort: goodsSort || (kind === 'multi' || goods.saleFlag ? '0' : ''),
    innerGoods: membersToSend(kind, members),
  }
}
