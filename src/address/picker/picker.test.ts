import { expect, test } from 'vitest'
import { earlierChoice, namesAbove, picked } from './choice'
import type { Region } from '../region/api'
import { arrive, extent, isRestoring, opening, tick, toggle, wanted, type Choice, type Node, type Path } from './picker'

const country: Record<string, string> = {
  '': '110000北京市 320000江苏省 330000浙江省 350000福建省 440000广东省 900000海东省',
  110000: '110100北京市', 110100: '110105朝阳区 110108海淀区',
  320000: '320100南京市 320500苏州市', 320100: '320106鼓楼区 320102玄武区',
  330000: '330100杭州市 330200宁波市', 330100: '330106西湖区 330110余杭区 330109萧山区',
  350000: '350100福州市 350200厦门市', 350100: '350102鼓楼区 350103台江区',
  440000: '440100广州市 441900东莞市',
  900000: '110900海州市 440900山州市', 110900: '320109东区 350109西区',
}
const below = (code = '') =>
  (country[code] ?? '').split(' ').filter(Boolean).map((one) => ({ regionCode: one.slice(0, 6), regionName: one.slice(6) }))

/** Answers whatever the picker asks for, until it asks no more. */
function settle(picker: Node, choice: Choice = () => 'no') {
  for (let path = wanted(picker)[0]; path; path = wanted(picker)[0]) picker = arrive(picker, path, below(path.at(-1)), choice)
  return picker
}
const tree = (code = ''): Region[] => below(code).map((one) => ({ ...one, children: tree(one.regionCode) }))
const known = (codes: string) => earlierChoice(namesAbove(tree(), codes.split(',')).join(), codes)
const open = (names?: string, codes?: string) => settle(opening, names || !codes ? earlierChoice(names, codes) : known(codes))
const at = (picker: Node, path: Path) =>
  path.reduce((region, code) => region.children!.find((one) => one.regionCode === code)!, picker)

/** Opens what lies above a region and taps its tick. */
function tap(picker: Node, code: string) {
  const path = [...new Set([`${code.slice(0, 2)}0000`, `${code.slice(0, 4)}00`, code])]
  for (let depth = 1; depth < path.length; depth++) {
    const above = path.slice(0, depth)
    if (!at(picker, above).open) picker = settle(toggle(picker, above))
  }
  return tick(picker, path)
}

test.each([
  ['a whole province and two districts', ['440000', '330106', '330110'], '浙江省杭州市西湖区,浙江省杭州市余杭区,广东省', '西湖区,余杭区,浙江省,杭州市,广东省'],
  ['a city without districts', ['441900'], '广东省东莞市', '广东省,东莞市'],
  ['a municipality', ['110000'], '北京市', '北京市'],
  ['a district of a municipality', ['110105'], '北京市北京市朝阳区', '朝阳区,北京市,北京市'],
  ['a province, then only one of its cities', ['330000', '330200'], '浙江省宁波市', '浙江省,宁波市'],
  ['the only district unticked again', ['330106', '330106'], '', ''],
])('%s reads the same when opened again', (_case, taps, provinceDetail, province) => {
  const choice = picked(taps.reduce(tap, open()))
  expect(choice).toMatchObject({ provinceDetail, province, count: provinceDetail ? provinceDetail.split(',').length : 0 })
  expect(picked(open(choice.province, choice.regionCode))).toEqual(choice)
  expect(picked(open(choice.province))).toEqual(choice)
})

test('of two districts with one name, the code tells which was chosen', () => {
  const choice = picked(['320106', '350103'].reduce(tap, open()))
  expect(picked(open(choice.province, choice.regionCode))).toEqual(choice)
})

test('codes that do not lie within one another bring back the same choice', () => {
  const path = ['900000', '110900', '320109']
  const picker = [1, 2].reduce((one, depth) => settle(toggle(one, path.slice(0, depth))), open())
  const choice = picked(tick(picker, path))
  expect(choice.provinceDetail).toBe('海东省海州市东区')
  expect(picked(open(choice.province, choice.regionCode))).toEqual(choice)
  expect(picked(open(choice.provinceDetail, choice.regionCode))).toEqual(choice)
  expect(picked(open('', choice.regionCode))).toEqual(choice)
})

test('all districts one by one make the city whole, and not the province', () => {
  const picker = ['330106', '330110', '330109'].reduce(tap, open())
  expect([extent(at(picker, ['330000', '330100'])), extent(at(picker, ['330000']))]).toEqual(['whole', 'part'])
  expect(picked(picker).count).toBe(3)
})

test('a province tapped anew while its earlier parts are still to come is whole', () => {
  const choice = known('330106')
  let picker = arrive(opening, [], below(), choice)
  expect(isRestoring(picker)).toBe(true)
  picker = tick(tick(picker, ['330000']), ['330000'])
  expect(picked(settle(toggle(picker, ['330000']), choice)).provinceDetail).toBe('浙江省')
})

test('chosen districts that no longer exist do not become the whole city', () =>
  expect(picked(open('', '330103,440000')).provinceDetail).toBe('广东省'))
