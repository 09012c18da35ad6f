import { openUrl } from '@/core/phone/links'
import { router } from '@/core/screens/router'
import { readUser } from '@/core/servers/session'
import { $tool } from '@/core/screens/tool'
import { checkIdentity } from '../identity'
import { isSubDistributor } from '../member'
import { fetchContract } from './api'

/**
 * Opens the balance wallet, or the next step towards one. Sub-accounts may `sign` what the upper one has begun, unless
 * the way here is open to `all` of them or to `none`.
 */
export async function openWallet(state: number | undefined, subAccounts: 'sign' | 'all' | 'none' = 'sign') {
  if (state === 3) return void (await router.push({ name: 'balanceWallet' }))
  const user = readUser()
  const mayGoOn = subAccounts === 'all' || (subAccounts === 'sign' && state === 2)
  if (!mayGoOn && user && isSubDistributor(user)) return $tool.showMessage('子账号无该权限')
  if (!(await checkIdentity())) return
  if (state === 2) await openUrl(await fetchContract())
  else await router.push({ name: 'addTonly' })
}
