import { $http } from '@/core/servers/http'
import { count, list, number, record, right, text, type Id } from '@/core/values/record'
import { toGoods, type GoodsListItem } from '@/home'
import type { Page } from '@/ui/list/list'

/** A goods that counts towards an activity. */
export type ActivityGoods = GoodsListItem & ReturnType<typeof toMore>
const toMore = record({
  /** what may be ordered ahead; unknown without a limit */
  preStock: number,
  estimatedShelfTime: text,
  /** of several specs: whether none of them is left; not always told */
  sellOutFlag: (sent: unknown) => (text(sent) ? right(sent) : undefined),
  labelName: text,
})
function toRow(sent: ActivityGoods): ActivityGoods {
  // only 0 takes it off the shelf
  const row = { ...sent, ...toMore(sent), saleFlag: number(sent.saleFlag, 1), showFlag: number(sent.showFlag, 1) }
  // orders by the pallet count for no activity
  return { ...row, ...toGoods(row), logisticsLeastPieces: 0 }
}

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
