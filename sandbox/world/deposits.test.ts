import { expect, test } from 'vitest'
import { createWorld, passTo } from '.'
import { applications } from './applications'
import { hoursAfter, stamp } from './calendar'
import { deposits } from './deposits'
import { orders } from './orders'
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

test('what was sold on the last day still counts, once it has settled', () => {
  const world = createWorld()
  const newcomer = 10000007
  const { checkEndTime } = deposits(world).of(newcomer)!
  const order = orders(world).past().find(({ chain, stage, retailPrice }) => stage === 'shipped' && chain[0] !== newcomer && retailPrice > 40)!
  Object.assign(order, { chain: [newcomer, ...order.chain.slice(1)], goodsPieces: 10, payment: { ...order.payment!, time: `${checkEndTime} 19:00:00` }, sendTime: stamp(hoursAfter(`${checkEndTime} 14:00:00`, 24)) })
  const later = [0, 2, 12].map((days) => {
    passTo(world, stamp(hoursAfter(`${checkEndTime} 20:00:00`, 24 * days)))
    return deposits(world).of(newcomer)!.checkStatus
  })
  expect(later).toEqual([0, 0, 1])
})

test('a deposit that was earned back by two others stays so when they give their first orders back', () => {
  const world = createWorld()
  const newcomer = 10000007
  const brought = orders(world).past().filter(({ chain, stage }) => stage === 'shipped' && chain[0] !== newcomer).slice(0, 2)
  for (const one of brought) {
    Object.assign(people(world).get(one.chain[0]), { referrerId: newcomer, applyTime: '2025-06-16 10:00:00' })
    one.payment!.time = '2025-06-17 10:00:00'
  }
  deposits(world).giveBack(newcomer)
  for (const one of orders(world).all()) if (people(world).get(one.chain[0]).referrerId === newcomer) one.stage = 'refunded'
  expect(deposits(world).of(newcomer)).toMatchObject({ status: 2, checkStatus: 1, checkQualifyPeopleCount: 2 })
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
