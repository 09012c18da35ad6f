import { type World } from '..'
import { goods } from '../goods'
import { sum, yuan } from '../money/amounts'
import { piecesOf } from '../orders/groups'
import { amountsOf, type SalesLine } from '.'

/** One metric of some lines, as whoever has this role in them sees it: pieces, yuan or percent. */
export function figureOf(lines: SalesLine[], item: string, role: number): number {
  const refunded = lines.filter((one) => one.refunded)
  const claimed = lines.filter((one) => one.claims)
  const receivable = (some: SalesLine[]) => sum(...some.map((one) => amountsOf(one, role).receivable))
  const rate = (some: SalesLine[]) => yuan((100 * piecesOf(some)) / (piecesOf(lines) || 1))
  const metrics: Record<string, () => number> = {
    1: () => piecesOf(lines),
    2: () => piecesOf(refunded),
    3: () => piecesOf(claimed),
    4: () => receivable(lines),
    5: () => receivable(refunded),
    6: () => sum(...claimed.map((one) => one.claimed)),
    7: () => billOf(lines, role).profit,
    8: () => rate(refunded),
    9: () => rate(claimed),
  }
  return (metrics[item] ?? (() => 0))()
}

/** What a member got and paid for what they sold, for what was refunded, and for what was claimed. The freight is passed on. */
export function billOf(lines: SalesLine[], role: number) {
  // whoever pays at the cashier has reward, coupon and Velstar taken off there
  const expenses = (one: SalesLine) => (one.payerId === role ? Math.max(0, sum(one.paid, -one.freight)) : amountsOf(one, role).cost)
  const group = (some: SalesLine[], amounts: (one: SalesLine) => [income: number, expenses: number]) => {
    const [income, spent] = [0, 1].map((i) => sum(...some.map((one) => amounts(one)[i]!)))
    return { count: some.length, goodsPieces: piecesOf(some), income: income!, expenses: spent!, total: sum(income!, -spent!) }
  }
  const payOrder = group(lines, (one) => [amountsOf(one, role).receivable, expenses(one)])
  const refundOrder = group(lines.filter((one) => one.refunded), (one) => [expenses(one), amountsOf(one, role).receivable])
  // what comes back for a claim is passed on to the buyer
  const afterSale = group(lines.filter((one) => one.claims), (one) => [one.claimed, one.claimed])
  return { profit: sum(payOrder.total, refundOrder.total, afterSale.total), payOrder, refundOrder, afterSale }
}

export const ofCategory = (world: World, first = '', second = '') => ({ goodsId, goodsCategoryId }: SalesLine) =>
  (!first || goodsCategoryId === Number(first)) && (!second || goods(world).get(goodsId).subCategoryId === Number(second))
