import { getUrlParams, launchMiniProgram, openUrl } from '@/core/phone/links'
import { router } from '@/core/screens/router'

/** Where something on the home page leads. */
export type Destination = { zone: string } | { route: 'hotSales' } | { miniProgram: string } | { web: string }

/**
 * Targets come as plain text, each kind of entry with its own habits: tabs and tiles name pages of the mini program
 * anywhere in the text, banners by leaving out "http".
 */
export function destinationOf(entry: 'tab' | 'tile' | 'banner', target?: string | null): Destination | undefined {
  if (!target) return undefined
  if (entry === 'tab' && target.includes('hotSales')) return { route: 'hotSales' }
  if (target.includes('themeCenter')) return { zone: getUrlParams(target).id ?? '' }
  const ofMiniProgram = entry === 'banner' ? !target.includes('http') : target.includes('pages')
  return ofMiniProgram ? { miniProgram: target } : { web: target }
}

export const openZone = (id?: number | string) => router.push({ name: 'themeCenter', query: { id } })

export async function openTarget(entry: 'tab' | 'tile' | 'banner', target?: string | null) {
  const to = destinationOf(entry, target)
  if (!to) return
  if ('zone' in to) await openZone(to.zone)
  else if ('route' in to) await router.push({ name: to.route })
  else if ('miniProgram' in to) await launchMiniProgram(to.miniProgram)
  else await openUrl(to.web)
}
