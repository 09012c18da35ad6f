import { $http } from '@/core/http'
import { list, record, text } from '@/core/record'
import type { GoodsListItem } from '../goods/api'
import { sharedGoodsId } from '../goods/card'

export interface ShopPoster {
  posterImageUrl: string
  shareContent: string
}
const toPoster = record<ShopPoster>({ posterImageUrl: text, shareContent: text })
/** Pictures for sharing the shop: 1 of its card, 3 of its posters. */
export const getPosters = async (posterType: 1 | 3) =>
  list((await $http.get<ShopPoster[]>('/api/poster/getPoster', { params: { posterType } })).data, toPoster)

/** Lets the server prepare the page that a poster's code opens. */
export const preparePage = (path: string, scene: string) => $http.post('order/getShareImageUrl', { path, scene })

/** The picture of a goods' card in a chat. */
export const getCardPicture = async (goods: GoodsListItem) =>
  text((await $http.get<string | null>('api/goods/getGoodsVlShareImage', { params: { goodsId: sharedGoodsId(goods) } })).data)

/** What a poster says about weight or pieces; the list's own words where the server has none. */
export const getSpecification = (goods: GoodsListItem) =>
  $http
    .get<{ goodsSpecifications?: string | null } | null>('api/goods/getShareImageUrl', { params: { goodsId: sharedGoodsId(goods), goodsType: goods.goodsType } })
    .then(({ data }) => data?.goodsSpecifications || goods.specificationName, () => goods.specificationName)
