// The picture at the top of README.md, from the app as it was last built:  node scripts/readme.mjs
import { chromium } from '@playwright/test'
import { runnerImport } from 'vite'
import { launchOptions } from './browser.mjs'

const customers = `浙江省杭州市余杭区良渚街道玉鸟路8号，陈桂芳，13800001234，1
江苏省苏州市姑苏区人民路18号，王海燕，13900005678，2
上海市徐汇区龙华路5号，李国庆，13700002468，1`
const screens = [['/'], ['/order', 10000002], ['/import?id=1001&goodsType=1', 10000002, customers]]

const { module } = await runnerImport('/sandbox/serve.ts')
const { url, sandbox, close } = await module.serve()
const browser = await chromium.launch(launchOptions)
const phone = { viewport: { width: 375, height: 840 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true, locale: 'zh-CN', timezoneId: 'Asia/Shanghai' }

const pictures = []
for (const [at, peopleId, words] of screens) {
  const page = await browser.newPage(phone)
  if (peopleId) await page.addInitScript((login) => Object.assign(localStorage, login), sandbox.signIn(peopleId))
  await page.goto(`${url}/#${at}`)
  await page.waitForLoadState('networkidle')
  if (words) await page.getByRole('textbox').first().fill(words)
  await page.evaluate(() => document.activeElement.blur())
  await page.waitForTimeout(1000)
  pictures.push((await page.screenshot({ animations: 'disabled' })).toString('base64'))
}

const sheet = await browser.newPage({ viewport: { width: 1217, height: 884 }, deviceScaleFactor: 1.2 })
await sheet.setContent(`<style>
  body { display: flex; gap: 20px; margin: 20px; }
  img { width: 375px; border: 2px solid #d5d5dc; border-radius: 18px; }
</style>${pictures.map((data) => `<img src="data:image/png;base64,${data}">`).join('')}`)
await sheet.screenshot({ path: 'docs/pictures/app.jpg', quality: 85 })
await browser.close()
close()
