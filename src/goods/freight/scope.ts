import type { GoodsFreight } from './api'
import { splitNames } from './regionNames'

/** A region that stands in two places; a whole province or city also repeats each of its parts. */
function repeatedRegion({ unreachableRegion, shippingTemplateRegions }: GoodsFreight) {
  const paths = [unreachableRegion, ...shippingTemplateRegions.map((row) => row.specialRegion)].flatMap(splitNames).sort()
  return paths.find((path, i) => paths[i + 1]?.startsWith(path))
}

/** What has to be put right first; "" when the rules can be set. */
export function freightProblem(freight: GoodsFreight): string {
  if (!freight.unreachableRegion) return '请选择不发地区'
  for (const { specialRegion, regionAddCost } of freight.shippingTemplateRegions) {
    if (!specialRegion) return '请选择补邮地区'
    if (!regionAddCost) return '请填写补邮地区的单件运费'
    if (!/^\d+(\.\d+)?$/.test(regionAddCost) || Number(regionAddCost) === 0) return '补邮地区的单件运费必须为大于0的整数'
  }
  const repeated = repeatedRegion(freight)
  return repeated ? `所选地区${repeated}重复` : ''
}

const remark = (text: string) => (text ? `（${text.replace(/[\r\n]/g, '')}）` : '')

/** The rules in words, as buyers read them. */
export const scopeText = ({ unreachableRegion, unRemarks, shippingTemplateRegions }: GoodsFreight) => [
  `不发地区：${unreachableRegion}${remark(unRemarks)}`,
  ...shippingTemplateRegions.map((row) => `补邮地区：${row.specialRegion}加${row.regionAddCost}元${remark(row.regionRemarks)}`),
].join('\n')
