import type { RouteRecordRaw } from 'vue-router'
import { notBuilt } from '@/ui/notBuilt'

export const routes: RouteRecordRaw[] = [
  { path: '/applyInvoice', name: 'applyInvoice', component: notBuilt, meta: { title: '开票申请' } },
  { path: '/billingRecord', name: 'billingRecord', component: notBuilt, meta: { title: '开票记录', keepAlive: true } },
  { path: '/writeBillInfo', name: 'writeBillInfo', component: notBuilt, meta: { title: '填写发票信息' } },
  { path: '/moreContent', name: 'moreContent', component: notBuilt, meta: { title: '更多内容' } },
  { path: '/billDetail', name: 'billDetail', component: notBuilt, meta: { title: '发票详情' } },
  { path: '/elecBillingDetail', name: 'elecBillingDetail', component: notBuilt, meta: { title: '电子发票详情' } },
  { path: '/paperBillingDetail', name: 'paperBillingDetail', component: notBuilt, meta: { title: '增值税发票详情' } },
  { path: '/orderList', name: 'orderList', component: notBuilt, meta: { title: '订单列表' } },
  { path: '/billingImg', name: 'billingImg', component: notBuilt, meta: { title: '查看发票' } },
  { path: '/successBill', name: 'successBill', component: notBuilt, meta: { title: '提交成功' } },
  { path: '/billingOrder', name: 'billingOrder', component: notBuilt, meta: { title: '开票订单', keepAlive: true } },
  { path: '/addVATInvoice', name: 'addVATInvoice', component: notBuilt, meta: { title: '增票资质' } },
  { path: '/modifyInvoice', name: 'modifyInvoice', component: notBuilt, meta: { title: '修改增票资质' } },
  { path: '/needKnow', name: 'needKnow', component: notBuilt, meta: { title: '发票须知' } },
  { path: '/bill', name: 'bill', component: notBuilt, meta: { title: '我的发票', keepAlive: true } },
]
