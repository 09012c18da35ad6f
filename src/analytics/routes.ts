import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/cubeCenter', name: 'cubeCenter', component: notBuilt, meta: { title: '数据分析' } },
  { path: '/salesAnalysis', name: 'salesAnalysis', component: notBuilt, meta: { title: '销售分析' } },
  { path: '/clinetAnalysis', name: 'clinetAnalysis', component: notBuilt, meta: { title: '供应商分析' } },
  { path: '/agentAnalysis', name: 'agentAnalysis', component: notBuilt, meta: {} },
  { path: '/agentAmount', name: 'agentAmount', component: notBuilt, meta: { title: '用户数量' } },
  { path: '/personalBill', name: 'personalBill', component: notBuilt, meta: { title: '我的账单' } },
  { path: '/achieveStats', name: 'achieveStats', component: notBuilt, meta: { title: '业绩分析' } },
  { path: '/commodityAnalysis', name: 'commodityAnalysis', component: notBuilt, meta: { title: '商品分析' } },
  { path: '/consumptionAnalysis', name: 'consumptionAnalysis', component: notBuilt, meta: { title: '消费分析' } },
]
