import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/reback', name: 'reback', component: () => import('./refunds/Refunds.vue'), meta: { title: '退款管理', keepAlive: true, isDated: true } },
  { path: '/afterSale', name: 'afterSale', component: () => import('./cases/Cases.vue'), meta: { title: '售后管理', keepAlive: true, isDated: true } },
  { path: '/wtj', name: 'wtj', component: () => import('./claim/MissingClaim.vue'), meta: { title: '申请问题件售后', keepAlive: true } },
  { path: '/lpj', name: 'lpj', component: () => import('./claim/DamageClaim.vue'), meta: { title: '申请理赔件售后', keepAlive: true } },
  { path: '/wtjDetail', name: 'wtjDetail', component: () => import('./cases/CaseDetail.vue'), meta: { title: '售后详情' } },
  { path: '/lpjDetail', name: 'lpjDetail', component: () => import('./cases/CaseDetail.vue'), props: { damaged: true }, meta: { title: '售后详情' } },
]
