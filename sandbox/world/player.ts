import { room } from '.'

/** Who held the phone when the panel last turned to a later day; undefined until then. What waits for them goes on waiting, everybody else has acted meanwhile. */
export const player = room((): { peopleId?: number } => ({}))

/** Somebody whom nobody plays, so that they act by themselves. */
export const actsAlone = (world: Parameters<typeof player>[0], peopleId: number) => {
  const { peopleId: played } = player(world)
  return played !== undefined && played !== peopleId
}
