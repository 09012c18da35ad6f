import { expect, test } from 'vitest'
import { createWorld } from '..'
import type { Ask, Answer } from '../../server/answer'
import { marketing } from '../../server/marketing'
import { promotions } from '../../server/promotion'
import { contacts } from '../contacts'
import { dayFrom, dayOf } from '../calendar'
import { letDaysPass } from '../neighbours'
import { piecesOf } from '../orders/groups'
import { mainDistributor, people } from '../people'
import { promotion, targets } from '.'

test('whoever is on the way to distributor has sold what it takes, weeks later too, and everybody counts the same people', async () => {
  const world = createWorld()
  for (const [day, climbing] of [['', 5], ['2025-06-20 09:41:00', 4], ['2025-08-20 09:41:00', 4]] as const) {
    if (day) letDaysPass(world, day, mainDistributor)
    const ask = (answers: Record<string, Answer>, path: string) => answers[path]!({ world, peopleId: mainDistributor, query: {} } as Ask)
    expect(await ask(promotions, 'GET /api/assessment/teamUpgrade')).toBe(String(climbing))
    expect(await ask(promotions, 'GET /api/assessment/teamUpgrade/count')).toMatchObject({ status1: String(climbing) })
    expect(await ask(marketing, 'GET content/material/marketingStaff/userData')).toMatchObject({ upcomingUpgradeNum: climbing })

    const { roads, standings } = promotion(world)
    expect(roads.size).toBe(5)
    for (const { peopleId, road, own, sum } of standings([...roads.keys()])) {
      const unit = road!.completeTaskNo === 1 ? 'amount' : 'pieces'
      const [ownTarget, referredTarget] = targets[road!.completeTaskNo]
      expect([own[unit] >= ownTarget, sum[unit] >= referredTarget], people(world).get(peopleId).nickName).toEqual([true, true])
      // what left in 45 days was sold then, but for a day or two at either end
      const sold = (days: number) => piecesOf(contacts(world).sales(peopleId, dayOf(dayFrom(world, -days)), dayOf(world.now())))
      expect(own.pieces).toBeLessThanOrEqual(sold(47))
    }
  }
})
