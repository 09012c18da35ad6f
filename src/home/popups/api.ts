import { $http } from '@/core/servers/http'
import { count, flag, record, text, total } from '@/core/values/record'

const get = async <T>(path: string) => (await $http.get<T | null>(path)).data

/** Addresses of pictures: for the member's birthday, for the festivals of these days. */
export const getBirthdayPicture = () => get<string>('api/user/birthday/pop')
export const getFestivalPictures = () => get<string[]>('api/user/festival/pop')

/** Whether a new shopkeeper has yet to be welcomed. */
export const getNewAgentPop = async () => flag(await get<boolean>('/api/user/newAgentPop?popPosition=2'))

/** Balance wallets of the member and of whom they order from; 3 is open. */
export const getWallets = () => get<{ my: number | string; parent: number | string }>('/api/user/profitSharing/permissionsAll')

/** How far a year card has come. */
export type YearCard = ReturnType<typeof toYearCard>
const toYearCard = record({
  /** 1 trial with days left, 2 trial with days served, 3 regular shopkeeper from today; 0: nothing to say */
  businessType: count,
  remainingDays: count, accumulatedDays: count, expireTime: text, accumulatedSales: count, totalDiscountAmount: total, remainingSales: count,
  /** sales in yuan count as well */
  newRule: flag,
  remainingAmount: total,
})
export const getYearCardRenewMsg = async (peopleId: number) =>
  toYearCard((await get<YearCard>(`/order/getYearCardRenewMsg?peopleId=${peopleId}&app=H5`)) ?? ({} as YearCard))
