import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/perfectInfo', name: 'perfectInfo', component: () => import('./profile/PerfectInfo.vue'), meta: { title: '完善资料' } },
  { path: '/provinceView', name: 'provinceView', component: () => import('./picker/ProvinceView.vue'), meta: { title: '选择地区' } },
  { path: '/logprovinceView', name: 'logprovinceView', component: () => import('./picker/ProvinceView.vue'), meta: {} },
  { path: '/district', name: 'district', component: () => import('./picker/District.vue'), meta: {} },
  { path: '/verifyinfoTedai', name: 'verifyinfoTedai', component: () => import('./profile/VerifyInfo.vue'), meta: { title: '核实资料' } },
  { path: '/verifyinfoZongdai', name: 'verifyinfoZongdai', component: () => import('./profile/VerifyInfo.vue'), meta: { title: '核实资料' } },
  { path: '/receiveAddress', name: 'receiveAddress', component: () => import('./receiving/ReceiveAddress.vue'), meta: { title: '设置收货地址' } },
  { path: '/updateAddress', name: 'updateAddress', component: () => import('./receiving/UpdateAddress.vue'), meta: { title: '修改地址' } },
  { path: '/certification', name: 'certification', component: () => import('./payout/Certification.vue'), meta: { title: '身份认证', keepAlive: true } },
  { path: '/selectParameterCard', name: 'selectParameterCard', component: () => import('./payout/SelectParameterCard.vue'), meta: { title: '银行卡' } },
  { path: '/identityAnth', name: 'identityAnth', component: () => import('./identity/IdentityAnth.vue'), meta: { title: '身份认证' } },
]
