import { expect, test } from 'vitest'
import { relatedProblem, settled } from './related'

const all = [['1', '黄桃'], ['2', '苹果 5斤'], ['3', '苹果 5斤'], ['4', '葡萄']].map(([value, label]) => ({ value: value!, label: label! }))
const row = (goodsName: string, toGoodsId = '') => ({ goodsName, toGoodsId })

test.each([
  ['keeps which of two copies was picked', row('苹果 5斤', '2'), row('苹果 5斤', '2')],
  ['takes another goods by its typed name', row('葡萄', '1'), row('葡萄', '4')],
  ['finds a name typed without its blank', row('苹果5斤', '2'), row('苹果 5斤', '2')],
  ['is emptied by a name that nobody bears', row('葡', '4'), row('')],
])('a row that is left %s', (_, typed, left) => expect(settled(typed, all)).toEqual(left))

test.each([
  [[], ''],
  [[row('黄桃'), row('')], '关联推荐商品2不能为空'],
  [[row('葡萄')], '关联商品不能添加自己，请重新添加'],
  [[row('榴莲')], '榴莲关联推荐商品不存在'],
  [[row('黄桃'), row('苹果 5斤'), row('黄桃')], '黄桃商品重复，请重新添加'],
  [[row('黄桃'), row('苹果 5斤')], ''],
])('%j with 葡萄: %s', (rows, problem) => expect(relatedProblem(rows, '葡萄', all)).toBe(problem))
