import { countUse } from '@/core/servers/usage'

/** Reports what members use on the import page. */
export const countImportUse = (buriedPointName: '批量导入' | '手动选择' | '智能识别' | '导入' | '课程') =>
  countUse({ appSource: 6, locationName: '导入订单详情页', locationType: 1, buriedPointName, buriedPointType: 2, userRole: 0 })
