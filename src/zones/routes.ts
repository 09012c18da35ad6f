import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/traceability', name: 'traceability', component: () => import('./outside/Traceability.vue'), meta: { title: 'Velmora防伪溯源管理系统' } },
  { path: '/dtPrefecture', name: 'dtPrefecture', component: () => import('./outside/DtPrefecture.vue'), meta: { title: '地推专区', isClosed: true, keepAlive: true } },
  { path: '/signInCommunity', name: 'signInCommunity', component: () => import('./outside/SignInCommunity.vue'), meta: { title: '社群签到' } },
  { path: '/themeCenter', name: 'themeCenter', component: () => import('./theme/ThemeCenter.vue'), meta: { keepAlive: true, share: true } },
  { path: '/themePhlist', name: 'themePhlist', component: () => import('./theme/ZoneRanking.vue'), meta: { title: '排行榜' } },
  { path: '/explosiveShare', name: 'explosiveShare', component: () => import('./hot/ExplosiveShare.vue'), meta: { title: '每日爆品清单' } },
  { path: '/hotSales', name: 'hotSales', component: () => import('./hot/HotSales.vue'), meta: { title: '近期热销', keepAlive: true } },
]
