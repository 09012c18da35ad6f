import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/announcement', name: 'announcement', component: () => import('./announcements/AnnouncementList.vue'), meta: { title: '我的公告', keepAlive: true } },
  { path: '/anncAdd', name: 'anncAdd', component: () => import('./announcements/AnnouncementEditor.vue'), meta: { title: '发布公告' } },
  { path: '/anncView', name: 'anncView', component: () => import('./announcements/AnnouncementView.vue'), meta: { title: '查看公告' } },
  { path: '/message', name: 'message', component: () => import('./approvals/Approvals.vue'), meta: { title: '我的通知', keepAlive: true, isDated: true } },
  { path: '/notFound', name: 'notFound', component: () => import('./settings/Maintenance.vue'), meta: {} },
  { path: '/messageZongdai', name: 'messageZongdai', component: () => import('./approvals/CustomerApplications.vue'), meta: { title: '我的通知' } },
  { path: '/problemFeedback', name: 'problemFeedback', component: () => import('./feedback/FeedbackThread.vue'), props: { withOrder: true }, meta: { title: '查看快递反馈' } },
  { path: '/complaints', name: 'complaints', component: () => import('./advice/AdviceForm.vue'), meta: { title: '投诉与建议' } },
  { path: '/suggestion', name: 'suggestion', component: () => import('./advice/AdviceThread.vue'), meta: { title: '投诉与建议', isClosed: true } },
  { path: '/clearCache', name: 'clearCache', component: () => import('./settings/ClearCache.vue'), meta: { title: '清除缓存' } },
  { path: '/setNotice', name: 'setNotice', component: () => import('./settings/SetNotice.vue'), meta: { title: '通知设置' } },
  { path: '/getFeedback', name: 'getFeedback', component: () => import('./feedback/FeedbackThread.vue'), meta: { title: '查看快递反馈' } },
  { path: '/setPrivacy', name: 'setPrivacy', component: () => import('./settings/SetPrivacy.vue'), meta: { title: '隐私设置' } },
  { path: '/informationCenter', name: 'informationCenter', component: () => import('./notices/NoticeCentre.vue'), meta: { title: '消息中心', keepAlive: true } },
]
