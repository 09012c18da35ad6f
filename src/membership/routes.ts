import type { RouteRecordRaw } from 'vue-router'

const EntryForm = () => import('./applying/entry/EntryForm.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/myEarnestMoney', name: 'myEarnestMoney', component: () => import('./leaving/DepositCheck.vue'), meta: { title: '我的保证金' } },
  { path: '/applySubmit', name: 'applySubmit', component: EntryForm, props: { channel: 'paid' }, meta: { title: '入驻申请', keepAlive: true } },
  { path: '/applySubmitByhandicapped', name: 'applySubmitByhandicapped', component: EntryForm, props: { channel: 'disabled' }, meta: { title: '残疾人入驻申请', keepAlive: true } },
  { path: '/applySubmitBypromote', name: 'applySubmitBypromote', component: EntryForm, props: { channel: 'trial' }, meta: { title: '推广入驻申请', keepAlive: true } },
  { path: '/applyByYearcard', name: 'applyByYearcard', component: () => import('./applying/entry/YearCardEntry.vue'), meta: { title: '掌柜入驻申请', keepAlive: true } },
  { path: '/renewYearcard', name: 'renewYearcard', component: () => import('./leaving/InternCard.vue'), meta: { title: '实习掌柜', isDated: true } },
  { path: '/promoteImage', name: 'promoteImage', component: () => import('./applying/proofs/TrialImages.vue'), meta: { title: '推广图片', keepAlive: true } },
  { path: '/totalApplysubmit', name: 'totalApplysubmit', component: () => import('./applying/proofs/PromotionApplication.vue'), meta: { title: '晋升申请', keepAlive: true } },
  { path: '/push', name: 'push', component: () => import('./applying/filed/ApplicationDetail.vue'), meta: { title: '申请详情', keepAlive: true } },
  { path: '/transferDetail', name: 'transferDetail', component: () => import('./payout/TransferDetail.vue'), meta: { title: '转账详情', keepAlive: true } },
  { path: '/selectTransferCard', name: 'selectTransferCard', component: () => import('./payout/PickTransferCard.vue'), meta: { title: '选择收款账户' } },
  { path: '/editTransfercard', name: 'editTransfercard', component: () => import('./payout/EditTransferCard.vue'), meta: { title: '编辑收款账户' } },
  { path: '/membershipPayment', name: 'membershipPayment', component: () => import('./applying/filed/MembershipFee.vue'), meta: { title: '会员费支付', keepAlive: true } },
  { path: '/applyReback', name: 'applyReback', component: () => import('./leaving/ExitForm.vue'), meta: { title: '申请退出', keepAlive: true } },
  { path: '/bindBankcard', name: 'bindBankcard', component: () => import('./payout/PrizeAccount.vue'), meta: { title: '绑定银行卡' } },
  { path: '/refundNotice', name: 'refundNotice', component: () => import('./leaving/ExitNotice.vue'), meta: { title: '退出申请' } },
  { path: '/customerInfo', name: 'customerInfo', component: () => import('./leaving/CustomerInfo.vue'), meta: { title: '客户资料' } },
  { path: '/yueEnjoy', name: 'yueEnjoy', component: () => import('./shop/MemberShop.vue'), meta: { title: 'rozi', share: 'link', isDated: true } },
  { path: '/myInvoice', name: 'myInvoice', component: () => import('./shop/Invitees.vue'), meta: { title: '我的邀请' } },
  { path: '/goodsImport', name: 'goodsImport', component: () => import('./shop/InvitedShop.vue'), meta: { title: 'rozi', keepAlive: true } },
  { path: '/confirmOrders', name: 'confirmOrders', component: () => import('./shop/ConfirmOrder.vue'), meta: { title: '确认订单' } },
  { path: '/shipAddress', name: 'shipAddress', component: () => import('./shop/ShipAddress.vue'), meta: { title: '填写收货地址' } },
  { path: '/enjoyApplysubmit', name: 'enjoyApplysubmit', component: EntryForm, props: { channel: 'shop' }, meta: { title: 'rozi入驻申请', keepAlive: true } },
]
