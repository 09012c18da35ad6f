import { room, type World } from '..'
import { Refusal } from '../../server/answer'
import { freightTo, goods, priceFor, type Goods } from '../goods'
import { people } from '../people'
import { regions } from '../regions'
import { sum } from './amounts'
import { reduce } from './reductions'

export interface CartLine {
  id: number
  peopleId: number
  /** each coupon has a cart of its own */
  userCouponId: number
  goodsId: number
  goodsPieces: number
  checked: boolean
}

/** What members have gathered for their coupons. */
export const couponCarts = room(() => {
  let lines: CartLine[] = []
  let last = 7000
  const of = (peopleId: number) => lines.filter((one) => one.peopleId === peopleId)
  return {
    of,
    get(peopleId: number, id: unknown) {
      const found = of(peopleId).find((one) => one.id === Number(id))
      if (!found) throw new Refusal('E001', '购物车商品不存在')
      return found
    },
    add(one: Omit<CartLine, 'id' | 'checked'>) {
      const same = of(one.peopleId).find((line) => line.userCouponId === one.userCouponId && line.goodsId === one.goodsId)
      if (same) same.goodsPieces += one.goodsPieces
      else lines.push({ ...one, id: ++last, checked: true })
    },
    remove: (gone: CartLine[]) => void (lines = lines.filter((one) => !gone.includes(one))),
  }
})

const rowOf = (world: World, { id, goodsId, goodsPieces, checked }: CartLine) => {
  const { goodsName, goodsImageUrl, stock, retailPrice, exclusiveAgentPrice, specialAgentPrice, giveLoves } = goods(world).get(goodsId)
  return {
    id, goodsName, goodsImageUrl, stock, goodsPieces, checkFlag: checked ? '1' : '0',
    retailPrice, exclusiveAgentPrice, specialAgentPrice, giveLoves,
  }
}

/** The whole cart of a coupon; its amount counts what is ticked, at the member's price. */
export function couponCart(world: World, peopleId: number, userCouponId: unknown) {
  const lines = couponCarts(world).of(peopleId).filter((one) => one.userCouponId === Number(userCouponId))
  const { level } = people(world).get(peopleId)
  const costs = lines.filter((one) => one.checked).map((one) => priceFor(goods(world).get(one.goodsId), level) * one.goodsPieces)
  return { cartList: lines.map((one) => rowOf(world, one)), amount: sum(...costs) }
}

/** 1 taken down, 2 sold out, 4 not sent there; nothing where it can be bought */
function obstacle(world: World, one: Goods, pieces: number, freight: number | undefined) {
  if (!one.saleFlag || !one.showFlag) return 1
  if (one.stock !== null && one.stock < pieces) return 2
  return freight === undefined ? 4 : undefined
}

export interface CartRequest {
  couponCartIds: string[]
  address: string
  userCouponId: number | string
  useCoupon: boolean
  useStars?: boolean
}

/** What ticked rows cost on their way to an address. */
export function priceCart(world: World, peopleId: number, { couponCartIds, address, userCouponId, useCoupon, useStars }: CartRequest) {
  const { level } = people(world).get(peopleId)
  const place = regions(world).locate(address)
  const all = couponCartIds.map((id) => {
    const line = couponCarts(world).get(peopleId, id)
    const one = goods(world).get(line.goodsId)
    const fee = freightTo(world, one.freight, place)
    const freight = sum((fee ?? 0) * line.goodsPieces)
    return { line, one, freight, cost: sum(priceFor(one, level) * line.goodsPieces), goodsStatus: obstacle(world, one, line.goodsPieces, fee) }
  })
  const bought = all.filter((one) => !one.goodsStatus)
  const row = ({ line, freight, goodsStatus }: (typeof all)[number]) => ({ ...rowOf(world, line), goodsAmountShipping: freight, goodsStatus })

  const freightFee = sum(...bought.map((one) => one.freight))
  const { goodsAmount: totalRolePrice, discount: totalDiscount, usable, coupon, couponDiscount, due, starsToUse } =
    reduce(world, peopleId, bought.map(({ one, cost }) => ({ goodsId: one.id, cost })), freightFee, { useCoupon, userCouponId })
  const summary = {
    cartList: bought.map(row),
    unCartList: all.filter((one) => one.goodsStatus).map(row),
    totalRetailPrice: sum(...bought.map(({ one, line }) => one.retailPrice * line.goodsPieces)),
    totalRolePrice, totalDiscount, couponDiscount, starsToUse, freightFee,
    paymentAmount: sum(due, useStars === false ? 0 : -starsToUse),
    totalGoodsPieces: bought.reduce((pieces, { line }) => pieces + line.goodsPieces, 0),
    couponErrorMsg: '', haveAvailableCoupon: usable.length ? '1' : '0', userCouponId: coupon?.id ?? '',
  }
  return { summary, bought, place, usable, couponName: coupon?.couponName ?? '' }
}
