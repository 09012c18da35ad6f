import type { RouteRecordRaw } from 'vue-router'

const dayRecords = () => import('./statements/DayRecords.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/SelfBills', name: 'SelfBills', component: () => import('./overview/SelfBills.vue'), meta: { title: '我的账单' } },
  { path: '/earning', name: 'earning', component: () => import('./overview/Earning.vue'), meta: { title: '我的收益', keepAlive: true, isDated: true } },
  { path: '/earningView', name: 'earningView', component: () => import('./overview/EarningView.vue'), meta: { title: '我的收益', keepAlive: true } },
  { path: '/earningpayView', name: 'earningpayView', component: () => import('./debt/PayDebt.vue'), meta: { title: '在线支付' } },
  { path: '/refundPaidList', name: 'refundPaidList', component: () => import('./debt/PaidDebts.vue'), meta: { title: '支付明细' } },
  { path: '/distributionEnterComing', name: 'distributionEnterComing', component: dayRecords, props: { of: 'distributionEnterComing' }, meta: { title: '经销收入明细', keepAlive: true } },
  { path: '/distributionRefundDetail', name: 'distributionRefundDetail', component: dayRecords, props: { of: 'distributionRefundDetail' }, meta: { title: '经销退款明细', keepAlive: true } },
  { path: '/earnTransferDetailView', name: 'earnTransferDetail', component: dayRecords, props: { of: 'earnTransferDetail' }, meta: { title: '经销交易明细', keepAlive: true } },
  { path: '/retailEarningDetail', name: 'retailEarningDetail', component: dayRecords, props: { of: 'retailEarningDetail' }, meta: { title: '零售交易明细', keepAlive: true } },
  { path: '/distributionEarning', name: 'distributionEarning', component: () => import('./overview/DistributionEarning.vue'), meta: { title: '经销收益', keepAlive: true } },
  { path: '/retailEarning', name: 'retailEarning', component: () => import('./overview/RetailEarning.vue'), meta: { title: '零售收益', keepAlive: true } },
  { path: '/retailEnterComing', name: 'retailEnterComing', component: dayRecords, props: { of: 'retailEnterComing' }, meta: { title: '零售收入明细', keepAlive: true } },
  { path: '/retailRefundDetail', name: 'retailRefundDetail', component: dayRecords, props: { of: 'retailRefundDetail' }, meta: { title: '零售退款明细', keepAlive: true } },
  { path: '/offersRewards', name: 'offersRewards', component: () => import('./statements/OffersRewards.vue'), meta: { title: '优惠奖励', keepAlive: true } },
  { path: '/distributionIncome', name: 'distributionIncome', component: dayRecords, props: { of: 'distributionIncome' }, meta: { title: '优惠奖励经销收入明细', keepAlive: true } },
  { path: '/retailIncome', name: 'retailIncome', component: dayRecords, props: { of: 'retailIncome' }, meta: { title: '优惠奖励零售收入明细', keepAlive: true } },
  { path: '/tutoringReward', name: 'tutoringReward', component: () => import('./rewards/TutoringReward.vue'), meta: { title: '辅导奖励', keepAlive: true, isDated: true } },
  { path: '/rewardRule', name: 'rewardRule', component: () => import('./rewards/RewardRule.vue'), meta: { title: '奖励规则' } },
  { path: '/rewardWithdrawal', name: 'rewardWithdrawal', component: () => import('./rewards/RewardWithdrawal.vue'), meta: { title: '提现' } },
  { path: '/withdrawalPrompt', name: 'withdrawalPrompt', component: () => import('./rewards/WithdrawalPrompt.vue'), meta: { title: '提现结果', isResult: true } },
  { path: '/withdrawalRecord', name: 'withdrawalRecord', component: () => import('./rewards/WithdrawalRecord.vue'), meta: { title: '提现记录', isDated: true } },
]
