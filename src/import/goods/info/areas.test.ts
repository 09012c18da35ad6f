import { expect, test } from 'vitest'
import { areaRows } from './areas'

test('provinces and cities span the lines of their districts', () => {
  const map = { 西藏自治区: '' as const, 浙江省: { 舟山市: { '岱山县,嵊泗县': 8, 普陀区: 3 }, '温州市,台州市': { 洞头区: 5 } } }
  expect(areaRows(map)).toEqual([
    { province: { name: '西藏自治区', lines: 1 }, city: { name: '', lines: 1 }, areas: '' },
    { province: { name: '浙江省', lines: 3 }, city: { name: '舟山市', lines: 2 }, areas: '岱山县、嵊泗县', fee: 8 },
    { areas: '普陀区', fee: 3 },
    { city: { name: '温州市、台州市', lines: 1 }, areas: '洞头区', fee: 5 },
  ])
})
