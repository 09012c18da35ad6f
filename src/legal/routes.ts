import type { RouteRecordRaw } from 'vue-router'

const SignAgreement = () => import('./SignAgreement.vue')
const ContractAgree = () => import('./ContractAgree.vue')
const ReadText = () => import('./ReadText.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/relatedAgree', name: 'relatedAgree', component: () => import('./RelatedAgree.vue'), meta: { title: '协议及承诺书' } },
  { path: '/platformRules', name: 'platformRules', component: () => import('./PlatformRules.vue'), meta: { title: '平台规则' } },
  { path: '/serviceagreeView', name: 'serviceagreeView', component: ReadText, props: { text: 'serviceAgreement' }, meta: { title: 'Velmora经销及服务协议' } },
  { path: '/sellagreeView', name: 'sellagreeView', component: ReadText, props: { text: 'sellAgreement' }, meta: { title: 'Velmora农产品买卖协议' } },
  { path: '/agriculturalagreeView', name: 'agriculturalagreeView', component: ReadText, props: { text: 'agriculturalAgreement' }, meta: { title: 'Velmora农业服务协议', visitorsBackTo: 'login' } },
  { path: '/materialSpecification', name: 'materialSpecification', component: ReadText, props: { text: 'materialRules' }, meta: { title: '素材社区管理规范' } },
  { path: '/platformState', name: 'platformState', component: () => import('./PlatformState.vue'), meta: { title: '平台声明' } },
  { path: '/contractAgree', name: 'contractAgree', component: ContractAgree, props: { signing: true }, meta: { title: '承诺书' } },
  { path: '/contractAgreeDetail', name: 'contractAgreeDetail', component: ContractAgree, meta: { title: '承诺书' } },
  { path: '/complaintAgree', name: 'complaintAgree', component: ReadText, props: { text: 'platformRules' }, meta: { title: 'Velmora平台规则' } },
  { path: '/brandsAgree', name: 'brandsAgree', component: ReadText, props: { text: 'brandRules' }, meta: { title: 'Velmora品牌规则' } },
  { path: '/userAgree', name: 'userAgree', component: ReadText, props: { text: 'userAgreement', arrow: true }, meta: { title: 'Velmora用户协议', hideNav: true } },
  { path: '/signedUserAgree', name: 'signedUserAgree', component: SignAgreement, props: { code: 11 }, meta: { title: 'Velmora用户协议' } },
  { path: '/signedEntrustAgree', name: 'signedEntrustAgree', component: SignAgreement, props: { code: 12 }, meta: { title: '委托管理交易资金授权书' } },
  { path: '/privacyPolicy', name: 'privacyPolicy', component: ReadText, props: { text: 'privacyPolicy', arrow: true }, meta: { title: 'Velmora平台隐私政策', hideNav: true, visitorsBackTo: 'login' } },
  { path: '/qualificationPublic', name: 'qualificationPublic', component: () => import('./QualificationPublic.vue'), meta: { title: '资质公示' } },
  { path: '/yearCardAgree', name: 'yearCardAgree', component: ReadText, props: { text: 'yearCardAgreement' }, meta: { title: '掌柜服务协议' } },
  { path: '/licenseAgreement', name: 'licenseAgreement', component: ReadText, props: { text: 'licenseAgreement' }, meta: { title: '个人信息授权协议' } },
  { path: '/helpSellAgree', name: 'helpSellAgree', component: ReadText, props: { text: 'helpSellTerms' }, meta: { title: 'Velmo小店帮卖功能技术服务条款' } },
]
