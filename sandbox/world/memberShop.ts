import { room, type World } from '.'
import { Refusal } from '../server/answer'
import { applications } from './applications'
import { stamp } from './calendar'
import { freightTo, goods, stockOf, type Goods } from './goods'
import { sum } from './money/amounts'
import { draft } from './orders/draft'
import { piecesOf } from './orders/groups'
import type { Order } from './orders/order'
import { canOrder } from './orders/save'
import { orders } from './orders/store'
import { people } from './people'
import { regions } from './regions'

interface Offer {
  goods: number
  price: number
  linePrice?: number
  limit?: number
  isBag?: boolean
  /** the one of several specs that the price is for; others cost as much less or more as elsewhere */
  spec?: number
}

/** What those whom members invite can order, at prices of its own: less than elsewhere, and no less than any member pays for it. */
export const shopOffers = room((): Offer[] => [
  { goods: 4001, price: 169.9, linePrice: 195, isBag: true },
  { goods: 1502, price: 9.9, isBag: true },
  { goods: 1103, price: 14.05 },
  { goods: 1301, price: 17.9, limit: 3 },
  { goods: 1011, price: 54 },
  { goods: 1201, price: 45.9, linePrice: 49.9 },
  { goods: 2001, price: 46.9, spec: 2012 },
  { goods: 1101, price: 54.9 },
])

/** how many of it one person gets */
const limitOf = ({ isBag, limit }: Pick<Offer, 'isBag' | 'limit'>) => (isBag ? 1 : limit)

/** yuan for which the shop gives a membership */
const forMembership = 388

/** A member's id as links carry it. Like the real ones it has signs that an address must not spoil. */
export const sealId = (peopleId: number) => Buffer.from([0xfb, 0xef, 0xbf, ...Buffer.from(String(peopleId))]).toString('base64')
function openId(world: World, sealed: string | undefined) {
  const found = people(world).all().find((one) => sealId(one.peopleId) === sealed)
  if (!found) throw new Refusal('E001', '链接不合法')
  // whoever orders would owe money to somebody who can't have anything sent any more
  if (!found.level) throw new Refusal('E001', `${found.nickName}不是会员，邀请无效`)
  return found
}
export const hostOf = (world: World, sealed: string | undefined) => {
  const { nickName, headImageUrl, weixinNo, phone } = openId(world, sealed)
  return { nickName, headImageUrl, weixinNo, phone }
}

/** What can be had of it: a goods of several specs comes as the first that is there. */
function ordered(world: World, id: unknown): { offer: Offer; one: Goods; price: number } {
  const offer = shopOffers(world).find((one) => one.goods === Number(id))
  if (!offer) throw new Refusal('E001', '商品不存在')
  const one = goods(world).specs(offer.goods).find((spec) => spec.saleFlag && spec.stock) ?? goods(world).get(offer.goods)
  const share = offer.spec ? one.retailPrice / goods(world).get(offer.spec).retailPrice : 1
  return { offer, one, price: share === 1 ? offer.price : Math.round(offer.price * share * 10) / 10 }
}

export function shopGoods(world: World) {
  const row = ({ goods: id, linePrice, limit, isBag }: Offer) => {
    const { goodsImageUrl, goodsExplosivesImageUrl, goodsType } = goods(world).get(id)
    const { price, one } = ordered(world, id)
    return {
      id, goodsName: one.goodsName, goodsType: isBag ? 0 : goodsType, goodsImgUrl: isBag ? goodsExplosivesImageUrl : goodsImageUrl, retailPrice: price,
      linePrice: linePrice ?? null, stock: stockOf(world, one), limitPieces: limitOf({ isBag, limit }) ?? null, detailImageUrl: goodsExplosivesImageUrl,
    }
  }
  const offers = shopOffers(world).filter((one) => canOrder(world, goods(world).get(one.goods)))
  const [bags, others] = [true, false].map((isBag) => offers.filter((one) => Boolean(one.isBag) === isBag).map(row))
  return { bagList: bags!, composeList: others! }
}

export interface ShopRequest {
  goodsList: { id: number | string; pieces: number | string }[]
  receivingInfo: Record<'receiverName' | 'receiverPhone' | 'provinceName' | 'cityName' | 'areaName' | 'address', string>
  peopleIdEncryption: string
  totalPrice?: number
  totalFreight?: number
}
const placeOf = (world: World, { provinceName, cityName, areaName, address }: ShopRequest['receivingInfo']) =>
  provinceName ? regions(world).locate(provinceName + cityName + areaName + address) : undefined

export function priceShopOrder(world: World, { goodsList, receivingInfo, peopleIdEncryption }: ShopRequest) {
  openId(world, peopleIdEncryption)
  const place = placeOf(world, receivingInfo)
  let errorMsg = ''
  const rows = goodsList.map((row) => {
    const { price, one } = ordered(world, row.id)
    const pieces = Number(row.pieces)
    const freight = place ? freightTo(world, one.freight, place) : 0
    if (freight === undefined) errorMsg = `${one.goodsName}不支持配送到该地区`
    return { ...row, retailPrice: price, freight: sum((freight ?? 0) * pieces), pieces }
  })
  return {
    goodsList: rows, errorMsg,
    totalPrice: sum(...rows.map((row) => row.retailPrice * row.pieces)),
    totalFreight: sum(...rows.map((row) => row.freight)),
    totalPieces: rows.reduce((all, row) => all + row.pieces, 0),
  }
}

export interface InvitedOrder { id: number; hostId: number; name: string; phone: string; amount: number; time: string; orderNos: string[] }
/** what was ordered by members' invitations: whoever ordered owes them the money */
export const invitedOrders = room(() => [] as InvitedOrder[])

/** what somebody has ordered by whose invitation, before they have joined */
const guests = room(() => new Map<number, Map<number, Order[]>>())

const ordersOf = (world: World, { orderNos }: InvitedOrder) => orderNos.map((orderNo) => orders(world).find(orderNo)!)

/** All of it or nothing: whoever is refused orders the rest anew. */
function checkOffers(world: World, wanted: (ReturnType<typeof ordered> & { pieces: number })[]) {
  for (const { offer, one, pieces } of wanted) {
    if (!canOrder(world, goods(world).get(offer.goods))) throw new Refusal('E003', `${one.goodsName}已下架`)
    const limit = limitOf(offer)
    if (limit && pieces > limit) throw new Refusal('E001', `${one.goodsName}限购${limit}件`)
    if ((stockOf(world, one) ?? Infinity) < pieces) throw new Refusal('E003', `${one.goodsName}库存不足`)
  }
  if (wanted.filter(({ offer }) => offer.isBag).length > 1) throw new Refusal('E001', '推荐组合任选其一')
}

/** When enough for a membership was paid for; "" before. */
function earnedTime(world: World, order: InvitedOrder) {
  const paid = ordersOf(world, order).filter((one) => one.payment && one.stage !== 'refunded')
  return sum(...paid.map((one) => one.retailPrice * one.goodsPieces)) >= forMembership ? paid.map((one) => one.payment!.time).sort().at(-1)! : ''
}

/** The order lies with the member who has invited; the money goes from hand to hand. */
export function saveShopOrder(world: World, request: ShopRequest) {
  const { receivingInfo: to, peopleIdEncryption, totalPrice, totalFreight } = request
  const host = openId(world, peopleIdEncryption)
  const now = priceShopOrder(world, request)
  if (!now.goodsList.length) throw new Refusal('E001', '请选择需要购买的商品')
  const phone = to.receiverPhone.replace(/\s/g, '')
  const place = placeOf(world, to)
  if (!to.receiverName || !/^1\d{10}$/.test(phone) || !place?.city) throw new Refusal('E001', '收货地址不正确')
  if (now.errorMsg) throw new Refusal('E001', now.errorMsg)
  if (now.totalPrice !== Number(totalPrice) || now.totalFreight !== Number(totalFreight)) throw new Refusal('E003', '商品价格已变动')

  const wanted = now.goodsList.map(({ id, pieces }) => ({ ...ordered(world, id), pieces }))
  checkOffers(world, wanted)
  const made = wanted.map(({ one, price, pieces }) => {
    goods(world).take([one], pieces)
    const address = to.provinceName + to.cityName + to.areaName + to.address
    const line = { address, receiverName: to.receiverName, receiverPhone: phone, goodsPieces: pieces }
    // a distributor reconciles it once the money is there; a shopkeeper has nothing to reconcile
    const made = draft(world, one, line, place, host.peopleId, world.now())
    // among the member's own orders, nothing else tells that somebody else's money is still to come
    const remarks = `通过邀请下单，买家应转账￥${sum(price * pieces, made.freight)}`
    return orders(world).add({ ...made, retailPrice: price, checked: host.level === 3, remarks })
  })
  const all = invitedOrders(world)
  const order: InvitedOrder = { id: all.length + 1, hostId: host.peopleId, name: to.receiverName, phone, amount: sum(now.totalPrice, now.totalFreight), time: stamp(world.now()), orderNos: made.map(({ orderNo }) => orderNo) }
  all.push(order)
  const guest = people(world).byPhone(phone) ?? people(world).newcomer(phone)
  if (now.totalPrice >= forMembership) applications(world).inviteOncePaid(guest.peopleId, host, () => earnedTime(world, order))
  const known = guests(world).get(host.peopleId) ?? new Map<number, Order[]>()
  guests(world).set(host.peopleId, known.set(guest.peopleId, [...(known.get(guest.peopleId) ?? []), ...made]))
}

/** Who came by a member: those who have ordered first, then those who have joined. */
export function inviteesOf(world: World, peopleId: number) {
  // what nobody paid for has lapsed by now
  orders(world).all()
  const waiting = [...(guests(world).get(peopleId) ?? [])].map(([id, made]) =>
    ({ one: people(world).get(id), pieces: piecesOf(made.filter(({ lapsed, stage }) => !lapsed && stage !== 'refunded')) })).filter(({ one }) => !one.level)
  const joined = people(world).referredBy(peopleId).filter((one) => one.level).map((one) => ({ one, pieces: 0 }))
  return [...waiting, ...joined].map(({ one, pieces }) => ({
    peopleId: one.peopleId, nickname: one.nickName, headImgUrl: one.headImageUrl, status: one.level ? 1 : 0, timeBegin: one.applyTime || null, pieces,
  }))
}
