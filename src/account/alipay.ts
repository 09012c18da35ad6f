import { $http } from '@/core/http'
import { getUrlParams } from '@/core/links'
import { router } from '@/core/router'
import { readUser } from '@/core/session'
import { stored } from '@/core/stored'

/** the member who has left for Alipay to bind an account */
const binding = stored<number>('alipayBinding')

/** To be called before the member is sent to Alipay: only then is a code that comes back taken. */
export const expectAlipayCode = () => binding.set(readUser()?.peopleId ?? 0)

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
