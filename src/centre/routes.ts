import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/home/ucenter', name: 'ucenter', component: () => import('./Ucenter.vue'), meta: { keepAlive: true, hideNav: true, bcolor: '#f5ebf1' } },
]
