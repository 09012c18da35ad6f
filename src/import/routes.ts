import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/import', name: 'import', component: () => import('./ImportPage.vue'), meta: { title: '导入订单', share: true, keepAlive: true } },
  { path: '/reward', name: 'reward', component: notBuilt, meta: { title: '填写收货地址' } },
  { path: '/logisticsApply', name: 'logisticsApply', component: notBuilt, meta: { title: '物流申请' } },
  { path: '/logisticsApplyList', name: 'logisticsApplyList', component: notBuilt, meta: { title: '物流申请', keepAlive: true } },
  { path: '/logisticsApplyDetail', name: 'logisticsApplyDetail', component: notBuilt, meta: { title: '物流申请详情' } },
  { path: '/LogisticStandard', name: 'LogisticStandard', component: notBuilt, meta: { title: '安能物流收费标准' } },
  { path: '/historyAddress', name: 'historyAddress', component: notBuilt, meta: { title: '选择历史地址', keepAlive: true } },
  { path: '/goodsDetail', name: 'goodsDetail', component: notBuilt, meta: { title: '商品详情' } },
]
