import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/check', name: 'check', component: notBuilt, meta: { title: '查单地址', share: true } },
  { path: '/order', name: 'order', component: notBuilt, meta: { title: '我的订单', keepAlive: true } },
  { path: '/orderDetailView', name: 'orderDetailView', component: notBuilt, meta: { title: '订单详情' } },
  { path: '/qiyuContact', name: 'qiyuContact', component: notBuilt, meta: { title: '客服' } },
  { path: '/orderReceipt', name: 'orderReceipt', component: notBuilt, meta: { title: '订单详情', share: true } },
  { path: '/logitistic', name: 'logitistic', component: notBuilt, meta: {} },
  { path: '/query', name: 'query', component: notBuilt, meta: { title: '查询订单', keepAlive: true } },
  { path: '/newQuery', name: 'newQuery', component: notBuilt, meta: { title: '查询订单', keepAlive: true } },
  { path: '/queryOrderDetail', name: 'queryOrderDetail', component: notBuilt, meta: { title: '订单详情' } },
  { path: '/logisticsDetail', name: 'logisticsDetail', component: notBuilt, meta: { title: '物流信息' } },
  { path: '/orderSearch', name: 'orderSearch', component: notBuilt, meta: { title: '查询订单' } },
  { path: '/consumerOrder', name: 'consumerOrder', component: notBuilt, meta: { title: '顾客订单', keepAlive: true } },
  { path: '/consumerOrderDetail', name: 'consumerOrderDetail', component: notBuilt, meta: { title: '顾客订单详情' } },
]
