import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import * as texts from '.'

/** Numbered clauses of each chapter. */
const clauses: Record<keyof typeof texts, number[]> = {
  fundEntrustment: [],
  platformStatement: [],
  licenseAgreement: [],
  helpSellTerms: [2, 4, 5, 6, 3, 0],
  quickPay: [5, 0, 9, 8, 3, 3, 0, 0],
  userAgreement: [4, 3, 3, 14, 1, 3, 8, 14, 9, 2, 1, 1, 7],
  privacyPolicy: [3, 11, 0, 3, 4, 5, 0, 3, 3],
  sellAgreement: [2, 2, 6, 5, 2, 1, 1, 7],
  yearCardAgreement: [2, 5, 3, 9, 4, 3, 3, 4],
  serviceAgreement: [2, 3, 8, 14, 9, 2, 2, 14, 1, 3, 1, 1, 7],
  agriculturalAgreement: [2, 3, 1, 14, 1, 3, 1, 1, 7],
  materialRules: [2, 7, 16, 6, 10, 4, 2, 4],
  platformRules: Array(15).fill(0),
  brandRules: Array(16).fill(0),
}

test.each(Object.entries(texts))('%s is whole, and shows no marks of how it was written', (name, text) => {
  const page = mount(text)
  const chapters: number[][] = []
  let point = 0
  for (const block of page.findAll('h2, h3, p')) {
    const words = block.text()
    if (/^(第.+条|.、)/.test(words) && (block.element.tagName !== 'P' || words.includes('【'))) chapters.push([])
    if (block.element.tagName !== 'P') continue
    const [, listed] = /^(\d)\) /.exec(words) ?? []
    if (listed) expect(Number(listed)).toBe(point + 1)
    point = Number(listed ?? 0)
    const [, chapter, clause] = /^(?:(\d+)\.)?(\d+)\.? /.exec(words) ?? []
    if (clause) chapters.at(-1)!.push(Number(clause))
    if (chapter) expect(Number(chapter)).toBe(chapters.length)
  }
  expect(chapters).toEqual(clauses[name as keyof typeof texts].map((last) => Array.from({ length: last }, (_, i) => i + 1)))
  expect(page.text()).not.toMatch(/[*{}<>#\\]|undefined|，，|。。/)
})
