import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/discountCoupon', name: 'discountCoupon', component: () => import('./MyCoupons.vue'), meta: { title: '我的优惠券' } },
  { path: '/receiveCoupon', name: 'receiveCoupon', component: () => import('./ReceiveCoupon.vue'), meta: { title: '优惠券' } },
  { path: '/useConpon', name: 'useConpon', component: () => import('./UseCoupon.vue'), meta: { title: '使用优惠券' } },
]
