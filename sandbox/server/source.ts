import type { World } from '../world'
import { hoursAfter, stamp } from '../world/calendar'
import { sources, type SourceGoods, type SourceLink } from '../world/sources'
import { page, Refusal, type Answers } from './answer'
import { staffOnly } from './goodsForm'

/** since yesterday */
const isNew = (world: World, { changed }: { changed: string }) => changed > stamp(hoursAfter(world.now(), -24))
const goodsRow = (world: World, one: SourceGoods) => ({
  id: one.id, goodsName: one.goodsName, goodsPicPath: one.goodsImageUrl, goodsCategoryId: one.goodsCategoryId, topFlag: one.topFlag,
  newFlag: isNew(world, one), releaseTime: one.changed,
})

const tagsOf = (world: World, { tagIds }: SourceLink) => sources(world).labels.filter(({ value }) => tagIds.includes(value)).map(({ label }) => label).join('，')

/** The merchants' library of material: everybody reads it, staff keep it. */
export const sourceCalls: Answers = {
  'GET /api/source/goodsCategoryList': ({ world }) => sources(world).categories.map(({ id, name }) => ({ goodsCategoryId: id, goodsCategoryName: name })),
  'GET /api/goods/sourceGoodsCategoryList': ({ world }) => ({ data: sources(world).categories.map(({ id, name }) => ({ id, name })) }),

  'GET /api/source/goodsList': ({ world, query }) => {
    const rows = sources(world).goods.all()
      .filter((one) => one.goodsName.includes(query.keyword ?? '') && (!query.goodsCategoryId || one.goodsCategoryId === Number(query.goodsCategoryId)))
    return { data: page(rows, query).map((one) => goodsRow(world, one)), total: rows.length }
  },
  'GET /api/source/getGoods': ({ world, query }) => {
    const { id, goodsName, goodsCategoryId, goodsImageUrl, topFlag } = sources(world).goods.get(query.id)
    return { id, goodsName, goodsCategoryId, goodsImageUrl, topFlag }
  },
  'POST /api/source/saveGoods': (ask) => {
    staffOnly(ask)
    const { id, goodsName, goodsCategoryId, goodsImageUrl, topFlag } = ask.body as SourceGoods
    const store = sources(ask.world)
    if (!goodsName || goodsName.length > 50 || !goodsImageUrl) throw new Refusal('E002', '商品信息不完整')
    if (!store.categories.some((one) => one.id === Number(goodsCategoryId))) throw new Refusal('E002', '商品类别不存在')
    store.goods.save(id, { goodsName, goodsCategoryId: Number(goodsCategoryId), goodsImageUrl, topFlag: Number(topFlag) as 0 | 1 })
  },
  'POST /api/source/deleteGoods': (ask) => {
    staffOnly(ask)
    const { goods } = sources(ask.world)
    goods.remove(goods.get((ask.body as SourceGoods).id).id)
  },

  'GET /api/sourceLabel/list': ({ world, query }) =>
    sources(world).labels.filter(({ labelType }) => !query.labelType || labelType === Number(query.labelType)).map(({ value, label }) => ({ value: `${value}`, label })),

  'GET /api/source/list': ({ world, query }) => {
    const { links, labels } = sources(world)
    const word = query.keyword ?? query.keywords ?? ''
    const ofType = labels.filter(({ labelType }) => labelType === Number(query.labelType)).map(({ value }) => value)
    const rows = links.all()
      .filter((one) => one.sourceGoodsId === Number(query.sourceGoodsId) && one.sourceTitle.includes(word))
      .filter(({ tagIds }) => (!query.labelType || tagIds.some((tag) => ofType.includes(tag))) && (!query.tagId || tagIds.includes(Number(query.tagId))))
    return page(rows, query).map((one) => ({
      id: one.id, sourceTitle: one.sourceTitle, topFlag: one.topFlag, newFlag: isNew(world, one), updateDate: one.changed.slice(0, 10), tagNames: tagsOf(world, one),
    }))
  },
  'GET /api/source/get': ({ world, query }) => {
    const { links, goods } = sources(world)
    const one = links.get(query.id)
    const { id, sourceTitle, sourceUrl, tagIds, topFlag, sourceGoodsId } = one
    return { id, sourceTitle, sourceUrl, tagIds, tagNames: tagsOf(world, one), topFlag, sourceGoodsId, goodsCategoryId: goods.get(sourceGoodsId).goodsCategoryId }
  },
  'POST /api/source/save': (ask) => {
    staffOnly(ask)
    const { id, sourceTitle, sourceUrl, tagIds, topFlag, sourceGoodsId } = ask.body as SourceLink
    const { links, goods } = sources(ask.world)
    if (!sourceTitle || !/^https?:\/\//i.test(sourceUrl) || !tagIds.length) throw new Refusal('E002', '素材信息不完整')
    links.save(id, { sourceTitle, sourceUrl, tagIds: tagIds.map(Number), topFlag: Number(topFlag) as 0 | 1, sourceGoodsId: goods.get(sourceGoodsId).id })
  },
  'POST /api/source/delete': (ask) => {
    staffOnly(ask)
    const { links } = sources(ask.world)
    links.remove(links.get((ask.body as SourceLink).id).id)
  },
}
