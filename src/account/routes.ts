import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/login', name: 'login', component: notBuilt, meta: { title: '登录', visitorsBackTo: 'homePage' } },
  { path: '/loginByTel', name: 'loginByTel', component: notBuilt, meta: { title: '手机号登录', visitorsBackTo: 'login' } },
  { path: '/loginByApple', name: 'loginByApple', component: notBuilt, meta: { title: '验证短信' } },
  { path: '/home/ucenter', name: 'ucenter', component: notBuilt, meta: { keepAlive: true, hideNav: true, bcolor: '#f5ebf1' } },
  { path: '/userInfo', name: 'userInfo', component: notBuilt, meta: { title: '个人信息' } },
  { path: '/account', name: 'account', component: notBuilt, meta: { title: '子账号管理' } },
  { path: '/subAccountManage', name: 'subAccountManage', component: notBuilt, meta: { title: '权限管理' } },
  { path: '/bindPhone', name: 'bindPhone', component: notBuilt, meta: { title: '绑定手机号' } },
  { path: '/loginByPhone', name: 'loginByPhone', component: notBuilt, meta: { title: '登录' } },
  { path: '/changePhone', name: 'changePhone', component: notBuilt, meta: { title: '更换手机号' } },
  { path: '/securityAccount', name: 'securityAccount', component: notBuilt, meta: { title: '账号与安全' } },
]
