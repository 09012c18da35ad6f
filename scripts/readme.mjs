// The picture at the top of README.md, from the app as it is now:  node scripts/readme.mjs
import { openWorld } from './phone.mjs'

const customers = `浙江省杭州市余杭区良渚街道玉鸟路8号，陈桂芳，13800001234，1
江苏省苏州市姑苏区人民路18号，王海燕，13900005678，2
上海市徐汇区龙华路5号，李国庆，13700002468，1`
const screens = [['/'], ['/order', 10000002], ['/import?id=1001&goodsType=1', 10000002, customers]]

const { open, close } = await openWorld()
const pictures = []
for (const [at, as, words] of screens) {
  const { page } = await open(at, { as, viewport: { width: 375, height: 840 }, deviceScaleFactor: 2 })
  await page.waitForLoadState('networkidle')
  if (words) await page.getByRole('textbox').first().fill(words)
  await page.evaluate(() => document.activeElement.blur())
  await page.waitForTimeout(1000)
  pictures.push((await page.screenshot({ animations: 'disabled' })).toString('base64'))
}

const { page: sheet } = await open('/404', { viewport: { width: 1217, height: 884 }, deviceScaleFactor: 1.2, isMobile: false })
await sheet.setContent(`<style>
  body { display: flex; gap: 20px; margin: 20px; }
  img { width: 375px; border: 2px solid #d5d5dc; border-radius: 18px; }
</style>${pictures.map((data) => `<img src="data:image/png;base64,${data}">`).join('')}`)
await sheet.screenshot({ path: 'docs/pictures/app.jpg', quality: 85 })
await close()
