// What differs between installations. The README says what each setting means.
window.settings = {
  mainServer: 'https://api.velmora.example/',
  contentServer: 'https://content.velmora.example/',
  manageServer: 'https://manage.velmora.example/',
  shortLinkServer: 'https://link.velmora.example/',
  uploadAddress: 'https://upload.velmora.example/',
  uploadPassPhrase: 'kvtm_5273',
  urlPrefix: 'https://image.velmora.example/',
  urlUpload: 'https://files.velmora.example/',
  testUrlPrefix: 'https://image.velmora.example/',
  sites: ['https://m.velmora.example', 'https://m.dev.velmora.example'],
  miniProgramId: 'gh_5d0a3b7e9c21',
  messengerScript: 'https://messenger.example/page-1.6.0.js',
  alipayAppId: '',
  analyticsTag: '',
  operatorName: 'Velmora',
  servicePhone: '400-000-0000',
}
