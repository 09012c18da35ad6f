import { $http } from '@/core/servers/http'
import { text } from '@/core/values/record'

/** Sends a code to the wallet's phone; returns the order number that the code confirms. */
export const applyForWithdrawal = async (withdrawal: { amount: string | number; bankCardNo: string }) =>
  text((await $http.post<{ bizOrderNo: string } | null>('/api/yst/withdrawApply', withdrawal)).data?.bizOrderNo)

export const confirmWithdrawal = (proof: { bizOrderNo: string; code: string }) => $http.post('/api/yst/foreignPay', proof)
