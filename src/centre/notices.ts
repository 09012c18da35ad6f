import { getUrlParams } from '@/core/phone/links'
import { siteLink } from '@/ui/share/api'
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

/** Where an advert leads, for `<BannerLink>`: two screens are named by addresses of elsewhere, too. */
export function linkOf({ jumpAddressUrl: target }: Advert): { target: string; path?: string } {
  const screen = target.includes('http') ? ['qrc', 'themeCenter'].find((name) => target.includes(name)) : undefined
  return screen ? { target: siteLink(`/${screen}`, getUrlParams(target)) } : { target, path: target.includes('pages') ? target : '' }
}
