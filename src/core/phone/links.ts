import { wasLeft } from '../screens/answers'
import { bridge } from './bridge'
import { copyText } from './clipboard'
import { emit } from '../screens/events'
import { everyScreen, router } from '../screens/router'
import { settings } from '../servers/settings'
import { paintStatusBar } from './statusBar'
import { $tool } from '../screens/tool'
import { bare } from '../values/text'

/** The query of an address; a value that can't be decoded stays as it is. */
export function getUrlParams(address: string): Partial<Record<string, string>> {
  const decode = (text: string) => {
    try {
      return decodeURIComponent(text)
    } catch {
      return text
    }
  }
  const params: Partial<Record<string, string>> = {}
  for (const pair of address.replace(/^[^?]*\??/, '').split('&')) {
    const [key = '', value = ''] = pair.split(/=(.*)/s)
    if (key) params[decode(key)] = decode(value)
  }
  return params
}

export const isWebAddress = (address: string) => /^https?:\/\/[^/]/i.test(address)

const hostOf = (address: string) => {
  try {
    return new URL(address).host
  } catch {
    return ''
  }
}
/** Whether an address lies on one of the platform's own sites. */
export const isOnSite = (address: string) => settings.sites.some((site) => hostOf(site) === hostOf(address))

/**
 * The host of a page that is nobody's whom the platform works with, so that it can't pass for one of its own. Its end says whose
 * it is: that stays where the whole wouldn't fit into the bar.
 */
export function strangerAt(address: string): string | undefined {
  const host = hostOf(address)
  const known = Object.values(settings).flat().some((value) => typeof value === 'string' && hostOf(value) === host)
  return known ? undefined : host.replace(/^.+(?=.{22}$)/, '…')
}

/** The route that an address on one of the platform's own sites stands for; nothing for other pages there and elsewhere. */
function ownRoute(address: string): string | undefined {
  if (!isWebAddress(address)) return undefined
  const { origin, pathname, search, hash } = new URL(address)
  if (!settings.sites.some((site) => new URL(site).origin === origin)) return undefined
  if (hash.startsWith('#/')) return hash.slice(1)
  const route = pathname + search
  return router.resolve(route).name === 'unknown' ? undefined : route
}

/** Opens the phone's dialler; where there is none, the number can be pasted into another phone. */
export async function callNumber(phone: string) {
  const address = `tel:${bare(phone)}`
  if (!bridge) return Object.assign(document.createElement('a'), { href: address }).click()
  await bridge.openAddress(address).catch(() => copyText(phone))
}

/** Opens a web address: on one of the platform's own sites inside the app, any other outside. Nothing opens for a screen that was left. */
export async function openUrl(address: string) {
  if (wasLeft()) return
  await everyScreen()
  const route = ownRoute(address)
  if (route === '/') return
  if (route) return void (await router.push(route))
  if (!isWebAddress(address)) return $tool.showMessage('链接无法打开')
  if (!bridge) return openTab(address)
  if (bridge.os === 'Android') return bridge.openAddress(address)
  paintStatusBar('#fff')
  await bridge.openWindow(address).finally(() => paintStatusBar())
}

function openTab(address: string) {
  const tab = window.open(address)
  if (!tab) return location.assign(address)
  // the other page must not get a hold of this one
  tab.opener = null
  // what was done there shows here, as after another app
  document.addEventListener('visibilitychange', function look() {
    if (document.hidden) return
    document.removeEventListener('visibilitychange', look)
    emit('fromApp')
  })
}

/** Opens a page of the platform's mini program in the messenger; false where that can't be. `trouble` goes before the phone's own words. */
export async function launchMiniProgram(target: string, trouble = ''): Promise<boolean> {
  // banners name their page as the messenger's own tag wants it
  const path = target.replace(/\.html(?=\?|$)/, '')
  if (!bridge) return (await import('./webShare')).openMiniProgram(path)
  try {
    const services = await bridge.shareServices()
    const service = services.find((one) => one.id === 'weixin')
    if (!service) throw new Error('请先安装微信')
    service.launchMiniProgram({ id: settings.miniProgramId, type: 0, path })
    return true
  } catch (error) {
    await bridge.alert(trouble + (error instanceof Error ? error.message : String(error)))
    return false
  }
}

/** Opens a web page inside the app: on one of the platform's own sites as its screen, any other framed, under these words. */
export async function openPage(address: string, words = '') {
  await everyScreen()
  const route = ownRoute(address)
  if (route) await router.push(route)
  else if (isWebAddress(address)) await router.push({ name: 'iframe', query: { src: address, linkUrlType: '2' }, state: { given: { words } } })
  else $tool.showMessage('链接无法打开')
}

/** The page of the mini program that a banner or a pop-up points to; "" for a web address. */
export const miniProgramPath = (target: string) => (target.includes('http') ? '' : target)

/**
 * Opens what a push or a message points to. Kinds: 1 a screen of the app, 2 a web page, 3 a page of the mini
 * program, 4 pictures, their addresses separated by ",". Without a target that is the home page.
 */
export async function openLink(kind: number | string | undefined, target: string | undefined) {
  if (!target) await router.push({ name: 'homePage' })
  else if (Number(kind) === 3) await launchMiniProgram(target)
  else if (Number(kind) === 2) await openPage(target)
  else if (Number(kind) === 4) await router.push({ name: 'iframe', query: { src: target, linkUrlType: '4' } })
  else await router.push(target.replace(/^\/*/, '/'))
}
