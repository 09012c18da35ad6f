import { goods, merchantGoods, saveMerchantGoods, saveSpecialGoods, shippingTemplates, specialGoods, standardGoods, suppliers, type SentGoods } from '../world/goods'
import { people } from '../world/people'
import { Refusal, said, type Answer, type Answers, type Ask } from './answer'

/** The platform's staff keep the goods that everybody sells. */
export function staffOnly({ world, peopleId }: Ask) {
  if (people(world).get(peopleId).level !== 1) throw new Refusal('E005', '没有权限')
}

const record: Answer = ({ world, query }) => (query.goodsType === '2' ? specialGoods : merchantGoods)(world, goods(world).get(query.id))

/** New goods go to the main server, changed ones to the order side; those made of others always to the main server. */
const save = (stored: boolean): Answer => (ask) => {
  staffOnly(ask)
  const sent = ask.body as SentGoods
  if (!stored && ['2', '4'].includes(String(sent.goodsType))) {
    saveSpecialGoods(ask.world, sent)
    return said('保存成功')
  }
  if (Boolean(sent.id) !== stored) throw new Refusal('E002', stored ? '缺少商品ID' : '商品已存在')
  saveMerchantGoods(ask.world, sent)
  return said('保存成功')
}

const flagged = ['最便宜', '包治']

/** What the merchants' goods forms ask for and send. */
export const goodsForm: Answers = {
  'GET /api/goods/getNew': record,
  'GET /api/goods/get': record,
  'POST /api/goods/save': save(false),
  'POST manage/api/goods/save': save(true),
  'POST /api/goods/moderation': ({ body }) =>
    Object.entries(body as object).flatMap(([field, value]) => {
      const keywords = typeof value === 'string' ? flagged.filter((word) => value.includes(word)) : []
      return keywords.length ? [{ field, suggestion: '建议修改', labels: ['广告法'], keywords }] : []
    }),

  'GET /api/goods/findStdList': ({ world }) => standardGoods(world).map(({ id, goodsName }) => ({ id, goodsName })),
  'GET /api/goods/stdList': ({ world }) => standardGoods(world),
  'GET /api/goods/getSuppliers': () => suppliers,
  'GET /api/shippingTemplate/selectList': ({ world }) => shippingTemplates(world).map(({ id, templateName }) => ({ id, templateName })),
  'GET /api/topic/list': () => ['今日必抢', '产地直发', '送礼佳选'].map((topicName, i) => ({ id: 51 + i, topicName })),
  'GET /api/label/list': () => ['热销', '推荐', '新品'].map((labelName, i) => ({ id: 61 + i, labelName })),
}
