import { dice, room } from '..'
import { buyers, type Buyer } from '../buyers'
import { dayFrom, dayOf, hoursAfter, leftBy, stamp } from '../calendar'
import { freightTo, goods, priceFor } from '../goods'
import { hoursUntil } from '../orders/pastSale'
import { mainDistributor, people } from '../people'
import { regions } from '../regions'
import { buyersOn, purchasesOn, shopShelf } from '../sales/habits'
import { sum, yuan } from './amounts'

/** What a customer has bought in a member's own shop and paid in the mini program: the member gets the profit alone. */
export interface ShopSale {
  orderNo: string
  sellerId: number
  buyer: Buyer
  goodsId: number
  goodsName: string
  goodsPieces: number
  /** yuan that the customer paid for the goods */
  amount: number
  /** and beside them */
  freight: number
  profit: number
  paidTime: string
  sendTime: string
  /** "" unless the customer got the money back */
  refundTime: string
}

/** days from today: one evening the main distributor's customers bought peaches together; one day had nothing but refunds */
const [groupDay, badDay] = [-12, -17]

/** Six weeks of sales, the oldest first; then three months of those who have many. */
export const shopSales = room((world) => {
  const { int, pick } = dice(61)
  const all: ShopSale[] = []
  const numbers = new Map<string, number>()
  /** Each sale is booked by whoever adds it. */
  function sell(sellerId: number, buyer: Buyer, goodsId: number, goodsPieces: number, paid: Date): ShopSale {
    const one = goods(world).get(goodsId)
    const { level } = people(world).get(sellerId)
    const freight = yuan((freightTo(world, one.freight, regions(world).pathTo(buyer.regionCode)) ?? 0) * goodsPieces)
    const sale = {
      orderNo: `M${dayOf(paid).replaceAll('-', '').slice(2)}${8001 + all.length}`, sellerId, buyer,
      goodsId, goodsName: one.goodsName, goodsPieces, amount: sum(one.retailPrice * goodsPieces), freight,
      profit: sum((one.retailPrice - priceFor(one, level)) * goodsPieces), paidTime: stamp(paid), sendTime: stamp(leftBy(paid)), refundTime: '',
    }
    numbers.set(sale.orderNo, all.push(sale) - 1)
    return sale
  }
  const sellers = [mainDistributor, 10000003, 10000004]
  function sellOn(sellerId: number, day: number, count: number) {
    const date = dayOf(dayFrom(world, day))
    const awake = buyersOn(world, sellerId, date)
    // where nobody buys yet, nobody is sold to
    return Array.from({ length: awake.length && count }, (_, i) => {
      const [goodsId, goodsPieces] = [pick(shopShelf), int(1, 2)]
      const paid = dayFrom(world, day, `${8 + Math.floor(i / 2)}:${int(10, 59)}`)
      return sell(sellerId, pick(awake), goodsId, goodsPieces, paid)
    })
  }
  function buyTogether(day: number) {
    const { next } = dice(62)
    const together = buyers(world).of(mainDistributor).filter((_one, i) => i % 5 < 3)
    together.forEach((buyer, i) => sell(mainDistributor, buyer, 1001, 1, hoursAfter(dayFrom(world, day, '19:02'), (i + next()) / 15)))
  }
  /** the rain had stopped the lorries: what was sold then never left, and one after the other was paid back */
  function stopInRain(day: number, sold: ShopSale[]) {
    if (day >= badDay - 3 && day < badDay) sold.forEach((one, i) => (one.refundTime = stamp(hoursAfter(dayFrom(world, badDay, '15:20'), (day - badDay) / 3 + i / (sold.length + 10)))))
  }
  for (let day = -42; day < 0; day++)
    for (const sellerId of sellers) {
      const sold = sellOn(sellerId, day, day === badDay ? 0 : int(1, 3))
      stopInRain(day, sold)
      if (day === groupDay && sellerId === mainDistributor) buyTogether(day)
    }

  /** what those buy on a day who always come to the shop */
  const visitsOn = (day: string) => purchasesOn(world, day, undefined, true).sort((one, other) => one.at.getTime() - other.at.getTime())
    .map(({ sellerId, buyer, goodsId, goodsPieces, at }) => sell(sellerId, buyer, goodsId, goodsPieces, at))
  for (let day = -91; day <= 0; day++) stopInRain(day, visitsOn(dayOf(dayFrom(world, day))))

  return {
    all: () => all,
    /** where it stands among them; -1 for an order of another kind */
    indexOf: (orderNo: string) => numbers.get(orderNo) ?? -1,
    sell,
  }
})

/** Customers order a while before they pay. */
export const orderedAt = ({ paidTime }: Pick<ShopSale, 'paidTime'>) => stamp(hoursAfter(paidTime, -hoursUntil.payment))
/** What they have bought is handed to the warehouse some hours before it leaves. */
export const exportedAt = ({ sendTime }: Pick<ShopSale, 'sendTime'>) => stamp(hoursAfter(sendTime, hoursUntil.export - hoursUntil.departure))
