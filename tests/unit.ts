import { afterEach } from 'vitest'

window.settings ??= {
  mainServer: 'http://main.test/',
  contentServer: 'http://content.test/',
  manageServer: 'http://manage.test/',
  shortLinkServer: 'http://link.test/',
  uploadAddress: 'http://upload.test/',
  uploadPassPhrase: 'kvtm_5273',
  urlPrefix: 'http://image.test/',
  urlUpload: 'http://files.test/',
  testUrlPrefix: 'http://image.test/',
  sites: ['https://m.velmora.example'],
  miniProgramId: 'gh_5d0a3b7e9c21',
  messengerScript: '',
  messengerAuthorisation: '',
  messengerAppId: '',
  alipayAppId: '',
  alipayCashierId: '',
  analyticsTag: '',
  operator: {
    company: '示例农业科技有限公司',
    formerName: '示例农产品有限公司',
    renamedOn: '2022年1月1日',
    creditCode: '910000000000000000',
    court: '示例市人民法院',
    email: 'service@velmora.example',
    officialAccount: 'Velmora示例',
    officialAccountId: 'velmora-example',
    webSite: 'www.velmora.example',
    paymentInstitution: '通联支付网络服务股份有限公司',
    paymentAddress: '示例市示例路1号',
    paymentPhone: '400-000-0001',
    paymentAgreement: '交易资金托管三方协议',
  },
  servicePhone: '400-000-0000',
  journalAddress: 'https://journal.example/velmora',
  platformLookupId: '90000000',
  warehouseLiveBase: 'https://live.velmora.example',
  profileFooter: ['Velmora', '浙ICP备00000000号-1'],
}

// loaded late by the app; too late for a test that ends at once
await import('../src/core/screens/dialogs')

// test files share one environment
afterEach(() => localStorage.clear())
