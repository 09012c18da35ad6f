import { $http, tryAgain } from '@/core/servers/http'
import { text } from '@/core/values/record'

const post = async (path: string, form: Record<string, string>) =>
  text((await $http.post<string | null>(`/api/user/yst/${path}`, form, { form: true, unanswered: tryAgain })).data)

export const sendCode = (phone: string) => post('sendVer', { phone })
/** Sends a code to the phone that the bank knows; returns the number that it belongs to. */
export const sendCardCode = (card: { phone: string; cardNo: string }) => post('applyBindBankCardAndCreateMember', card)

/** Both return the address of the page on which the institution's contract is signed. */
export const openByPhone = (proof: { phone: string; verCode: string }) => post('signContract', proof)
export const openByCard = (proof: { tranceNum: string; verCode: string }) => post('bindBankCardAndCreateMember', proof)
