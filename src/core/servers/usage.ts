import { $http } from './http'
import { readUser } from './session'

interface UsageEvent {
  /** 1 home page, 2 and 6 other places */
  appSource: number
  locationName: string
  locationType: number
  buriedPointName: string
  /** 1 shown, 2 tapped */
  buriedPointType: 1 | 2
  userRole: number
  businessId?: string | number
}

/** Reports what is used, for members whose record asks for it. Whatever it accompanies goes on regardless. */
export function countUse(event: UsageEvent) {
  const user = readUser()
  if (!user?.level || user.level === 1 || !user.buriedPointFlag) return
  void $http.post('api/buriedPoint', { ...event, userId: user.peopleId }, { unanswered: '' }).catch(() => undefined)
}
