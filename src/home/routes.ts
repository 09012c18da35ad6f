import type { RouteRecordRaw } from 'vue-router'
import HomePage from './page/HomePage.vue'

export const routes: RouteRecordRaw[] = [
  { path: '/home/homePage', name: 'homePage', component: HomePage, meta: { title: '首页', keepAlive: true, hideNav: true } },
  { path: '/home/homeGoods', name: 'homeGoods', component: () => import('./browse/HomeGoods.vue'), meta: { title: '导入订单', keepAlive: true, hideNav: true, bcolor: '#FFEFEF' } },
  { path: '/newGoodsSearch', name: 'newGoodsSearch', component: () => import('./search/NewGoodsSearch.vue'), meta: { title: '商品搜索', keepAlive: true } },
  { path: '/goodsSearch', name: 'goodsSearch', component: () => import('./search/GoodsSearch.vue'), meta: { title: '商品搜索' } },
]
