import { $http } from '@/core/http'

export const updateProfile = (profile: { nickName: string; headImageUrl: string }) => $http.post('/api/user/update', profile)

export const updateWeixinNo = (weixinNo: string) => $http.post('/api/user/updateWeixinNo', { weixinNo }, { form: true })

/** How far the balance wallet is: 0 and 1 not open, 2 contract to be signed, 3 open. */
export const fetchWallet = () =>
  $http.get<{ my?: number | string } | null>('/api/user/profitSharing/permissionsAll').then(({ data }) => Number(data?.my))

/** Address of the page on which the wallet's contract is signed. */
export const fetchContract = () => $http.post<string>('/api/user/yst/signContract').then(({ data }) => data)

export const isAlipayBound = () => $http.get<boolean>('/api/user/alipay/authorized').then(({ data }) => data === true)
