import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/iframe', name: 'iframe', component: () => import('./EmbeddedPage.vue'), meta: {} },
]
