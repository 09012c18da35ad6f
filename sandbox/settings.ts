import type { Settings } from '../src/core/servers/settings'

/** stands for every member in a lookup link */
export const platformLookupId = '90000000'

/** Who runs the app in this world. */
export const operator: Settings['operator'] = {
  company: '杭州维摩鲜果科技有限公司',
  formerName: '杭州维摩农产品有限公司',
  renamedOn: '2022年1月1日',
  creditCode: '91330110MA2VM618X7',
  court: '杭州市余杭区人民法院',
  email: 'service@velmora.example',
  officialAccount: 'Velmora鲜果',
  officialAccountId: 'velmora-fruit',
  webSite: 'www.velmora.example',
  paymentInstitution: '通联支付网络服务股份有限公司',
  paymentAddress: '上海市浦东新区',
  paymentPhone: '400-000-0001',
  paymentAgreement: '交易资金托管三方协议',
}

export const servicePhone = '400-000-0000'

/** `settings.js` of the sandbox: every server is this one. */
export const sandboxSettings = (origin: string): Settings => ({
  mainServer: `${origin}/servers/main/`,
  contentServer: `${origin}/servers/content/`,
  manageServer: `${origin}/servers/manage/`,
  shortLinkServer: `${origin}/servers/link/`,
  uploadAddress: `${origin}/servers/upload/`,
  uploadPassPhrase: 'kvtm_5273',
  urlPrefix: `${origin}/servers/pictures/`,
  urlUpload: `${origin}/servers/pictures/`,
  testUrlPrefix: `${origin}/servers/pictures/`,
  sites: ['https://m.velmora.example', 'https://m.dev.velmora.example'],
  miniProgramId: 'gh_5d0a3b7e9c21',
  messengerScript: `${origin}/servers/messenger/page.js`,
  messengerAuthorisation: `${origin}/servers/messenger/authorise`,
  messengerAppId: 'wx0000000000000000',
  chatScript: `${origin}/servers/chat/service.js`,
  alipayAppId: '2021000000000001',
  alipayCashierId: '2021000000000002',
  analyticsTag: '',
  operator,
  servicePhone,
  journalAddress: `${origin}/servers/journal/index`,
  platformLookupId,
  warehouseLiveBase: 'https://live.velmora.example',
  promotionGuide: `${origin}/servers/journal/promotion`,
  mapService: `${origin}/servers/map/`,
  mapKey: 'ABCDE-FGHIJ-KLMNO-PQRST-UVWXY-Z2345',
  profileFooter: ['Velmora', '浙ICP备00000000号-1'],
})
