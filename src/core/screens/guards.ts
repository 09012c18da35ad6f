import { watch } from 'vue'
import { lookAtClock } from './day'
import { isWX } from '../phone/device'
import { $http } from '../servers/http'
import { tellOfOpening } from './slowOpening'
import { router } from './router'
import { settings } from '../servers/settings'
import { pageLink, useShareCard } from '../phone/share'
import { noteServerTime, parseDate } from '../values/time'

/** Screens that show dated data: the server's date is asked for anew when they open. */
const datedScreens = new Set([
  'qrc', 'newWorkbench', 'customerList', 'memberList', 'salesIncentiveWinningRecord', 'annualAccount', 'order',
  'ucenter', 'reback', 'afterSale', 'import', 'earning', 'message', 'yueEnjoy', 'consumerOrderDetail',
  'publishPeriodic', 'homePage', 'starsDetail', 'withdrawalRecord', 'tutoringReward', 'taskCenter', 'renewYearcard',
])

async function renewServerDate() {
  const { data } = await $http.get<string>('/api/notice/getSysDateTime')
  const time = parseDate(data)
  if (!time) return
  noteServerTime(time, data)
  lookAtClock()
}

/** Screens that were closed to members; what still leads there shows the home page. */
const closedScreens = new Set([
  'classification', 'dtPrefecture', 'suggestion', 'elecBillingDetail', 'paperBillingDetail', 'billDetail', 'billingImg',
])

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
  const card = useShareCard()
  const hand = () => messenger.setShareCard({ ...card.$state, href: card.href || pageLink() })
  watch(card.$state, hand)
  router.afterEach(hand)
  void hand()
}

/** What happens around every change of screen. None of it holds a navigation up. */
export function installGuards() {
  router.beforeEach((to, from) => {
    if (from.matched.length && closedScreens.has(String(to.name))) return { name: 'homePage', replace: true }
    useShareCard().updateShare({})
    document.title = to.meta.title || 'Velmora'
    return true
  })
  router.afterEach((to) => {
    lookAtClock()
    if (datedScreens.has(String(to.name))) renewServerDate().catch(() => undefined) // the clock runs on
    setTimeout(countView)
  })
  document.addEventListener('visibilitychange', lookAtClock)
  tellOfOpening()
  if (isWX()) void followShareCard()
}
