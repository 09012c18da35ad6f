import { room } from '.'
import { Refusal } from '../server/answer'
import { people } from './people'

/** What an intern shopkeeper shows to become a regular one. */
export interface Internship {
  groupImage: string
  weiXinImage: string
  goodsImage: string
  /** 0 not sent, 1 under review, 2 passed, 3 refused */
  entryAuditStatus: 0 | 1 | 2 | 3
  reason: string
}

export const internships = room((world) => {
  const all = new Map<number, Internship>()
  function of(peopleId: number): Internship & { remainingDays: number } {
    const { memberDeadline } = people(world).get(peopleId)
    if (!memberDeadline) throw new Refusal('E001', '您不在实习期')
    const sent = all.get(peopleId) ?? { groupImage: '', weiXinImage: '', goodsImage: '', entryAuditStatus: 0, reason: '' }
    const left = new Date(memberDeadline.replace(' ', 'T')).getTime() - world.now().getTime()
    return { ...sent, remainingDays: Math.max(0, Math.floor(left / 864e5)) }
  }
  return {
    of,
    set: (peopleId: number, given: Partial<Internship>) => void all.set(peopleId, { ...of(peopleId), ...given }),
  }
})
