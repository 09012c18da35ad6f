import { $http } from '@/core/servers/http'
import { count, flag, id, list, number, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** What runs out soon, in words; "" for nothing. */
export const fetchExpiring = async () => text((await $http.get<string>('/api/stars/recentlyExpired')).data)

/** How many have come that the member wasn't told of yet; from now on they have been. */
export const takeNewStars = async () => count((await $http.get<number>('/api/stars/pop', { params: { refresh: 'true' } })).data)

/** A goods that can be paid with points in part. */
export type StarGoods = ReturnType<typeof toStarGoods>
const flagOrNone = (value: unknown) => (text(value) === '' ? undefined : flag(value))
const toStarGoods = record({
  id, goodsType: count, goodsTypeNew: number, standardGoodsId: id, goodsName: text, goodsImageUrl: text,
  /** nothing: without limit */
  stock: number,
  preStock: number,
  /** 0 where it was taken down */
  showFlag: number,
  saleFlag: number,
  /** told of goods with several specs only */
  sellOutFlag: flagOrNone,
  replenishmentDate: text,
  /** yuan that points take off */
  starNum: count,
  /** cross-border: sold through the mini program only */
  vmInternationalGoodsFlag: flag,
})

export async function listStarGoods({ number: pageNo, size }: Page<StarGoods>) {
  const params = { saleFlag: 1, keyword: '', goodsCategoryId: '', pageNo, pageSize: size }
  return list((await $http.get<{ list: StarGoods[] } | null>('/api/goods/list/stars', { params })).data?.list, toStarGoods)
}

/** One change of the balance. A text is "" where there is none. */
export type StarChange = ReturnType<typeof toChange>
const toChange = record({
  /** 0 spent on an order, 1 back from a refund, 5 won in a contest; the server has more */
  flowType: count,
  flowTypeName: text,
  /** negative when they leave */
  changeNum: count,
  flowContent: text, remarks: text,
  /** taken back */
  revokeFlag: flag,
  createDate: text,
  /** of what has come: the last day on which it can be spent */
  validDate: text,
  orderNo: text,
  /** of a refund: 1 of the order, 2 for goods that didn't arrive, 3 for damaged ones */
  refundType: count,
  /** number of the after-sale case */
  businessNo: text,
  platformFlowId: text,
})

/** 1: a month "2025-06"; 2: days "2025-06-01至2025-06-18" */
export interface StarPeriod {
  dateType: 1 | 2
  dateStr: string
}

export async function listStarChanges({ number: pageNo }: Page<StarChange>, { dateType, dateStr, kinds }: StarPeriod & { kinds: string[] }) {
  const params = { dateType, dateStr, lastId: '', pageNo, ...(kinds.length && { flowTypeList: kinds.join() }) }
  const { data } = await $http.get<{ income: number; spend: number; flowList: StarChange[] } | null>('/api/stars/flow', { params })
  return { rows: list(data?.flowList, toChange), income: count(data?.income), spend: count(data?.spend) }
}

/** The kinds of change that there are in a period. */
export const fetchStarKinds = async ({ dateType, dateStr }: StarPeriod) =>
  list((await $http.get<{ name: string; value: string }[]>('/api/stars/flowType', { params: { dateType, dateStr } })).data, ({ name, value }) => ({ label: text(name), value: text(value) }))

/** The code that a gift of points asks for. */
export const sendTransferCode = () => $http.get('/api/sms/starsTransfer')
export const giveStars = (transfer: object, smsCode: string) => $http.post('/api/stars/transfer', { smsCode, ...transfer })
