import type { RouteRecordRaw } from 'vue-router'

const people = () => import('./marketing/lists/People.vue')
const person = () => import('./marketing/details/Person.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/consumerPortrayal', name: 'consumerPortrayal', component: () => import('./records/Hub.vue'), meta: { title: '顾客管理' } },
  { path: '/consumerList', name: 'consumerList', component: () => import('./records/list/RecordList.vue'), meta: { title: '顾客列表', keepAlive: true } },
  { path: '/editConsumer', name: 'editConsumer', component: () => import('./records/form/EditRecord.vue'), meta: {} },
  { path: '/consumerDetail', name: 'consumerDetail', component: () => import('./records/RecordDetail.vue'), meta: { title: '顾客信息详情' } },
  { path: '/consumerExpenseStatic', name: 'consumerExpenseStatic', component: () => import('./records/Expenses.vue'), meta: { title: '消费统计' } },
  { path: '/consumerStatement', name: 'consumerStatement', component: () => import('./records/statement/Statement.vue'), meta: { title: '消费明细', keepAlive: true } },
  { path: '/workbench', name: 'workbench', component: () => import('./activity/Workbench.vue'), meta: { title: '营销参谋', keepAlive: true } },
  { path: '/newWorkbench', name: 'newWorkbench', component: () => import('./marketing/Workbench.vue'), meta: { title: '营销参谋', keepAlive: true, isDated: true, forMembers: true } },
  { path: '/memberList', name: 'memberList', component: people, props: { of: 'member' }, meta: { title: '会员列表', keepAlive: true, isDated: true } },
  { path: '/customerList', name: 'customerList', component: people, props: { of: 'customer' }, meta: { title: '顾客列表', keepAlive: true, isDated: true } },
  { path: '/memberDetailInfo', name: 'memberDetailInfo', component: person, props: { of: 'member' }, meta: { title: '会员信息' } },
  { path: '/customerDetailInfo', name: 'customerDetailInfo', component: person, props: { of: 'customer' }, meta: { title: '顾客信息' } },
  { path: '/workbenchCuList', name: 'workbenchCuList', component: () => import('./activity/list/PeopleList.vue'), meta: { keepAlive: true } },
  { path: '/workbenchCuDetail', name: 'workbenchCuDetail', component: () => import('./activity/detail/Person.vue'), meta: { title: '顾客详情', keepAlive: true } },
  { path: '/library', name: 'library', component: () => import('./activity/Library.vue'), meta: {} },
]
