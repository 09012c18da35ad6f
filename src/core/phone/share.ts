import { reactive } from 'vue'
import { toQuery } from '../servers/http'
import { router } from '../screens/router'
import { settings } from '../servers/settings'

interface ShareCard {
  title: string
  content: string
  /** "" shares the current page */
  href: string
  thumbs: string[]
}

const plain = (): ShareCard => ({ title: 'Velmora', content: '分享给你一个好用的公众号', href: '', thumbs: [] })

/** What the share button of the navigation bar sends. Every navigation puts the plain card back; screens set their own. */
export const shareCard = reactive(plain())
export const updateShare = (card: Partial<ShareCard>) => void Object.assign(shareCard, plain(), card)

/** The current screen's address on the platform's web site, which opens it in any browser. */
export function pageLink() {
  const { path, query } = router.currentRoute.value
  const given = toQuery(query)
  return settings.sites[0] + path + (given && `?${given}`)
}
