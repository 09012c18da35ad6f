// What a long day leaves in the phone's memory: a hundred screens, one after the other.
import { runnerImport } from 'vite'

const distributor = 10000002
const order = 'orderNo=250618100537&peopleId=10000002'
const screens = `
  home/homePage home/homeGoods home/ucenter userInfo account subAccountManage?peopleId=10000010 changePhone securityAccount perfectInfo userAgree
  provinceView district receiveAddress updateAddress?id=1 certification selectParameterCard identityAnth historyAddress newGoodsSearch goodsSearch
  goodsDetail?id=2011&goodsType=2&specParentId=2001 import?id=1001&goodsType=1 reward?activityId=51&id=1008 logisticsApply?id=1201&goodsType=1
  logisticsApplyList LogisticStandard order orderDetailView?${order} orderReceipt?${order} orderSearch newQuery check qiyuContact useConpon?orderNos=250618100537
  billpayView?id=801 reback afterSale wtj?${order} lpj?${order} lpjDetail?id=8001`.trim().split(/\s+/)

/** Bytes in use after so many screens, once everything that can go is gone. */
export async function heapAfter(browser, counts) {
  const { module } = await runnerImport('/sandbox/serve.ts')
  const { url, sandbox, close } = await module.serve()
  const page = await browser.newPage({ viewport: { width: 375, height: 812 }, hasTouch: true, isMobile: true, locale: 'zh-CN' })
  await page.addInitScript((login) => Object.assign(localStorage, login), sandbox.signIn(distributor))
  const tools = await page.context().newCDPSession(page)

  let underWay = 0
  page.on('request', () => underWay++)
  for (const end of ['requestfinished', 'requestfailed']) page.on(end, () => underWay--)
  const calm = async () => {
    for (let quiet = 0; quiet < 3; quiet = underWay ? 0 : quiet + 1) await page.waitForTimeout(50)
  }

  async function open(screen) {
    await page.evaluate((screen) => void (location.hash = `/${screen}`), screen)
    await calm()
    if (!page.url().endsWith(screen)) throw new Error(`${screen} leads to ${page.url()}`)
  }

  await page.goto(url)
  await calm()
  // what is loaded once, scripts above all, isn't what piles up
  for (const screen of screens) await open(screen)
  const heap = []
  for (let opened = 1; opened <= counts.at(-1); opened++) {
    await open(screens[opened % screens.length])
    if (!counts.includes(opened)) continue
    await tools.send('HeapProfiler.collectGarbage')
    heap.push((await tools.send('Runtime.getHeapUsage')).usedSize)
  }
  await page.close()
  close()
  return heap
}
