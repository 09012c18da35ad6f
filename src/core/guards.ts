import { $http } from './http'
import { router } from './router'
import { useShareCard } from './share'
import { anncDate, serverDate } from './time'

/** Screens that show dated data: the server's date is asked for anew when they open. */
const datedScreens = new Set([
  'qrc', 'newWorkbench', 'customerList', 'memberList', 'salesIncentiveWinningRecord', 'annualAccount', 'order',
  'ucenter', 'reback', 'afterSale', 'import', 'earning', 'message', 'yueEnjoy', 'consumerOrderDetail',
  'publishPeriodic', 'homePage', 'starsDetail', 'withdrawalRecord', 'tutoringReward', 'taskCenter', 'renewYearcard',
])

async function renewServerDate() {
  const { data } = await $http.get<string>('/api/notice/getSysDateTime')
  const date = /^\d+-\d+-\d+/.exec(data)?.[0]
  if (!date) return
  anncDate.set(data)
  serverDate.set(date)
}

/** What happens around every change of screen. None of it holds a navigation up. */
export function installGuards() {
  router.beforeEach((to) => {
    useShareCard().updateShare({})
    document.title = to.meta.title || 'Velmora'
  })
  router.afterEach((to) => {
    if (datedScreens.has(String(to.name))) renewServerDate().catch(() => undefined) // the stored date serves on
  })
}
