import { people } from '../world/people'
import type { Answers } from './answer'

export const material: Answers = {
  /** staff approve what members have made */
  'GET content/material/mainPart/auditAuthorize': ({ world, peopleId }) => people(world).get(peopleId).level === 1,
}
