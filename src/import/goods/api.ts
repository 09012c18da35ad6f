import { $http } from '@/core/http'

export type Id = number | string
/** Servers send numbers as text, too. */
export type Code = number | string | null
export type Text = string | null

export interface GoodsActivity {
  id: Id
  /** 1: a lucky draw */
  activityType: Id
  /** of a draw, 5: on a grid */
  activityStyle?: Code
  activityName: string
  goodsDetailImageUrl?: Text
  /** milliseconds since 1970 */
  endTime: Id
}

export interface SentRecord {
  id: Id
  goodsName: string
  goodsImageUrl: string
  /** 1 standard, 2 comes in several specs, 4 group of other goods */
  goodsType: Id
  standardGoodsId?: Id
  goodsSpecifications?: Text
  specificationName?: Text
  retailPrice?: Code
  /** price of the member's own level */
  agentPrice?: Code
  /** shopkeepers' price */
  specialAgentPrice?: Code
  /** hours until an unpaid order lapses */
  invalidDuration?: Code
  /** Velstar points that can pay a part, each worth a yuan */
  starNum?: Code
  placeLeastPieces?: Code
  /** "1": only multiples of the least pieces */
  placeIncrType?: Code
  logisticsLeastPieces?: Code
  logisticsIncrType?: Code
  courseId?: Code
  courseUrl?: Text
  showFlag?: Code
  saleFlag?: Code
  stock?: Code
  preStock?: Code
  preSaleTimeByFormat?: Text
  saleNotice?: Code
  replenishmentDateByDetail?: Text
  replenishmentNotice?: Code
  /** goods that come week by week: usual day of the first delivery, 0 Sunday to 6 Saturday */
  weekDay?: Code
  activityList?: GoodsActivity[] | null
}

const flag = (value?: Code) => (value === null || value === undefined || value === '' ? undefined : Number(value))
/** null: without limit */
const pieces = (value?: Code) => (value === null || value === undefined ? null : Number(value))
/** a price that nobody gets reads "--"; an absent one isn't shown */
const price = (value?: Code) => (value === null ? '--' : value)

export const priceRecord = (sent: SentRecord) => ({
  ...sent,
  retailPrice: price(sent.retailPrice),
  agentPrice: price(sent.agentPrice),
  showFlag: flag(sent.showFlag),
  saleFlag: flag(sent.saleFlag),
  saleNotice: flag(sent.saleNotice),
  replenishmentNotice: flag(sent.replenishmentNotice),
  weekDay: flag(sent.weekDay),
  stock: pieces(sent.stock),
  preStock: pieces(sent.preStock),
})

/** The goods, or one of its specs, with prices and sale state for the member who asks. */
export type GoodsPriceRecord = ReturnType<typeof priceRecord>

/** Nothing for a goods that can't be sold. */
export async function getPriceNew(id: Id, goodsType?: Id) {
  const { data } = await $http.get<SentRecord | null>('api/goods/getPriceNew', { params: { id, goodsType, app: 'APP' } })
  return data?.id ? priceRecord(data) : undefined
}

interface SentSpec {
  id: Id
  goodsCategorySpecAlias: string
  showFlag?: Code
  saleFlag?: Code
  stock?: Code
  preStock?: Code
}
const spec = (sent: SentSpec) => ({
  ...sent,
  showFlag: flag(sent.showFlag),
  saleFlag: flag(sent.saleFlag),
  stock: flag(sent.stock),
  preStock: flag(sent.preStock),
})
/** One kind in which a goods comes; without a stock there is no limit. */
export type SpecItem = ReturnType<typeof spec>

export type SentSpecs = { innerGoods?: SentSpec[] | null } | null
export const specItems = (sent: SentSpecs) => (sent?.innerGoods ?? []).map(spec)
export const getGoodsSpec = async (id: Id) =>
  specItems((await $http.get<SentSpecs>('api/goods/getGoodsSpec', { params: { id } })).data)

/** Some lists come wrapped once more. */
type Wrapped<T> = T[] | { data?: T[] | null } | null
const unwrap = <T>(sent: Wrapped<T>): T[] => (Array.isArray(sent) ? sent : (sent?.data ?? []))

/** Days on which the first delivery may come, "2025-06-20", for a weekday. */
export const firstSendTime = async (goodsId: Id, weekDay: number) =>
  unwrap((await $http.get<Wrapped<string>>('/api/goods/firstSendTime', { params: { goodsId, weekDay } })).data)

/** The deliveries after the first. */
export const allSendTime = async (goodsId: Id, firstSendTime: string) =>
  unwrap((await $http.get<Wrapped<{ dateStr: string; weekDay: Id }>>('/api/goods/allSendTime', { params: { goodsId, firstSendTime } })).data)
