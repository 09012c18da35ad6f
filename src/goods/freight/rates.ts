import { list, number } from '@/core/values/record'
import { asItCame } from '@/core/values/asItCame'
import type { RegionRate, ShippingTemplate } from './api'

type Fields = [basePieces: string, baseCost: string, addPieces: string, addCost: string]

const defaultRate = ({ defaultBasePieces, defaultBaseCost, defaultAddPieces, defaultAddCost }: ShippingTemplate): Fields =>
  [defaultBasePieces, defaultBaseCost, defaultAddPieces, defaultAddCost]
const regionRate = ({ regionBasePieces, regionBaseCost, regionAddPieces, regionAddCost }: RegionRate): Fields =>
  [regionBasePieces, regionBaseCost, regionAddPieces, regionAddCost]

const isAmount = (text: string) => number(text, -1) >= 0
const isComplete = ([basePieces, baseCost, addPieces, addCost]: Fields) =>
  [basePieces, addPieces].every((pieces) => /^\d+$/.test(pieces)) && [baseCost, addCost].every(isAmount)
const isStep = (pieces: string) => /^[1-9]\d*$/.test(pieces)
const isEmpty = (row: RegionRate) => ![...regionRate(row), row.specialRegion, row.specialRegionCode].some(Boolean)

/** What has to be put right first; "" when the template can be saved. */
export function templateProblem(template: ShippingTemplate): string {
  const rate = defaultRate(template)
  const rows = template.shippingTemplateRegions.filter((row) => !isEmpty(row))
  if (!template.templateName) return '请输入模版名称'
  if (rate.some(Boolean) && !isComplete(rate)) return '请补全默认运费'
  if (!isStep(template.defaultAddPieces)) return '默认运费每增加件数必须为大于0的正整数'
  if (rows.some(({ regionAddPieces }) => regionAddPieces && !isStep(regionAddPieces))) return '指定区域每增加件数必须为大于0的正整数'
  for (const row of rows) {
    if (!isComplete(regionRate(row))) return '指定区域填写不完整'
    if (!row.specialRegionCode) return '请选择地区'
  }
  return ''
}

/** The template as the server takes it: numbers, and no rows without anything in them. `loaded` is what the form was opened with. */
export function templateToSend(template: ShippingTemplate, loaded: ShippingTemplate) {
  const kept = asItCame(template, loaded)
  const rows = list(kept.shippingTemplateRegions)
  return {
    ...kept,
    defaultBasePieces: Number(template.defaultBasePieces),
    defaultBaseCost: Number(template.defaultBaseCost),
    defaultAddPieces: Number(template.defaultAddPieces),
    defaultAddCost: Number(template.defaultAddCost),
    shippingTemplateRegions: template.shippingTemplateRegions.flatMap((row, i) => (isEmpty(row) ? [] : [{
      ...rows[i]!,
      regionBasePieces: Number(row.regionBasePieces),
      regionBaseCost: Number(row.regionBaseCost),
      regionAddPieces: Number(row.regionAddPieces),
      regionAddCost: Number(row.regionAddCost),
    }])),
  }
}

function rateText([basePieces, baseCost, addPieces, addCost]: Fields) {
  return addPieces ? `${basePieces}件内${baseCost}元，每增加${addPieces}件，增加运费${addCost}元` : '全国包邮'
}
/** "1件内8元，每增加1件，增加运费3元" */
export const defaultRateText = (template: ShippingTemplate) => rateText(defaultRate(template))
export const regionRateText = (row: RegionRate) => rateText(regionRate(row))
