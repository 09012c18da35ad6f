import { askContent } from '@/core/servers/content'
import { $http, tryAgain } from '@/core/servers/http'
import { count, id, list, number, record, text, type Id } from '@/core/values/record'
import { toCoupon, type CouponRecord } from '@/coupons'

export type GoodsActivity = ReturnType<typeof toActivity>
const toActivity =
  record({
  id,
  /** 1: a lucky draw */
  activityType: number,
  /** of a draw, 5: on a grid */
  activityStyle: number,
  activityName: text, goodsDetailImageUrl: text,
  /** milliseconds since 1970 */
  endTime: count,
})

/** The goods, or one of its specs, with prices and sale state for the member who asks. */
export type GoodsPriceRecord = ReturnType<typeof toPriceRecord>

/** null: without limit */
const pieces = (value: unknown) => number(value, null)
/** a price that nobody gets is sent as null, one that doesn't exist not at all */
const price = (value: unknown) => (value === null ? '--' : text(value))

export const toPriceRecord = record({
  id, goodsName: text, goodsImageUrl: text,
  /** 1 standard, 2 comes in several specs, 4 group of other goods */
  goodsType: (type: unknown) => number(type, 1),
  standardGoodsId: id, goodsSpecifications: text, specificationName: text,
  /** "" where there is none, "--" where it isn't told */
  retailPrice: price,
  /** price of the member's own level */
  agentPrice: price,
  /** shopkeepers' price */
  specialAgentPrice: text,
  /** hours until an unpaid order lapses */
  invalidDuration: number,
  /** Velstar points that can pay a part, each worth a yuan */
  starNum: count,
  placeLeastPieces: count,
  /** 1: only multiples of the least pieces */
  placeIncrType: count,
  logisticsLeastPieces: count, logisticsIncrType: count, courseId: id, courseUrl: text, showFlag: number, saleFlag: number,
  /** null: without limit; an empty text says that nothing is left */
  stock: (left) => (left === '' ? 0 : pieces(left)),
  preStock: pieces, preSaleTimeByFormat: text, saleNotice: count, replenishmentDateByDetail: text, replenishmentNotice: count,
  /** goods that come week by week: usual day of the first delivery, 0 Sunday to 6 Saturday */
  weekDay: number,
  activityList: (activities: GoodsActivity[] | null) => list(activities, toActivity),
})

/** Nothing for a goods that can't be sold. */
export async function getPriceNew(goods: Id, goodsType?: Id) {
  const { data } = await $http.get<GoodsPriceRecord | null>('api/goods/getPriceNew', { params: { id: goods, goodsType, app: 'APP' } })
  return data?.id ? toPriceRecord(data) : undefined
}

/** One kind in which a goods comes. */
export type SpecItem = ReturnType<typeof toSpec>
const toSpec = record({
  id, goodsCategorySpecAlias: text, showFlag: number, saleFlag: number,
  /** null: without limit */
  stock: pieces,
  preStock: pieces,
})

export async function getSpecs(path: string, goods: Id) {
  const { data } = await $http.get<{ innerGoods?: SpecItem[] | null } | null>(path, { params: { id: goods } })
  return list(data?.innerGoods, toSpec)
}
export const getGoodsSpec = (goods: Id) => getSpecs('api/goods/getGoodsSpec', goods)

const reminders = { saleNotice: 1, replenishmentNotice: 2 }
export type Notice = keyof typeof reminders

/** Asks to be told when the sale of a goods begins, or when it is back in stock. */
export const remind = ({ id: goodsId, goodsType }: GoodsPriceRecord, notice: Notice) =>
  $http.post('/api/goods/noticeAgent', { goodsType, noticeType: reminders[notice], goodsId }, { unanswered: tryAgain })

export type GoodsImages = ReturnType<typeof toImages>
const toImages = record({ videoUrl: text, goodsImageUrl: text, goodsImageSubUrls: (pictures: string[] | null) => list(pictures) })
export const getImages = async (goodsId: Id, goodsType?: Id) =>
  toImages((await $http.get<GoodsImages>('/api/goods/images', { params: { goodsId, goodsType } })).data)

/** Coupons for a goods, offered or already the member's. */
export const getCoupons = async (goodsId: Id, showAll: boolean) =>
  list((await $http.get<CouponRecord[] | null>('/api/goods/couponList', { params: { goodsId, showAll, app: 'APP' } })).data, toCoupon)

type MaterialGroup = ReturnType<typeof toGroup>
const toGroup = record({ id, groupName: text })

/** The materials that a goods is advertised with; none where the content server doesn't answer. */
export async function getMaterials(goodsId: Id, goodsType?: Id) {
  const [found, group] = await Promise.all([
    askContent<number>('/material/relation/goodsCount', { goodsId, goodsType }),
    askContent<MaterialGroup>('/material/relation/getMaterialByGoodsId', { goodsId, goodsType }),
  ])
  return count(found) > 0 && group ? toGroup(group) : undefined
}
