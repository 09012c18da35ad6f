import { $http } from '@/core/http'

/** A picture that leads somewhere: in a row of banners, or popping up over a screen. */
export interface Banner {
  name: string
  /** the picture */
  url: string
  /** a web address or a page of the mini program; "" for nowhere */
  hrefUrl: string
  bannerId?: number
  /** 1: has no close button and, once tapped, never comes back */
  closePopup?: number
  /** 0 every time, 1 once, 2 once a day */
  popUpFrequency?: number
}

export interface BannerReply {
  id: number
  bannerName: string | null
  bannerFileUrl: string
  jumpAddressUrl: string | null
  closePopup?: number
  popUpFrequency?: number
}

const toBanner = ({ id, bannerName, bannerFileUrl, jumpAddressUrl, ...rest }: BannerReply): Banner => ({
  name: bannerName ?? '',
  url: bannerFileUrl,
  hrefUrl: jumpAddressUrl ?? '',
  bannerId: id,
  closePopup: rest.closePopup,
  popUpFrequency: rest.popUpFrequency,
})

const list = async (path: string, showPosition: number) => {
  const { data } = await $http.get<BannerReply[] | null>(path, { params: { showPosition } })
  return (data ?? []).map(toBanner)
}

/** The banners of a place, by the number that the platform gives it. */
export const fetchBanners = (showPosition: number) => list('/api/zoneBanner/bannerList', showPosition)
/** The pop-ups of a place. */
export const fetchPopUps = (showPosition: number) => list('/api/zoneBanner/pop', showPosition)

/** A picture without a name or a target. */
export const plainBanner = (url: string): Banner => ({ name: '', url, hrefUrl: '' })
