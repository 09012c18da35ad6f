import { room } from '.'
import { people } from './people'

/** Which agreements each member has accepted, by code. Old members have accepted all that nobody asks them for. */
export const agreements = room((world) => {
  const signed = new Map<number, Set<number>>()
  const of = (peopleId: number) => {
    const one = people(world).get(peopleId)
    const known = signed.get(peopleId) ??
      new Set([1, 2, 3, 10, ...(one.steps.toPromise ? [] : [4]), ...(one.steps.toAgreement ? [] : [11]), ...(one.steps.toFundTrusteeship ? [] : [12])])
    signed.set(peopleId, known)
    return known
  }
  return {
    has: (peopleId: number, code: number) => of(peopleId).has(code),
    sign(peopleId: number, code: number) {
      of(peopleId).add(code)
      const { steps } = people(world).get(peopleId)
      if (code === 4) steps.toPromise = false
      if (code === 11) steps.toAgreement = false
      if (code === 12) steps.toFundTrusteeship = false
    },
  }
})
