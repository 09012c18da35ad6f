import { expect, test } from 'vitest'
import { newRegionRate, newShippingTemplate, type RegionRate, type ShippingTemplate } from './api'
import { templateProblem, templateToSend } from './rates'

const base = { defaultBasePieces: '1', defaultBaseCost: '8', defaultAddPieces: '1', defaultAddCost: '2.50' }
const row = (rate: string, specialRegionCode = '330000'): RegionRate => {
  const [regionBasePieces = '', regionBaseCost = '', regionAddPieces = '', regionAddCost = ''] = rate.split(' ')
  return { ...newRegionRate(), specialRegion: specialRegionCode && '浙江省', specialRegionCode, regionBasePieces, regionBaseCost, regionAddPieces, regionAddCost }
}
const template = (more: Partial<ShippingTemplate> = {}, ...rows: RegionRate[]): ShippingTemplate =>
  ({ ...newShippingTemplate(), templateName: '生鲜', ...base, ...(rows.length && { shippingTemplateRegions: rows }), ...more })

test.each<[string, ShippingTemplate]>([
  ['', template()],
  ['', template({ defaultBaseCost: '0', defaultAddCost: '0' }, row('1 5 1 0'))],
  ['请输入模版名称', template({ templateName: '' })],
  ['请补全默认运费', template({ defaultBasePieces: '1.5' })],
  ['请补全默认运费', template({ defaultBaseCost: '5元' })],
  ['默认运费每增加件数必须为大于0的正整数', { ...newShippingTemplate(), templateName: '生鲜' }],
  ['默认运费每增加件数必须为大于0的正整数', template({ defaultAddPieces: '0' })],
  ['指定区域每增加件数必须为大于0的正整数', template({}, newRegionRate(), row('1 5 0 2'))],
  ['指定区域填写不完整', template({}, row('1'))],
  ['指定区域填写不完整', template({}, row(''))],
  ['指定区域填写不完整', template({}, row('1 5 1 2元'))],
  ['请选择地区', template({}, row('1 5 1 2', ''))],
])('%s', (problem, given) => expect(templateProblem(given)).toBe(problem))

test('rates leave as numbers, rows without anything stay behind', () => {
  const sent = templateToSend(template({}, newRegionRate(), row('2 5 1 0.5')), newShippingTemplate())
  expect(sent).toMatchObject({ defaultBasePieces: 1, defaultBaseCost: 8, defaultAddPieces: 1, defaultAddCost: 2.5 })
  expect(sent.shippingTemplateRegions).toEqual([
    { specialRegion: '浙江省', specialRegionCode: '330000', regionBasePieces: 2, regionBaseCost: 5, regionAddPieces: 1, regionAddCost: 0.5 },
  ])
})
