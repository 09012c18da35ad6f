import { $http } from '@/core/http'
import type { CouponRecord } from '@/coupons'
import type { GoodsPriceRecord, Id } from './api'

const reminders = { saleNotice: 1, replenishmentNotice: 2 }
export type Notice = keyof typeof reminders

/** Asks to be told when the sale of a goods begins, or when it is back in stock. */
export const remind = ({ id, goodsType }: GoodsPriceRecord, notice: Notice) =>
  $http.post('/api/goods/noticeAgent', { goodsType, noticeType: reminders[notice], goodsId: id })

export interface GoodsImages {
  videoUrl?: string | null
  goodsImageUrl?: string | null
  goodsImageSubUrls?: string[] | null
}
export const getImages = async (goodsId: Id, goodsType?: Id) =>
  (await $http.get<GoodsImages | null>('/api/goods/images', { params: { goodsId, goodsType } })).data ?? {}

/** Coupons for a goods, offered or already the member's. */
export const getCoupons = async (goodsId: Id, showAll: boolean) =>
  (await $http.get<CouponRecord[] | null>('/api/goods/couponList', { params: { goodsId, showAll, app: 'APP' } })).data ?? []

/** The materials that a goods is advertised with; none where the content server doesn't answer. */
export async function getMaterials(goodsId: Id, goodsType?: Id) {
  const options = { server: 'content', client: 'vlmawx', params: { goodsId, goodsType } } as const
  const [count, group] = await Promise.all([
    $http.get<number>('/material/relation/goodsCount', options),
    $http.get<{ id: Id; groupName: string } | null>('/material/relation/getMaterialByGoodsId', options),
  ])
  return Number(count.data) > 0 ? (group.data ?? undefined) : undefined
}
