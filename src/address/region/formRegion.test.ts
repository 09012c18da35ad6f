import { expect, test } from 'vitest'
import { formRegion, pickedRegion, regionProblem, regionText } from './formRegion'

const names = { province: '浙江省', city: '杭州市', area: '余杭区' }
const codes = { provinceCode: '330000', cityCode: '330100', areaCode: '330110' }

test.each([
  ['a whole address', { ...names, ...codes }, '浙江省/杭州市/余杭区', '330110', ''],
  ['a city without districts', { ...names, ...codes, area: '', areaCode: '' }, '浙江省/杭州市', '330100', ''],
  ['a province alone', { province: '台湾省', provinceCode: '710000' }, '台湾省', '710000', '省市区缺少市'],
  ['a district whose city is missing', { ...names, ...codes, city: '', cityCode: '' }, '浙江省', '', '省市区缺少市'],
  ['nothing saved', undefined, '', '', '请选择省市区'],
])('%s', (_case, saved, provinces, value, problem) => {
  const region = formRegion(saved)
  expect(region).toMatchObject({ provinces, value })
  expect(regionProblem(region)).toBe(problem)
})

test('a pick that ends at the city leaves nothing of an earlier district', () => {
  const region = pickedRegion([{ regionName: '广东省', regionCode: '440000' }, { regionName: '东莞市', regionCode: '441900' }])
  expect(region).toEqual({
    province: '广东省', city: '东莞市', area: '', provinceCode: '440000', cityCode: '441900', areaCode: '',
    provinces: '广东省/东莞市', value: '441900',
  })
})

test.each([
  [['浙江省', '杭州市', '余杭区'], '浙江省杭州市余杭区'],
  [['北京市', '北京市', '朝阳区'], '北京市朝阳区'],
  [['北京', '北京市', '朝阳区'], '北京市朝阳区'],
  [['上海市', '市辖区', '浦东新区'], '上海市浦东新区'],
  [['重庆市', '县', '忠县'], '重庆市忠县'],
  [['广东省', '东莞市', ''], '广东省东莞市'],
])('%j reads %s', (names, expected) => expect(regionText(...names)).toBe(expected))
