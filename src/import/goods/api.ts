import { askContent } from '@/core/servers/content'
import { $http } from '@/core/servers/http'
import { count, id, list, number, record, text, type Id } from '@/core/values/record'
import { toCoupon, type CouponRecord } from '@/coupons'

export interface GoodsActivity {
  id: Id
  /** 1: a lucky draw */
  activityType: number | undefined
  /** of a draw, 5: on a grid */
  activityStyle: number | undefined
  activityName: string
  goodsDetailImageUrl: string
  /** milliseconds since 1970 */
  endTime: number
}
const toActivity =
  record<GoodsActivity>({ id, activityType: number, activityStyle: number, activityName: text, goodsDetailImageUrl: text, endTime: count })

/** The goods, or one of its specs, with prices and sale state for the member who asks. */
export interface GoodsPriceRecord {
  id: Id
  goodsName: string
  goodsImageUrl: string
  /** 1 standard, 2 comes in several specs, 4 group of other goods */
  goodsType: number
  standardGoodsId: Id
  goodsSpecifications: string
  specificationName: string
  /** "" where there is none, "--" where it isn't told */
  retailPrice: string
  /** price of the member's own level */
  agentPrice: string
  /** shopkeepers' price */
  specialAgentPrice: string
  /** hours until an unpaid order lapses */
  invalidDuration: number | undefined
  /** Velstar points that can pay a part, each worth a yuan */
  starNum: number
  placeLeastPieces: number
  /** 1: only multiples of the least pieces */
  placeIncrType: number
  logisticsLeastPieces: number
  logisticsIncrType: number
  courseId: Id
  courseUrl: string
  showFlag: number | undefined
  saleFlag: number | undefined
  /** null: without limit */
  stock: number | null
  preStock: number | null
  preSaleTimeByFormat: string
  saleNotice: number
  replenishmentDateByDetail: string
  replenishmentNotice: number
  /** goods that come week by week: usual day of the first delivery, 0 Sunday to 6 Saturday */
  weekDay: number | undefined
  activityList: GoodsActivity[]
}

/** null: without limit */
const pieces = (value: unknown) => number(value, null)
/** a price that nobody gets is sent as null, one that doesn't exist not at all */
const price = (value: unknown) => (value === null ? '--' : text(value))

export const toPriceRecord = record<GoodsPriceRecord>({
  id, goodsName: text, goodsImageUrl: text, goodsType: (type: unknown) => number(type, 1), standardGoodsId: id,
  goodsSpecifications: text, specificationName: text,
  retailPrice: price, agentPrice: price, specialAgentPrice: text, invalidDuration: number, starNum: count,
  placeLeastPieces: count, placeIncrType: count, logisticsLeastPieces: count, logisticsIncrType: count,
  courseId: id, courseUrl: text, showFlag: number, saleFlag: number, stock: pieces, preStock: pieces,
  preSaleTimeByFormat: text, saleNotice: count, replenishmentDateByDetail: text, replenishmentNotice: count,
  weekDay: number, activityList: (activities: GoodsActivity[] | null) => list(activities, toActivity),
})

/** Nothing for a goods that can't be sold. */
export async function getPriceNew(goods: Id, goodsType?: Id) {
  const { data } = await $http.get<GoodsPriceRecord | null>('api/goods/getPriceNew', { params: { id: goods, goodsType, app: 'APP' } })
  return data?.id ? toPriceRecord(data) : undefined
}

/** One kind in which a goods comes. */
export interface SpecItem {
  id: Id
  goodsCategorySpecAlias: string
  showFlag: number | undefined
  saleFlag: number | undefined
  /** null: without limit */
  stock: number | null
  preStock: number | null
}
const toSpec = record<SpecItem>({ id, goodsCategorySpecAlias: text, showFlag: number, saleFlag: number, stock: pieces, preStock: pieces })

export async function getSpecs(path: string, goods: Id) {
  const { data } = await $http.get<{ innerGoods?: SpecItem[] | null } | null>(path, { params: { id: goods } })
  return list(data?.innerGoods, toSpec)
}
export const getGoodsSpec = (goods: Id) => getSpecs('api/goods/getGoodsSpec', goods)

/** Some lists come wrapped once more. */
type Wrapped<T> = T[] | { data?: T[] | null } | null
const unwrap = <T>(sent: Wrapped<T>) => (Array.isArray(sent) ? sent : sent?.data)

/** Days on which the first delivery may come, "2025-06-20", for a weekday. */
export const firstSendTime = async (goodsId: Id, weekDay: number) =>
  list(unwrap((await $http.get<Wrapped<string>>('/api/goods/firstSendTime', { params: { goodsId, weekDay } })).data))

interface SendDay {
  dateStr: string
  weekDay: number
}
const toSendDay = record<SendDay>({ dateStr: text, weekDay: count })

/** The deliveries after the first. */
export const allSendTime = async (goodsId: Id, firstSendTime: string) =>
  list(unwrap((await $http.get<Wrapped<SendDay>>('/api/goods/allSendTime', { params: { goodsId, firstSendTime } })).data), toSendDay)

const reminders = { saleNotice: 1, replenishmentNotice: 2 }
export type Notice = keyof typeof reminders

/** Asks to be told when the sale of a goods begins, or when it is back in stock. */
export const remind = ({ id: goodsId, goodsType }: GoodsPriceRecord, notice: Notice) =>
  $http.post('/api/goods/noticeAgent', { goodsType, noticeType: reminders[notice], goodsId })

export interface GoodsImages {
  videoUrl: string
  goodsImageUrl: string
  goodsImageSubUrls: string[]
}
const toImages = record<GoodsImages>({ videoUrl: text, goodsImageUrl: text, goodsImageSubUrls: (pictures: string[] | null) => list(pictures) })
export const getImages = async (goodsId: Id, goodsType?: Id) =>
  toImages((await $http.get<GoodsImages>('/api/goods/images', { params: { goodsId, goodsType } })).data)

/** Coupons for a goods, offered or already the member's. */
export const getCoupons = async (goodsId: Id, showAll: boolean) =>
  list((await $http.get<CouponRecord[] | null>('/api/goods/couponList', { params: { goodsId, showAll, app: 'APP' } })).data, toCoupon)

interface MaterialGroup {
  id: Id
  groupName: string
}
const toGroup = record<MaterialGroup>({ id, groupName: text })

/** The materials that a goods is advertised with; none where the content server doesn't answer. */
export async function getMaterials(goodsId: Id, goodsType?: Id) {
  const [found, group] = await Promise.all([
    askContent<number>('/material/relation/goodsCount', { goodsId, goodsType }),
    askContent<MaterialGroup>('/material/relation/getMaterialByGoodsId', { goodsId, goodsType }),
  ])
  return count(found) > 0 && group ? toGroup(group) : undefined
}
