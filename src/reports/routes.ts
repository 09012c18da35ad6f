import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/yearEndSummary', name: 'yearEndSummary', component: () => import('./summary/YearEndSummary.vue'), meta: { title: '年度账单', share: true } },
  { path: '/annualAccount', name: 'annualAccount', component: () => import('./y2022/AnnualAccount.vue'), meta: { title: '年度Velhour报告', isDated: true } },
  { path: '/finalReport', name: 'finalReport', component: () => import('./y2023/FinalReport.vue'), meta: { title: '2023年度账单' } },
]
