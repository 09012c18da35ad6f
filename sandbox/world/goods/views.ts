import type { World } from '..'
import { monthAndDay } from '../calendar'
import { starsOffered } from '../money/ledger'
import { people } from '../people'
import { suppliers } from './categories'
import { goods, priceFor } from '.'
import { serviceScope } from './freight'
import type { Goods } from './record'

/** Until its sale begins, a goods has what may be ordered ahead; one of several specs, the sum of what can be had; a group takes a piece of each of its parts. */
export function stockOf(world: World, one: Goods): number | null {
  if (one.parts.length) {
    const leftOf = (part: Goods) => (part === one || (part.showFlag && part.saleFlag) ? goods(world).left(part) ?? Infinity : 0)
    const least = Math.min(...[one, ...one.parts.map(goods(world).get)].map(leftOf))
    return Number.isFinite(least) ? least : null
  }
  if (goods(world).isPresale(one) || one.goodsType !== 2) return goods(world).left(one)
  const specs = goods(world).specs(one.id).filter((spec) => spec.saleFlag)
  return specs.some((spec) => spec.stock === null) ? null : specs.reduce((sum, spec) => sum + (spec.stock ?? 0), 0)
}

const saleStart = (world: World, one: Goods) =>
  one.estimatedShelfTime && (!one.saleFlag || goods(world).isPresale(one))
    ? monthAndDay(one.estimatedShelfTime) + one.estimatedShelfTime.slice(10, 16)
    : null

/** Of a goods in several specs, the one whose price it bears in lists: the cheapest that can be had. */
const priced = (world: World, one: Goods) =>
  goods(world).specs(one.id).filter((spec) => spec.saleFlag && spec.stock !== 0).sort((a, b) => a.retailPrice - b.retailPrice)[0] ?? one

/** A row of the feed, of searches, floors and hot goods, as this member sees it (0: a visitor). */
export function goodsRow(world: World, one: Goods, peopleId: number) {
  const viewer = people(world).find(peopleId)
  const { id, goodsType, goodsTypeNew, goodsName, goodsImageUrl, goodsExplosivesImageUrl, whiteBackgroundImageUrl } = one
  const saleFlag = one.saleFlag
  const offer = priced(world, one)
  const { retailPrice } = offer
  const { showFlag, logisticsLeastPieces, recommendedCopywriter, giveLoves, cornerMarkCopywriter } = one
  return {
    id, goodsType, goodsTypeNew, goodsName, goodsImageUrl, goodsExplosivesImageUrl, whiteBackgroundImageUrl,
    retailPrice, saleFlag, showFlag, logisticsLeastPieces, recommendedCopywriter, giveLoves, cornerMarkCopywriter,
    standardGoodsId: id,
    specificationName: one.goodsSpecifications,
    // staff don't buy: no price is theirs
    levelPrice: viewer?.level && viewer.level > 1 ? priceFor(offer, viewer.level) : null,
    stock: stockOf(world, one),
    preSaleTimeByFormat: saleStart(world, one),
    replenishmentDate: one.replenishmentDate && monthAndDay(one.replenishmentDate),
    starsDeduction: one.deductionPercentage > 0,
    vmInternationalGoodsFlag: one.vmInternationalGoodsFlag,
    saleNotice: Number(goods(world).isReminded(peopleId, id, 1)),
    replenishmentNotice: Number(goods(world).isReminded(peopleId, id, 2)),
  }
}

/** One goods or spec in full: prices, sale state, stock and panels of the import page and the goods page. */
export function goodsInFull(world: World, one: Goods, peopleId: number) {
  const row = goodsRow(world, one, peopleId)
  const level = people(world).find(peopleId)?.level
  const offer = priced(world, one)
  const { goodsSpecifications, invalidDuration, placeLeastPieces, placeIncrType, preStock, goodsCategorySpecId } = one
  const { goodsOrigin, goodsPacking, goodsExp, goodsIntroduce, countNum, shareNum, afterSaleTimeLimit, afterSaleWtjTimeLimit } = one
  const { supportExpress, goodsDelivery, presaleInstructions, aftersaleInstructions } = one
  return {
    ...row,
    goodsSpecifications, invalidDuration, placeLeastPieces, placeIncrType, preStock, goodsCategorySpecId,
    goodsOrigin, goodsPacking, goodsExp, goodsIntroduce, countNum, shareNum, afterSaleTimeLimit, afterSaleWtjTimeLimit,
    supportExpress, goodsDelivery, presaleInstructions, aftersaleInstructions,
    logisticsIncrType: one.form.logisticsIncrType ?? null,
    goodsId: one.id,
    mainGoodsId: goodsCategorySpecId ?? one.id,
    goodsCategorySpecAlias: one.goodsCategorySpecAlias,
    combinationId: one.goodsType === 4 ? one.id : null,
    agentPrice: level ? priceFor(offer, level) : null,
    specialAgentPrice: offer.specialAgentPrice,
    starNum: starsOffered(world, peopleId, one, row.levelPrice ?? 0),
    replenishmentDateByDetail: row.replenishmentDate,
    weekDay: one.goodsTypeNew ? 1 : null,
    supplierNames: suppliers.find((supplier) => supplier.supplierId === one.supplierId)?.supplierName ?? '',
    serviceScopeNew: serviceScope(world, one.freight),
  }
}
