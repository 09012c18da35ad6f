import { Failure, tryAgain } from '@/core/servers/http'
import type { User } from '@/core/servers/session'
import { fetchUser, followPendingSteps } from '@/account'
import { useGoodsViewer } from '../goods/viewer'
import { track } from './track'

/** For whom the page is shown, and what still stands between them and the app. */
export function useMember() {
  return {
    ...useGoodsViewer(),

    /** Gets the newest record and leads the member to what is due. Nothing when the page has to wait for that. */
    async check(): Promise<User | undefined> {
      const record = await fetchUser()
      if (!record) throw new Failure({ message: tryAgain })
      track(['公众号主页面', 1, '公众号主页面', 1], { userRole: record.level === 2 ? 1 : 2 })
      return (await followPendingSteps('homePage', record)) ? record : undefined
    },
  }
}
