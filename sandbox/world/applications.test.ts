import { expect, test } from 'vitest'
import { createWorld, passTo } from '.'
import { applications } from './applications'
import { homes } from './homes'
import { letDaysPass } from './neighbours'
import { people } from './people'
import { standing } from './people/standing'

const [referrer, applicant] = [10000002, 10000038]

test('who is not vouched for by the day that the referrer was told may fill in the form again', () => {
  const world = createWorld()
  const { before, vouch, toFillIn, of } = applications(world)
  const waiting = () => before(referrer).some((one) => one.peopleId === applicant)
  expect(waiting()).toBe(true)
  expect(() => toFillIn(applicant)).toThrow('请勿重复提交')
  passTo(world, '2025-06-22 09:41:00')
  expect(waiting()).toBe(false)
  expect(() => vouch(of(applicant)!, ['a.png'])).toThrow('无需审核')
  expect(toFillIn(applicant).remarks).toBe('推荐人超时未审核')
})

test('whoever applies is answered by others, however many days are passed over at once, and opens their shop alone', () => {
  for (const [played, state] of [[applicant, 'passed'], [10000003, 'joined'], [referrer, 'late']] as const) {
    const world = createWorld()
    letDaysPass(world, '2025-07-02 09:41:00', played)
    expect(applications(world).of(applicant)!.state, `${played} is played`).toBe(state)
  }
})

test('whoever is above a member reads the address that the member has given', () => {
  const world = createWorld()
  homes(world).set(10000003, { ...homes(world).get(applicant)!, address: '文一路1号' })
  expect(standing(world).of([people(world).get(10000003)])[0]!.address).toContain('文一路1号')
})
