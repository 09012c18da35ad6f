import type { RouteRecordRaw } from 'vue-router'

const qualification = () => import('./qualification/AddVatInvoice.vue')
const detail = () => import('./records/InvoiceDetail.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/bill', name: 'bill', component: () => import('./Bill.vue'), meta: { title: '我的发票', keepAlive: true } },
  { path: '/needKnow', name: 'needKnow', component: () => import('./NeedKnow.vue'), meta: { title: '发票须知' } },
  { path: '/billingOrder', name: 'billingOrder', component: () => import('./request/BillingOrder.vue'), meta: { title: '开票订单', keepAlive: true } },
  { path: '/writeBillInfo', name: 'writeBillInfo', component: () => import('./request/WriteBillInfo.vue'), meta: { title: '填写发票信息', keepAlive: true } },
  { path: '/moreContent', name: 'moreContent', component: () => import('./request/MoreContent.vue'), meta: { title: '更多内容' } },
  { path: '/billDetail', name: 'billDetail', component: () => import('./request/BillDetail.vue'), meta: { title: '发票详情', isClosed: true } },
  { path: '/successBill', name: 'successBill', component: () => import('./request/SuccessBill.vue'), meta: { title: '提交成功', isResult: true } },
  { path: '/billingRecord', name: 'billingRecord', component: () => import('./records/BillingRecord.vue'), meta: { title: '开票记录', keepAlive: true } },
  { path: '/elecBillingDetail', name: 'elecBillingDetail', component: detail, meta: { title: '电子发票详情', isClosed: true } },
  { path: '/paperBillingDetail', name: 'paperBillingDetail', component: detail, props: { paper: true }, meta: { title: '增值税发票详情', isClosed: true } },
  { path: '/orderList', name: 'orderList', component: () => import('./records/OrderList.vue'), meta: { title: '订单列表' } },
  { path: '/billingImg', name: 'billingImg', component: () => import('./records/BillingImg.vue'), meta: { title: '查看发票', isClosed: true } },
  { path: '/addVATInvoice', name: 'addVATInvoice', component: qualification, meta: { title: '增票资质' } },
  { path: '/modifyInvoice', name: 'modifyInvoice', component: qualification, props: { isChange: true }, meta: { title: '修改增票资质' } },
  { path: '/applyInvoice', name: 'applyInvoice', component: () => import('./older/ApplyInvoice.vue'), meta: { title: '开票申请' } },
]
