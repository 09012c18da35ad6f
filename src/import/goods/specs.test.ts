import { expect, test } from 'vitest'
import type { SpecItem } from './api'
import { specToChoose, type ImportQuery } from './specs'

const spec = (id: number, given: Partial<SpecItem> = {}): SpecItem =>
  ({ id, goodsCategorySpecAlias: `${id}斤装`, showFlag: 1, saleFlag: 1, stock: 9, preStock: 0, ...given })

const soldOut = spec(1, { stock: 0 })
const offSale = spec(2, { saleFlag: 0 })
const normal = spec(3)
const ahead = spec(4, { preStock: 5 })
const unlimited = spec(5, { stock: null })

test.each<[string, SpecItem[], number | '', ImportQuery, unknown]>([
  ['the one chosen before', [soldOut, normal], 1, { from: 'baopin' }, 1],
  ['the one of a material card', [soldOut, normal, ahead], 1, { isMeter: 'true', goodsId: '4' }, '4'],
  ['the one ordered before', [soldOut, normal], '', { mainGoodsId: '9', id: '1' }, '1'],
  ['the one of the goods page', [soldOut, normal], '', { from: 'goodsDetail', selectGoodsId: '1' }, '1'],
  ['none, when the goods page follows another goods', [soldOut, normal], 77, { from: 'goodsDetail', selectGoodsId: '1' }, undefined],
  ['the first that is offered, after another goods', [offSale, soldOut, normal], 77, {}, 1],
  ['the first in stock', [soldOut, offSale, normal], '', {}, 3],
  ['one without limit', [soldOut, unlimited, normal], '', {}, 5],
  ['the first on sale, when nothing is in stock', [offSale, soldOut], '', {}, 1],
  ['the first, when nothing is on sale', [offSale, spec(6, { saleFlag: 0 })], '', {}, 2],
  ['from a shared link, one to order ahead', [soldOut, normal, ahead], '', { from: 'baopin' }, 4],
  ['from a shared link, the first when there is none', [soldOut, normal], '', { from: 'baopin' }, 1],
])('%s', (_case, specs, remembered, query, id) => expect(specToChoose(specs, remembered, query)).toBe(id))
