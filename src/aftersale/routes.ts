import type { RouteRecordRaw } from 'vue-router'
import { openedAnew } from '@/core/screen'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/reback', name: 'reback', component: openedAnew(() => import('./refunds/Refunds.vue')), meta: { title: '退款管理', keepAlive: true } },
  { path: '/afterSale', name: 'afterSale', component: openedAnew(() => import('./cases/Cases.vue')), meta: { title: '售后管理', keepAlive: true } },
  { path: '/wtj', name: 'wtj', component: notBuilt, meta: { title: '申请问题件售后' } },
  { path: '/lpj', name: 'lpj', component: notBuilt, meta: { title: '申请理赔件售后' } },
  { path: '/wtjDetail', name: 'wtjDetail', component: notBuilt, meta: { title: '售后详情' } },
  { path: '/lpjDetail', name: 'lpjDetail', component: notBuilt, meta: { title: '售后详情' } },
]
