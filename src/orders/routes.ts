import type { RouteRecordRaw } from 'vue-router'

const lookup = () => import('./lookup/OrderLookup.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/check', name: 'check', component: () => import('./lookup/LookupLink.vue'), meta: { title: '查单地址', share: true } },
  { path: '/order', name: 'order', component: () => import('./list/OrderList.vue'), meta: { title: '我的订单', keepAlive: true, isDated: true } },
  { path: '/orderDetailView', name: 'orderDetailView', component: () => import('./detail/OrderDetail.vue'), meta: { title: '订单详情' } },
  { path: '/qiyuContact', name: 'qiyuContact', component: () => import('./contact/QiyuContact.vue'), meta: { title: '客服' } },
  { path: '/orderReceipt', name: 'orderReceipt', component: () => import('./detail/OrderReceipt.vue'), meta: { title: '订单详情', share: true } },
  { path: '/logitistic', name: 'logitistic', component: () => import('./parcels/Logitistic.vue'), meta: {} },
  { path: '/query', name: 'query', component: lookup, props: { guarded: true }, meta: { title: '查询订单', keepAlive: true } },
  { path: '/newQuery', name: 'newQuery', component: lookup, meta: { title: '查询订单', keepAlive: true } },
  { path: '/queryOrderDetail', name: 'queryOrderDetail', component: () => import('./lookup/BuyerOrder.vue'), meta: { title: '订单详情' } },
  { path: '/logisticsDetail', name: 'logisticsDetail', component: () => import('./lookup/ParcelPage.vue'), meta: { title: '物流信息' } },
  { path: '/myOrder', name: 'myOrder', component: () => import('./lookup/MyOrder.vue'), meta: { title: '我的订单', keepAlive: true } },
  { path: '/orderSearch', name: 'orderSearch', component: () => import('./search/OrderSearch.vue'), meta: { title: '查询订单' } },
  { path: '/consumerOrder', name: 'consumerOrder', component: () => import('./customers/ConsumerOrders.vue'), meta: { title: '顾客订单', keepAlive: true } },
  { path: '/consumerOrderDetail', name: 'consumerOrderDetail', component: () => import('./customers/ConsumerOrderDetail.vue'), meta: { title: '顾客订单详情', isDated: true } },
]
