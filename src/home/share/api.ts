import { $http, tryAgain } from '@/core/servers/http'
import { list, record, text } from '@/core/values/record'

export type ShopPoster = ReturnType<typeof toPoster>
const toPoster = record({ posterImageUrl: text, shareContent: text })
/** Pictures for sharing the shop: 1 of its card, 3 of its posters. */
export const getPosters = async (posterType: 1 | 3) =>
  list((await $http.get<ShopPoster[]>('/api/poster/getPoster', { params: { posterType } })).data, toPoster)

/** Lets the server prepare the page that a poster's code opens. */
export const preparePage = (path: string, scene: string) => $http.post('order/getShareImageUrl', { path, scene }, { unanswered: tryAgain })
