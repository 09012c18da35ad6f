import { getUrlParams, launchMiniProgram, openUrl } from '@/core/links'
import { router } from '@/core/router'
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

/** Where an advert leads. */
export async function openAdvert({ jumpAddressUrl }: Advert) {
  if (!jumpAddressUrl) return
  const screen = jumpAddressUrl.includes('http') && ['qrc', 'themeCenter'].find((name) => jumpAddressUrl.includes(name))
  if (screen) await router.push({ name: screen, query: getUrlParams(jumpAddressUrl) })
  else if (jumpAddressUrl.includes('pages')) await launchMiniProgram(jumpAddressUrl)
  else await openUrl(jumpAddressUrl)
}
