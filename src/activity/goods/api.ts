import { $http } from '@/core/servers/http'
import { count, list, number, right, text, type Id } from '@/core/values/record'
import { toGoods, type GoodsListItem } from '@/home'
import type { Page } from '@/ui/list/list'

/** A goods that counts towards an activity. */
export interface ActivityGoods extends GoodsListItem {
  /** what may be ordered ahead; unknown without a limit */
  preStock: number | undefined
  estimatedShelfTime: string
  /** of several specs: whether none of them is left */
  sellOutFlag: boolean | undefined
  labelName: string
}
const toRow = (sent: ActivityGoods): ActivityGoods => ({
  ...toGoods(sent),
  preStock: number(sent.preStock), estimatedShelfTime: text(sent.estimatedShelfTime), sellOutFlag: text(sent.sellOutFlag) ? right(sent.sellOutFlag) : undefined, labelName: text(sent.labelName),
  // orders by the pallet count for no activity
  logisticsLeastPieces: 0,
})

export interface GoodsReply {
  /** 1 one wide card in a row, 2 two columns */
  goodsStyle: number
  goodsList: ActivityGoods[] | null
}
/** One page of an activity's goods, with whatever else the server tells about the way to more. */
export async function fetchActivityGoods<More extends object>({ number: pageNo, size: pageSize }: Page<unknown>, activityId?: Id) {
  const { data } = await $http.get<(GoodsReply & More) | null>('api/lotteryActivity/goodsList', { params: { pageNo, pageSize, activityId } })
  return { ...data, goodsStyle: count(data?.goodsStyle) || 1, goodsList: list(data?.goodsList, toRow) } as Omit<More, keyof GoodsReply> & GoodsReply & { goodsList: ActivityGoods[] }
}
