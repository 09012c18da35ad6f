import { room } from '.'
import { mainDistributor, people } from './people'

/** Which agreements each member has accepted, by code. Old members have accepted all that nobody asks them for. */
export const agreements = room((world) => {
  // quick pay is open on one of the cards
  const signed = new Map([[mainDistributor, new Set([8])]])
  /** the distributors' own contract is no shopkeeper's */
  function isOld(peopleId: number, code: number) {
    const { level, steps } = people(world).get(peopleId)
    if (code === 3) return Boolean(level && level < 3)
    if (code === 4) return !steps.toPromise
    if (code === 11) return !steps.toAgreement
    if (code === 12) return !steps.toFundTrusteeship
    return [1, 2, 10].includes(code)
  }
  return {
    has: (peopleId: number, code: number) => isOld(peopleId, code) || Boolean(signed.get(peopleId)?.has(code)),
    sign(peopleId: number, code: number) {
      signed.set(peopleId, (signed.get(peopleId) ?? new Set()).add(code))
      const { steps } = people(world).get(peopleId)
      if (code === 4) steps.toPromise = false
      if (code === 11) steps.toAgreement = false
      if (code === 12) steps.toFundTrusteeship = false
    },
  }
})
