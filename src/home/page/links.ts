import { getUrlParams, launchMiniProgram, openUrl } from '@/core/phone/links'
import { router } from '@/core/screens/router'

/** Where something on the home page leads. */
export type Destination = { zone: string } | { route: 'hotSales' } | { miniProgram: string } | { web: string }

/** Targets of tabs and tiles come as plain text, which names pages of the mini program anywhere in it. */
export function destinationOf(entry: 'tab' | 'tile', target?: string | null): Destination | undefined {
  if (!target) return undefined
  if (entry === 'tab' && target.includes('hotSales')) return { route: 'hotSales' }
  if (target.includes('themeCenter')) return { zone: getUrlParams(target).id ?? '' }
  return target.includes('pages') ? { miniProgram: target } : { web: target }
}

/** The page of the mini program where it leads, which only `LaunchCover` can open in the messenger's browser. */
export function pageBehind(entry: 'tab' | 'tile', target?: string | null) {
  const to = destinationOf(entry, target)
  return to && 'miniProgram' in to && to.miniProgram
}

export const openZone = (id?: number | string) => router.push({ name: 'themeCenter', query: { id } })

export async function openTarget(entry: 'tab' | 'tile', target?: string | null) {
  const to = destinationOf(entry, target)
  if (!to) return
  if ('zone' in to) await openZone(to.zone)
  else if ('route' in to) await router.push({ name: to.route })
  else if ('miniProgram' in to) await launchMiniProgram(to.miniProgram)
  else await openUrl(to.web)
}
