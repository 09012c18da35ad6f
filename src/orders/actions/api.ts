import { $http, type CallOptions } from '@/core/servers/http'
import { count, id, number, record, type Id } from '@/core/values/record'

/** Does something to one order or to many, by the call of that name. */
export const changeOrders = <T>(call: string, body: object, options?: CallOptions) => $http.post<T>(`/api/order/${call}`, body, options)

/** Refuses with a code where it is too late to claim. */
export const checkClaimable = (claim: 'wtj' | 'lpj', orderNo: string) =>
  $http.get(claim === 'wtj' ? '/api/afterSale/wtj/checkTimeLimit' : '/api/afterSale/checkTimeLimit', { params: { orderNo } })

type OrderedGoods = ReturnType<typeof toGoods>
const toGoods = record({
  goodsId: id,
  /** the goods whose spec it is; "" for none */
  goodsCategorySpecId: id,
  combinationId: id, goodsType: count, goodsTypeNew: count,
  /** pieces that are left; unknown where there is no limit */
  stock: number,
})
/** The goods of an order, as it is ordered again. */
export const getOrderedGoods = async (goodsId: Id) =>
  toGoods((await $http.get<OrderedGoods>('/api/goods/getGoodsDetail', { params: { id: goodsId } })).data)
