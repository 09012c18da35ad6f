import { defineComponent, h, type Component } from 'vue'
import type { NavigationGuardWithThis, RouteRecordRaw } from 'vue-router'
import { knowMember } from '@/account'
import { belowOf, memberLevel } from './pages/member'

/** The bar says whom the screen is about, which depends on the member. */
const nameMembers: NavigationGuardWithThis<undefined> = async ({ name, query }) => {
  await knowMember()
  const below = belowOf(memberLevel())
  return !below || query.navBarTitle === `${below}分析` || { name: name!, query: { navBarTitle: `${below}分析` } }
}

/** A screen that goes by the member's level. */
const byLevel = (load: () => Promise<{ default: Component }>) => async () => {
  const [{ default: screen }, { default: MemberKnown }] = await Promise.all([load(), import('./pages/MemberKnown.vue')])
  return defineComponent(() => () => h(MemberKnown, () => h(screen)))
}

export const routes: RouteRecordRaw[] = [
  { path: '/cubeCenter', name: 'cubeCenter', component: byLevel(() => import('./pages/CubeCenter.vue')), beforeEnter: knowMember, meta: { title: '数据分析' } },
  { path: '/salesAnalysis', name: 'salesAnalysis', component: byLevel(() => import('./pages/SalesAnalysis.vue')), beforeEnter: knowMember, meta: { title: '销售分析' } },
  { path: '/clinetAnalysis', name: 'clinetAnalysis', component: () => import('./pages/ClinetAnalysis.vue'), meta: { title: '供应商分析' } },
  { path: '/agentAnalysis', name: 'agentAnalysis', component: byLevel(() => import('./pages/AgentAnalysis.vue')), beforeEnter: nameMembers, meta: {} },
  { path: '/agentAmount', name: 'agentAmount', component: byLevel(() => import('./pages/AgentAmount.vue')), beforeEnter: knowMember, meta: { title: '用户数量' } },
  { path: '/personalBill', name: 'personalBill', component: () => import('./pages/PersonalBill.vue'), meta: { title: '我的账单' } },
  { path: '/achieveStats', name: 'achieveStats', component: byLevel(() => import('./pages/AchieveStats.vue')), beforeEnter: knowMember, meta: { title: '业绩分析' } },
  { path: '/commodityAnalysis', name: 'commodityAnalysis', component: () => import('./pages/CommodityAnalysis.vue'), meta: { title: '商品分析' } },
  { path: '/consumptionAnalysis', name: 'consumptionAnalysis', component: () => import('./pages/ConsumptionAnalysis.vue'), meta: { title: '消费分析' } },
]
