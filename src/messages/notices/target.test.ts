import { expect, test } from 'vitest'
import { targetOf, type Target } from './target'

test.each<[linkUrlType: number | undefined, linkUrl: string, summary: string, Target | undefined]>([
  [1, 'bill?id=1', '', { screen: '/bill?id=1' }],
  [2, 'https://a.example/x?b=1&c=2', '', { page: 'https://a.example/x?b=1&c=2' }],
  [3, 'pages/index', '', { miniProgram: 'pages/index' }],
  [4, 'https://a.example/1.png,https://a.example/2.png', '', { pictures: 'https://a.example/1.png,https://a.example/2.png' }],
  [undefined, '', '<p>详情见https://a.example/news?id=7。</p>', { page: 'https://a.example/news?id=7' }],
  [undefined, '', 'See https://a.example/news?id=7.', { page: 'https://a.example/news?id=7' }],
  [undefined, '', '<a href="https://a.example/news?id=7&amp;from=2">https://a.example/news</a>', { page: 'https://a.example/news?id=7&from=2' }],
  [undefined, '', 'https://a.example/news&nbsp;点击查看', { page: 'https://a.example/news' }],
  [undefined, '', '没有链接', undefined],
  [1, '', 'https://a.example', undefined],
])('a notice of kind %s to "%s" with "%s"', (linkUrlType, linkUrl, summary, target) => {
  expect(targetOf({ linkUrlType, linkUrl, summary })).toEqual(target)
})
