import type { RouteRecordRaw } from 'vue-router'

const PhoneForm = () => import('./phone/PhoneForm.vue')
const PhoneSignIn = () => import('./signIn/PhoneSignIn.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/login', name: 'login', component: () => import('./signIn/Login.vue'), meta: { title: '登录', visitorsBackTo: 'homePage', signIn: true } },
  { path: '/loginByTel', name: 'loginByTel', component: PhoneSignIn, meta: { title: '手机号登录', visitorsBackTo: 'login', signIn: true } },
  { path: '/loginByApple', name: 'loginByApple', component: PhoneSignIn, props: { apple: true }, meta: { title: '验证短信', signIn: true } },
  { path: '/userInfo', name: 'userInfo', component: () => import('./profile/UserInfo.vue'), meta: { title: '个人信息', keepAlive: true } },
  { path: '/account', name: 'account', component: () => import('./subAccounts/SubAccounts.vue'), meta: { title: '子账号管理' } },
  { path: '/subAccountManage', name: 'subAccountManage', component: () => import('./subAccounts/SubAccountManage.vue'), meta: { title: '权限管理' } },
  { path: '/bindPhone', name: 'bindPhone', component: PhoneForm, props: { task: 'bind' }, meta: { title: '绑定手机号' } },
  { path: '/loginByPhone', name: 'loginByPhone', component: PhoneForm, props: { task: 'signIn' }, meta: { title: '登录', signIn: true } },
  { path: '/changePhone', name: 'changePhone', component: PhoneForm, props: { task: 'change' }, meta: { title: '更换手机号' } },
  { path: '/securityAccount', name: 'securityAccount', component: () => import('./profile/SecurityAccount.vue'), meta: { title: '账号与安全' } },
]
