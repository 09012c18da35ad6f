import { expect, test } from 'vitest'
import { newGoodsFreight, newSurcharge, type GoodsFreight, type Surcharge } from './api'
import { freightProblem, scopeText } from './scope'

const row = (specialRegion: string, regionAddCost = '2.5', regionRemarks = ''): Surcharge => ({ ...newSurcharge(), specialRegion, regionAddCost, regionRemarks })
const freight = (unreachableRegion: string, ...shippingTemplateRegions: Surcharge[]): GoodsFreight =>
  ({ ...newGoodsFreight(), unreachableRegion, unRemarks: '不通\r\n冷链', shippingTemplateRegions })

test.each<[string, GoodsFreight]>([
  ['', freight('西藏自治区')],
  ['', freight('浙江省杭州市', row('浙江省宁波市'))],
  ['请选择不发地区', freight('', row('浙江省'))],
  ['请选择补邮地区', freight('西藏自治区', row(''))],
  ['请填写补邮地区的单件运费', freight('西藏自治区', row('浙江省', ''))],
  ['补邮地区的单件运费必须为大于0的整数', freight('西藏自治区', row('浙江省', '0.00'))],
  ['补邮地区的单件运费必须为大于0的整数', freight('西藏自治区', row('浙江省', '3元'))],
  ['所选地区浙江省杭州市重复', freight('西藏自治区,浙江省杭州市', row('浙江省杭州市,浙江省宁波市'))],
  ['所选地区浙江省重复', freight('浙江省杭州市', row('江苏省'), row('浙江省'))],
])('%s', (problem, given) => expect(freightProblem(given)).toBe(problem))

test('the rules in words, each on a line', () => {
  expect(scopeText(freight('西藏自治区', row('浙江省,江苏省', '2', '海岛\n另计'), row('海南省'))))
    .toBe('不发地区：西藏自治区（不通冷链）\n补邮地区：浙江省,江苏省加2元（海岛另计）\n补邮地区：海南省加2.5元')
})
