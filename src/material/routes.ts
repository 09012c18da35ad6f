import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/materialSearchView', name: 'materialSearchView', component: () => import('./community/search/MaterialSearchView.vue'), meta: { bcolor: '#FFEFEF' } },
  { path: '/materialSearchList', name: 'materialSearchList', component: () => import('./community/search/MaterialSearchList.vue'), meta: { bcolor: '#FFEFEF' } },
  { path: '/userMateralDetail', name: 'userMateralDetail', component: () => import('./community/search/UserMaterials.vue'), meta: { keepAlive: true, bcolor: '#FFEFEF' } },
  { path: '/myMaterialLibrary', name: 'myMaterialLibrary', component: () => import('./community/own/MyMaterialLibrary.vue'), meta: { keepAlive: true, bcolor: '#FFEFEF' } },
  { path: '/waistcoatMaterial', name: 'waistcoatMaterial', component: () => import('./community/own/WaistcoatMaterial.vue'), meta: { bcolor: '#FFEFEF', keepAlive: true } },
  { path: '/moreMaterials', name: 'moreMaterials', component: () => import('./community/own/GroupMaterials.vue'), meta: { title: '商品素材', keepAlive: true } },
  { path: '/materialAudit', name: 'materialAudit', component: () => import('./moderation/ModerationGroups.vue'), meta: { title: '素材审核', keepAlive: true, bcolor: '#FFEFEF' } },
  { path: '/materialAuditDetail', name: 'materialAuditDetail', component: () => import('./moderation/GroupModeration.vue'), meta: { keepAlive: true, bcolor: '#FFEFEF' } },
  { path: '/materialAuditSingle', name: 'materialAuditSingle', component: () => import('./moderation/ModerateMaterial.vue'), meta: { keepAlive: true } },
  { path: '/goodsList', name: 'goodsList', component: () => import('./community/own/GoodsMaterials.vue'), meta: { keepAlive: true } },
  { path: '/myCollection', name: 'myCollection', component: () => import('./community/own/MyCollection.vue'), meta: { bcolor: '#FFEFEF', keepAlive: true } },
  { path: '/videoPreview', name: 'videoPreview', component: () => import('./moderation/VideoPreview.vue'), meta: { bcolor: '#000', color: '#fff' } },
  { path: '/uploadMaterials', name: 'uploadMaterials', component: () => import('./moderation/UploadMaterial.vue'), meta: { title: '上传素材', keepAlive: true } },
  { path: '/materialSelect', name: 'materialSelect', component: () => import('./source/SourcePicker.vue'), meta: { title: '选择素材' } },
  { path: '/material', name: 'material', component: () => import('./source/SourceLibrary.vue'), meta: { title: '素材库', keepAlive: true } },
  { path: '/materialSearch', name: 'materialSearch', component: () => import('./source/LinkSearch.vue'), meta: { title: '素材搜索' } },
  { path: '/addgoods', name: 'addgoods', component: () => import('./source/SourceGoodsForm.vue'), meta: { title: '新建商品', keepAlive: true } },
  { path: '/house', name: 'house', component: () => import('./source/SourceLinks.vue'), meta: { keepAlive: true } },
  { path: '/materialDetail', name: 'materialDetail', component: () => import('./source/LinkPage.vue'), meta: {} },
  { path: '/publishMaterial', name: 'publishMaterial', component: () => import('./source/LinkForm.vue'), meta: { title: '发布素材', keepAlive: true } },
]
