import { room, type World } from '.'
import { beginning } from './beginning'

/** Who held the phone when the panel last turned to a later day, and when that was. What waits for them goes on waiting, everybody else has answered meanwhile. */
export const player = room((world): { peopleId?: number; since: string } => ({ since: beginning(world).at }))

/** Somebody whom nobody plays, so that they answer by themselves. */
export function answersAlone(world: World, peopleId: number) {
  const { peopleId: played } = player(world)
  return played !== undefined && played !== peopleId
}
