import { expect, test } from 'vitest'
import { toRecord, type CustomerRecord } from '../api'
import { ageBracket, formOf, newPlace, recordProblem, withRegion } from './record'

const today = new Date(2025, 5, 18)
test.each([
  ['2007-06-19', 1], ['2007-06-18', 2], ['2000-06-19', 2], ['2000-06-18', 3], ['1995-06-19', 3], ['1995-06-18', 4],
  ['1985-06-18', 5], ['1975-06-19', 5], ['1975-06-18', 6], ['2030-01-01', 1],
])('who is born on %s is in bracket %i', (birthday, bracket) => expect(ageBracket(birthday, today)).toBe(bracket))

const saved = (given: Partial<CustomerRecord> = {}) => formOf(toRecord({
  ciNickname: '小林', ciPhone: '138 0013 8000', ciProvince: '广东省', ciCity: '东莞市', ciOccupationType: '8', ...given,
} as CustomerRecord))
const place = { ...newPlace(), cidName: '小林', cidPhone: '13800138000', cidProvince: '广东省', cidCity: '东莞市', cidAddress: '莞太路1号', cidType: '1' }

test.each<[Partial<CustomerRecord>, string]>([
  [{}, ''],
  [{ ciNickname: '', ciPhone: '' }, '请输入昵称'],
  [{ ciPhone: '138 0013 80001' }, '请填写正确的手机号'],
  [{ ciCity: '' }, '省市区缺少市'],
  [{ ciProvince: '' }, '请选择省市区'],
  [{ ciCity: '', ciArea: '南城区' }, '请选择省市区'],
  [{ ciOccupationType: '', addressList: [newPlace()] }, '请选择职业'],
  [{ addressList: [place] }, ''],
  [{ addressList: [place, { ...place, cidPhone: '23800138000' }] }, '收货地址2的手机号不正确'],
  [{ addressList: [{ ...place, cidCity: '' }, newPlace()] }, '收货地址1的省市区缺少市'],
  [{ addressList: [{ ...place, cidType: '' }] }, '收货地址1的地址标签不能为空'],
])('%j: %s', (given, problem) => expect(recordProblem(saved(given))).toBe(problem))

test('a city without districts takes the old district along, name and code', () => {
  const form = saved({ ciProvince: '浙江省', ciCity: '杭州市', ciArea: '余杭区', ciAreaCode: '330110', ciBirthday: '1990-02-03 00:00:00' })
  expect(form).toMatchObject({ provinces: '浙江省/杭州市/余杭区', ciBirthday: '1990-02-03' })
  withRegion(form, { province: '广东省', city: '东莞市', area: '', provinceCode: '440000', cityCode: '441900', areaCode: '', provinces: '广东省/东莞市', value: '441900' })
  expect(form).toMatchObject({ ciArea: '', ciAreaCode: '', ciCityCode: '441900' })
})
