import { expect, test } from 'vitest'
import type { Bill } from './api'
import { storyOf } from './pages'

const blank = {
  openRanking: '7', employedTime: '', goodsOriginNum: '0', totalGoodsPieces: '', teamGoodsOriginNum: '0', teamTotalGoodsPieces: '',
  lateNightPlaceTime: '', lateNightPlaceReceiverName: '', lateNightPlaceGoodsName: '', favoriteGoodsName: '',
} as Bill
const told = (bill: Partial<Bill>, number: number) =>
  storyOf({ ...blank, ...bill }).find((page) => page.number === number)?.words?.lines({ ...blank, ...bill })
    .map(({ pieces }) => pieces.map(({ text }) => text).join(''))

test('what a year lacks leaves the story', () => {
  const numbers = (bill: Partial<Bill>) => storyOf({ ...blank, ...bill }).map(({ number }) => number)
  expect(numbers({ receivingAreaNum: '9' })).toEqual([1, 2, 9, 10, 11, 12, 13, 14, 15])
  expect(numbers({ goodsOriginNum: '3', totalGoodsPieces: '8', favoriteGoodsName: '桃' })).toEqual([1, 2, 3, 4, 8, 9, 10, 11, 12, 13, 14, 15])
})

test.each([
  [1, { employedTime: '2021-03-05 08:00:00' }, '2021年03月05日'],
  [7, { lateNightPlaceTime: '2023-12-31 23:59:58' }, '12月31日23点59分58秒'],
  [7, { lateNightPlaceTime: '2023-12-31 23:59:58', lateNightPlaceReceiverName: '李', lateNightPlaceGoodsName: '阳光玫瑰葡萄🍇一箱' }, '你还在为李分享阳光玫瑰葡萄'],
  [8, { favoriteGoodsName: '大连美早樱桃五斤装' }, '我猜你最喜欢的产品一定是大连美早樱桃五吧'],
])('page %i tells %o', (number, bill, words) => {
  expect(told(bill, number)).toContain(words)
})
