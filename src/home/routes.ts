import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'
import HomePage from './page/HomePage.vue'

export const routes: RouteRecordRaw[] = [
  { path: '/home/homePage', name: 'homePage', component: HomePage, meta: { title: '首页', keepAlive: true, hideNav: true } },
  { path: '/home/homeGoods', name: 'homeGoods', component: notBuilt, meta: { title: '导入订单', keepAlive: true, hideNav: true, bcolor: '#FFEFEF' } },
  { path: '/newGoodsSearch', name: 'newGoodsSearch', component: notBuilt, meta: { title: '商品搜索', keepAlive: true } },
  { path: '/goodsSearch', name: 'goodsSearch', component: notBuilt, meta: { title: '商品搜索' } },
]
