import { expect, test } from 'vitest'
import { damageClaim, damageProblem, noDamage, partsProblem, videoProblem, wrongNumber, type Damage, type DamagedPart } from './damage'

const whole: Damage = {
  ...noDamage(), reason: { value: '7', label: '坏果' }, wish: { value: '2', label: '退款' },
  afterSalePercent1: ' 10 ', afterSalePercent2: '2', evidenceImageUrls: ['a.jpg'],
}
const numbers = (afterSalePercent1: string, afterSalePercent2: string) => ({ afterSalePercent1, afterSalePercent2 })
const wrongNumbers = '售后比例请填写有效数据'

test.each<[Partial<Damage>, string]>([
  [{}, ''],
  [numbers('10', '10'), ''],
  [numbers('10', '0'), wrongNumbers],
  [numbers('10', '10.5'), wrongNumbers],
  [numbers('1a5', '1'), wrongNumbers],
  [numbers('', '2'), wrongNumbers],
  [numbers('10', '2.'), wrongNumbers],
  [{ reason: undefined, wish: undefined }, '请选择售后原因'],
  [{ wish: undefined, evidenceImageUrls: [] }, '请选择希望处理结果'],
  [{ evidenceImageUrls: [] }, '请上传照片'],
])('a claim with %o: %s', (change, problem) => {
  expect(damageProblem({ ...whole, ...change })).toBe(problem)
})

const part = (subName: string, damage: Partial<Damage>): DamagedPart =>
  ({ id: 1, goodsId: 3002, subName, ratio: 50, isShow: true, damage: { ...noDamage(), ...damage } })
const { reason, wish } = whole

test.each<[string, DamagedPart[]]>([
  ['请补全需要售后商品信息', [part('苹果', {}), part('香梨', { wish })]],
  ['请补全需要售后商品信息', [part('苹果', { reason, wish })]],
  ['香梨请选择售后原因', [part('苹果', whole), part('香梨', { wish })]],
  ['苹果请上传照片', [part('苹果', { ...whole, evidenceImageUrls: [] }), part('香梨', {})]],
  ['', [part('苹果', { reason, wish }), part('香梨', whole)]],
])('%s', (problem, parts) => {
  expect(partsProblem(parts)).toBe(problem)
})

test('only the parts that are claimed for are sent, and then no numbers for the whole', () => {
  const claim = damageClaim(noDamage(), [part('苹果', { reason: { value: '9', label: '压伤破损' } }), part('香梨', whole)])
  expect(claim).toMatchObject({ afterSaleReasonLpj: '7', customerRequirement: '2', afterSalePercent1: null, afterSalePercent2: null, evidenceImageUrls: [] })
  expect(claim.goodsSubDS).toEqual([{
    id: 1, goodsId: 3002, subName: '香梨', ratio: 50, isShow: true, afterSaleReasonLpj: '7', afterSaleReasonLpjse: '坏果',
    afterSaleChildType: '', afterSaleChildTypese: '', afterSalePercent1: '10', afterSalePercent2: '2',
    customerRequirement: '2', customerRequirementse: '退款', afterSaleDesc: '', evidenceImageUrls: ['a.jpg'], videoUrl: '',
  }])
  expect(damageClaim(whole, [])).toMatchObject({ afterSalePercent1: 10, afterSalePercent2: 2, goodsSubDS: [] })
})

test.each([
  ['a.MOV', 20480 * 1024, ''],
  ['a.mp4', 20481 * 1024, '上传视频不能超过20M'],
  ['a.txt', 1, '请上传视频文件'],
])('a video %s of %i bytes: %s', (name, size, problem) => {
  expect(videoProblem({ name, size })).toBe(problem)
})

test.each([
  ['10', '11', 1],
  ['', '2', 0],
  ['10', '', 1],
  ['10', '10', undefined],
])('of %s received and %s spoilt, number %s is to be seen to', (all, bad, wrong) => {
  expect(wrongNumber(numbers(all, bad))).toBe(wrong)
})
