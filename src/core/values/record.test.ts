import { expect, test } from 'vitest'
import { amount, count, flag, goodsKey, id, list, number, record, sameId, text, total } from './record'

test('a value reads the same however a server sends it', () => {
  expect([null, undefined, 0, '0', '林'].map(text)).toEqual(['', '', '0', '0', '林'])
  expect([null, undefined, '', ' ', '--', NaN, 0, '0', '12.50', -3].map((one) => number(one))).toEqual(
    [undefined, undefined, undefined, undefined, undefined, undefined, 0, 0, 12.5, -3])
  expect(number(null, 0)).toBe(0)
  expect([true, 1, '1', 'true', false, 0, '0', 'false', null, undefined, 2].map(flag)).toEqual(
    [true, true, true, true, false, false, false, false, false, false, false])
  expect(list(null)).toEqual([])
  expect(list([{ id: '7' }, null], ({ id }) => number(id))).toEqual([7])
})

test('a record has each of its fields, whatever came, and keeps what it doesn\'t name', () => {
  const toOrder = record<{ orderNo: string; goodsId: string | number; goodsPieces: number }>({ orderNo: text, goodsId: id, goodsPieces: count })
  const sent = { goodsId: '9007199254740993', goodsPieces: null, more: 1 } as unknown as Parameters<typeof toOrder>[0]
  expect(toOrder(sent)).toEqual({ orderNo: '', goodsId: '9007199254740993', goodsPieces: 0, more: 1 })
})

test('an amount stands as it was written', () => {
  expect(['12.50', 12.5, 0, '', null, '--'].map(amount)).toEqual(['12.50', '12.5', '0', undefined, undefined, undefined])
  expect(total(null)).toBe('0')
})

test('a group of goods isn\'t the goods of its number', () => {
  expect([{ id: 7, goodsType: '1' }, { id: '7' }, { id: 7, goodsType: 4 }, { goodsType: 1 }].map(goodsKey)).toEqual(['1/7', '1/7', '4/7', ''])
})

test('ids are compared as text, to the last digit', () => {
  expect(sameId(1006, '1006')).toBe(true)
  expect(sameId('9007199254740993', '9007199254740992')).toBe(false)
  expect(sameId(undefined, null)).toBe(false)
})
