import { $http, Failure, tryAgain } from '@/core/servers/http'
import { count, id, list, number, record, text, unwrap, type Id, type Wrapped } from '@/core/values/record'

/** A goods of the members' shop. What else the server knows of it goes back with the order. */
const goods = {
  id,
  /** 0 gift box, told by one picture; 2 comes in several specs, 4 group of other goods */
  goodsType: number,
  goodsName: text, goodsImgUrl: text, retailPrice: id,
  /** the price before; "" for none */
  linePrice: id,
  /** nothing: without limit */
  stock: number,
  /** most pieces of one order */
  limitPieces: number,
  detailImageUrl: text,
}
export type ShopGoods = ReturnType<typeof toGoods>
const toGoods = record(goods)

export interface Shop {
  /** gift boxes, of which one can be had */
  bagList: ShopGoods[]
  composeList: ShopGoods[]
}
export async function fetchShop(): Promise<Shop> {
  const { data } = await $http.get<Shop | null>('/api/cheerful/goods/list')
  return { bagList: list(data?.bagList, toGoods), composeList: list(data?.composeList, toGoods) }
}

/** Pictures that tell of a goods. */
export const fetchPictures = async (goodsId: Id) =>
  list(unwrap((await $http.get<Wrapped<string>>('/api/goods/detailImage', { params: { goodsId } })).data), text)

/** The member's id as invitations carry it. */
export const fetchInviteId = async () => text((await $http.get<string | null>('/api/cheerful/encryption')).data)

/** Who invites. */
export type Host = ReturnType<typeof toHost>
const toHost = record({ nickName: text, headImageUrl: text, weixinNo: text })
export async function fetchHost(peopleIdEncryption: string) {
  if (!peopleIdEncryption) throw new Failure({ message: '链接不合法' })
  try {
    return toHost((await $http.get<Host | null>('/api/cheerful/agent/info', { params: { peopleIdEncryption } })).data ?? ({} as Host))
  } catch (error) {
    throw error instanceof Failure && error.code === 'E001' ? new Failure({ code: 'E001', message: '链接不合法' }) : error
  }
}

export interface OrderedGoods extends ShopGoods {
  pieces: number
  /** yuan, once it is priced */
  freight?: number
}
const toOrdered = record<OrderedGoods>({ ...goods, pieces: count, freight: count })

export interface Totals {
  totalPrice: number
  totalFreight: number
  totalPieces: number
}
export interface PricedOrder extends Totals {
  goodsList: OrderedGoods[]
  /** a warning */
  errorMsg: string
}
const toPriced = record<PricedOrder>({
  totalPrice: count, totalFreight: count, totalPieces: count, errorMsg: text, goodsList: (rows: OrderedGoods[] | null) => list(rows, toOrdered),
})

export interface ShopOrder extends Partial<Totals> {
  goodsList: OrderedGoods[]
  receivingInfo: Record<'receiverName' | 'receiverPhone' | 'provinceName' | 'cityName' | 'areaName' | 'address' | 'provinces' | 'value', string>
  peopleIdEncryption: string
}
export const priceOrder = async (order: ShopOrder) =>
  toPriced((await $http.post<PricedOrder | null>('/api/cheerful/order/list', order, { unanswered: tryAgain })).data ?? ({} as PricedOrder))
/** "E003": prices have changed meanwhile, or goods are sold out */
export const saveOrder = (order: ShopOrder) => $http.post('/api/cheerful/order/save', order)

/** Somebody who came by a member's invitation. */
export type Invitee = ReturnType<typeof toInvitee>
const toInvitee = record({
  peopleId: id, nickname: text, headImgUrl: text,
  /** 1 has joined, 0 not yet */
  status: number,
  /** when they joined */
  timeBegin: text,
  /** ordered so far */
  pieces: count,
})
export async function listInvitees({ number: pageNo, size: pageSize }: { number: number; size: number }) {
  const { data } = await $http.get<{ total?: number; data?: Invitee[] | null } | null>('/api/cheerful/invitation/list', { params: { pageNo, pageSize } })
  return { total: number(data?.total), rows: list(data?.data, toInvitee) }
}
