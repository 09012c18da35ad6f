import type { Settings } from '../src/core/settings'

/** stands for every member in a lookup link */
export const platformLookupId = '90000000'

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
  chatScript: `${origin}/servers/chat/service.js`,
  alipayAppId: '2021000000000001',
  alipayCashierId: '2021000000000002',
  analyticsTag: '',
  operatorName: 'Velmora（沙盒）',
  servicePhone: '400-000-0000',
  journalAddress: 'https://journal.example/velmora',
  platformLookupId,
  warehouseLiveBase: 'https://live.velmora.example',
  profileFooter: ['Velmora', '浙ICP备00000000号-1'],
})
