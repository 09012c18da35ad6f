import { expect, test } from 'vitest'
import { parcelOf, plainText, withLinks } from './progress'

/** The links of a text: what they show and where they lead. */
function links(html: string) {
  const body = new DOMParser().parseFromString(withLinks(html), 'text/html').body
  return [...body.querySelectorAll('a')].map((link) => ({ text: link.textContent, ...parcelOf(link.getAttribute('href')!) }))
}

test.each([
  ['已补发[SF14-顺丰速运-shunfeng]，请留意', [{ text: 'SF14', trackingNo: 'SF14', expressCompanyName: '顺丰速运', businessCode: 'shunfeng' }]],
  ['<p>[YT80-圆通速递]和[YT80-圆通速递]</p>', Array(2).fill({ text: 'YT80', trackingNo: 'YT80', expressCompanyName: '圆通速递', businessCode: '' })],
  ['没有单号的[括号]，<i title="[a-b]">属性</i>里的也不算', []],
  [`[1-"><img src=x onerror=alert(1)>]`, []],
])('%s', (html, found) => {
  expect(links(html)).toEqual(found)
})

test('a row shows the words alone', () => {
  expect(plainText('<p>已补发 <b>1</b> 件，单号[SF14-顺丰速运-shunfeng]</p>')).toBe('已补发 1 件，单号SF14')
})
