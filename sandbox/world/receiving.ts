import { room } from '.'
import { stamp } from './calendar'
import { people, type Address } from './people'

/** Where members want things sent: one address of their own, and others for the prizes of an activity. */
export const receiving = room((world) => {
  const forActivities = new Map<string, Address & { namedTime: string }>()
  const tokens = new Set<string>()
  let issued = 0
  return {
    of: (peopleId: number, activityId?: string) =>
      forActivities.get(`${activityId} ${peopleId}`) ?? people(world).get(peopleId).receiving,
    /** what somebody has named for the prizes of an activity alone */
    namedFor: (activityId: string | number, peopleId: number) => forActivities.get(`${activityId} ${peopleId}`),
    set(peopleId: number, address: Address, activityId?: string) {
      if (activityId) forActivities.set(`${activityId} ${peopleId}`, { ...address, namedTime: stamp(world.now()) })
      else people(world).get(peopleId).receiving = address
    },
    /** a form's token; it can be used once */
    newToken() {
      const token = `form-${++issued}`
      tokens.add(token)
      return token
    },
    useToken: (token = '') => tokens.delete(token),
  }
})
