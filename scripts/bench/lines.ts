import { checkLines, splitLines } from '../../src/import/lines/lines'

/** Milliseconds to split and check so many pasted customers. */
window.checkCustomers = (count: number) => {
  const text = Array.from({ length: count }, (_, i) => `浙江省杭州市余杭区良渚街道玉鸟路${i + 1}号2幢301室，林晓芸，138100${10000 + i}，${1 + (i % 9)}`).join('\n')
  const start = performance.now()
  const { items } = checkLines(splitLines(text))
  if (items?.length !== count) throw new Error('not every customer was read')
  return performance.now() - start
}

declare global {
  interface Window {
    checkCustomers: (count: number) => number
  }
}
