import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/cubeCenter', name: 'cubeCenter', component: () => import('./pages/CubeCenter.vue'), meta: { title: '数据分析', forMembers: true } },
  { path: '/salesAnalysis', name: 'salesAnalysis', component: () => import('./pages/SalesAnalysis.vue'), meta: { title: '销售分析' } },
  { path: '/clinetAnalysis', name: 'clinetAnalysis', component: () => import('./pages/ClinetAnalysis.vue'), meta: { title: '供应商分析' } },
  { path: '/agentAnalysis', name: 'agentAnalysis', component: () => import('./pages/AgentAnalysis.vue'), meta: {} },
  { path: '/agentAmount', name: 'agentAmount', component: () => import('./pages/AgentAmount.vue'), meta: { title: '用户数量' } },
  { path: '/personalBill', name: 'personalBill', component: () => import('./pages/PersonalBill.vue'), meta: { title: '我的账单' } },
  { path: '/achieveStats', name: 'achieveStats', component: () => import('./pages/AchieveStats.vue'), meta: { title: '业绩分析' } },
  { path: '/commodityAnalysis', name: 'commodityAnalysis', component: () => import('./pages/CommodityAnalysis.vue'), meta: { title: '商品分析' } },
  { path: '/consumptionAnalysis', name: 'consumptionAnalysis', component: () => import('./pages/ConsumptionAnalysis.vue'), meta: { title: '消费分析' } },
]
