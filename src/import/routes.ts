import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/import', name: 'import', component: () => import('./ImportPage.vue'), meta: { title: '导入订单', share: true, keepAlive: true, isDated: true } },
  { path: '/reward', name: 'reward', component: () => import('./reward/RewardAddress.vue'), meta: { title: '填写收货地址', keepAlive: true } },
  { path: '/logisticsApply', name: 'logisticsApply', component: () => import('./logistics/LogisticsApply.vue'), meta: { title: '物流申请', keepAlive: true } },
  { path: '/logisticsApplyList', name: 'logisticsApplyList', component: () => import('./logistics/LogisticsApplyList.vue'), meta: { title: '物流申请', keepAlive: true } },
  { path: '/logisticsApplyDetail', name: 'logisticsApplyDetail', component: () => import('./logistics/LogisticsApplyDetail.vue'), meta: { title: '物流申请详情' } },
  { path: '/LogisticStandard', name: 'LogisticStandard', component: () => import('./logistics/LogisticStandard.vue'), meta: { title: '安能物流收费标准' } },
  { path: '/historyAddress', name: 'historyAddress', component: () => import('./history/AddressHistory.vue'), meta: { title: '选择历史地址', keepAlive: true } },
  { path: '/goodsDetail', name: 'goodsDetail', component: () => import('./detail/GoodsDetail.vue'), meta: { title: '商品详情' } },
]
