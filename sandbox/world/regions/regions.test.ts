import { expect, test } from 'vitest'
import { createWorld } from '..'
import { regions } from '.'

const { locate, suggest, find, below, tree } = regions(createWorld())

test.each([
  ['浙江省杭州市余杭区良渚街道玉鸟路8号', '330000 330100 330110', '良渚街道玉鸟路8号'],
  ['江苏 苏州 吴中区东山镇莫厘路21号', '320000 320500 320506', '东山镇莫厘路21号'],
  ['北京市朝阳区望京街9号', '110000 110100 110105', '望京街9号'],
  ['广东省东莞市虎门镇人民路3号', '440000 441900', '虎门镇人民路3号'],
  ['河南省开封市鼓楼区寺后街1号', '410000 410200 410204', '寺后街1号'],
  ['良渚街道玉鸟路8号', '', '良渚街道玉鸟路8号'],
])('%s', (address, codes, detail) => {
  const { province, city, area, ...rest } = locate(address)
  expect([province, city, area].flatMap((one) => one?.regionCode ?? []).join(' ')).toBe(codes)
  expect(rest.detail).toBe(detail)
})

test.each([
  ['浙江省宁波市余杭区良渚街道玉鸟路8号', '浙江省杭州市余杭区良渚街道玉鸟路8号'],
  ['浦东新区张江路88号', '上海市浦东新区张江路88号'],
  ['南京鼓楼区中山路1号', '江苏省南京市鼓楼区中山路1号'],
  ['鼓楼区中山路1号', undefined],
])('%s is better written as %s', (address, better) => expect(suggest(address)).toBe(better))

test('the three levels hang together', () => {
  expect(below()).toHaveLength(34)
  expect(below('330000').map((one) => one.regionName)).toContain('杭州市')
  expect(find('330110')?.regionName).toBe('余杭区')
  const codes = tree.flatMap((one) => [one, ...one.children, ...one.children.flatMap((city) => city.children)]).map((one) => one.regionCode)
  expect(new Set(codes).size).toBe(codes.length)
})
