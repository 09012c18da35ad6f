import { expect, test } from 'vitest'
import { readBody, writeBody } from './body'

const block = (imgUrl: string, textCont = '') => ({ imgUrl, textCont })

test('a body comes back as it was written, whatever its texts hold', () => {
  const body = {
    title: '<b>5 > 3</b> & "桃"\n第二行',
    blocks: [block('https://image.test//a.png', "it's &amp; <br>"), block('https://other.test/b.png?x=1&y=2'), block('https://image.test//c.png', '完')],
  }
  expect(readBody(writeBody(body))).toEqual(body)
  expect(writeBody({ title: '一', blocks: [block('https://image.test//a.png', '二')] })).toBe(
    "<p>一</p><br><img style='width:100%;display: block;border-radius: 15px;' src='https://image.test//a.png' ><br><p>二</p>")
})

test.each([
  ['text after text', '<p>一</p>\n<p>二</p><br>三', '一\n二\n三', []],
  ['words in bold', '<p>一<b>二</b> <i>三</i></p>', '一二 三', []],
  ['a picture first', '<img src=/a.png><p>一</p>', '', [block('/a.png', '一')]],
  ['text beside a picture', '<p>一</p><br>前<img src="/a.png">后<br><p>二</p>', '一\n前', [block('/a.png', '后\n二')]],
  ['two pictures side by side', '<p>一</p><br><img src="/a.png"><img src="/b.png"><br><p>二</p>', '一', [block('/a.png'), block('/b.png', '二')]],
])('%s keeps its place in a body written elsewhere', (_what, markup, title, blocks) => {
  expect(readBody(markup)).toEqual({ title, blocks })
})
