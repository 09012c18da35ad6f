import { $http } from '@/core/servers/http'
import { list, number, record, text } from '@/core/values/record'

export interface Point {
  latitude: number
  longitude: number
}

/** A member's 2022. Every value is shown as it was sent, so all of them are texts; "" is missing. */
export interface Bill {
  /** "yyyy-MM-dd" */
  employedTime: string
  employedDays: string
  firstOrderGoodsName: string
  /** families that the member's orders reached */
  phoneCount: string
  /** people whom the member brought to the platform */
  referencePeopleCount: string
  mostOrderPeopleReceiverName: string
  mostOrderPeopleGoodsPieces: string
  /** of the order placed latest at night, "yyyy-MM-dd HH:mm:ss" */
  lateNightPlaceTime: string
  lateNightPlaceReceiverName: string
  lateNightPlaceGoodsName: string
  totalGoodsPieces: string
  /** most liked first */
  orderGoodsCategoryRankingList: { goodsCategoryName: string }[]
  /** one for each city that goods went to; unknown if the server didn't say */
  goodsDeliveryLocationList?: Point[]
  newYearKeywords: string
}

const toPoint = (sent: Point) => ({ latitude: number(sent.latitude), longitude: number(sent.longitude) })
const isPoint = (point: ReturnType<typeof toPoint>): point is Point => point.latitude !== undefined && point.longitude !== undefined

const toBill = record<Bill>({
  employedTime: text, employedDays: text, firstOrderGoodsName: text, phoneCount: text, referencePeopleCount: text,
  mostOrderPeopleReceiverName: text, mostOrderPeopleGoodsPieces: text,
  lateNightPlaceTime: text, lateNightPlaceReceiverName: text, lateNightPlaceGoodsName: text, totalGoodsPieces: text,
  orderGoodsCategoryRankingList: (sent: Bill['orderGoodsCategoryRankingList']) =>
    list(sent, ({ goodsCategoryName }) => ({ goodsCategoryName: text(goodsCategoryName) })),
  goodsDeliveryLocationList: (sent: Point[] | null | undefined) => sent ? list(sent, toPoint).filter(isPoint) : undefined,
  newYearKeywords: (sent: string) => text(sent).replace(/[“”]/g, '"'),
})

export async function fetchBill(): Promise<Bill | undefined> {
  const { data } = await $http.get<Bill | null>('api/annualBill/2022')
  return data && Object.keys(data).length ? toBill(data) : undefined
}

/** 1 is a visitor, who only sees the cover, 3 a member. */
export const fetchUserType = async () => number((await $http.get<number>('api/annualBill/userType')).data)
