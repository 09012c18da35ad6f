import type { SpecialKind } from './api'
import type { Member } from './members'

interface MemberRow {
  label: string
  field: Exclude<keyof Member, 'id'>
  prompt: string
  /** unless it only tells something of the goods */
  control?: 'text' | 'digits' | 'link'
}
const link: MemberRow = { label: '关联商品', field: 'specificationRelated', prompt: '请输入关联商品', control: 'link' }
const fact = (label: string, field: MemberRow['field']): MemberRow => ({ label, field, prompt: label })

/** Where the two kinds of goods made of goods differ. */
export const specialKinds: Record<SpecialKind, {
  titles: { add: string; edit: string }
  picture: string
  hasPromotion: boolean
  member: string
  rows: MemberRow[]
  add: string
  question: string
}> = {
  multi: {
    titles: { add: '发布多规格商品', edit: '编辑多规格商品' },
    picture: '商品图片',
    hasPromotion: true,
    member: '多规格设置',
    rows: [
      { label: '规格名称', field: 'goodsCategorySpecAlias', prompt: '请输入规格名称', control: 'text' },
      link,
      { label: '排序', field: 'goodsCategorySpecInnerSort', prompt: '请输入排序', control: 'digits' },
    ],
    add: '添加多规格',
    question: '确定删除此规格吗？',
  },
  group: {
    titles: { add: '发布组合商品', edit: '编辑组合商品' },
    picture: '商品主图',
    hasPromotion: false,
    member: '组合商品',
    rows: [link, fact('商品简称', 'goodsAbbreviation'), fact('供应商', 'supplierName'), fact('库存', 'stock')],
    add: '添加组合商品',
    question: '确定删除此组合吗？',
  },
}
