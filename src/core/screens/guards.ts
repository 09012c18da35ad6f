import { watch } from 'vue'
import { forgetAsker } from './answers'
import { lookAtClock } from './day'
import { isWX } from '../phone/device'
import { $http } from '../servers/http'
import { tellOfOpening } from './slowOpening'
import { isStep } from './steps'
import { router } from './router'
import { settings } from '../servers/settings'
import { pageLink, shareCard, updateShare } from '../phone/share'
import { noteServerTime, parseDate } from '../values/time'

async function renewServerDate() {
  const { data } = await $http.get<string>('/api/notice/getSysDateTime')
  const time = parseDate(data)
  if (!time) return
  noteServerTime(time, data)
  lookAtClock()
}

/** Each screen counts as a view of its own: the script that reports it is put into the page anew. */
function countView() {
  if (!settings.analyticsTag) return
  document.getElementById('analytics')?.remove()
  const tag = document.createElement('script')
  tag.id = 'analytics'
  tag.src = settings.analyticsTag
  document.head.append(tag)
}

/** In the messenger's browser its own menu shares the page; it gets the card of each screen. */
async function followShareCard() {
  const { messenger } = await import('../phone/messenger')
  const hand = () => messenger.setShareCard({ ...shareCard, href: shareCard.href || pageLink() })
  watch(shareCard, hand)
  router.afterEach(hand)
  void hand()
}

/** An answer for the screen before, come at the same moment, doesn't hold it back. */
function leadHome() {
  forgetAsker()
  void router.replace({ name: 'homePage' })
}

/** What happens around every change of screen. None of it holds a navigation up. */
export function installGuards() {
  router.beforeEach((to, from) => {
    if (from.matched.length && to.meta.isClosed) return { name: 'homePage', replace: true }
    updateShare({})
    document.title = to.meta.title || 'Velmora'
    return true
  })
  router.afterEach((to, _from, failure) => {
    if (!failure && to.meta.isResult && !isStep()) setTimeout(leadHome)
    lookAtClock()
    if (to.meta.isDated) renewServerDate().catch(() => undefined) // the clock runs on
    setTimeout(countView)
  })
  document.addEventListener('visibilitychange', lookAtClock)
  tellOfOpening()
  if (isWX()) void followShareCard()
}
