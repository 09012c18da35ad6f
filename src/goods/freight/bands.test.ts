import { expect, test } from 'vitest'
import type { LogisticsTemplate } from './api'
import { addBand, addGroup, endProblem, ladderProblem, ladderToSend, newLogisticsTemplate, nextBandProblem, removeLastBand, starts, toLadder, type Ladder } from './bands'

const stored: LogisticsTemplate = {
  id: 7,
  logisticsName: '整车',
  minPieces: '1',
  logisticsTemplateRegions: [{
    logisticsSpecialRegion: '浙江省,江苏省',
    logisticsSpecialRegionCode: '330000,320000',
    logisticsTemplateCosts: [
      { begPieces: 1, endPieces: 10, perCost: '5' },
      { begPieces: 11, endPieces: 20, perCost: '4' },
      { begPieces: 21, endPieces: -1, perCost: '0' },
    ],
  }],
}
const ladder = (change: (ladder: Ladder) => void = () => {}) => {
  const made = toLadder(structuredClone(stored))
  change(made)
  return made
}

test('a stored template opens without its open band, and is saved with it', () => {
  expect(ladder()).toMatchObject({ ends: ['10', '20'], logisticsTemplateRegions: [{ lastPrice: '0' }] })
  expect(ladderProblem(ladder())).toBe('')
  expect(ladderToSend(ladder(), newLogisticsTemplate()).logisticsTemplateRegions[0]!.logisticsTemplateCosts).toEqual([
    { begPieces: 1, endPieces: 10, perCost: '5' },
    { begPieces: 11, endPieces: 20, perCost: '4' },
    { begPieces: 21, endPieces: -1, perCost: 0 },
  ])
})

test('bands come and go in every group', () => {
  const made = ladder((one) => {
    addGroup(one)
    addBand(one)
  })
  expect(starts(made)).toEqual([1, 11, 21, NaN])
  expect(made.logisticsTemplateRegions.map((group) => group.logisticsTemplateCosts.length)).toEqual([3, 3])
  expect(nextBandProblem(made)).toBe('请填写完整区间')
  removeLastBand(made)
  expect(made.logisticsTemplateRegions.map((group) => group.logisticsTemplateCosts.length)).toEqual([2, 2])
  expect(nextBandProblem(made)).toBe('')
  expect(nextBandProblem(toLadder(newLogisticsTemplate()))).toBe('请输入最小配送件数')
  expect(['20', '11', '10', ''].map((end) => endProblem(ladder(({ ends }) => (ends[1] = end)), 1)).map(Boolean)).toEqual([false, false, true, false])
})

const group = (one: Ladder) => one.logisticsTemplateRegions[0]!
test.each<[string, (ladder: Ladder) => void]>([
  ['请输入模板名称', (one) => (one.logisticsName = '')],
  ['最小配送件数必须为正整数', (one) => (one.minPieces = '2.5')],
  ['最小配送件数必须为正整数', (one) => (one.minPieces = '01')],
  ['', (one) => (one.minPieces = '0')],
  ['请选择指定区域', (one) => (group(one).logisticsSpecialRegion = '')],
  ['指定区域2的地区不能为空', addGroup],
  ['指定区域不能有重复地区', (one) => {
    addGroup(one)
    one.logisticsTemplateRegions[1]!.logisticsSpecialRegion = '江苏省'
  }],
  ['指定区域1最后一列的单价不能为空', (one) => (group(one).lastPrice = '')],
  ['指定区域1下第2列的结束件数不能小于等于开始件数', (one) => (one.ends[1] = '11')],
  ['指定区域1下第2列的结束件数不能为空', (one) => (one.ends[1] = '')],
  ['指定区域1下第1列的单价不能为空', (one) => (group(one).logisticsTemplateCosts[0]!.perCost = '')],
  ['指定区域1下第2列的结束件数不正确', (one) => (one.ends[1] = '2o')],
  ['指定区域1下第1列的单价不正确', (one) => (group(one).logisticsTemplateCosts[0]!.perCost = '5元')],
  ['指定区域1下最后一列的单价不正确', (one) => (group(one).lastPrice = '3元')],
])('%s', (problem, change) => expect(ladderProblem(ladder(change))).toBe(problem))
