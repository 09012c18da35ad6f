import { expect, test } from 'vitest'
import { createWorld, passTo } from '.'
import { deposits } from './deposits'
import { people } from './people'
import { standing } from './people/standing'

test('what a newcomer has paid in stays theirs when the time to earn it back is over', () => {
  const world = createWorld()
  const newcomer = 10000006
  const { checkStartTime, checkEndTime, ...before } = deposits(world).of(newcomer)!
  expect([before.status, before.checkStatus]).toEqual([1, 0])
  passTo(world, '2025-12-01 09:41:00')
  expect(deposits(world).of(newcomer)).toMatchObject({ status: 1, checkStatus: 2, pendingSettleAmount: 0, checkStartTime, checkEndTime })
  expect(standing(world).of([people(world).get(newcomer)])[0]!.entryType).toBe(10)
})
