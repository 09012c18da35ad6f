import type { User } from '@/core/servers/session'
import type { Permissions } from '@/account'

/** Every service of the personal centre and the screen it opens. */
export const services = {
  我的公告: 'announcement',
  我的Velstar: 'myStars',
  退款管理: 'reback',
  商品管理: 'goods',
  公告管理: 'announcement',
  售后管理: 'afterSale',
  查单地址: 'check',
  我的团队: 'team',
  我的考核: 'teamUpgrade',
  子账号管理: 'account',
  物流申请: 'logisticsApplyList',
  素材库: 'material',
  顾客订单: 'consumerOrder',
  帮助记录: 'recordHelp',
  活动日历: 'calendarAct',
  消息中心: 'informationCenter',
  活动中心: 'activityCenter',
  设置: 'userInfo',
  Velmo学院: 'classificationView',
  /** a web page outside the app */
  Velmo期刊: '',
  素材审核: 'materialAudit',
}
export type Service = keyof typeof services

const ofLevel: Record<1 | 2 | 3, Service[]> = {
  1: ['公告管理', '退款管理', '商品管理', '查单地址', '我的团队', '子账号管理', '素材库', 'Velmo期刊', '设置'],
  2: [
    '顾客订单', '售后管理', '退款管理', '我的公告', '我的Velstar', '帮助记录', '活动中心', '查单地址', '我的团队', '我的考核',
    '子账号管理', '物流申请', '素材库', 'Velmo期刊', '活动日历',
  ],
  3: [
    '顾客订单', '售后管理', '退款管理', '我的公告', '我的Velstar', '活动中心', '查单地址', '我的团队', '我的考核', '物流申请',
    '素材库', 'Velmo期刊', '活动日历',
  ],
}

/** What a member finds there, in this order; `audits`: may approve what others have made. */
export function servicesFor(level: User['level'], permissions: Partial<Permissions>, audits: boolean): Service[] {
  // without a membership there is still a way to sign out
  if (!level) return ['设置']
  const own = ofLevel[level].filter((one) => !(level === 3 && permissions.isPromoteApply && one === '我的考核'))
  if (level !== 1) own.push('消息中心', ...(permissions.permissionBusinessCollege ? ['Velmo学院' as const] : []), '设置')
  return audits ? [...own, '素材审核'] : own
}
