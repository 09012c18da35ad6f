import { room } from '.'
import { Refusal } from '../server/answer'

interface EntryAudit {
  /** 0 the referrer has to look at it, 1 the platform does, 2 passed, 4 refused, 5 too late */
  status: 0 | 1 | 2 | 4 | 5
  pictures: string[]
  remarks: string
}

/** Newcomers with a year card, whom their referrer vouches for before the platform lets them in. */
export const entryAudits = room(() => {
  const all = new Map<number, EntryAudit>([[10000011, { status: 0, pictures: [], remarks: '' }]])
  return {
    of: (peopleId: number) => all.get(peopleId),
    set: (peopleId: number, audit: EntryAudit) => void all.set(peopleId, audit),
    submit(peopleId: number, pictures: string[]) {
      const audit = all.get(peopleId)
      if (!audit || ![0, 1, 4].includes(audit.status)) throw new Refusal('E001', '该申请无需审核')
      Object.assign(audit, { status: 1, pictures, remarks: '' })
    },
  }
})
