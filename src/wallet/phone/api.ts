import { $http, tryAgain } from '@/core/servers/http'
import { text } from '@/core/values/record'
import { fetchWalletHolder } from '../api'
import { orDone } from '@/core/servers/orDone'
import { bare } from '@/core/values/text'

/** These calls carry everything in their address, and may be sent twice. */
const post = async (path: string, params: Record<string, string> = {}) =>
  text((await $http.post<string | null>(`/api/user/yst/${path}`, undefined, { params, unanswered: tryAgain })).data)
/** Whether codes go to this phone by now; "" for none. */
const isBound = async (phone: string) => bare((await fetchWalletHolder()).phone) === bare(phone)

export const sendNewPhoneCode = (phone: string) => post('sendVer', { phone })
export const bindPhone = (proof: { phone: string; verCode: string }) => orDone(() => post('addPhone', proof), () => isBound(proof.phone))

/** to the phone that is bound */
export const sendReleaseCode = () => post('sendVer/unbindApply')
export const releasePhone = (verCode: string) => orDone(() => post('sendVer/unbind', { verCode }), () => isBound(''))

export const checkCard = (acctNo: string) => $http.get('/api/bank/getCardInfo', { params: { acctNo } })
/** Sends a code to the phone that the bank knows; returns the number that it belongs to. */
export const sendCardPhoneCode = (card: { phone: string; cardNo: string }) => post('bankCardChangeBindPhone', card)
export const bindCardPhone = (proof: { realName: string; cardNo: string; phone: string; verCode: string; tranceNum: string }) =>
  orDone(() => post('verifyBankCardChangeBindPhone', proof), () => isBound(proof.phone))
