import { $http, tryAgain } from '@/core/servers/http'
import { count, flag, id, number, record, text, type Id } from '@/core/values/record'

/** A goods as every list shows it to the member who asks. Flags are 0 or 1; a text is "" where there is none. */
export interface GoodsListItem {
  id: Id
  /** 1 standard, 2 comes in several specs, 4 group of other goods */
  goodsType: number
  /** 1: delivered week by week */
  goodsTypeNew: number | null
  /** the standard goods that this one stands for */
  standardGoodsId: Id
  goodsName: string
  specificationName: string
  goodsImageUrl: string
  /** the wide picture of the hot goods */
  goodsExplosivesImageUrl: string
  recommendedCopywriter: string
  /** the line on the card of a timed floor */
  giveLoves: string
  cornerMarkCopywriter: string
  retailPrice: number
  /** price of the member's own level; 0 where it has none */
  levelPrice: number
  /** null: without limit */
  stock: number | null
  saleFlag: number
  showFlag: number
  /** when the sale begins, ready to be read */
  preSaleTimeByFormat: string
  replenishmentDate: string
  /** Velstar points pay a part */
  starsDeduction: boolean
  /** set: may be ordered by the pallet */
  logisticsLeastPieces: number
  /** cross-border: sold through the mini program only */
  vmInternationalGoodsFlag: boolean
  /** the member has asked to be told when the sale begins, when it is back in stock */
  saleNotice: number
  replenishmentNotice: number
}

const numberOrNone = (value: unknown) => number(value, null)

export const toGoods = record<GoodsListItem>({
  id, goodsType: count, goodsTypeNew: numberOrNone, standardGoodsId: id, goodsName: text, specificationName: text,
  goodsImageUrl: text, goodsExplosivesImageUrl: text, recommendedCopywriter: text, giveLoves: text, cornerMarkCopywriter: text,
  retailPrice: count, levelPrice: count, stock: numberOrNone, saleFlag: count, showFlag: count,
  preSaleTimeByFormat: text, replenishmentDate: text, starsDeduction: flag, logisticsLeastPieces: count,
  vmInternationalGoodsFlag: flag, saleNotice: count, replenishmentNotice: count,
})

/** What a member can ask to be told about a goods, with the server's number for it. */
export const notices = { saleNotice: 1, replenishmentNotice: 2 } as const
export type Notice = keyof typeof notices

export const noticeAgent = ({ id, goodsType }: GoodsListItem, notice: Notice) =>
  $http.post('/api/goods/noticeAgent', { goodsType, noticeType: notices[notice], goodsId: id }, { unanswered: tryAgain })
