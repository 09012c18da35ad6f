import { expect, test } from 'vitest'
import { savedRegion } from './address'
import { filledLabels, hasRepeated, withLabel } from './labels'

test.each([
  [['浙江省', '杭州市', '余杭区'], ['330000', '330100', '330110'], ['浙江省', '杭州市', '余杭区', '330110']],
  [['浙江省', '杭州市', ''], ['330000', '330100', ''], ['浙江省', '杭州市', '', '330100']],
  [['浙江省', '', ''], ['330000', '', ''], ['浙江省', '', '', '330000']],
  // a district without its city leads nowhere
  [['浙江省', '', '余杭区'], ['330000', '', '330110'], ['', '', '', '']],
  [['', '杭州市', '余杭区'], ['', '330100', '330110'], ['', '', '', '']],
])('a region on record as %j', ([ciProvince = '', ciCity = '', ciArea = ''], [ciProvinceCode = '', ciCityCode = '', ciAreaCode = ''], shown) => {
  const { province, city, area, value } = savedRegion({ ciProvince, ciCity, ciArea, ciProvinceCode, ciCityCode, ciAreaCode })
  expect([province, city, area, value]).toEqual(shown)
})

test('a suggested tag takes the only empty row, and equal tags are told from empty rows', () => {
  expect(withLabel([''], '爱吃桃子')).toEqual(['爱吃桃子'])
  expect(withLabel(['回头客'], '爱吃桃子')).toEqual(['回头客', '爱吃桃子'])
  expect(hasRepeated(['', '', '回头客', '回头客 '])).toBe(false)
  expect(hasRepeated(['回头客', '', '回头客'])).toBe(true)
  expect(filledLabels(['', '回头客', ''])).toEqual(['回头客'])
})
