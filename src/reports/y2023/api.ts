import { $http } from '@/core/servers/http'
import { record, text } from '@/core/values/record'

/** A member's year. Reports show every value as it was sent, so all of them are texts; "" is missing. */
export type Bill = ReturnType<typeof toBill>

const toBill = record({
  /** the member's place among all who have opened the report; without it there is no report */
  openRanking: text,
  /** "yyyy-MM-dd…" */
  employedTime: text,
  employedDays: text, goodsOriginNum: text, receivingAreaNum: text, receivingPhoneNum: text, totalGoodsPieces: text,
  saveMoney: text, bestFans: text,
  /** since the member joined */
  totalReceivingPhoneNum: text,
  teamGoodsOriginNum: text, teamReceivingAreaNum: text, teamReceivingPhoneNum: text, teamTotalGoodsPieces: text,
  teamNewSpecialAgentNum: text, teamTopSpecialAgent: text,
  /** since the member joined */
  teamTotalSpecialAgentNum: text,
  /** of the order placed latest at night, "yyyy-MM-dd HH:mm:ss" */
  lateNightPlaceTime: text,
  lateNightPlaceReceiverName: text, lateNightPlaceGoodsName: text, favoriteGoodsName: text, favoriteGoodsPieces: text,
  /** members with the same favourite */
  favoriteGoodsPhoneNum: text,
  newYearKeywords: text, jumpUrl: text,
})

export async function fetchBill(): Promise<Bill | undefined> {
  const { data } = await $http.get<Bill | null>('/api/annualBill/2023')
  return data ? toBill(data) : undefined
}
