import { bridge } from '@/core/phone/bridge'
import { toQuery } from '@/core/servers/http'
import { getUrlParams } from '@/core/phone/links'
import { router } from '@/core/screens/router'
import { readUser } from '@/core/servers/session'
import { settings } from '@/core/servers/settings'
import { stored } from '@/core/phone/stored'
import { $tool } from '@/core/screens/tool'
import { bindAlipayAccount } from './api'
import { fetchUser } from './member'

/** Who has left for Alipay to bind an account, and when. A code that comes later is somebody else's. */
const binding = stored<{ peopleId: number; since: number }>('alipayBinding', 'login')
const patience = 10 * 60_000

/**
 * Lets the member permit, inside the Alipay app, that money is paid to their account there. Alipay then opens this app
 * again; only a code that was asked for is taken.
 */
export async function bindAlipay() {
  const user = await fetchUser()
  if (user?.level !== 2 || user.subId) return $tool.showMessage('数据已更新，请刷新页面')
  if (!bridge) return $tool.showMessage('请在Velmora App中打开')
  binding.set({ peopleId: user.peopleId, since: Date.now() })
  const query = toQuery({
    app_id: settings.alipayAppId, scope: 'auth_user', redirect_uri: `${settings.sites[0]}/authorizationSucceeds.html`,
  })
  const page = `https://openauth.alipay.com/oauth2/publicAppAuthorize.htm?${query}`
  try {
    await bridge.openAddress(`alipays://platformapi/startapp?${toQuery({ appId: '20000067', url: page })}`)
  } catch (error) {
    binding.remove()
    await bridge.alert(`Open system default browser failed: ${error instanceof Error ? error.message : String(error)}`)
  }
}

/** Alipay has opened the app at an address that may carry the code of a permitted binding; each is used once. */
export async function takeAlipayCode(address: string) {
  const { code } = getUrlParams(address)
  if (!code || router.currentRoute.value.name !== 'userInfo') return
  const { peopleId, since } = binding.get() ?? {}
  binding.remove()
  if (!since || peopleId !== readUser()?.peopleId || Date.now() - since > patience) return
  // whether or not it worked, the profile asks what is true
  await bindAlipayAccount(code).catch(() => undefined)
  await router.replace({ name: 'userInfo', query: { code, date: String(new Date()) } })
}
