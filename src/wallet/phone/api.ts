import { $http, tryAgain } from '@/core/servers/http'
import { text } from '@/core/values/record'

/** These calls carry everything in their address. */
const post = async (path: string, params: Record<string, string> = {}, unanswered?: string) =>
  text((await $http.post<string | null>(`/api/user/yst/${path}`, undefined, { params, unanswered })).data)

export const sendNewPhoneCode = (phone: string) => post('sendVer', { phone }, tryAgain)
export const bindPhone = (proof: { phone: string; verCode: string }) => post('addPhone', proof)

/** to the phone that is bound */
export const sendReleaseCode = () => post('sendVer/unbindApply', {}, tryAgain)
export const releasePhone = (verCode: string) => post('sendVer/unbind', { verCode })

export const checkCard = (acctNo: string) => $http.get('/api/bank/getCardInfo', { params: { acctNo } })
/** Sends a code to the phone that the bank knows; returns the number that it belongs to. */
export const sendCardPhoneCode = (card: { phone: string; cardNo: string }) => post('bankCardChangeBindPhone', card, tryAgain)
export const bindCardPhone = (proof: { realName: string; cardNo: string; phone: string; verCode: string; tranceNum: string }) =>
  post('verifyBankCardChangeBindPhone', proof)
