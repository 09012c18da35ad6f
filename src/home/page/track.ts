import { countUse } from '@/core/servers/usage'

type Place = '今日主推' | '明日预告' | '顶部banner' | '公众号弹窗' | '公众号主页面' | '活动日历' | '模块专区'

/** What members see and tap on the home page: where, kind of place (1 screen, 2 part of it), what, 1 shown or 2 tapped. */
export function track([locationName, locationType, buriedPointName, buriedPointType]: [Place, 1 | 2, string, 1 | 2], more: { businessId?: number | string; userRole?: number } = {}) {
  countUse({ appSource: 1, locationName, locationType, buriedPointName, buriedPointType, userRole: 0, ...more })
}
