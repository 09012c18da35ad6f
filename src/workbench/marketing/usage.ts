import type { User } from '@/core/servers/session'
import { countUse } from '@/core/servers/usage'

/** The workbench is shown (1), or left for a list of its people (2). */
export const countVisit = ({ level }: User, buriedPointType: 1 | 2) =>
  countUse({ appSource: 6, locationName: '营销参谋', locationType: 1, buriedPointName: '营销参谋-主页', buriedPointType, userRole: level === 2 ? 1 : 2 })

/** A list of people or somebody's figures are opened. */
export const countScreen = (buriedPointName: '掌柜/顾客列表' | '个人信息') =>
  countUse({ appSource: 2, locationName: '营销参谋', locationType: 1, buriedPointName, buriedPointType: 1, userRole: 0 })
