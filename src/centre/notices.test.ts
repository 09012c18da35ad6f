import { expect, it } from 'vitest'
import { linkOf } from './notices'

it.each([
  ['https://old.example/#/themeCenter?id=3', { target: 'https://m.velmora.example/themeCenter?id=3' }],
  ['https://old.example/themeCenter?from=qrc', { target: 'https://m.velmora.example/qrc?from=qrc' }],
  ['pages/index/index', { target: 'pages/index/index', path: 'pages/index/index' }],
  ['https://news.example/a', { target: 'https://news.example/a', path: '' }],
  ['', { target: '', path: '' }],
])('the advert with "%s" leads where it should', (jumpAddressUrl, link) => {
  expect(linkOf({ advertisingSpaceCopywriting: '', jumpAddressUrl })).toEqual(link)
})
