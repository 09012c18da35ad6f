import type { Drawing } from '.'
import { ground, pieces } from './draw'
import { basket, faces } from './produce'

/** A ticket with a notch above and below the line at which the amount ends. */
function ticket(left: string, rim: string): Drawing {
  const height = 27.115
  return {
    height,
    width: 1080,
    body: `<mask id="edge"><rect width="100" height="${height}" rx="2.2" fill="#fff"/><circle cx="29.8" r="1.6"/><circle cx="29.8" cy="${height}" r="1.6"/></mask>
      <g mask="url(#edge)"><path fill="#fff" d="M0 0h100v28H0z"/><path fill="${left}" d="M0 0h29.8v28H0z"/></g>
      <path stroke="${rim}" stroke-width=".3" stroke-dasharray="1.1 .9" d="M29.8 3v21"/>`,
  }
}

const emptyBasket: Drawing = { height: 70, width: 400, body: pieces(basket, [[50, 34, 62, 0]]) }

/** the app's own */
const mark: Drawing = {
  height: 100,
  width: 384,
  body: `<rect width="100" height="100" rx="24" fill="#e62129"/>
    <g transform="translate(18 6) scale(.64)">${pieces('tangerine', [[50, 50, 100, 0]], { shadows: false })}</g>
    <text x="50" y="84" fill="#fff" font-size="15" font-weight="700" text-anchor="middle" font-family="sans-serif">Velmora</text>`,
}

const idCard: Drawing = { height: 63, width: 340, body: ground('other', 63) + pieces('identification-card', [[50, 25, 42, 0]], { shadows: false }) }

/** Pictures that the app itself names, by their path without ending. */
export const fixed: Partial<Record<string, Drawing>> = {
  'app/newIcon/app-emptyOrder': emptyBasket,
  'app/newIcon/app-emptyZzh': emptyBasket,
  'newIcon/noShangpin': emptyBasket,
  'newIcon/defaultAvatar': { height: 100, width: 200, body: ground('other', 100) + pieces(faces[2]!, [[50, 57, 86, 0]], { shadows: false }) },
  'newIcon/frontPhoto': idCard,
  'newIcon/backPhoto': idCard,
  'newIcon/noBankCard': { height: 70, width: 400, body: pieces('credit-card', [[50, 36, 58, -6]]) },
  'vlIcon/couponBack1': ticket('#fce8e9', '#f3a6a9'),
  'vlIcon/couponBack2': ticket('#f1f0f4', '#cbc8d4'),
  'vlIcon/couponBack3': ticket('#f1f0f4', '#cbc8d4'),
  'newIcon/newJoinUs': { height: 100, width: 200, body: pieces('woman-farmer-light', [[50, 50, 100, 0]], { shadows: false }) },
  'app/newIcon/appLogin1': mark,
  'icon/h5trade_icon': mark,
  'newIcon/fruitConsultant3': {
    height: 21.67,
    width: 240,
    body: `<rect width="100" height="21.67" rx="10.8" fill="#00873b"/>
      <text x="50" y="11.2" fill="#fff" font-size="13.5" text-anchor="middle" dominant-baseline="central" font-family="PingFang SC, Noto Sans CJK SC, sans-serif">健康水果顾问</text>`,
  },
}
