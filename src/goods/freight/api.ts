import { $http, tryAgain } from '@/core/servers/http'
import { count, id, list, record, text, type Id } from '@/core/values/record'
import { toScope, type Scope } from '@/import'
import { stored } from '../api'
import { forForm } from '@/core/values/asItCame'

/** A rate of its own for some regions: their names and codes, each joined by ",". */
export type RegionRate = ReturnType<typeof toRegionRate>
const toRegionRate = record({
  specialRegion: text, specialRegionCode: text,
  /** so much up to the first pieces, and so much for each further step of pieces; as typed */
  regionBasePieces: text, regionBaseCost: text, regionAddPieces: text, regionAddCost: text,
})

/** Freight by pieces, which goods name by its id. */
export type ShippingTemplate = ReturnType<typeof toTemplate> & {
  /** what the region picker was opened for: 0 the regions without delivery, else the row, from 1 */
  templIndex?: number
}
const toTemplate = forForm(record({
  id, templateName: text, unreachableRegion: text, unreachableRegionCode: text,
  defaultBasePieces: text, defaultBaseCost: text, defaultAddPieces: text, defaultAddCost: text,
  shippingTemplateRegions: (rows: RegionRate[] | null) => list(rows, toRegionRate),
}))

export const newRegionRate = () => toRegionRate({} as RegionRate)
export const newShippingTemplate = (): ShippingTemplate => ({ ...toTemplate({} as ShippingTemplate), shippingTemplateRegions: [newRegionRate()] })

/** The price of a piece for a number of pieces; `endPieces` is -1 for "and more". */
export type Band = ReturnType<typeof toBand>
/** What a piece costs in some provinces, the more pieces the less. */
export type ProvinceGroup = ReturnType<typeof toGroup>
export type LogisticsTemplate = ReturnType<typeof toLogisticsTemplate>

const toBand = record({ begPieces: count, endPieces: count, perCost: text })
const toGroup = record({
  logisticsSpecialRegion: text, logisticsSpecialRegionCode: text,
  logisticsTemplateCosts: (bands: Band[] | null) => list(bands, toBand),
})
const toLogisticsTemplate = forForm(record({
  id, logisticsName: text,
  /** the least number of pieces that is delivered */
  minPieces: text,
  logisticsTemplateRegions: (groups: ProvinceGroup[] | null) => list(groups, toGroup),
}))

/** Each resolves to what the server says about it. */
async function save(path: string, template: object) {
  const { message, msg } = await $http.post(path, template, { unanswered: tryAgain })
  return message || msg || '保存成功'
}
async function remove(path: string, id: Id) {
  const { message, msg } = await $http.post(path, { id }, { unanswered: tryAgain })
  return message || msg || '删除成功'
}

export const listShippingTemplates = async () => list((await $http.get<ShippingTemplate[] | null>('/api/shippingTemplate/list')).data, toTemplate)
export const readShippingTemplate = async (id: Id): Promise<ShippingTemplate> =>
  toTemplate(stored((await $http.get<ShippingTemplate | null>('/api/shippingTemplate/get', { params: { id } })).data, id))
export const saveShippingTemplate = (template: object) => save('/api/shippingTemplate/save', template)
export const deleteShippingTemplate = (id: Id) => remove('/api/shippingTemplate/delete', id)

export const listLogisticsTemplates = async () => list((await $http.get<LogisticsTemplate[] | null>('/api/logisticsTemplate/list')).data, toLogisticsTemplate)
export const readLogisticsTemplate = async (id: Id) =>
  toLogisticsTemplate(stored((await $http.get<LogisticsTemplate | null>('/api/logisticsTemplate/get', { params: { id } })).data, id))
export const saveLogisticsTemplate = (template: object) => save('/api/logisticsTemplate/save', template)
export const deleteLogisticsTemplate = (id: Id) => remove('/api/logisticsTemplate/delete', id)

/** Regions where a piece costs more: whole paths to read, all names in them, and codes, each joined by ",". */
export type Surcharge = ReturnType<typeof toSurcharge> & {
  /** the server's own; gone once other regions are chosen */
  postageSubsidiesList?: unknown[]
}
const toSurcharge = record({
  specialRegion: text, specialRegionDetail: text, specialRegionCode: text, regionAddCost: text, regionBaseCost: text,
  regionBasePieces: text, regionAddPieces: text, regionRemarks: text,
})

/** Freight rules of one goods, kept like a template. */
export type GoodsFreight = ReturnType<typeof toGoodsFreight> & Pick<ShippingTemplate, 'templIndex'> & { notSendArea?: unknown[] }
const toGoodsFreight = record({
  id, goodsId: id, templateName: text,
  /** the rules in words */
  serviceScope: text,
  unreachableRegion: text, unreachableRegionDetail: text, unreachableRegionCode: text,
  unRemarks: text, setUpdateDate: () => '', shippingTemplateRegions: (rows: Surcharge[] | null): Surcharge[] => list(rows, toSurcharge),
})
export const newSurcharge = (): Surcharge => toSurcharge({ regionBasePieces: '1', regionAddPieces: '1' } as Surcharge)
export const newGoodsFreight = (): GoodsFreight => toGoodsFreight({
  defaultBasePieces: 1, defaultBaseCost: 0, defaultAddPieces: 1, defaultAddCost: 0, notSendArea: [],
  shippingTemplateRegions: [{ ...newSurcharge(), postageSubsidiesList: [] }],
} as unknown as GoodsFreight)

export const readGoodsFreight = async (templateId: Id) =>
  toGoodsFreight(stored((await $http.get<GoodsFreight | null>('/api/shippingTemplate/get', { params: { id: templateId } })).data, templateId))

/** Where the goods would be sent, and for how much more, by the rules as they stand. */
export async function previewScope({ unreachableRegionCode, unRemarks, shippingTemplateRegions }: GoodsFreight): Promise<Scope> {
  const { data } = await $http.post<{ serviceScopeNew: Scope | null } | null>('api/goods/previewExpress', {
    areaCode: unreachableRegionCode,
    areaRemark: unRemarks,
    addCost: '',
    postageSubsidiesList: shippingTemplateRegions.map((row) =>
      ({ areaCode: row.specialRegionCode, areaRemark: row.regionRemarks, addCost: row.regionAddCost })),
  }, { unanswered: tryAgain })
  return toScope(data?.serviceScopeNew ?? {} as Scope)
}
