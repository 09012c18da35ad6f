import { $http } from '@/core/servers/http'
import { count, id, list, text, type Id } from '@/core/values/record'

/** A picture that leads somewhere: in a row of banners, or popping up over a screen. */
export interface Banner {
  name: string
  /** the picture */
  url: string
  /** a web address or a page of the mini program; "" for nowhere */
  hrefUrl: string
  bannerId?: Id
  /** 1: has no close button and, once tapped, never comes back */
  closePopup?: number
  /** 0 every time, 1 once, 2 once a day */
  popUpFrequency?: number
}

export interface BannerReply {
  id: Id
  bannerName: string
  bannerFileUrl: string
  jumpAddressUrl: string
  closePopup: number
  popUpFrequency: number
}

const toBanner = (sent: BannerReply): Banner => ({
  name: text(sent.bannerName),
  url: text(sent.bannerFileUrl),
  hrefUrl: text(sent.jumpAddressUrl),
  bannerId: id(sent.id),
  closePopup: count(sent.closePopup),
  popUpFrequency: count(sent.popUpFrequency),
})

const fetchAt = async (path: string, showPosition: number) =>
  list((await $http.get<BannerReply[]>(path, { params: { showPosition } })).data, toBanner)

/** The banners of a place, by the number that the platform gives it. */
export const fetchBanners = (showPosition: number) => fetchAt('/api/zoneBanner/bannerList', showPosition)
/** The same for the school. */
export const fetchCourseBanners = (showPosition: number) => fetchAt('/api/zoneBanner/courseBannerList', showPosition)
/** The pop-ups of a place. */
export const fetchPopUps = (showPosition: number) => fetchAt('/api/zoneBanner/pop', showPosition)

/** A picture without a name or a target. */
export const plainBanner = (url: string): Banner => ({ name: '', url, hrefUrl: '' })
