import { isPlusSign } from '@/core/servers/settings'
import { asItCame } from '@/core/values/asItCame'
import type { SpecialGoods, SpecialKind } from './api'
import { membersProblem, membersToSend } from './members'

interface Checked {
  kind: SpecialKind
  goods: SpecialGoods
  /** the goods as it was when the form opened */
  loaded: SpecialGoods
  /** the second-level category behind the typed name; unset where the first level has none */
  subCategoryId?: string
  isSortable: boolean
}

/** What has to be put right first; "" when the goods can go. */
export function specialProblem({ kind, goods, subCategoryId, isSortable }: Omit<Checked, 'loaded'>): string {
  if (!goods.goodsImageUrl) return '请选择图片'
  if (!goods.goodsName.trim()) return '请填写商品名称'
  if (!goods.parentGoodsCategoryId) return '请选择商品类别(一级)'
  if (subCategoryId === '') return '请输入/选择正确的商品类别(二级)'
  if (isSortable && !/^\+?\d+$/.test(goods.goodsSort)) return '商品排序必须是大于等于0的正整数'
  return membersProblem(kind, goods.members)
}

/** The record as the server takes it. Goods that aren't on sale have no place in the lists; a copy keeps its original's. */
export function specialToSend({ kind, goods, loaded, subCategoryId, isSortable, isCopy, categoryName }: Checked & { isCopy: boolean; categoryName: string }) {
  const { members, ...fields } = goods
  const { goodsExplosivesImageUrl: picture, ...record } = asItCame(fields, loaded)
  const goodsSort = isSortable || isCopy ? record.goodsSort ?? '' : ''
  return {
    ...record,
    ...(kind === 'multi' ? { goodsExplosivesImageUrl: isPlusSign(picture) ? '' : picture ?? '' } : {}),
    saleFlag: record.saleFlag ?? '',
    goodsType: kind === 'multi' ? 2 : '4',
    // the server keeps its own where the list didn't come
    ...(categoryName ? { parentGoodsCategoryName: categoryName } : {}),
    goodsCategoryId: subCategoryId ?? record.goodsCategoryId,
    goodsSort: goodsSort !== '' ? goodsSort : (kind === 'multi' || goods.saleFlag ? '0' : ''),
    innerGoods: membersToSend(kind, members, loaded.members),
  }
}
