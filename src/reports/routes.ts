import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/yearEndSummary', name: 'yearEndSummary', component: () => import('./summary/YearEndSummary.vue'), meta: { title: '年度账单', share: true } },
  { path: '/annualAccount', name: 'annualAccount', component: notBuilt, meta: { title: '年度Velhour报告' } },
  { path: '/finalReport', name: 'finalReport', component: () => import('./y2023/FinalReport.vue'), meta: { title: '2023年度账单' } },
]
