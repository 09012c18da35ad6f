import { sameId, type Id } from '@/core/values/record'
import type { RankedPlayer } from '../api'

export interface PosterRow {
  player: RankedPlayer
  /** row of the poster's board, from 0 */
  place: number
  own: boolean
}

/** Who stands on the poster: the first three, and the member below them unless they are one of these. */
export function posterRows(players: RankedPlayer[], memberId: Id | undefined): PosterRow[] {
  const member = players.find(({ peopleId }) => sameId(peopleId, memberId))
  const picked =
    players.length < 4 ? players
    : !member ? players.slice(0, 3)
    : (member.ranking ?? Infinity) <= 3 ? players.slice(0, 4)
    : [...players.slice(0, 3), member]
  return picked
    .map((player, place) => ({ player, place, own: player === member }))
    // the first three rows show medals, which must be theirs
    .filter(({ player, place }) => (place < 3 ? player.ranking === place + 1 : player.ranking))
}
