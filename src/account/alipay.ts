import { bridge } from '@/core/bridge'
import { $http, toQuery } from '@/core/http'
import { getUrlParams } from '@/core/links'
import { router } from '@/core/router'
import { readUser } from '@/core/session'
import { settings } from '@/core/settings'
import { stored } from '@/core/stored'
import { $tool } from '@/core/tool'
import { fetchUser } from './member'

/** the member who has left for Alipay to bind an account */
const binding = stored<number>('alipayBinding', 'login')

/**
 * Lets the member permit, inside the Alipay app, that money is paid to their account there. Alipay then opens this app
 * again; only a code that was asked for is taken.
 */
export async function bindAlipay() {
  const user = await fetchUser()
  if (user?.level !== 2 || user.subId) return $tool.showMessage('数据已更新，请刷新页面')
  if (!bridge) return $tool.showMessage('请在Velmora App中打开')
  binding.set(user.peopleId)
  const query = toQuery({
    app_id: settings.alipayAppId, scope: 'auth_user', redirect_uri: `${settings.sites[0]}/authorizationSucceeds.html`,
  })
  const page = `https://openauth.alipay.com/oauth2/publicAppAuthorize.htm?${query}`
  try {
    await bridge.openAddress(`alipays://platformapi/startapp?${toQuery({ appId: '20000067', url: page })}`)
  } catch (error) {
    await bridge.alert(`Open system default browser failed: ${error instanceof Error ? error.message : String(error)}`)
  }
}

/** Alipay has opened the app at an address that may carry the code of a permitted binding; each is used once. */
export async function takeAlipayCode(address: string) {
  const { code } = getUrlParams(address)
  if (!code || router.currentRoute.value.name !== 'userInfo' || binding.get() !== readUser()?.peopleId) return
  binding.remove()
  try {
    await $http.post('/api/app/alipay/binding', undefined, { params: { appAuthCode: code } })
  } catch {
    return // the profile goes on showing "未绑定"
  }
  await router.replace({ name: 'userInfo', query: { code, date: String(new Date()) } })
}
