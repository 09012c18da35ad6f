import { $http, tryAgain } from '@/core/servers/http'
import { count, flag, id, number, record, right, text } from '@/core/values/record'

/** A goods as every list shows it to the member who asks. Flags are 0 or 1; a text is "" where there is none. */
export type GoodsListItem = ReturnType<typeof toGoods>

const numberOrNone = (value: unknown) => number(value, null)

export const toGoods = record({
  id,
  /** 1 standard, 2 comes in several specs, 4 group of other goods */
  goodsType: (value: unknown) => number(value, 1),
  /** 1: delivered week by week */
  goodsTypeNew: numberOrNone,
  /** the standard goods that this one stands for */
  standardGoodsId: id,
  goodsName: text, specificationName: text, goodsImageUrl: text,
  /** the wide picture of the hot goods */
  goodsExplosivesImageUrl: text,
  recommendedCopywriter: text,
  /** the line on the card of a timed floor */
  giveLoves: text,
  cornerMarkCopywriter: text, retailPrice: text,
  /** price of the member's own level; "" or 0 where it has none */
  levelPrice: text,
  /** null: without limit */
  stock: numberOrNone,
  saleFlag: count, showFlag: count,
  /** when the sale begins, ready to be read */
  preSaleTimeByFormat: text,
  replenishmentDate: text,
  /** Velstar points pay a part */
  starsDeduction: right,
  /** set: may be ordered by the pallet */
  logisticsLeastPieces: count,
  /** cross-border: sold through the mini program only */
  vmInternationalGoodsFlag: flag,
  /** the member has asked to be told when the sale begins, when it is back in stock */
  saleNotice: count,
  replenishmentNotice: count,
})

/** What a member can ask to be told about a goods, with the server's number for it. */
export const notices = { saleNotice: 1, replenishmentNotice: 2 } as const
export type Notice = keyof typeof notices

export const noticeAgent = ({ id, goodsType }: GoodsListItem, notice: Notice) =>
  $http.post('/api/goods/noticeAgent', { goodsType, noticeType: notices[notice], goodsId: id }, { unanswered: tryAgain })
