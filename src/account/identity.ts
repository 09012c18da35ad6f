import { router } from '@/core/screens/router'
import { readUser } from '@/core/servers/session'
import { $tool } from '@/core/screens/tool'
import { fetchIdentity } from './api'

/** With `toCenter` the app starts anew after the certification; `declined` says what follows a no. */
export async function offerCertification(query: { toCenter?: '1' } = {}, declined?: () => Promise<unknown>): Promise<void> {
  const now = await $tool.showConfirm('根据国家法律法规要求，为了确保交易的真实性和安全性，防止虚假交易和欺诈行为，经营者需完成实名认证', {
    title: '请完成身份认证',
    cancel: '暂不认证',
    confirm: '立即认证',
    color: 'var(--green)',
  })
  if (now) await router.push({ name: 'identityAnth', query })
  else await declined?.()
}

/**
 * Whether the member has certified who they are, as money and invitations need it; staff need not. Offers to do it now
 * where it is missing, and shows why where it can't be told.
 */
export async function checkIdentity(...offer: Parameters<typeof offerCertification>): Promise<boolean> {
  try {
    if ((await fetchIdentity())?.idNo || readUser()?.level === 1) return true
  } catch (error) {
    $tool.showFailure(error)
    return false
  }
  await offerCertification(...offer)
  return false
}
