import { expect, test } from 'vitest'
import { emptySearch, isChosen, markedPieces, searchFor, searchForPerson, searchProblem, searchQuery, withGoods, withoutGoods } from './search'

const peach = { goodsId: '1001', name: '阳山水蜜桃' }
const melon = { goodsId: 1201, name: '大兴西瓜' }
const none = { specialId: '', goodsId: '', phone: '' }

test('what came with goods or a person counts only while the rest is as it came', () => {
  const handed = searchFor({ keyword: '阳山水蜜桃', goodsId: '1001' })
  expect(searchQuery(handed)).toEqual({ ...none, keyword: '阳山水蜜桃', goodsId: '1001', goodsIdList: ['1001'] })
  expect(searchQuery(withGoods(handed, melon))).toEqual({ ...none, keyword: '阳山水蜜桃', goodsIdList: ['1001', 1201] })

  const person = searchForPerson({ name: '王芳', specialId: 7, goodsId: '', phone: '13800000001' })
  expect(searchQuery(person)).toMatchObject({ keyword: '王芳', specialId: 7, phone: '13800000001' })
  expect(searchQuery({ ...person, text: '李伟' })).toEqual({ ...none, keyword: '李伟', goodsIdList: [] })
})

test('goods are taken away one by one, and nothing still searches for the last', () => {
  const both = withGoods(withGoods({ ...emptySearch(), text: '果' }, melon), peach)
  const left = withoutGoods(both, { goodsId: '1201', name: '' })
  expect(searchQuery(left)).toMatchObject({ keyword: '果', goodsIdList: ['1001'] })
  const empty = withoutGoods(left, peach)
  expect(searchQuery(empty)).toMatchObject({ keyword: '', goodsIdList: [] })
  expect(searchProblem(empty)).toBe('')
})

test('words for goods need one of them to be chosen, of which there are at most 20', () => {
  expect(searchProblem({ ...emptySearch(), text: '桃' })).toBe('请点击下方匹配的商品，选中后再进行搜索')
  expect(searchProblem({ ...emptySearch('people'), text: '桃' })).toBe('')
  const many = Array.from({ length: 20 }, (_, goodsId) => ({ goodsId, name: '' })).reduce(withGoods, emptySearch())
  expect(isChosen(withGoods(many, peach), peach)).toBe(false)
  expect(isChosen(withGoods(withoutGoods(many, { goodsId: 0, name: '' }), peach), peach)).toBe(true)
})

test.each([
  ['Velmo 苹果 VELMO', 'velmo', '[Velmo] 苹果 [VELMO]'],
  ['苹果(大)*2', '(大)*', '苹果[(大)*]2'],
  ['苹果', '', '苹果'],
])('%s with %s marked: %s', (name, typed, shown) => {
  expect(markedPieces(name, typed).map(({ text, hit }) => (hit ? `[${text}]` : text)).join('')).toBe(shown)
})
