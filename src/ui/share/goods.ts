import type { Id } from '@/core/values/record'

/** What is shared of a goods, as lists and the goods' own page know it. */
export interface SharedGoods {
  id: Id
  /** 1 standard, 2 comes in several specs, 4 group of other goods */
  goodsType: Id
  /** 1: delivered week by week */
  goodsTypeNew?: Id | null
  /** the standard goods that this one stands for */
  standardGoodsId?: Id | null
  goodsName: string
  goodsImageUrl: string
  specificationName?: string | null
  retailPrice?: Id | null
}

/** The id under which the mini program knows a goods. */
export const sharedGoodsId = ({ id, goodsType, standardGoodsId }: Pick<SharedGoods, 'id' | 'goodsType' | 'standardGoodsId'>) =>
  Number(goodsType) === 4 ? id : standardGoodsId || id
