import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/newGoodsSearch', name: 'newGoodsSearch', component: () => import('./search/NewGoodsSearch.vue'), meta: { title: '商品搜索', keepAlive: true } },
  { path: '/goodsSearch', name: 'goodsSearch', component: () => import('./search/GoodsSearch.vue'), meta: { title: '商品搜索' } },
]
