import { expect, test } from 'vitest'
import { choiceOf, firstTab, nextGroup, tabsOf } from './tabs'

const categories = ['水果', '礼盒'].map((labelCategoryName, i) => ({ labelCategoryId: 31 + i, labelCategoryName, labelList: [] }))
const group = (id: number) => ({ id, name: `组${id}`, groupImgsUrl: '' })

test.each([
  ['both kinds of groups', categories, [group(1), group(2)], [group(3)], '水果 今日主推 爆品预热 礼盒', 1, { labelCategoryId: '', labelId: '', materialGroupId: '1' }],
  ['nothing pushed today', categories, [], [group(3)], '水果 爆品预热 礼盒', 0, { labelCategoryId: 31, labelId: '', materialGroupId: '' }],
  ['groups alone', [], [group(1)], [], '今日主推', 0, { labelCategoryId: '', labelId: '', materialGroupId: '1' }],
  ['nothing at all', undefined, undefined, undefined, '', 0, { labelCategoryId: '', labelId: '', materialGroupId: '' }],
])('the library with %s', (_case, labels, today, tomorrow, names, first, choice) => {
  const tabs = tabsOf(labels, today, tomorrow)
  expect(tabs.map(({ name }) => name).join(' ')).toBe(names)
  expect(firstTab(tabs)).toBe(first)
  expect(choiceOf(tabs[first])).toEqual(choice)
})

test('tapping a group again and again shows it, all of them, and it again', () => {
  const groups = [group(1), group(2)]
  const all = nextGroup('1', 1, groups)
  expect(all).toBe('1,2')
  expect(nextGroup(all, 1, groups)).toBe('1')
})
