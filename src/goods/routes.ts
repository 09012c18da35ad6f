import type { RouteRecordRaw } from 'vue-router'

const TemplateList = () => import('./freight/TemplateList.vue')
const TemplateEditor = () => import('./freight/TemplateEditor.vue')
const InnerGoodsList = () => import('./catalogue/InnerGoodsList.vue')
const GoodsPreview = () => import('./preview/GoodsPreview.vue')
const SpecialForm = () => import('./special/SpecialForm.vue')
const GoodsForm = () => import('./form/GoodsForm.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/goods', name: 'goods', component: () => import('./catalogue/GoodsList.vue'), meta: { title: '商品管理', keepAlive: true } },
  { path: '/publish', name: 'publish', component: GoodsForm, props: { screen: 'publish' }, meta: { title: '商品管理', keepAlive: true } },
  { path: '/initEdit', name: 'initEdit', component: () => import('./pickers/DetailEditor.vue'), meta: { title: '商品详情', keepAlive: true } },
  { path: '/relatedGoods', name: 'relatedGoods', component: () => import('./pickers/RelatedGoods.vue'), meta: { title: '关联推荐', keepAlive: true } },
  { path: '/categoryManage', name: 'categoryManage', component: () => import('./catalogue/categories/CategoryManage.vue'), meta: { title: '类别管理', keepAlive: true } },
  { path: '/addCate', name: 'addCate', component: () => import('./catalogue/categories/CategoryForm.vue'), meta: {} },
  { path: '/template', name: 'template', component: TemplateList, props: { kind: 'shipping' }, meta: { title: '快递模版管理', keepAlive: true } },
  { path: '/logistictemplate', name: 'logistictemplate', component: TemplateList, props: { kind: 'logistics' }, meta: { title: '物流模版管理', keepAlive: true } },
  { path: '/templateAddView', name: 'templateAddView', component: TemplateEditor, props: { kind: 'shipping' }, meta: { keepAlive: true } },
  { path: '/logistictemplateAddView', name: 'logistictemplateAddView', component: TemplateEditor, props: { kind: 'logistics' }, meta: { title: '添加物流模板', keepAlive: true } },
  { path: '/lowerView', name: 'lowerView', component: () => import('./catalogue/lower/LowerView.vue'), meta: { title: '下级权限管理' } },
  { path: '/totalLevelGoods', name: 'totalLevelGoods', component: () => import('./catalogue/GoodsOnSale.vue'), meta: { title: '商品管理', keepAlive: true } },
  { path: '/freight', name: 'freight', component: () => import('./freight/GoodsFreight.vue'), meta: { title: '运费设置', keepAlive: true } },
  { path: '/publishMulti', name: 'publishMulti', component: SpecialForm, props: { kind: 'multi' }, meta: { title: '多规格商品管理', keepAlive: true } },
  { path: '/publishPeriodic', name: 'publishPeriodic', component: GoodsForm, props: { screen: 'publishPeriodic' }, meta: { title: '周期发货商品管理', keepAlive: true, isDated: true } },
  { path: '/publishGroup', name: 'publishGroup', component: SpecialForm, props: { kind: 'group' }, meta: { title: '组合商品管理', keepAlive: true } },
  { path: '/previewGroup', name: 'previewGroup', component: SpecialForm, props: { kind: 'group', fixed: true }, meta: { title: '商品预览', keepAlive: true } },
  { path: '/groupGoods', name: 'groupGoods', component: InnerGoodsList, props: { of: 'group' }, meta: { keepAlive: true } },
  { path: '/multiGoods', name: 'multiGoods', component: InnerGoodsList, props: { of: 'multi' }, meta: { keepAlive: true } },
  { path: '/preview', name: 'preview', component: GoodsPreview, props: { screen: 'preview' }, meta: { title: '商品预览', keepAlive: true } },
  { path: '/previewMulti', name: 'previewMulti', component: SpecialForm, props: { kind: 'multi', fixed: true }, meta: { title: '商品预览', keepAlive: true } },
  { path: '/previewPeriodic', name: 'previewPeriodic', component: GoodsPreview, props: { screen: 'previewPeriodic' }, meta: { title: '商品预览', keepAlive: true } },
]
