import { sameId, type Id } from '@/core/values/record'
import type { Ranked } from './api'

/** Whoever stands in a ranking sees the figures of the rows right beside them, and no others. */
export function onlyNeighbours(rows: Ranked[], peopleId: Id | undefined): Ranked[] {
  const own = rows.flatMap((row, i) => (sameId(row.peopleId, peopleId) ? [i] : []))
  return rows.map((row, i) => (own.every((at) => Math.abs(at - i) <= 1) ? row : { ...row, score: undefined }))
}
