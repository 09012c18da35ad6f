import type { RouteRecordRaw } from 'vue-router'
import { enterByAddress } from './web/entry'

export const routes: RouteRecordRaw[] = [
  { path: '/pay', name: 'pay', component: () => import('./web/Pay.vue'), beforeEnter: enterByAddress, meta: { title: '在线支付' } },
  { path: '/orderpayView', name: 'orderpayView', component: () => import('./orders/Checkout.vue'), beforeEnter: enterByAddress, meta: { title: '在线支付', keepAlive: true } },
  { path: '/billpayView', name: 'billpayView', component: () => import('./web/BillPay.vue'), meta: { title: '在线支付' } },
  { path: '/servicepay', name: 'servicepay', component: () => import('./web/Pay.vue'), props: { fee: true }, beforeEnter: enterByAddress, meta: { title: '在线支付' } },
  { path: '/onlinePaymentView', name: 'onlinePayment', component: () => import('./web/OnlinePayment.vue'), beforeEnter: enterByAddress, meta: { title: '在线支付' } },
  { path: '/tiHuoKa', name: 'tiHuoKa', component: () => import('./pickup/PickupArea.vue'), meta: { title: '提货专区', keepAlive: true } },
  { path: '/buyAddCoupon', name: 'buyAddCoupon', component: () => import('./addOn/AddOnCart.vue'), meta: { title: '凑单页', keepAlive: true } },
  { path: '/onlinePaymentByCoupon', name: 'onlinePaymentByCoupon', component: () => import('./addOn/CartCheckout.vue'), meta: { title: '在线支付', keepAlive: true } },
  { path: '/editAddressByCoupon', name: 'editAddressByCoupon', component: () => import('./addOn/EditAddress.vue'), meta: { title: '编辑收货地址' } },
]
