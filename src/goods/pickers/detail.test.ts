import { expect, test } from 'vitest'
import { parseDetail, toDetailText } from './detail'

test('plain words, stored before there were blocks, become the title', () => {
  expect(parseDetail('产地直发')).toEqual({ title: '产地直发', blocks: [] })
  expect(parseDetail('null')).toEqual({ title: '', blocks: [] })
  expect(parseDetail('2025')).toEqual({ title: '2025', blocks: [] })
})

const block = (imgUrl: string, textCont = '') => ({ imgUrl, textCont })

test.each([
  ['a title and pictures', { title: '阳山水蜜桃', blocks: [block('/a.png', '现摘'), block('/b.png')] }],
  ['pictures alone', { title: '', blocks: [block('/a.png', '现摘')] }],
  ['a title alone', { title: '阳山水蜜桃', blocks: [] }],
  ['nothing', { title: '', blocks: [] }],
])('%s come back as they were stored', (what, detail) => {
  const stored = toDetailText(detail)
  expect(stored === '').toBe(what === 'nothing')
  expect(parseDetail(stored)).toEqual(detail)
})
