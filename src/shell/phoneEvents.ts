import { explainsAlbum } from '@/core/phone/album'
import { forgetAsker } from '@/core/screens/answers'
import { back, canGoBack, isKept, leaveScreen, wishBack } from '@/core/screens/back'
import type { Bridge } from '@/core/phone/bridge'
import { lookAtClock } from '@/core/screens/day'
import { emit } from '@/core/screens/events'
import { openLink } from '@/core/phone/links'
import { changeNetwork } from '@/core/screens/networkChange'
import { router } from '@/core/screens/router'
import { openAside } from '@/core/screens/screen'
import { paintStatusBar } from '@/core/phone/statusBar'
import { $tool } from '@/core/screens/tool'
import { takeAlipayCode } from '@/account'

const rootScreens = ['/home/homePage', '/home/homeGoods', '/home/ucenter', '/infomation']
const onRootScreen = () => rootScreens.includes(router.currentRoute.value.path)

const connections = ['ethernet', 'wifi', '2g', '3g', '4g', '5g']

/** Answers what happens on the phone: networks, pushes, the back key, returning to the app. */
export function listenToPhone(bridge: Bridge) {
  // it follows from no answer, even if one has come at the same moment
  const on: Bridge['on'] = (event, handler) => bridge.on(event, (given) => {
    forgetAsker()
    handler(given)
  })
  on('network', (type) => {
    if (connections.includes(type)) changeNetwork()
  })

  on('resume', () => {
    explainsAlbum.value = false
    bridge.setBadge(0)
    // an order is left for a payment app, too; screens that pay see to it themselves
    if (router.currentRoute.value.name === 'orderDetailView') {
      void back()
      bridge.hideWaiting()
    }
    lookAtClock()
    emit('fromApp')
  })

  on('newIntent', (address) => void takeAlipayCode(address))
  on('pushClick', ({ urlType, linkUrl }) => void openAside(() => openLink(urlType, linkUrl)))
  on('pushReceive', (message) => bridge.notify(message))

  let pressed = 0
  on('backKey', async () => {
    if (bridge.closeWindow() || (await isKept('key'))) return
    if (canGoBack()) return void (onRootScreen() || leaveScreen())
    if (Date.now() - pressed < 1000) return bridge.os === 'Android' ? bridge.moveToBack() : bridge.quit()
    pressed = Date.now()
    $tool.showMessage('再次返回退出应用', 1000)
  })

  listenToSwipe()
  bridge.setBadge(0)
  paintStatusBar()
}

/** A finger that moves in from the left edge goes back. */
function listenToSwipe() {
  const frame = document.getElementById('content')
  let start: Touch | undefined
  frame?.addEventListener('touchstart', (event) => (start = event.touches[0]), { passive: true })
  frame?.addEventListener('touchend', (event) => {
    const end = event.changedTouches[0]
    if (!start || !end || start.clientX >= 10) return
    const right = end.clientX - start.clientX
    if (right > 80 && right > Math.abs(end.clientY - start.clientY) && !onRootScreen()) void wishBack()
  })
}
