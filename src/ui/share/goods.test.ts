import { expect, test } from 'vitest'
import { sharedGoodsId } from './goods'

test.each([
  ['the standard goods that it stands for', { id: 7, goodsType: 1, standardGoodsId: 3 }, 3],
  ['itself where it stands for none', { id: 7, goodsType: 1, standardGoodsId: '' }, 7],
  ['itself as a group', { id: 7, goodsType: '4', standardGoodsId: 3 }, 7],
])('the mini program shows %s', (_case, goods, id) => expect(sharedGoodsId(goods)).toBe(id))
