import { expect, test } from 'vitest'
import { statusChoice } from './status'

const kept = { orderStatus: '1', orderStatusName: '未退款', goodsPieces: 29 }
const refunded = { orderStatus: '2', orderStatusName: '已退款', goodsPieces: 1 }

test.each([['', 29, 1], ['1', 29, undefined], ['2', undefined, 1]])('with status "%s" chosen, only that one counts', (chosen, keptPieces, refundedPieces) => {
  expect([kept, refunded].map((one) => statusChoice(one, chosen).count)).toEqual([keptPieces, refundedPieces])
})
