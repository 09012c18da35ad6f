import type { ImportOrderItem } from '@/import'
import { $http } from '@/core/servers/http'
import { count, id, list, number, record, right, sameId, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** Something won, and how far it is on its way to the winner. Times are ready to be read. */
export type PrizeRecord = ReturnType<typeof toPrize>
const toPrize = record({
  id, prizeName: text, prizeImageUrl: text, activityName: text, prizeType: count,
  /** -1 can't be claimed yet, 0 waits, 1 claimed or given out, 2 sent, 3 too late */
  receiveStatus: number,
  /** 2: cancelled */
  auditStatus: number,
  /** 3 the winner claims it, 1 it is given out at `provideTime`, else without being claimed */
  provideWay: count,
  winningTime: text, receiveStartTime: text, receiveEndTime: text, receiveTime: text, sendTime: text, updateDate: text,
  provideTime: text, exceedReceiveEndTimeFlag: right, refuseReason: text,
  /** through whose link the winner came */
  sharePeopleId: id,
  /** the friend who won it, among friends' prizes */
  headImageUrl: text,
  nickname: text, phone: text,
})

interface PrizeQuery {
  activityId?: string
  /** "1" to be claimed, "2" to be sent, "3" given out */
  type?: string
}
const listPrizes = (path: string) => async ({ number: pageNo, size: pageSize }: Page<unknown>, query: PrizeQuery = {}) =>
  list((await $http.get<PrizeRecord[] | null>(path, { params: { activityId: '', ...query, pageSize, pageNo } })).data, toPrize)
export const fetchPrizes = listPrizes('api/lotteryActivity/winning/list')
export const fetchFriendsPrizes = listPrizes('api/lotteryActivity/winning/listC')

/** A prize that the member may claim, their own or a friend's, as it is now. */
export async function findPrize(prizeId: Id): Promise<PrizeRecord | undefined> {
  for (const fetchPage of [fetchPrizes, fetchFriendsPrizes])
    for (let page = 1, isLast = false; !isLast; page++) {
      const rows = await fetchPage({ number: page, size: 20 })
      const found = rows.find((one) => sameId(one.id, prizeId))
      if (found) return found
      isLast = rows.length < 20
    }
  return undefined
}

/** Who gets the money, and on which card. */
export type CashClaim = ReturnType<typeof toClaim>
const toClaim = record({ realName: text, idNo: text, bankCardNo: text, bankName: text, bankPhone: text })
export const fetchClaim = async (winningRecordId: Id) =>
  toClaim((await $http.get<CashClaim | null>('/api/lotteryActivity/getCashPrize', { params: { winningRecordId } })).data ?? {} as CashClaim)
export const sendClaimCode = (phone: string) => $http.get('/sms/receiveCashPrize', { params: { phone } })
export const claimCash = (winningRecordId: Id, claim: CashClaim, smsCode: string) =>
  $http.post('/api/lotteryActivity/receiveCashPrize', { ...claim, smsCode, winningRecordId })

export type PrizeParcel = ReturnType<typeof toParcel>
const toParcel = record({ trackingNo: text, expressCompanyName: text, receiverPhone: text })
export const fetchParcels = async (winningRecordId: Id) =>
  list((await $http.get<PrizeParcel[] | null>('api/lotteryActivity/winning/trackingPackage', { params: { winningRecordId } })).data, toParcel)

export type ParcelStep = ReturnType<typeof toStep>
const toStep = record({ opDesc: text, context: text, ftime: text })
export const fetchSteps = async ({ receiverPhone, expressCompanyName, trackingNo }: PrizeParcel) =>
  list((await $http.get<ParcelStep[] | null>('api/lotteryActivity/winning/logisticsDetails', { params: { receiverPhone, expressCompanyName, trackingNo, wechat: 'true' } })).data, toStep)

/** Where a prize goes. */
export type PrizeAddress = ReturnType<typeof toAddress>
const toAddress = record({
  province: text, city: text, area: text, address: text, receiver: text, phone: text,
  /** stands on prizes of honour */
  realName: text,
})
/** Nothing where none was given yet. */
export async function fetchPrizeAddress(winningRecordId?: Id) {
  const { data } = await $http.get<PrizeAddress | null>('api/lotteryActivity/receiving', { params: { winningRecordId } })
  return data?.province ? toAddress(data) : undefined
}
/** `isChange`: there was one before. */
export const savePrizeAddress = (isChange: boolean, body: { winningRecordId?: Id; orders: ImportOrderItem[]; realName?: string }) =>
  $http.post(`api/lotteryActivity/${isChange ? 'updateReceiving' : 'receive'}`, body)

/** Whom to talk to about a prize. */
export type Contact = ReturnType<typeof toContact>
const toContact = (sent?: { headImageUrl?: string; nickName?: string; phone?: string } | null) =>
  ({ headImageUrl: text(sent?.headImageUrl), nickname: text(sent?.nickName), phone: text(sent?.phone) })
export const fetchSharerContact = async (peopleId: Id) =>
  toContact((await $http.get<Parameters<typeof toContact>[0]>('/api/lotteryActivity/sharePeopleInfo', { params: { peopleId } })).data)
