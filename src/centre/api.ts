import { askContent } from '@/core/servers/content'
import { $http, type Query } from '@/core/servers/http'
import { count, flag, id, list, number, record, text } from '@/core/values/record'

const ask = async <T>(path: string, params?: Query, server?: 'content') =>
  server ? askContent<T>(path, params) : (await $http.get<T | null>(path, { params })).data

/** How many of something wait: some calls answer with the number alone, others with a record around it. */
export const getNumber = async (...call: Parameters<typeof ask>) => count(await ask<number>(...call))
/** Some kinds are counted under a name of their own. */
export async function getCount(path: string, params: Query, name = 'count') {
  const found = await ask<Record<string, number>>(path, params)
  return count(found?.[name] ?? found?.count)
}

export async function countAfterSales() {
  const found = await ask<{ count: number; completeCount: number }>('/api/afterSale/getDCLCount')
  return { open: count(found?.count), complete: count(found?.completeCount) }
}

/** Yuan of this month, and in the wallet; nothing where the server doesn't tell. */
export async function getRevenue() {
  const found = await ask<{ totalProfits: number; balance: number }>('/api/myBill/myRevenue')
  return { totalProfits: number(found?.totalProfits), balance: number(found?.balance) }
}

/** How far the member's wallet is: 3 open. */
export const getWalletProgress = async () => count((await ask<{ my: number }>('/api/user/profitSharing/permissionsAll'))?.my)

export type Staff = ReturnType<typeof toStaff>
const toStaff = record({
  customerNum: count, agentNum: count,
  /** yuan */
  totalSales: count,
})
export async function getStaff() {
  const found = await ask<Staff>('/api/marketingStaff')
  return found ? toStaff(found) : undefined
}

/** Whether the member may approve what others have made. */
export const mayAudit = async () => flag(await ask<boolean>('/material/mainPart/auditAuthorize', undefined, 'content'))

/** A line about rules and agreements that runs through the personal centre. */
export type Notice = ReturnType<typeof toNotice>
const toNotice = record({ noticeTitle: text, noticeType: count, typeId: count })
export const fetchNotices = async () => list(await ask<Notice[]>('/api/notice/list'), toNotice)

/** A short text of the platform, and where it leads. */
export type Advert = ReturnType<typeof toAdvert>
const toAdvert = record({ advertisingSpaceCopywriting: text, jumpAddressUrl: text })
export const fetchAdverts = async () => list(await ask<Advert[]>('/api/zoneBanner/fixedCopyList', { showPosition: 27 }), toAdvert)

export type Activity = ReturnType<typeof toActivity>
const toActivity = record({
  id,
  /** 1 and 3 lucky draws, 2 gifts */
  category: count,
  /** 1: a gift was won and waits for an address */
  isLottery: number,
})
export const fetchActivities = async () => list(await ask<Activity[]>('/api/activity/list'), toActivity)

/** Addresses of pictures: in the row of banners, popping up. */
export const fetchCarousel = async () => list(await ask<string[]>('/api/user/getCarouselImageUrl'), text)
export const fetchPopUpPictures = async () => list(await ask<string[]>('/api/user/getPopImageUrl'), text)
