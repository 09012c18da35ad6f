import { openUrl } from '@/core/links'
import { router } from '@/core/router'
import { readUser } from '@/core/session'
import { $tool } from '@/core/tool'
import { checkIdentity } from '../identity'
import { isSubDistributor } from '../member'
import { fetchContract } from './api'

/** Opens the balance wallet, or the next step towards one. */
export async function openWallet(state: number | undefined) {
  if (state === 3) return void (await router.push({ name: 'balanceWallet' }))
  if (state === 2) {
    if (await checkIdentity()) await openUrl(await fetchContract())
    return
  }
  const user = readUser()
  if (user && isSubDistributor(user)) return $tool.showMessage('子账号无该权限')
  if (await checkIdentity()) await router.push({ name: 'addTonly' })
}
