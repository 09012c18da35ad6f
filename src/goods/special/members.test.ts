import { expect, test } from 'vitest'
import { linkGoods, membersProblem, membersToSend, newMember, settleLink, type Member } from './members'

const orange = { ...newMember(), id: 2011, label: '夏橙(ID:2011)', stock: '-3' }
const row = (more: Partial<Member> = {}) => {
  const member = newMember()
  linkGoods(member, orange)
  return Object.assign(member, { goodsCategorySpecAlias: '5斤装', goodsCategorySpecInnerSort: '0' }, more)
}
const bare = (specificationRelated: string) => ({ ...newMember(), specificationRelated })

test.each<[string, 'multi' | 'group', Member[]]>([
  ['请输入关联商品', 'multi', [newMember(), newMember()]],
  ['', 'multi', [row({ goodsCategorySpecInnerSort: '+3' })]],
  ['请输入关联商品', 'multi', [bare('冰糖')]],
  ['请输入关联商品', 'multi', [{ ...newMember(), goodsCategorySpecAlias: '5斤装' }]],
  ['多规格设置(2)规格名称不能为空', 'multi', [newMember(), row({ goodsCategorySpecAlias: '' })]],
  ['多规格设置(1)排序不能为空', 'multi', [row({ goodsCategorySpecInnerSort: '' })]],
  ['多规格设置(1)排序必须是大于等于0的正整数', 'multi', [row({ goodsCategorySpecInnerSort: '1.5' })]],
  ['', 'group', [row({ goodsCategorySpecAlias: '' }), { ...newMember(), goodsCategorySpecInnerSort: '0' }]],
  ['请输入关联商品', 'group', [newMember()]],
  ['请输入关联商品', 'group', [row(), bare('冰糖')]],
])('"%s" in a goods of the kind %s', (problem, kind, members) => expect(membersProblem(kind, members)).toBe(problem))

test('only a pick changes the goods of a row, and emptying the field takes it away', () => {
  const retyped = row({ specificationRelated: '苹果' })
  expect(membersToSend('multi', [retyped])).toEqual([
    { id: 2011, specificationRelated: '夏橙(ID:2011)', goodsCategorySpecAlias: '5斤装', goodsCategorySpecInnerSort: '0' },
  ])
  settleLink(retyped)
  expect(retyped.specificationRelated).toBe('夏橙(ID:2011)')
  const emptied = row({ specificationRelated: ' ' })
  settleLink(emptied)
  expect(emptied).toMatchObject({ id: '', stock: '', goodsCategorySpecAlias: '5斤装' })
})

test('blank rows keep their place in a group', () => {
  expect(membersToSend('group', [newMember(), row(), newMember(), row()])).toEqual([{ id: 2011, combinationSort: 1 }, { id: 2011, combinationSort: 3 }])
})
