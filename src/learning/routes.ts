import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/answer', name: 'answer', component: notBuilt, meta: { share: true } },
  { path: '/answers', name: 'answers', component: notBuilt, meta: { share: true } },
  { path: '/fruitAchievements', name: 'fruitAchievements', component: notBuilt, meta: { title: 'Velmo水果成就', keepAlive: true } },
  { path: '/lookTestPaper', name: 'lookTestPaper', component: notBuilt, meta: { title: '试卷', keepAlive: true } },
  { path: '/answerRank', name: 'answerRank', component: notBuilt, meta: { title: '排行榜' } },
  { path: '/answering', name: 'answering', component: notBuilt, meta: {} },
  { path: '/helpAnswerCustoms', name: 'helpAnswerCustoms', component: notBuilt, meta: { title: '帮助答题', keepAlive: true } },
  { path: '/helpAnawer', name: 'helpAnawer', component: notBuilt, meta: { title: '帮助答题', keepAlive: true } },
  { path: '/answerRecord', name: 'answerRecord', component: notBuilt, meta: { title: '答题记录', keepAlive: true } },
  { path: '/clearance', name: 'clearance', component: notBuilt, meta: { title: '答题', keepAlive: true } },
  { path: '/courseView', name: 'courseView', component: () => import('./course/view/CourseView.vue'), meta: { title: '课程详情' } },
  { path: '/course', name: 'course', component: () => import('./course/library/CourseLibrary.vue'), meta: { title: '课程详情', share: true } },
  { path: '/trainingDetail', name: 'trainingDetail', component: () => import('./course/centre/TrainingDetail.vue'), meta: { title: '训练营详情' } },
  { path: '/courseList', name: 'courseList', component: () => import('./course/lists/CourseList.vue'), meta: { title: '商学院课程', keepAlive: true } },
  { path: '/courseSelect2', name: 'courseSelect2', component: () => import('./course/lists/CoursePicker.vue'), meta: { title: '我的课程', keepAlive: true } },
  { path: '/classification', name: 'classification', redirect: { name: 'homePage' } },
  { path: '/classificationView', name: 'classificationView', component: () => import('./course/centre/CourseCentre.vue'), meta: { title: 'Velmo商学院', keepAlive: true } },
  { path: '/searchResult', name: 'searchResult', component: () => import('./course/centre/SearchResult.vue'), meta: { title: '搜索结果', keepAlive: true } },
  { path: '/pointList', name: 'pointList', component: () => import('./course/centre/PointList.vue'), meta: { title: '积分记录', keepAlive: true } },
  { path: '/releaseCourse', name: 'releaseCourse', component: () => import('./course/library/ReleaseCourse.vue'), meta: { title: '发布课程' } },
  { path: '/select', name: 'select', component: () => import('./course/library/LibraryPicker.vue'), meta: { title: '选择课程' } },
  { path: '/businessSchool', name: 'businessSchool', component: () => import('./course/library/BusinessSchool.vue'), meta: { title: 'Velmo商学院' } },
  { path: '/courseDetail', name: 'courseDetail', component: () => import('./course/library/SampleCourse.vue'), meta: { title: '课程详情' } },
]
