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

/** What a member got and owed for what they sold, for what was refunded, and for what was claimed. */
export function billOf(lines: SalesLine[], role: number) {
  const group = (some: SalesLine[], amounts: (one: SalesLine) => [income: number, expenses: number]) => {
    const [income, expenses] = [0, 1].map((i) => sum(...some.map((one) => amounts(one)[i]!)))
    return { count: some.length, goodsPieces: piecesOf(some), income: income!, expenses: expenses!, total: sum(income!, -expenses!) }
  }
  const payOrder = group(lines, (one) => [amountsOf(one, role).receivable, amountsOf(one, role).cost])
  const refundOrder = group(lines.filter((one) => one.refunded), (one) => [amountsOf(one, role).cost, amountsOf(one, role).receivable])
  // what comes back for a claim is passed on to the buyer
  const afterSale = group(lines.filter((one) => one.claims), (one) => [one.claimed, one.claimed])
  return { profit: sum(payOrder.total, refundOrder.total, afterSale.total), payOrder, refundOrder, afterSale }
}

export const ofCategory = (world: World, first = '', second = '') => ({ goodsId, goodsCategoryId }: SalesLine) =>
  (!first || goodsCategoryId === Number(first)) && (!second || goods(world).get(goodsId).subCategoryId === Number(second))
