import { applicationDraft, fetchIdentity, getCenter } from '@/account'
import { back, canGoBack } from '@/core/screens/back'
import { tellChange } from '@/core/screens/changes'
import { router } from '@/core/screens/router'
import { readUser } from '@/core/servers/session'
import { useSettling } from '@/core/servers/settling'
import { sameId, type Id } from '@/core/values/record'
import { givePaymentUp } from '../payments/release'
import { isFeePaid } from './api'
import { $tool } from '@/core/screens/tool'
import { storedText } from '@/core/phone/stored'

/** Whose fee is paid. The address says it, as Apple phones load the cashier anew. */
interface FeeQuery {
  /** "push": somebody pays for a newcomer, whose application `applyId` names; else applicants pay for themselves */
  from?: string
  applyId?: string
  outTradeNo?: string
}

/** the payment that was given up last: money for it would buy nothing */
const released = storedText('releasedFee', 'login')
export const noteReleased = ({ outTradeNo = '' }: FeeQuery) => released.set(outTradeNo)
export const isReleased = ({ outTradeNo }: FeeQuery) => Boolean(outTradeNo) && released.get() === outTradeNo

/**
 * The fee of a newcomer's application, or without its id the own one: who has paid it isn't asked for it again, however late
 * the server hears of it.
 */
export const useFee = (applyId: () => Id) => useSettling<Id>('fee', {
  word: '付款',
  isDone: async (id) => (id ? isFeePaid(id) : !(await getCenter())?.toApply),
  giveUp(outTradeNo) {
    noteReleased({ outTradeNo })
    return givePaymentUp(outTradeNo)
  },
  concerns: (id) => sameId(id, applyId()),
})
export type SettleFee = ReturnType<typeof useFee>
/** Whose fee it is, for `useFee`. */
export const feeOf = ({ from, applyId = '' }: FeeQuery) => (from === 'push' ? applyId : '')

/** The application still has its words, and places the payment anew. */
export async function returnToApplication({ from, applyId }: FeeQuery) {
  if (canGoBack()) await back()
  else if (from === 'push') await router.replace({ name: 'push', query: { applyId } })
  // newcomers are led from the home page to their application
  else await router.replace({ name: readUser()?.level ? 'promoteImage' : 'homePage' })
}

/** Only applicants are asked who they are, and only once: the form would overwrite what is known. */
export async function afterFee(query: FeeQuery) {
  $tool.showMessage('支付成功')
  tellChange('application', query.applyId)
  if (query.from === 'push') return returnToApplication(query)
  applicationDraft.remove()
  const isCertified = await fetchIdentity().then((identity) => Boolean(identity?.idNo), () => true)
  // nobody comes back to pay for it again
  await router.replace(isCertified ? { name: 'homePage' } : { name: 'identityAnth', query: { toCenter: 1 } })
}
