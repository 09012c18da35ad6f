// Runs before the app has arrived: the build writes this into index.html, after settings.js. The home page's first calls
// leave now, and the first of today's goods stands there as soon as it is known, where the app will draw it.
import type { FirstCalls } from './core/servers/firstCalls'
import { settings, sized } from './core/servers/settings'
import { stored, storedText } from './core/phone/stored'
import { priceText } from './core/values/money'
import type { HotGoods } from './home/page/api'

const today = 'api/goods/mainPushNew/today'
const sections = [
  'api/zoneBanner/bannerList?showPosition=19', 'api/topTab/findList?position=2', 'api/goods/cellFloor?position=4',
  today, 'api/goods/goodsCategoryList/orderImport', 'api/goods/mainPushNew/tomorrow', 'api/goods/timedFloor?position=4',
]

/** A member who has got that far before: nothing is likely to stand between them and the goods. */
const isKnown = () => Boolean(stored<{ level?: number }>('user', 'login').get()?.level)

function send(token: string): FirstCalls {
  const calls = token ? ['api/user/getCenter', ...(isKnown() ? sections : [])] : sections
  const headers: HeadersInit = token ? { Authorization: token } : {}
  const ask = (call: string) => {
    const address = `${settings.mainServer}${call}${call.includes('?') ? '&' : '?'}tmst=${Date.now()}`
    const reply = fetch(address, { credentials: 'include', headers })
    reply.catch(() => {})
    return [call, reply]
  }
  return { token, at: Date.now(), replies: Object.fromEntries(calls.map(ask)) }
}

async function showFirstGoods(calls: FirstCalls) {
  const reply = await calls.replies[today]
  const { data } = (await reply?.clone().json()) as { data?: HotGoods }
  const goods = data?.goodsList?.[0]
  if (!goods || calls.isDrawn) return

  const look = document.createElement('div')
  look.id = 'first-look'
  if (window.bridge) look.className = 'in-shell'
  look.innerHTML = '<header></header><i></i><p><i></i><i></i></p><b>今日爆品</b><article><img alt=""><i></i><b></b><span></span></article>'
  look.querySelector('img')!.src = sized(goods.goodsExplosivesImageUrl, 400)
  look.querySelector('article b')!.textContent = goods.goodsName
  // which price a member sees, the app knows
  if (!calls.token) look.querySelector('span')!.textContent = `零售价 ￥${priceText(goods.retailPrice)}`
  document.body.append(look)
  await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
}

if (/^(#\/?(home\/homePage)?)?$/.test(location.hash)) {
  const ahead = (window.firstCalls = send(storedText('token', 'login').get() ?? ''))
  const patience = new Promise<void>((resolve) => setTimeout(resolve, 300))
  ahead.painted = Promise.race([showFirstGoods(ahead).catch(() => {}), patience])
}
