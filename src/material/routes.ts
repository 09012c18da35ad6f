import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/materialSearchView', name: 'materialSearchView', component: notBuilt, meta: { bcolor: '#FFEFEF' } },
  { path: '/materialSearchList', name: 'materialSearchList', component: notBuilt, meta: { bcolor: '#FFEFEF' } },
  { path: '/userMateralDetail', name: 'userMateralDetail', component: notBuilt, meta: { keepAlive: true, bcolor: '#FFEFEF' } },
  { path: '/myMaterialLibrary', name: 'myMaterialLibrary', component: notBuilt, meta: { keepAlive: true, bcolor: '#FFEFEF' } },
  { path: '/waistcoatMaterial', name: 'waistcoatMaterial', component: notBuilt, meta: { bcolor: '#FFEFEF' } },
  { path: '/moreMaterials', name: 'moreMaterials', component: notBuilt, meta: { title: '素材商品组名称' } },
  { path: '/materialAudit', name: 'materialAudit', component: notBuilt, meta: { title: '素材审核', keepAlive: true, bcolor: '#FFEFEF' } },
  { path: '/materialAuditDetail', name: 'materialAuditDetail', component: notBuilt, meta: { keepAlive: true, bcolor: '#FFEFEF' } },
  { path: '/materialAuditSingle', name: 'materialAuditSingle', component: notBuilt, meta: { keepAlive: true } },
  { path: '/goodsList', name: 'goodsList', component: notBuilt, meta: {} },
  { path: '/myCollection', name: 'myCollection', component: notBuilt, meta: { bcolor: '#FFEFEF' } },
  { path: '/videoPreview', name: 'videoPreview', component: notBuilt, meta: { bcolor: '#000', color: '#fff' } },
  { path: '/uploadMaterials', name: 'uploadMaterials', component: notBuilt, meta: { title: '上传素材' } },
  { path: '/materialSelect', name: 'materialSelect', component: notBuilt, meta: { title: '选择素材' } },
  { path: '/material', name: 'material', component: notBuilt, meta: { title: '素材库', keepAlive: true } },
  { path: '/materialSearch', name: 'materialSearch', component: notBuilt, meta: { title: '素材搜索' } },
  { path: '/addgoods', name: 'addgoods', component: notBuilt, meta: { title: '新建商品' } },
  { path: '/house', name: 'house', component: notBuilt, meta: {} },
  { path: '/materialDetail', name: 'materialDetail', component: notBuilt, meta: {} },
  { path: '/publishMaterial', name: 'publishMaterial', component: notBuilt, meta: { title: '发布素材' } },
]
