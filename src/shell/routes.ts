import type { RouteLocation, RouteRecordRaw } from 'vue-router'

/** Pictures may show anything: nobody who links to them names them. */
const withoutName = ({ query: { navBarTitle, ...query } }: RouteLocation) =>
  navBarTitle === undefined || query.linkUrlType === '2' || { name: 'iframe', query, replace: true }

export const routes: RouteRecordRaw[] = [
  { path: '/iframe', name: 'iframe', component: () => import('./EmbeddedPage.vue'), meta: {}, beforeEnter: withoutName },
]
