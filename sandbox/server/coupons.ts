import type { World } from '../world'
import { goods, goodsRow, priceFor, type Goods } from '../world/goods'
import { cartCashier, couponCart, couponCarts, coupons as store, couponsForOrders, payNothing, placeCart, priceCart, type CartOrder, type CartRequest } from '../world/money'
import { people } from '../world/people'
import { page, Refusal, type Ask, type Answers } from './answer'
import { appFields, browserFields } from './paymentFields'

/** Whether a cart takes it: groups, weekly deliveries, what can't be paid for yet and what isn't sold by the piece are ordered in other ways. */
const fillsUp = (world: World, one: Goods, userCouponId: unknown) =>
  one.goodsType !== 4 && !one.goodsTypeNew && !goods(world).isPresale(one) && !one.placeLeastPieces && store(world).allows(userCouponId, one.id)

/** The goods that a coupon allows, as the filters of its page want them. */
function goodsOf({ world, peopleId, query }: Ask) {
  const { keyword, goodsCategoryId, priceStart, priceEnd, sortType } = query
  const { level } = people(world).get(peopleId)
  const price = (one: { id: number }) => priceFor(goods(world).get(one.id), level)
  const found = goods(world).listed({ keyword, goodsCategoryId }).filter((one) =>
    fillsUp(world, one, query.userCouponId) && price(one) >= Number(priceStart || 0) && price(one) <= Number(priceEnd || Infinity))
  const way = { 1: 1, 2: -1 }[Number(sortType)]
  return way ? found.sort((a, b) => way * (price(a) - price(b))) : found
}

const ownLine = ({ world, peopleId, body }: Ask) => couponCarts(world).get(peopleId, (body as { id: unknown }).id)

/** A coupon's record as its holder sees it. */
const held = (world: World, peopleId: number, id: unknown) => {
  const found = store(world).mine(peopleId).find((one) => one.id === Number(id))
  if (!found) throw new Refusal('E001', '优惠券不存在')
  return found
}

/** Coupons: taking, choosing, and filling the cart that each of them has. */
export const coupons: Answers = {
  'GET /api/coupon/canCollect': ({ world, peopleId }) => (people(world).get(peopleId).level ? store(world).offered(peopleId) : []),
  'GET /api/coupon/collectStatus': ({ world, peopleId, query }) => store(world).all(peopleId).filter((one) => one.couponId === Number(query.couponId)),
  'GET /api/coupon/list': ({ world, peopleId, query }) =>
    page(query.status === '1' ? store(world).unused(peopleId) : store(world).mine(peopleId).filter((one) => String(one.usageStatus) === query.status), query),
  'POST /api/coupon/orderCouponList': ({ world, peopleId, body }) => couponsForOrders(world, peopleId, (body as { orderNos: string[] }).orderNos),
  'POST /api/coupon/goodsCouponList': ({ world, peopleId, body }) =>
    priceCart(world, peopleId, { ...(body as CartRequest), useCoupon: false }).usable,

  'GET /api/coupon/userCoupon': ({ world, peopleId, query }) => held(world, peopleId, query.userCouponId),
  'GET /api/coupon/goodsCategoryList': ({ world }) => goods(world).categories(),
  'GET /api/coupon/goodsList': (ask) => page(goodsOf(ask), ask.query).map((one) => goodsRow(ask.world, one, ask.peopleId)),
  'GET /api/coupon/couponCartList': ({ world, peopleId, query }) => couponCart(world, peopleId, query.userCouponId),

  'POST /api/coupon/addToCouponCart': ({ world, peopleId, body }) => {
    const { goodsId, userCouponId, goodsPieces } = body as { goodsId: number; userCouponId: number; goodsPieces: number }
    const one = goods(world).get(goodsId)
    if (one.goodsType === 2) throw new Refusal('E006', '请选择商品规格')
    if (!one.saleFlag || !one.showFlag) throw new Refusal('E006', '商品已下架')
    const { id } = held(world, peopleId, userCouponId)
    if (!fillsUp(world, one, id)) throw new Refusal('E006', '该商品不能用此优惠券凑单')
    const there = couponCarts(world).of(peopleId).find((line) => line.userCouponId === id && line.goodsId === one.id)?.goodsPieces ?? 0
    if (one.stock !== null && one.stock < there + Number(goodsPieces)) throw new Refusal('E003', '库存不足')
    couponCarts(world).add({ peopleId, userCouponId: id, goodsId: one.id, goodsPieces: Number(goodsPieces) })
  },
  'POST /api/coupon/changeCouponCartGoodsPieces': (ask) => {
    const line = ownLine(ask)
    const { stock } = goods(ask.world).get(line.goodsId)
    const more = Number((ask.body as { num: number }).num)
    const pieces = line.goodsPieces + more
    if (pieces < 1) throw new Refusal('E001', '商品数量不能小于1')
    if (more > 0 && stock !== null && pieces > stock) throw new Refusal('E003', '库存不足')
    line.goodsPieces = pieces
  },
  'POST /api/coupon/couponCartCheckFlagChange': (ask) => {
    ownLine(ask).checked = (ask.body as { checkFlag: string }).checkFlag === '1'
  },
  'POST /api/coupon/delCouponCart': (ask) => couponCarts(ask.world).remove([ownLine(ask)]),
  'POST /api/coupon/delAllCouponCart': ({ world, peopleId, body }) => {
    const id = Number((body as { userCouponId: unknown }).userCouponId)
    couponCarts(world).remove(couponCarts(world).of(peopleId).filter((one) => one.userCouponId === id))
  },

  'POST /api/coupon/shoppingCartInfo': ({ world, peopleId, body }) => priceCart(world, peopleId, body as CartRequest).summary,
  'POST /api/coupon/commitOrder': ({ world, peopleId, body }) => {
    const { tradeType, smsCode, ...order } = body as CartOrder & { tradeType: number; smsCode?: string }
    if (tradeType === 15) return payNothing(world, placeCart(world, peopleId, order, 'nothing'), smsCode)
    const placed = placeCart(world, peopleId, order, 'messenger')
    if (tradeType === 1 && !cartCashier(world).onlyApp) return browserFields(placed)
    return people(world).get(peopleId).level === 3 ? browserFields(placed) : appFields(placed)
  },
}
