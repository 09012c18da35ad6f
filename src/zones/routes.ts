import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/traceability', name: 'traceability', component: notBuilt, meta: { title: 'Velmora防伪溯源管理系统' } },
  { path: '/dtPrefecture', name: 'dtPrefecture', component: notBuilt, meta: { title: '地推专区' } },
  { path: '/signInCommunity', name: 'signInCommunity', component: notBuilt, meta: { title: '社群签到' } },
  { path: '/themeCenter', name: 'themeCenter', component: notBuilt, meta: { keepAlive: true, share: true } },
  { path: '/themePhlist', name: 'themePhlist', component: notBuilt, meta: { title: '排行榜' } },
  { path: '/explosiveShare', name: 'explosiveShare', component: notBuilt, meta: { title: '每日爆品清单' } },
  { path: '/hotSales', name: 'hotSales', component: notBuilt, meta: { title: '近期热销', keepAlive: true } },
]
