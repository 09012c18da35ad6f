import { room } from '.'
import { Refusal } from '../server/answer'
import { daysUntil, nextMorning, stamp } from './calendar'
import { people, type Member } from './people'

/** Whoever came by the end of August 2024 becomes a regular shopkeeper by what they sell, the others by what they show. */
export const countsSales = ({ applyTime }: Pick<Member, 'applyTime'>) => applyTime < '2024-09'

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
  const all = new Map<number, Internship & { sentTime?: string; passedTime?: string }>()
  function of(peopleId: number): Internship & { remainingDays: number } {
    const { memberDeadline } = people(world).get(peopleId)
    const known = all.get(peopleId)
    if (!memberDeadline && known?.entryAuditStatus !== 2) throw new Refusal('E001', '您不在实习期')
    const sent = known ?? { groupImage: '', weiXinImage: '', goodsImage: '', entryAuditStatus: 0, reason: '' }
    return { ...sent, remainingDays: memberDeadline ? daysUntil(world, memberDeadline) : 0 }
  }
  return {
    of,
    set: (peopleId: number, given: Partial<Internship>) => void all.set(peopleId, { ...of(peopleId), ...given, sentTime: stamp(world.now()) }),
    /** when an intern became a regular shopkeeper; "" for anybody else */
    passedTime: (peopleId: number) => all.get(peopleId)?.passedTime ?? '',
    /** whoever has shown enough is a regular shopkeeper from the next morning on */
    letTimePass() {
      for (const [peopleId, one] of all) {
        if (one.entryAuditStatus !== 1 || nextMorning(one.sentTime!) > stamp(world.now())) continue
        Object.assign(one, { entryAuditStatus: 2, passedTime: nextMorning(one.sentTime!) })
        people(world).get(peopleId).memberDeadline = null
      }
    },
  }
})
