import { Refusal } from '../../server/answer'
import type { World } from '..'
import { suppliers } from './categories'
import { goods } from '.'
import { categoriesOf, merchantGoods, type SentGoods } from './merchant'
import { goods as made, type Goods } from './record'

interface SentMember {
  id: number | string
  goodsCategorySpecAlias?: string
  goodsCategorySpecInnerSort?: string
}

const sortOf = (one: Goods) => Number(one.form.goodsCategorySpecInnerSort ?? 0)
export const membersOf = (world: World, one: Goods): Goods[] =>
  one.goodsType === 4 ? one.parts.map(goods(world).get) : goods(world).specs(one.id).sort((a, b) => sortOf(a) - sortOf(b))

const supplierOf = ({ supplierId }: Goods) => suppliers.find((one) => one.supplierId === supplierId)?.supplierName ?? ''
const abbreviation = ({ goodsName, form }: Goods) => (form.goodsAbbreviation as string | undefined) ?? goodsName.split(' ')[0]

/** A goods made of others, as its form reads it. */
export const specialGoods = (world: World, one: Goods) => ({
  ...merchantGoods(world, one),
  innerGoods: membersOf(world, one).map((member) => ({
    id: member.id, goodsName: member.goodsName, goodsAbbreviation: abbreviation(member), supplierNames: supplierOf(member), stock: member.stock,
    goodsCategorySpecAlias: member.goodsCategorySpecAlias, goodsCategorySpecInnerSort: sortOf(member),
  })),
})

/** Standard goods, of which others can be made. */
export const standardGoods = (world: World) =>
  goods(world).all().filter(({ goodsType, goodsTypeNew }) => goodsType === 1 && !goodsTypeNew).map((one) =>
    ({ id: one.id, goodsName: one.goodsName, goodsAbbreviation: abbreviation(one), supplierName: supplierOf(one), stock: one.stock }))

/** Stores what the forms of specs and groups send; prices are those of what is in it. */
export function saveSpecialGoods(world: World, sent: SentGoods) {
  const all = goods(world)
  const members = (sent.innerGoods ?? []) as SentMember[]
  const found = members.map(({ id }) => all.get(id))
  if (!sent.goodsName || !sent.goodsImageUrl) throw new Refusal('E002', '商品名称和图片不能为空')
  const categories = categoriesOf(world, sent)

  const goodsType = Number(sent.goodsType) as 2 | 4
  const priced = goodsType === 4 ? found : found.slice(0, 1)
  const price = (key: 'retailPrice' | 'specialAgentPrice' | 'exclusiveAgentPrice') => priced.reduce((sum, one) => sum + Math.round(one[key] * 100), 0) / 100
  const one = sent.id ? all.get(sent.id as number)
    : made(all.nextId(), String(sent.goodsName), [0, 0, 0], goodsType === 4 ? 100 : null, categories.goodsCategoryId, { saleFlag: 0, goodsType })
  Object.assign(one, {
    goodsName: String(sent.goodsName), goodsImageUrl: String(sent.goodsImageUrl),
    goodsExplosivesImageUrl: String(sent.goodsExplosivesImageUrl ?? one.goodsExplosivesImageUrl),
    ...categories,
    retailPrice: price('retailPrice'), specialAgentPrice: price('specialAgentPrice'), exclusiveAgentPrice: price('exclusiveAgentPrice'),
    parts: goodsType === 4 ? found.map(({ id }) => id) : [],
    form: { ...one.form, goodsSort: sent.goodsSort },
  } satisfies Partial<Goods>)
  all.add(one)
  if (goodsType === 4) return

  for (const former of all.specs(one.id)) former.goodsCategorySpecId = null
  for (const [i, spec] of found.entries()) {
    const { goodsCategorySpecAlias = '', goodsCategorySpecInnerSort } = members[i]!
    Object.assign(spec, { goodsCategorySpecId: one.id, goodsCategorySpecAlias, form: { ...spec.form, goodsCategorySpecInnerSort } })
  }
}
