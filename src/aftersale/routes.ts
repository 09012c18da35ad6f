import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/reback', name: 'reback', component: notBuilt, meta: { title: '退款管理', keepAlive: true } },
  { path: '/afterSale', name: 'afterSale', component: notBuilt, meta: { title: '售后管理', keepAlive: true } },
  { path: '/wtj', name: 'wtj', component: notBuilt, meta: { title: '申请问题件售后' } },
  { path: '/lpj', name: 'lpj', component: notBuilt, meta: { title: '申请理赔件售后' } },
  { path: '/wtjDetail', name: 'wtjDetail', component: notBuilt, meta: { title: '售后详情' } },
  { path: '/lpjDetail', name: 'lpjDetail', component: notBuilt, meta: { title: '售后详情' } },
]
