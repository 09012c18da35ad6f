import { $http } from '@/core/http'
import { getUrlParams, launchMiniProgram, openUrl } from '@/core/links'
import { router } from '@/core/router'

/** A line about rules and agreements that runs through the personal centre. */
export interface Notice {
  noticeTitle: string
  noticeType: string | number
  typeId: string | number
}
export const fetchNotices = () => $http.get<Notice[] | null>('/api/notice/list').then(({ data }) => data ?? [])

/** The agreement behind a notice. */
export function agreementOf({ noticeType, typeId }: Notice): string | undefined {
  const type = Number(noticeType)
  if (type === 1) return 'complaintAgree'
  if (type === 2) return 'brandsAgree'
  if (![6, 7, 8].includes(type)) return undefined
  return [
    'agriculturalagreeView', 'sellagreeView', 'serviceagreeView', 'contractAgreeDetail', 'complaintAgree', 'brandsAgree', 'userAgree',
  ][Number(typeId) - 1]
}

/** A short text of the platform, and where it leads. */
export interface Advert {
  advertisingSpaceCopywriting: string
  jumpAddressUrl: string | null
}
export const fetchAdverts = () =>
  $http.get<Advert[] | null>('/api/zoneBanner/fixedCopyList', { params: { showPosition: 27 } }).then(({ data }) => data ?? [])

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
