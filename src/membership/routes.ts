import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

const EntryForm = () => import('./applying/entry/EntryForm.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/myEarnestMoney', name: 'myEarnestMoney', component: notBuilt, meta: { title: '我的保证金' } },
  { path: '/applySubmit', name: 'applySubmit', component: EntryForm, props: { channel: 'paid' }, meta: { title: '入驻申请', keepAlive: true } },
  { path: '/applySubmitByhandicapped', name: 'applySubmitByhandicapped', component: EntryForm, props: { channel: 'disabled' }, meta: { title: '残疾人入驻申请', keepAlive: true } },
  { path: '/applySubmitBypromote', name: 'applySubmitBypromote', component: EntryForm, props: { channel: 'trial' }, meta: { title: '推广入驻申请', keepAlive: true } },
  { path: '/applyByYearcard', name: 'applyByYearcard', component: () => import('./applying/entry/YearCardEntry.vue'), meta: { title: '掌柜入驻申请', keepAlive: true } },
  { path: '/renewYearcard', name: 'renewYearcard', component: notBuilt, meta: { title: '实习掌柜' } },
  { path: '/promoteImage', name: 'promoteImage', component: () => import('./applying/proofs/TrialImages.vue'), meta: { title: '推广图片', keepAlive: true } },
  { path: '/totalApplysubmit', name: 'totalApplysubmit', component: () => import('./applying/proofs/PromotionApplication.vue'), meta: { title: '晋升申请', keepAlive: true } },
  { path: '/push', name: 'push', component: () => import('./applying/filed/ApplicationDetail.vue'), meta: { title: '申请详情', keepAlive: true } },
  { path: '/transferDetail', name: 'transferDetail', component: notBuilt, meta: { title: '转账详情' } },
  { path: '/selectTransferCard', name: 'selectTransferCard', component: notBuilt, meta: { title: '选择收款账户' } },
  { path: '/editTransfercard', name: 'editTransfercard', component: notBuilt, meta: { title: '编辑收款账户' } },
  { path: '/membershipPayment', name: 'membershipPayment', component: () => import('./applying/filed/MembershipFee.vue'), meta: { title: '会员费支付', keepAlive: true } },
  { path: '/applyReback', name: 'applyReback', component: notBuilt, meta: { title: '申请退出', keepAlive: true } },
  { path: '/bindBankcard', name: 'bindBankcard', component: notBuilt, meta: { title: '绑定银行卡' } },
  { path: '/refundNotice', name: 'refundNotice', component: notBuilt, meta: { title: '退出申请' } },
  { path: '/customerInfo', name: 'customerInfo', component: notBuilt, meta: { title: '客户资料' } },
  { path: '/yueEnjoy', name: 'yueEnjoy', component: notBuilt, meta: { title: 'rozi', share: true } },
  { path: '/myInvoice', name: 'myInvoice', component: notBuilt, meta: { title: '我的邀请' } },
  { path: '/goodsImport', name: 'goodsImport', component: notBuilt, meta: { title: 'rozi', keepAlive: true } },
  { path: '/confirmOrders', name: 'confirmOrders', component: notBuilt, meta: { title: '确认订单' } },
  { path: '/shipAddress', name: 'shipAddress', component: notBuilt, meta: { title: '填写收货地址' } },
  { path: '/enjoyApplysubmit', name: 'enjoyApplysubmit', component: EntryForm, props: { channel: 'shop' }, meta: { title: 'rozi入驻申请', keepAlive: true } },
]
