import { afterEach } from 'vitest'
import '../src/core/kit' // loaded late by the app; too late for a test that ends at once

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
  alipayAppId: '',
  alipayCashierId: '',
  analyticsTag: '',
  operatorName: 'Velmora',
  servicePhone: '400-000-0000',
  journalAddress: 'https://journal.example/velmora',
  platformLookupId: '90000000',
  warehouseLiveBase: 'https://live.velmora.example',
  profileFooter: ['Velmora', '浙ICP备00000000号-1'],
}

// test files share one environment
afterEach(() => localStorage.clear())
