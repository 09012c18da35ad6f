import type { RouteRecordRaw } from 'vue-router'
import HomePage from './home/page/HomePage.vue'
import TabShell from './shell/tabs/TabShell.vue'

/** The app opens on one of the tabs; they come with the start script, all other screens are named in `routes.ts`. */
export const tabs: RouteRecordRaw = {
  path: '/home',
  redirect: { name: 'homePage' },
  component: TabShell,
  children: [
    { path: '/home/homePage', name: 'homePage', component: HomePage, meta: { title: '首页', keepAlive: true, hideNav: true, isDated: true } },
    { path: '/home/homeGoods', name: 'homeGoods', component: () => import('./home/browse/HomeGoods.vue'), meta: { title: '分类', keepAlive: true, hideNav: true, bcolor: '#FFEFEF' } },
    { path: '/materialLibrary', name: 'materialLibrary', component: () => import('./material/community/library/MaterialLibrary.vue'), meta: { title: '素材库首页', keepAlive: true, bcolor: '#FFEFEF' } },
    { path: '/infomation', name: 'infomation', component: () => import('./messages/hub/MessageTab.vue'), meta: { title: '消息中心', keepAlive: true, bcolor: '#FFEFEF' } },
    {
      path: '/home/ucenter', name: 'ucenter', component: () => import('./centre/Ucenter.vue'), meta: { title: '我的', keepAlive: true, hideNav: true, bcolor: '#f5ebf1', isDated: true },
      // with a code, the messenger leads back here who applies for a membership
      beforeEnter: async ({ query: { code, state } }) => typeof code !== 'string' || (await import('./membership/applying/messengerName')).takeMessengerCode(code, state),
    },
  ],
}
