import { $http } from '@/core/servers/http'

const get = async <T>(path: string) => (await $http.get<T | null>(path)).data

/** Addresses of pictures: for the member's birthday, for the festivals of these days. */
export const getBirthdayPicture = () => get<string>('api/user/birthday/pop')
export const getFestivalPictures = () => get<string[]>('api/user/festival/pop')

/** Whether a new shopkeeper has yet to be welcomed. */
export const getNewAgentPop = async () => (await get<boolean>('/api/user/newAgentPop?popPosition=2')) === true

/** Balance wallets of the member and of whom they order from; 3 is open. */
export const getWallets = () => get<{ my: number | string; parent: number | string }>('/api/user/profitSharing/permissionsAll')

/** How far a year card has come. */
export interface YearCard {
  /** 1 trial with days left, 2 trial with days served, 3 regular shopkeeper from today; none: nothing to say */
  businessType?: number | string | null
  remainingDays?: number
  accumulatedDays?: number
  expireTime?: string
  accumulatedSales?: number
  totalDiscountAmount?: number
  remainingSales?: number
  /** sales in yuan count as well */
  newRule?: boolean | number
  remainingAmount?: number
}
export const getYearCardRenewMsg = (peopleId: number) => get<YearCard>(`/order/getYearCardRenewMsg?peopleId=${peopleId}&app=H5`)
