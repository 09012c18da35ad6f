import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/announcement', name: 'announcement', component: () => import('./announcements/AnnouncementList.vue'), meta: { title: '我的公告', keepAlive: true } },
  { path: '/anncAdd', name: 'anncAdd', component: notBuilt, meta: { title: '发布公告' } },
  { path: '/anncView', name: 'anncView', component: () => import('./announcements/AnnouncementView.vue'), meta: { title: '查看公告' } },
  { path: '/message', name: 'message', component: notBuilt, meta: { title: '我的通知', keepAlive: true } },
  { path: '/notFound', name: 'notFound', component: () => import('./settings/Maintenance.vue'), meta: {} },
  { path: '/messageZongdai', name: 'messageZongdai', component: notBuilt, meta: { title: '我的通知' } },
  { path: '/problemFeedback', name: 'problemFeedback', component: notBuilt, meta: { title: '查看快递反馈' } },
  { path: '/complaints', name: 'complaints', component: notBuilt, meta: { title: '投诉与建议' } },
  { path: '/suggestion', name: 'suggestion', component: notBuilt, meta: { title: '投诉与建议' } },
  { path: '/clearCache', name: 'clearCache', component: () => import('./settings/ClearCache.vue'), meta: { title: '清除缓存' } },
  { path: '/setNotice', name: 'setNotice', component: () => import('./settings/SetNotice.vue'), meta: { title: '通知设置' } },
  { path: '/getFeedback', name: 'getFeedback', component: notBuilt, meta: { title: '查看快递反馈' } },
  { path: '/setPrivacy', name: 'setPrivacy', component: () => import('./settings/SetPrivacy.vue'), meta: { title: '隐私设置' } },
  { path: '/informationCenter', name: 'informationCenter', component: () => import('./notices/NoticeCentre.vue'), meta: { title: '消息中心', keepAlive: true } },
]
