import { $http } from '@/core/servers/http'
import { record, text } from '@/core/values/record'

/** A member's year. Reports show every value as it was sent, so all of them are texts; "" is missing. */
export interface Bill {
  /** the member's place among all who have opened the report; without it there is no report */
  openRanking: string
  /** "yyyy-MM-dd…" */
  employedTime: string
  employedDays: string
  goodsOriginNum: string
  receivingAreaNum: string
  receivingPhoneNum: string
  totalGoodsPieces: string
  saveMoney: string
  bestFans: string
  /** since the member joined */
  totalReceivingPhoneNum: string
  teamGoodsOriginNum: string
  teamReceivingAreaNum: string
  teamReceivingPhoneNum: string
  teamTotalGoodsPieces: string
  teamNewSpecialAgentNum: string
  teamTopSpecialAgent: string
  /** since the member joined */
  teamTotalSpecialAgentNum: string
  /** of the order placed latest at night, "yyyy-MM-dd HH:mm:ss" */
  lateNightPlaceTime: string
  lateNightPlaceReceiverName: string
  lateNightPlaceGoodsName: string
  favoriteGoodsName: string
  favoriteGoodsPieces: string
  /** members with the same favourite */
  favoriteGoodsPhoneNum: string
  newYearKeywords: string
  jumpUrl: string
}

const toBill = record<Bill>({
  openRanking: text, employedTime: text, employedDays: text,
  goodsOriginNum: text, receivingAreaNum: text, receivingPhoneNum: text,
  totalGoodsPieces: text, saveMoney: text, bestFans: text, totalReceivingPhoneNum: text,
  teamGoodsOriginNum: text, teamReceivingAreaNum: text, teamReceivingPhoneNum: text,
  teamTotalGoodsPieces: text, teamNewSpecialAgentNum: text, teamTopSpecialAgent: text, teamTotalSpecialAgentNum: text,
  lateNightPlaceTime: text, lateNightPlaceReceiverName: text, lateNightPlaceGoodsName: text,
  favoriteGoodsName: text, favoriteGoodsPieces: text, favoriteGoodsPhoneNum: text,
  newYearKeywords: text, jumpUrl: text,
})

export async function fetchBill(): Promise<Bill | undefined> {
  const { data } = await $http.get<Bill | null>('/api/annualBill/2023')
  return data ? toBill(data) : undefined
}
