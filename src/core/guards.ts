import { watch } from 'vue'
import { lookAtClock } from './day'
import { isWX } from './device'
import { $http, Failure } from './http'
import { router } from './router'
import { settings } from './settings'
import { pageLink, useShareCard } from './share'
import { noteServerTime, parseDate } from './time'
import { $tool } from './tool'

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
  const { messenger } = await import('./messenger')
  const card = useShareCard()
  const hand = () => messenger.setShareCard({ ...card.$state, href: card.href || pageLink() })
  watch(card.$state, hand)
  router.afterEach(hand)
  void hand()
}

/** A screen's file that got lost on a poor network is asked for until it arrives; one of an older version is gone for good. */
function tellOfLateScreens() {
  let late: ReturnType<typeof setTimeout> | undefined
  router.beforeEach(() => {
    clearTimeout(late)
    late = setTimeout(() => $tool.showMessage('网络不稳定，页面加载好后会自动打开'), 4000)
    return true
  })
  router.afterEach(() => clearTimeout(late))
  router.onError(async (error, to) => {
    clearTimeout(late)
    if (error instanceof Failure) return $tool.showFailure(error)
    if (!(await $tool.showConfirm('页面没能打开，可能已有新版本。', { title: '', confirm: '重新加载' }))) return
    location.hash = to.fullPath
    location.reload()
  })
}

/** What happens around every change of screen. None of it holds a navigation up. */
export function installGuards() {
  tellOfLateScreens()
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
  if (isWX()) void followShareCard()
}
