import { Failure } from '@/core/http'
import { reloadApp } from '@/core/reload'
import { useLater } from '@/core/screen'
import { token, type User } from '@/core/session'
import { fetchUser, followPendingSteps } from '@/account'
import { useViewer } from '../goods/viewer'
import { track } from './track'

/** The page was loaded anew for a renewed login; it isn't a second time before a record has arrived. */
const reloaded = {
  get: () => sessionStorage.getItem('reloadedForLogin') === '1',
  set: (on: boolean) => sessionStorage.setItem('reloadedForLogin', on ? '1' : ''),
}

/** For whom the page is shown, and what still stands between them and the app. */
export function useMember() {
  const viewer = useViewer()
  const { user } = viewer
  const later = useLater()

  return {
    ...viewer,

    /** Gets the newest record and leads the member to what is due. Nothing when the page has to wait for that. */
    async check(): Promise<User | undefined> {
      const sent = token.get()
      try {
        const record = await fetchUser()
        if (!record) return undefined
        reloaded.set(false)
        user.value = record
      } catch (error) {
        // the login has been renewed meanwhile, and everything else was refused along with the record
        const renewed = token.get() && token.get() !== sent
        if (!(error instanceof Failure) || error.code !== '401') throw error
        if (renewed && !reloaded.get())
          later(1000, () => {
            reloaded.set(true)
            reloadApp()
          })
        return undefined
      }
      track(['公众号主页面', 1, '公众号主页面', 1], { userRole: user.value.level === 2 ? 1 : 2 })
      return (await followPendingSteps('homePage', user.value)) ? user.value : undefined
    },
  }
}
