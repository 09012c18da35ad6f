import { room } from '.'

/** Who held the phone when the panel last turned to a later day; undefined until then. What waits for them goes on waiting, everybody else has acted meanwhile. */
export const player = room((): { peopleId?: number; held: Map<number, string> } => ({ held: new Map() }))

/** From then on somebody may act by themselves: what they didn't do while they held the phone can't have been done then. */
export const freeSince = (world: Parameters<typeof player>[0], peopleId: number) => player(world).held.get(peopleId) ?? ''

/** Somebody whom nobody plays, so that they act by themselves. */
export const actsAlone = (world: Parameters<typeof player>[0], peopleId: number) => {
  const { peopleId: played } = player(world)
  return played !== undefined && played !== peopleId
}
