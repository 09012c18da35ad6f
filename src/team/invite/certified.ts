import { fetchIdentity } from '@/account'
import { back } from '@/core/back'
import { router } from '@/core/router'
import { $tool } from '@/core/tool'

/** Whether the member has certified who they are. Without that nobody recruits: it is done now, or the screen is left. */
export async function isCertified(): Promise<boolean> {
  if ((await fetchIdentity())?.idNo) return true
  const now = await $tool.showConfirm('根据国家法律法规要求，为了确保交易的真实性和安全性，防止虚假交易和欺诈行为，经营者需完成实名认证', {
    title: '请完成身份认证', cancel: '暂不认证', confirm: '立即认证',
  })
  if (now) await router.push({ name: 'identityAnth', query: { toCenter: '1' } })
  else await back()
  return false
}
