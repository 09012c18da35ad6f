import type { LogisticsTemplate as LogisticsForm, ShippingTemplate as ShippingForm } from '../../../src/goods/freight/api'
import { room, type World } from '..'
import { regions } from '../regions'
import type { Sent } from '../../../src/core/values/record'
import { cut, freightRules, freights } from './freight'

/** Freight by pieces, as merchants keep it; goods name the one that prices them. */
export interface ShippingTemplate extends Omit<Sent<ShippingForm> & object, 'id' | 'templateName'> {
  id: number
  templateName: string
  /** what the import page counts with */
  freight: string
}

function template(world: World, id: number, templateName: string, freight: keyof typeof freights): ShippingTemplate {
  const { zones, excluded } = freights[freight]
  const codes = (stems: readonly string[]) => stems.map((stem) => stem.padEnd(6, '0'))
  const names = (stems: readonly string[]) => codes(stems).map((code) => regions(world).find(code)?.regionName).join()
  return {
    id, templateName, freight,
    defaultBasePieces: 1, defaultBaseCost: 0, defaultAddPieces: 1, defaultAddCost: 0,
    unreachableRegion: names(excluded), unreachableRegionCode: codes(excluded).join(),
    shippingTemplateRegions: zones.map(({ fee, provinces }) => ({
      specialRegion: names(provinces), specialRegionCode: codes(provinces).join(),
      regionBasePieces: 1, regionBaseCost: fee, regionAddPieces: 1, regionAddCost: fee,
    })),
  }
}

export const shippingTemplates = room((world): ShippingTemplate[] => [
  template(world, 31, '全国包邮', 'free'),
  template(world, 32, '冷链生鲜', 'cold'),
  template(world, 33, '瓜类重货', 'heavy'),
])

/** From now on, goods with this template cost what it says. */
export function priceBy(world: World, template: ShippingTemplate) {
  template.freight ??= `template ${template.id}`
  const zone = (fee: unknown, provinces: string[]) => ({ title: `加收${Number(fee)}元/件`, fee: Number(fee), provinces })
  const own = (template.shippingTemplateRegions ?? []).map((row) => zone(row?.regionAddCost, cut(String(row?.specialRegionCode))))
  freightRules(world).set(template.freight, {
    zones: [...own, ...(Number(template.defaultAddCost) ? [zone(template.defaultAddCost, [''])] : [])],
    excluded: cut(String(template.unreachableRegionCode ?? '')),
    remarks: '',
  })
}

export interface LogisticsTemplate extends Omit<Sent<LogisticsForm> & object, 'id' | 'logisticsName'> {
  id: number
  logisticsName: string
}

/** Freight by lorry; the last band of each group has no end. */
export const logisticsTemplates = room((): LogisticsTemplate[] => [
  {
    id: 41, logisticsName: '整车直送', minPieces: 10,
    logisticsTemplateRegions: [
      ['浙江省,江苏省,上海市', '330000,320000,310000', 6, 5, 4],
      ['山东省,安徽省', '370000,340000', 8, 7, 5.5],
    ].map(([logisticsSpecialRegion, logisticsSpecialRegionCode, ...costs]) => ({
      logisticsSpecialRegion, logisticsSpecialRegionCode,
      logisticsTemplateCosts: costs.map((perCost, i) => ({ begPieces: [10, 51, 201][i], endPieces: [50, 200, -1][i], perCost })),
    })),
  },
])
