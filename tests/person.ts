import type { Page } from '@playwright/test'
import { expect } from './journey'

type Words = string | RegExp

/** Somebody who holds a phone and goes by the words on it. Of equal words the topmost count. */
export class Person {
  constructor(readonly page: Page, private readonly sight = page.locator('html')) {}

  private find(name: Words) {
    return this.sight.getByRole('button', { name, exact: true }).or(this.sight.getByText(name, { exact: true })).filter({ visible: true }).last()
  }

  /** taps one thing after the other; a sheet that still slides can't be read yet */
  async taps(...words: Words[]) {
    for (const name of words) {
      await this.find(name).evaluate((it) => {
        const sheets = [...document.querySelectorAll('.van-popup')].filter((one) => one.contains(it) || one.getAnimations().length)
        return Promise.all(sheets.flatMap((one) => one.getAnimations()).map((slide) => slide.finished.catch(() => {})))
      })
      await this.find(name).tap()
    }
  }

  /** gets to what the screen should say in the end; whoever is asked to try again does so */
  async goesOn(to: Words, ...again: Words[]) {
    const there = this.sight.getByText(to).filter({ visible: true }).first()
    await expect(async () => {
      for (const name of again)
        // nobody taps again what is still at work
        if (!(await there.isVisible()) && await this.find(name).isEnabled({ timeout: 200 }).catch(() => false)) await this.find(name).tap({ timeout: 1000 }).catch(() => {})
      await expect(there).toBeVisible({ timeout: 1000 })
    }).toPass()
  }

  async types(field: Words, text: string) {
    await this.sight.getByLabel(field).or(this.sight.getByPlaceholder(field)).filter({ visible: true }).last().fill(text)
  }

  async sees(...words: Words[]) {
    for (const text of words)
      await expect(this.sight.getByText(text).or(this.sight.getByLabel(text)).filter({ visible: true }).first()).toBeVisible()
  }

  /** the number that stands for "#": `reads('钱包余额：#')` */
  async reads(words: string): Promise<number> {
    const pattern = new RegExp(words.replace(/[()?*+.]/g, '\\$&').replace('#', '([\\d,.]+)'))
    let found = ''
    await expect.poll(async () => (found = pattern.exec((await this.sight.innerText()).replace(/\s/g, ''))?.[1] ?? ''), words).not.toBe('')
    return Number(found.replaceAll(',', ''))
  }

  /** what the card with these words shows */
  card(words: Words) {
    return new Person(this.page, this.sight.getByRole('article').filter({ hasText: words, visible: true }).first())
  }
}
