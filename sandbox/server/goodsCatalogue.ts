import type { InnerGoods, ListedGoods, ManagedGoods } from '../../src/goods/catalogue/api'
import type { CategoryPage } from '../../src/goods/catalogue/categories/api'
import type { Subordinate } from '../../src/goods/catalogue/lower/api'
import { room, type World } from '../world'
import { dayOf } from '../world/calendar'
import { firstLevels, goods, membersOf, specialGoods, stockOf, type Category, type Goods } from '../world/goods'
import { allSold } from '../world/orders/inShops'
import { olderOrders } from '../world/orders/older'
import { orders } from '../world/orders/store'
import { people } from '../world/people'
import { standing } from '../world/people/standing'
import { staffOnly } from './goodsForm'
import type { Sent } from '../../src/core/values/record'
import { page, Refusal, type Answer, type Answers, type Ask } from './answer'

/** Pieces of each goods that everybody has sold, as long as that is known; counted anew once there are other orders or days. */
const soldByGoods = room((world) => {
  const older = olderOrders(world).purchases()
  let [asOf, found] = ['', new Map<number, number>()]
  return () => {
    const now = `${dayOf(world.now())} ${orders(world).all().length}`
    if (now !== asOf) {
      [asOf, found] = [now, new Map()]
      for (const { goodsId, goodsPieces } of [...older, ...allSold(world).filter((one) => one.payment)]) found.set(goodsId, (found.get(goodsId) ?? 0) + goodsPieces)
    }
    return found
  }
})
const sold = (world: World, { id }: Goods) =>
  orders(world).all().reduce((sum, one) => sum + (one.payment && one.combinationId === id ? one.goodsPieces : 0), soldByGoods(world)().get(id) ?? 0)

const managed = (world: World, one: Goods): Sent<ManagedGoods> => {
  const { id, goodsName, goodsImageUrl, goodsType, goodsTypeNew, showFlag, goodsCategorySpecId } = one
  return { id, goodsName, goodsImageUrl, goodsType, goodsTypeNew, showFlag, saleFlag: one.saleFlag, stock: stockOf(world, one), goodsCategorySpecId, sales: sold(world, one) }
}
const inner: Answer = ({ world, query }): Sent<InnerGoods> => {
  const one = goods(world).get(query.id)
  const { goodsName, goodsImageUrl, showFlag, saleFlag } = one
  return { ...{ id: one.id, goodsImageUrl, showFlag, saleFlag }, goodsName, innerGoods: membersOf(world, one).map((each) => managed(world, each)) }
}

/** Changes one goods that the staff name by its id. */
const change = (work: (world: World, one: Goods) => void): Answer => (ask) => {
  staffOnly(ask)
  work(ask.world, goods(ask.world).get((ask.body as { id: number }).id))
}

function saveCategory(ask: Ask, stored?: Category) {
  staffOnly(ask)
  const { pid, name } = ask.body as { pid: string; name: string }
  const levels = firstLevels(ask.world)
  const parent = levels.find(({ id }) => id === Number(pid))
  if (!parent) throw new Refusal('E002', '商品类别不存在')
  for (const one of levels) one.subs = one.subs.filter((sub) => sub !== stored)
  const newest = Math.max(...levels.flatMap(({ subs }) => subs.map(({ id }) => id)))
  parent.subs.push({ id: stored?.id ?? newest + 1, name })
  for (const one of goods(ask.world).all()) if (stored && one.subCategoryId === stored.id) one.goodsCategoryId = parent.id
}
const categoryOf = (world: World, id: unknown) => {
  const parent = firstLevels(world).find(({ subs }) => subs.some((sub) => sub.id === Number(id)))
  const category = parent?.subs.find((sub) => sub.id === Number(id))
  if (!parent || !category) throw new Refusal('E001', '类别不存在')
  return { parent, category }
}

/** The merchants' lists: what is sold, in which categories, and who may see it. */
export const goodsCatalogue: Answers = {
  'GET /api/goods/managerList': ({ world, query }) => {
    const found = goods(world).all().filter((one) =>
      one.saleFlag === Number(query.saleFlag) && !one.goodsCategorySpecId && one.goodsName.includes(query.keyword?.trim() ?? '') &&
      (!query.goodsCategoryId || one.goodsCategoryId === Number(query.goodsCategoryId)))
    return { rows: page(found, query).map((one) => managed(world, one)), total: found.length }
  },
  'GET /api/goods/getManagerGoodsSpec': inner,
  // the form of a group names its kind and gets the whole record
  'GET /api/goods/inner': (ask) => (ask.query.goodsType ? specialGoods(ask.world, goods(ask.world).get(ask.query.id)) : inner(ask)),
  'POST /api/goods/hide': change((_world, one) => void (one.showFlag = 0)),
  'POST /api/goods/show': change((_world, one) => void (one.showFlag = 1)),
  'POST /api/goods/offSale': change((world, one) => goods(world).sell(one, 0)),
  'POST manage/api/goods/onSale': change((world, one) => goods(world).sell(one, 1)),

  'GET /api/goods/list': ({ world, query }): Sent<ListedGoods>[] =>
    goods(world).listed().filter(({ saleFlag }) => saleFlag === Number(query.saleFlag))
      .map((one) => ({ id: one.id, goodsName: one.goodsName, goodsImageUrl: one.goodsImageUrl, stock: stockOf(world, one) })),
  'GET /api/goods/listAllSaleGoods': ({ world }) => goods(world).listed().filter(({ saleFlag }) => saleFlag).map(({ id, goodsName }) => ({ id, goodsName })),

  'GET /api/goods/goodsCategoryList': ({ world, query }): Sent<CategoryPage> => {
    const levels = firstLevels(world)
    const below = levels.filter(({ id }) => !query.pid || id === Number(query.pid)).flatMap(({ id, subs }) => subs.map((sub) => ({ ...sub, pid: id })))
    const found = (query.level === '2' ? below : levels.map(({ id, name }) => ({ id, name, pid: 0 }))).filter(({ name }) => name.includes(query.name ?? ''))
    return { data: query.pageNo ? page(found, query) : found, total: found.length }
  },
  'GET /api/goods/goodsCategory': ({ world, query }) => {
    const { parent, category } = categoryOf(world, query.id)
    return { ...category, pid: parent.id }
  },
  'POST /api/goods/addGoodsCategory': (ask) => saveCategory(ask),
  'POST /api/goods/updateGoodsCategory': (ask) => saveCategory(ask, categoryOf(ask.world, (ask.body as { id: string }).id).category),

  'GET /api/user/lowerListUse': ({ world, peopleId, query }): Sent<Subordinate>[] => {
    const word = query.keyword ?? ''
    const found = people(world).below(peopleId).filter((one) => !one.subId && (one.nickName.includes(word) || String(one.peopleId).includes(word)))
    const after = query.lastId ? found.findIndex((one) => String(one.peopleId) === query.lastId) + 1 : 0
    return found.slice(after, after + 20).map((one) => ({ nickName: one.nickName, peopleId: one.peopleId, useFlag: standing(world).unseen.has(one.peopleId) ? '0' : '1' }))
  },
}
