import { cardGoods, exchangeCard, findPickups, openCard, pickups as store } from '../world/pickups'
import { page, visitor, type Answers } from './answer'

interface CardRequest {
  cardNo: string
  cardCode: string
}
interface ReceivingInfo {
  receiverName: string
  receiverPhone: string
  provinceName: string
  cityName: string
  areaName?: string
  address: string
}

/** The digits as a picture, as a real one would come. */
const drawn = (text: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 32"><path fill="#f3f3fb" d="M0 0h80v32H0z"/><path stroke="#cbc8d4" d="M0 9l80 14M0 25L80 5"/>` +
    `<text x="40" y="23" text-anchor="middle" font-family="monospace" font-size="20" letter-spacing="3" fill="#5f5a66">${text}</text></svg>`)}`

/** Pickup cards, whose holders have no account. */
export const pickups: Answers = {
  'GET /captcha': visitor(({ world }) => {
    const { key, text } = store(world).newCaptcha()
    return { key, captcha: drawn(text) }
  }),
  'POST /exchange/card/check': visitor(({ world, body }) => {
    const { cardNo, cardCode, key, verifyCode } = body as CardRequest & { key: string; verifyCode: string }
    store(world).solve(key, verifyCode)
    return cardGoods(world, openCard(world, cardNo, cardCode))
  }),
  'POST /exchange/order/save': visitor(({ world, body }) => {
    const { cardNo, cardCode, receivingInfo } = body as CardRequest & { receivingInfo: ReceivingInfo }
    const { receiverName, receiverPhone, provinceName, cityName, areaName = '', address } = receivingInfo
    exchangeCard(world, openCard(world, cardNo, cardCode), { receiverName, receiverPhone, address: provinceName + cityName + areaName + address })
  }),
  'GET /exchange/order/search': visitor(({ world, query }) => page(findPickups(world, query.keyword ?? ''), query)),
}
