import { $http } from '@/core/http'

/** A goods as every list shows it to the member who asks. Flags are 0 or 1, as a number or as text. */
export interface GoodsListItem {
  id: number
  /** 1 standard, 2 comes in several specs, 4 group of other goods */
  goodsType: number
  /** 1: delivered week by week */
  goodsTypeNew?: number | null
  /** the standard goods that this one stands for */
  standardGoodsId: number
  goodsName: string
  specificationName?: string
  goodsImageUrl: string
  /** the wide picture of the hot goods */
  goodsExplosivesImageUrl?: string
  recommendedCopywriter?: string
  /** the line on the card of a timed floor */
  giveLoves?: string
  cornerMarkCopywriter?: string
  retailPrice: number | string
  /** price of the member's own level */
  levelPrice?: number | string | null
  /** none: without limit */
  stock?: number | string | null
  saleFlag: number | string
  showFlag: number | string
  /** when the sale begins, ready to be read */
  preSaleTimeByFormat?: string | null
  replenishmentDate?: string | null
  /** Velstar points pay a part */
  starsDeduction?: boolean | number
  /** set: may be ordered by the pallet */
  logisticsLeastPieces?: number | null
  /** cross-border: sold through the mini program only */
  vmInternationalGoodsFlag?: boolean | number
  /** the member has asked to be told when the sale begins, when it is back in stock */
  saleNotice?: number | string
  replenishmentNotice?: number | string
}

/** What a member can ask to be told about a goods, with the server's number for it. */
export const notices = { saleNotice: 1, replenishmentNotice: 2 } as const
export type Notice = keyof typeof notices

export const noticeAgent = ({ id, goodsType }: GoodsListItem, notice: Notice) =>
  $http.post('/api/goods/noticeAgent', { goodsType, noticeType: notices[notice], goodsId: id })
