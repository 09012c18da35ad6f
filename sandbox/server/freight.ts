import { logisticsTemplates, priceBy, scopeOfRules, shippingTemplates, type SentGoods, type ShippingTemplate } from '../world/goods'
import type { World } from '../world'
import { Refusal, said, type Answer, type Answers } from './answer'
import { staffOnly } from './goodsForm'

interface Kept {
  id: number
}
type Shelf = (world: World) => Kept[]

const one = (all: Kept[], id: unknown) => {
  const found = all.find((template) => template.id === Number(id))
  if (!found) throw new Refusal('E001', '模版不存在')
  return found
}
const read = (shelf: Shelf): Answer => ({ world, query }) => one(shelf(world), query.id)

/** Takes a whole template; one without id is new. */
const save = (shelf: Shelf, problem: (sent: SentGoods) => string, then: (world: World, template: Kept) => void = () => {}): Answer => (ask) => {
  staffOnly(ask)
  const all = shelf(ask.world)
  const sent = ask.body as SentGoods
  const wrong = problem(sent)
  if (wrong) throw new Refusal('E002', wrong)
  const template = sent.id ? one(all, sent.id) : { id: Math.max(0, ...all.map(({ id }) => id)) + 1 }
  Object.assign(template, sent, { id: template.id })
  if (!sent.id) all.push(template)
  then(ask.world, template)
  return said('保存成功')
}
const remove = (shelf: Shelf): Answer => (ask) => {
  staffOnly(ask)
  const all = shelf(ask.world)
  all.splice(all.indexOf(one(all, (ask.body as Kept).id)), 1)
  return said('删除成功')
}

const isAmount = (value: unknown) => typeof value === 'number' && value >= 0
function shippingProblem({ templateName, defaultBaseCost, defaultAddCost, shippingTemplateRegions }: SentGoods) {
  if (!templateName) return '模版名称不能为空'
  const rows = (shippingTemplateRegions ?? []) as { specialRegionCode: string; regionBaseCost: unknown; regionAddCost: unknown }[]
  if (!rows.every((row) => row.specialRegionCode)) return '指定区域不能为空'
  return [defaultBaseCost, defaultAddCost, ...rows.flatMap((row) => [row.regionBaseCost, row.regionAddCost])].every(isAmount) ? '' : '运费不正确'
}
function logisticsProblem({ logisticsName, logisticsTemplateRegions }: SentGoods) {
  if (!logisticsName) return '模版名称不能为空'
  const groups = (logisticsTemplateRegions ?? []) as { logisticsTemplateCosts: { begPieces: number; endPieces: number }[] }[]
  const isWhole = groups.length && groups.every(({ logisticsTemplateCosts: bands }) =>
    bands.every(({ endPieces }, i) => (i === bands.length - 1 ? endPieces === -1 : endPieces + 1 === bands[i + 1]!.begPieces)))
  return isWhole ? '' : '件数区间不连续'
}

interface Rules {
  areaCode: string
  areaRemark: string
  addCost: string
  postageSubsidiesList: Rules[]
}

/** Freight templates, and how a goods' own freight rules would read. */
export const freightCalls: Answers = {
  'GET /api/shippingTemplate/list': ({ world }) => shippingTemplates(world),
  'GET /api/shippingTemplate/get': read(shippingTemplates),
  'POST /api/shippingTemplate/save': save(shippingTemplates, shippingProblem, (world, template) => priceBy(world, template as ShippingTemplate)),
  'POST /api/shippingTemplate/delete': remove(shippingTemplates),

  'GET /api/logisticsTemplate/list': ({ world }) => logisticsTemplates(world),
  'GET /api/logisticsTemplate/get': read(logisticsTemplates),
  'POST /api/logisticsTemplate/save': save(logisticsTemplates, logisticsProblem),
  'POST /api/logisticsTemplate/delete': remove(logisticsTemplates),

  'POST /api/goods/previewExpress': ({ world, body }) => {
    const { areaCode, areaRemark, postageSubsidiesList } = body as Rules
    return {
      serviceScopeNew: scopeOfRules(world, { codes: areaCode, remarks: areaRemark },
        postageSubsidiesList.filter((row) => row.areaCode).map((row) => ({ codes: row.areaCode, fee: row.addCost }))),
    }
  },
}
