import type { RouteRecordRaw } from 'vue-router'

const MonthlyWheel = () => import('./monthly/MonthlyWheel.vue')
const LuckyDraw = () => import('./draw/LuckyDraw.vue')
const IncentiveRanking = () => import('./incentives/IncentiveRanking.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/calendarAct', name: 'calendarAct', component: () => import('./calendar/CalendarAct.vue'), meta: { title: '活动日历' } },
  { path: '/luckyWheel', name: 'luckyWheel', component: MonthlyWheel, meta: { title: '幸运抽奖' } },
  { path: '/luckyWheels', name: 'luckyWheels', component: MonthlyWheel, meta: { title: '幸运抽奖' } },
  { path: '/share', name: 'share', component: () => import('./monthly/SharePeople.vue'), meta: { title: '分享' } },
  { path: '/speech', name: 'speech', component: () => import('./monthly/Speech.vue'), meta: { title: '发表获奖感言' } },
  { path: '/upgradeWelfare', name: 'upgradeWelfare', component: () => import('./monthly/UpgradeWelfare.vue'), meta: { title: '活动规则' } },
  { path: '/activityCenter', name: 'activityCenter', component: () => import('./centre/ActivityCenter.vue'), meta: { title: '活动中心', keepAlive: true } },
  { path: '/luckyDraw', name: 'luckyDraw', component: LuckyDraw, meta: { share: true } },
  { path: '/luckyGridDraw', name: 'luckyGridDraw', component: LuckyDraw, props: { grid: true }, meta: { share: true } },
  { path: '/winningRecord', name: 'winningRecord', component: () => import('./prizes/WinningRecord.vue'), meta: { title: '中奖记录', keepAlive: true } },
  { path: '/moreChance', name: 'moreChance', component: () => import('./chances/MoreChance.vue'), meta: { keepAlive: true } },
  { path: '/deliveryAddress', name: 'deliveryAddress', component: () => import('./prizes/DeliveryAddress.vue'), meta: { title: '填写收货地址', keepAlive: true } },
  { path: '/contactFirend', name: 'contactFirend', component: () => import('./prizes/ContactFriend.vue'), meta: { title: '联系好友' } },
  { path: '/parameter', name: 'parameter', component: () => import('./ledgers/Parameter.vue'), meta: { title: '推广台账' } },
  { path: '/editParameter', name: 'editParameter', component: () => import('./ledgers/EditParameter.vue'), meta: { title: '编辑推广台账' } },
  { path: '/recordHelp', name: 'recordHelp', component: () => import('./ledgers/RecordHelp.vue'), meta: { title: '帮助记录', keepAlive: true } },
  { path: '/editRecordHelp', name: 'editRecordHelp', component: () => import('./ledgers/EditRecordHelp.vue'), meta: { title: '编辑帮助记录' } },
  { path: '/stockView', name: 'stock', component: () => import('./ledgers/Stock.vue'), meta: { title: '进货清单' } },
  { path: '/taskCenter', name: 'taskCenter', component: () => import('./tasks/TaskCenter.vue'), meta: { title: '任务中心', keepAlive: true, isDated: true } },
  { path: '/taskRule', name: 'taskRule', component: () => import('./tasks/TaskRule.vue'), meta: { title: '任务规则' } },
  { path: '/taskDetail', name: 'taskDetail', component: () => import('./tasks/TaskDetail.vue'), meta: { title: '任务详情' } },
  { path: '/taskCertification', name: 'taskCertification', component: () => import('./tasks/TaskCertification.vue'), meta: { title: '身份认证' } },
  { path: '/salesIncentive', name: 'salesIncentive', component: () => import('./incentives/SalesIncentive.vue'), meta: { title: '销售奖励活动', keepAlive: true } },
  { path: '/salesIncentiveWinningRecord', name: 'salesIncentiveWinningRecord', component: IncentiveRanking, props: { kind: 'sales' }, meta: { title: '排行榜', isDated: true } },
  { path: '/investmentIncentive', name: 'investmentIncentive', component: () => import('./incentives/InvestmentIncentive.vue'), meta: { title: '招商奖励活动', keepAlive: true } },
  { path: '/investmentIncentiveWinningRecord', name: 'investmentIncentiveWinningRecord', component: IncentiveRanking, props: { kind: 'recruits' }, meta: { title: '排行榜' } },
]
