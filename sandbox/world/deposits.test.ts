import { expect, test } from 'vitest'
import { createWorld, passTo } from '.'
import { applications } from './applications'
import { deposits } from './deposits'
import { people } from './people'
import { standing } from './people/standing'

test('what a newcomer has paid in stays theirs when the time to earn it back is over', () => {
  const world = createWorld()
  const newcomer = 10000007
  const { checkStartTime, checkEndTime, ...before } = deposits(world).of(newcomer)!
  expect([before.status, before.checkStatus]).toEqual([1, 0])
  passTo(world, '2025-12-01 09:41:00')
  expect(deposits(world).of(newcomer)).toMatchObject({ status: 1, checkStatus: 2, pendingSettleAmount: 0, checkStartTime, checkEndTime })
  expect(standing(world).of([people(world).get(newcomer)])[0]!.entryType).toBe(10)
})

test('only who came in by the deposit has one to get back', () => {
  const world = createWorld()
  const hasOne = (entryType: number) => {
    const { peopleId } = people(world).newcomer(`139555555${10 + entryType}`)
    applications(world).invite(peopleId, people(world).get(10000002), entryType)
    applications(world).join(applications(world).of(peopleId)!)
    // an intern becomes a regular shopkeeper
    people(world).get(peopleId).memberDeadline = null
    return deposits(world).of(peopleId) !== null
  }
  expect([1, 5, 6, 7, 8, 10].filter(hasOne)).toEqual([10])
  expect(deposits(world).of(10000006), 'on trial').toBeNull()
})
