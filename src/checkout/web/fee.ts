import { applicationDraft, fetchIdentity, fetchPermissions, getCenter } from '@/account'
import { back, canGoBack } from '@/core/screens/back'
import { tellChange } from '@/core/screens/changes'
import { router } from '@/core/screens/router'
import { readUser } from '@/core/servers/session'
import { useSettling } from '@/core/servers/settling'
import { text, type Id } from '@/core/values/record'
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
  orderAmount?: string
}

/** the payment that was given up last: money for it would buy nothing */
const released = storedText('releasedFee', 'login')
export const noteReleased = ({ outTradeNo = '' }: FeeQuery) => released.set(outTradeNo)
export const isReleased = ({ outTradeNo }: FeeQuery) => Boolean(outTradeNo) && released.get() === outTradeNo

/** Whoever has paid for themselves is a member with nothing left to apply for, and not on trial: a form that is only filled in makes none. */
async function isIn() {
  const [user, { isPromoteApply }] = await Promise.all([getCenter(), fetchPermissions()])
  return Boolean(user?.level && !user.toApply && !isPromoteApply)
}

/**
 * The fee of a newcomer's application, or without its id the own one: who has paid it isn't asked for it again, however late
 * the server hears of it.
 */
export const useFee = (applyId: () => Id) => useSettling('fee', {
  word: '付款',
  keeps: (fee: { applyId: Id }) => fee,
  isDone: ({ applyId: id }) => (id ? isFeePaid(id) : isIn()),
  giveUp(outTradeNo) {
    noteReleased({ outTradeNo })
    return givePaymentUp(outTradeNo)
  },
  concerns: (fee) => text(fee.applyId) === text(applyId()),
})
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
  if (isCertified) return router.replace({ name: 'homePage' })
  await router.replace({ name: 'identityAnth', query: { toCenter: 1 } })
  // a form follows, and hides whether the money has arrived: this stays until it was read
  $tool.hideMessage()
  await $tool.showAlert(`已付￥${query.orderAmount}\n请完成身份认证`, { title: '支付成功', confirm: '知道了', isReport: true })
}
