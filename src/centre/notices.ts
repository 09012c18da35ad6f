import { getUrlParams, launchMiniProgram, openUrl } from '@/core/phone/links'
import { router } from '@/core/screens/router'
import type { Advert, Notice } from './api'

/** The agreement behind a notice. */
export function agreementOf({ noticeType, typeId }: Notice): string | undefined {
  if (noticeType === 1) return 'complaintAgree'
  if (noticeType === 2) return 'brandsAgree'
  if (![6, 7, 8].includes(noticeType)) return undefined
  return [
    'agriculturalagreeView', 'sellagreeView', 'serviceagreeView', 'contractAgreeDetail', 'complaintAgree', 'brandsAgree', 'userAgree',
  ][typeId - 1]
}

/** Where an advert leads: to one of two screens, a page of the mini program or a web page. */
export function destinationOf({ jumpAddressUrl: target }: Advert): { screen?: string; path?: string } {
  if (!target) return {}
  const screen = target.includes('http') ? ['qrc', 'themeCenter'].find((name) => target.includes(name)) : undefined
  return screen ? { screen } : { path: target.includes('pages') ? target : undefined }
}

export async function openAdvert(advert: Advert) {
  const { jumpAddressUrl } = advert
  if (!jumpAddressUrl) return
  const { screen, path } = destinationOf(advert)
  if (screen) await router.push({ name: screen, query: getUrlParams(jumpAddressUrl) })
  else if (path) await launchMiniProgram(path)
  else await openUrl(jumpAddressUrl)
}
