import { $http } from '@/core/http'

export interface ShopPoster {
  posterImageUrl: string
  shareContent: string
}
/** Pictures for sharing the shop: 1 of its card, 3 of its posters. */
export const getPosters = async (posterType: 1 | 3) =>
  (await $http.get<ShopPoster[] | null>('/api/poster/getPoster', { params: { posterType } })).data ?? []

/** Lets the server prepare the page that a poster's code opens. */
export const preparePage = (path: string, scene: string) => $http.post('order/getShareImageUrl', { path, scene })
