import { expect, test } from 'vitest'
import { highlight } from '@/core/values/highlight'
import { chosenFirst } from './groups'
import { isPublished, problemOf, timeProblemOf, type MaterialForm } from './material'

const whole: MaterialForm = {
  content: '桃子', fileList: [{ fileUrl: 'a.jpg', materialType: 0 }], groups: [{ id: 701, label: '水蜜桃' }], labels: [{ id: 1, label: '鲜果' }], publishType: '1', publishTime: '',
}
const now = new Date(2025, 5, 18, 9, 41)

test.each<[Partial<MaterialForm>, string]>([
  [{}, ''],
  [{ content: '', fileList: [] }, '素材内容不能为空'],
  [{ fileList: [], groups: [] }, '图片或视频不能为空'],
  [{ groups: [], labels: [] }, '关联商品不能为空'],
  [{ labels: [] }, '素材标签不能为空'],
  [{ publishType: '2' }, '发布时间不能为空'],
  [{ publishType: '2', publishTime: '2025-06-18 09:40:59' }, '发布时间不能小于当前时间'],
  [{ publishType: '2', publishTime: '2025-06-18 09:41:01' }, ''],
  [{ publishType: '1', publishTime: '2025-06-18 09:40:59' }, ''],
])('%j: %s', (changes, problem) => {
  const form = { ...whole, ...changes }
  expect(problemOf(form, { needsGroup: true }) || timeProblemOf(form, now)).toBe(problem)
})

test.each([
  ['1', '', true],
  ['2', '2025-06-18 09:00:00', true],
  ['2', '2025-06-18 10:00:00', false],
  ['2', '', false],
])('publish type %s at "%s" has happened: %s', (publishType, publishTime, expected) => {
  expect(isPublished({ publishType, publishTime }, now)).toBe(expected)
})

test.each([
  ['AbcAB', 'ab', '[Ab]c[AB]'],
  ['水蜜桃(5斤)', '(5', '水蜜桃[(5]斤)'],
  ['水蜜桃', '', '水蜜桃'],
])('%s with "%s"', (name, typed, pieces) => {
  expect(highlight(name, typed, true).map(({ text, found }) => (found ? `[${text}]` : text)).join('')).toBe(pieces)
})

test('what was ticked stays in sight, whatever is searched for', () => {
  const group = (id: number | string) => ({ id, label: `${id}` })
  const order = (found: number[], typed: string) => chosenFirst(found.map(group), [group('3'), group(9)], typed).map(({ id }) => Number(id))
  expect(order([1, 3, 4], 'x')).toEqual([9, 1, 3, 4])
  expect(order([1, 3, 4], ' ')).toEqual([3, 9, 1, 4])
})
