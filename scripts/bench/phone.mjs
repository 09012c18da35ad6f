// A fresh phone for each measurement: as slow as told, with nothing in its cache.

/** round trip in ms, bytes a second down and up */
export const slow4G = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 }

/** Notes when these goods were painted first, and how far things have moved. */
function watchGoods(goods) {
  window.shift = 0
  new PerformanceObserver((list) => {
    for (const entry of list.getEntries()) window.shift += entry.value
  }).observe({ type: 'layout-shift', buffered: true })
  const arrivals = new MutationObserver((changes) => {
    if (!changes.some(({ addedNodes }) => [...addedNodes].some((node) => node.textContent.includes(goods)))) return
    arrivals.disconnect()
    requestAnimationFrame(() => setTimeout(() => (window.goodsAt = performance.now())))
  })
  arrivals.observe(document, { childList: true, subtree: true })
}

/** `slower`: how many times slower its processor is than this machine's. */
export async function withPhone(browser, { network, slower = 4, login, goods = '阳山水蜜桃 单果250克以上 12枚' }, work) {
  const context = await browser.newContext({ ignoreHTTPSErrors: true, viewport: { width: 375, height: 812 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true, locale: 'zh-CN' })
  const page = await context.newPage()
  const tools = await context.newCDPSession(page)
  await tools.send('Emulation.setCPUThrottlingRate', { rate: slower })
  if (login) await page.addInitScript((tokens) => Object.assign(localStorage, tokens), login)
  if (network) await tools.send('Network.emulateNetworkConditions', network)
  await page.addInitScript(watchGoods, goods)
  try {
    return await work(page, tools)
  } finally {
    await context.close()
  }
}
