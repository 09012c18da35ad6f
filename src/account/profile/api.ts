import { $http, tryAgain } from '@/core/servers/http'
import { count, flag, text } from '@/core/values/record'

export const updateProfile = (profile: { nickName: string; headImageUrl: string }) =>
  $http.post('/api/user/update', profile, { unanswered: tryAgain })

export const updateWeixinNo = (weixinNo: string) => $http.post('/api/user/updateWeixinNo', { weixinNo }, { form: true, unanswered: tryAgain })

/** How far the balance wallet is: 0 and 1 not open, 2 contract to be signed, 3 open. */
export const fetchWallet = async () =>
  count((await $http.get<{ my: number } | null>('/api/user/profitSharing/permissionsAll')).data?.my)

/** Address of the page on which the wallet's contract is signed. */
export const fetchContract = async () => text((await $http.post<string>('/api/user/yst/signContract', undefined, { unanswered: tryAgain })).data)

export const isAlipayBound = async () => flag((await $http.get<boolean>('/api/user/alipay/authorized')).data)
