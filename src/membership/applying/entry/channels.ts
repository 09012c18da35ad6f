import type { Asked } from './checks'

/** One way into the membership. */
export interface Channel {
  asks: Asked & {
    /** the server says whether newcomers of this referrer tell how they met */
    source?: boolean
  }
  /** who completes what is known of the applicant */
  completedBy: 'getCenterReplenish' | 'queryForPromote'
  /** where they live, which another call tells */
  home?: boolean
  /** the messenger is asked for the name of somebody who has none yet */
  named?: boolean
  path: string
  button: string
  question?: string
}

export const channels = {
  paid: {
    asks: { weixinNo: true, source: true }, completedBy: 'getCenterReplenish', home: true, named: true,
    path: '/api/peopleApply/place', button: '在线支付', question: '确认支付吗？',
  },
  trial: {
    asks: { weixinNo: true, identity: true, source: true }, completedBy: 'queryForPromote',
    path: '/api/peopleApply/promote', button: '申请试用', question: '确认申请试用吗？',
  },
  disabled: {
    asks: { weixinNo: true, identity: true, source: true, proof: true }, completedBy: 'getCenterReplenish',
    path: '/api/peopleApply/addImage', button: '提交',
  },
  yearCard: {
    asks: { weixinNo: true, identity: true }, completedBy: 'queryForPromote',
    path: '/api/peopleApply/yearCard/save', button: '提交', question: '确认申请掌柜吗？',
  },
  shop: {
    asks: { source: true }, completedBy: 'getCenterReplenish', home: true, named: true,
    path: '/api/peopleApply/giftBagPromote', button: '提交',
  },
} satisfies Record<string, Channel>

export type ChannelName = keyof typeof channels

/** The channels between which an applicant may choose. */
export const choices: { channel: ChannelName; route: string; label: string }[] = [
  { channel: 'paid', route: 'applySubmit', label: '338入驻通道  >' },
  { channel: 'trial', route: 'applySubmitBypromote', label: '推广入驻通道  >' },
  { channel: 'disabled', route: 'applySubmitByhandicapped', label: '残疾人绿色通道  >' },
]
