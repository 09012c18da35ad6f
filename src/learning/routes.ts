import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/answer', name: 'answer', component: () => import('./quiz/entry/QuizHome.vue'), meta: { share: true } },
  { path: '/answers', name: 'answers', component: () => import('./quiz/entry/QuizHome.vue'), meta: { share: true } },
  { path: '/fruitAchievements', name: 'fruitAchievements', component: () => import('./quiz/records/FruitAchievements.vue'), meta: { title: 'Velmo水果成就', keepAlive: true } },
  { path: '/lookTestPaper', name: 'lookTestPaper', component: () => import('./quiz/records/LookTestPaper.vue'), meta: { title: '试卷', keepAlive: true } },
  { path: '/answerRank', name: 'answerRank', component: () => import('./quiz/ranking/QuizRanking.vue'), meta: { title: '排行榜' } },
  { path: '/answering', name: 'answering', component: () => import('./quiz/paper/Answering.vue'), meta: {} },
  { path: '/helpAnswerCustoms', name: 'helpAnswerCustoms', component: () => import('./quiz/paper/HelpThanks.vue'), meta: { title: '帮助答题', keepAlive: true } },
  { path: '/helpAnawer', name: 'helpAnawer', component: () => import('./quiz/paper/HelpQuestion.vue'), meta: { title: '帮助答题', keepAlive: true } },
  { path: '/answerRecord', name: 'answerRecord', component: () => import('./quiz/records/AnswerRecords.vue'), meta: { title: '答题记录', keepAlive: true } },
  { path: '/clearance', name: 'clearance', component: () => import('./quiz/paper/Clearance.vue'), meta: { title: '答题', keepAlive: true } },
  { path: '/courseView', name: 'courseView', component: notBuilt, meta: { title: '课程详情' } },
  { path: '/course', name: 'course', component: notBuilt, meta: { title: '课程详情', share: true } },
  { path: '/trainingDetail', name: 'trainingDetail', component: notBuilt, meta: { title: '训练营详情' } },
  { path: '/courseList', name: 'courseList', component: notBuilt, meta: { title: '商学院课程', keepAlive: true } },
  { path: '/courseSelect2', name: 'courseSelect2', component: notBuilt, meta: { title: '我的课程', keepAlive: true } },
  { path: '/classification', name: 'classification', component: notBuilt, meta: { title: 'Velmo商学院', keepAlive: true } },
  { path: '/classificationView', name: 'classificationView', component: notBuilt, meta: { title: 'Velmo学院', keepAlive: true } },
  { path: '/searchResult', name: 'searchResult', component: notBuilt, meta: { title: '搜索结果', keepAlive: true } },
  { path: '/pointList', name: 'pointList', component: notBuilt, meta: { title: '积分记录', keepAlive: true } },
  { path: '/releaseCourse', name: 'releaseCourse', component: notBuilt, meta: { title: '发布课程' } },
  { path: '/select', name: 'select', component: notBuilt, meta: { title: '选择课程' } },
  { path: '/businessSchool', name: 'businessSchool', component: notBuilt, meta: { title: 'Velmo商学院' } },
  { path: '/courseDetail', name: 'courseDetail', component: notBuilt, meta: { title: '课程详情' } },
]
