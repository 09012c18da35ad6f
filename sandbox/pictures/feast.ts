import type { Drawing } from '.'
import { crate } from './crate'
import { ground, inkOf, pieces } from './draw'
import { basket, parcel, produceIn, type Hue } from './produce'

// Market day: banners, signs and prizes of activities.

const font = 'font-family="PingFang SC, Noto Sans CJK SC, sans-serif" dominant-baseline="central"'
const text = (words: string, x: number, y: number, size: number, weight: number, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" ${font} ${more}>${words}</text>`
const centred = 'text-anchor="middle"'

/** Beams around a point. */
export function rays(x: number, y: number, radius: number, count = 12, turn = 0) {
  const at = (angle: number) => `${(x + radius * Math.cos(angle)).toFixed(1)} ${(y + radius * Math.sin(angle)).toFixed(1)}`
  const step = (2 * Math.PI) / count
  return Array.from({ length: count }, (_, i) => `M${x} ${y}L${at(turn + i * step)}L${at(turn + (i + 0.5) * step)}z`).join('')
}

const signs: Record<string, [icon: string, hue: Hue]> = {
  转盘: ['wrapped-gift', 'red'], 问答: ['light-bulb', 'green'], 奖杯: ['trophy', 'yellow'], 招商: ['woman-farmer-light', 'violet'], 红包: ['red-envelope', 'orange'],
}

/** The banner of an activity: its sign before beams, words on the text line. "奖杯+樱桃" shows a fruit beside it. */
export function feast(height: number, names: string, title = '', line = ''): Drawing {
  const [name = '', fruit = ''] = names.split('+')
  const [icon, hue] = signs[name] ?? ['wrapped-gift', 'red']
  const second = produceIn(fruit)?.icon ?? 'tangerine'
  const isTall = height > 80
  const size = isTall ? 62 : 0.86 * height
  const [x, y] = isTall ? [56, 0.58 * height] : [97 - size / 2, 0.48 * height]
  const big = pieces(icon, [icon.startsWith('woman') && !isTall ? [x, height - 0.5 * size, size, 0] : [x, y, size, 4]], { shadows: !icon.startsWith('woman') })
  const [at, low] = isTall ? [8, 14] : [2.5, 0.38 * height]
  return {
    height, width: 1080,
    body: `${ground(hue, height, 'banner')}<clipPath id="all"><path d="M0 0h100v${height}H0z"/></clipPath>
      <path clip-path="url(#all)" fill="#fff" fill-opacity=".38" d="${rays(x, y, 150, 14, 0.1)}"/>
      ${pieces(second, [[x - 0.66 * size, isTall ? y + 0.3 * size : 0.68 * height, 0.46 * size, -10]])}${big.replaceAll('id="shadow"', 'id="shadow2"').replaceAll('#shadow', '#shadow2')}
      <g fill="${inkOf(hue)}">${text(title, at, low, isTall ? 10 : 7.2, 600)}${text(line, at, isTall ? 25 : 0.66 * height, isTall ? 5 : 4.1, 400)}</g>`,
  }
}

export const one = (icon: string, size = 92): Drawing => ({ height: 100, width: 200, body: pieces(icon, [[50, 48, size, 0]], { shadows: false }) })
/** A piece alone, without ground and shadow. */
export const solo = (name: string) => one((produceIn(name) ?? parcel).icon)
/** A title in the ink of market days. */
export const headline = (title: string): Drawing =>
  ({ height: 13, width: 1080, body: text(title, 50, 6.8, 9.4, 700, `fill="#7a0f1d" ${centred}`) })

export const sunny = (height: number, x: number, y: number): Drawing => ({
  height, width: 750,
  body: `<defs><linearGradient id="sun" x2="0" y2="1"><stop stop-color="#ffd257"/><stop offset="1" stop-color="#ffe7a8"/></linearGradient></defs><path fill="url(#sun)" d="M0 0h100v${height}H0z"/>
    <path fill="#fff" fill-opacity=".34" d="${rays(x, y, 250, 16, 0.1)}"/>`,
})
export const badge = (words: string, colour: string): Drawing => ({
  height: 100, width: 180,
  body: `<g transform="rotate(-14 50 50)" fill="none" stroke="${colour}"><circle cx="50" cy="50" r="44" stroke-width="4"/><circle cx="50" cy="50" r="36" stroke-width="1.4"/></g>
    ${text(words, 50, 51, 21, 700, `fill="${colour}" ${centred} transform="rotate(-14 50 50)"`)}`,
})
const banner = (hue: Hue, height: number, title: string, line: string, icon: string): Drawing => ({
  height, width: 1080,
  body: `${ground(hue, height, 'banner')}${pieces(icon, [[82, 0.5 * height, 0.8 * height, 4]])}<g fill="${inkOf(hue)}">${text(title, 4.3, 0.4 * height, 6.6, 600)}${text(line, 4.3, 0.66 * height, 3.8, 400)}</g>`,
})
export const emptyBasket: Drawing = { height: 70, width: 400, body: pieces(basket, [[50, 34, 62, 0]]) }

/** Pictures that the app itself names, by their path without ending. */
export const festive: Partial<Record<string, Drawing>> = {
  'feast-ground': sunny(216, 50, 84),
  'newIcon/lottery/winRecordEmpty': emptyBasket,
  'newIcon/winRecordEmpty1': emptyBasket,
  'newIcon/lottery/activityFinish1': badge('已结束', '#fff'),
  'newIcon/lottery/winningDialog': one('wrapped-gift'),
  'newIcon/lottery/noWinningDialog': one('seedling', 84),
  'newIcon/lottery/doneTask': one('party-popper', 88),
  'newIcon/newcongratulation': one('wrapped-gift'),
  'newIcon/newsorry': one('seedling', 84),
  'newIcon/lottery/contactFriends1': {
    height: 96, width: 1080,
    body: `<path fill="#10503a" d="M0 0h100v96H0z"/><g fill="#fff" opacity=".05"><path d="M66 44C60 20 78 3 103 4C106 28 92 44 66 44z"/><path d="M-4 92C-8 60 12 42 40 40C44 70 26 92 -4 92z"/></g>${pieces('wrapped-gift', [[84, 34, 20, 6]])}`,
  },
  'newIcon/lottery/deliveryAddress1': { height: 22, width: 1080, body: ground('orange', 22, 'banner') + pieces('delivery-truck', [[86, 11, 19, 0]]) },
  'icon/lucky_title': headline('转一转 鲜果到家'),
  'icon/color_pillar': { height: 42, width: 1080, body: crate('tangerine', 42) },
  'icon/fourthPrize': one('red-apple'),
  'icon/give_up': one('seedling', 78),
  'newIcon/banner_share': banner('red', 36, '邀好友一起抽奖', '好友也能抽，每天3次', 'wrapped-gift'),
  'newIcon/newwalfare-banner1_1': banner('red', 23.27, '每月抽奖', '转一转，鲜果到家', 'wrapped-gift'),
  'newIcon/walfare-banner1_2': banner('orange', 23.27, '幸运抽奖', '好友也能抽，每天3次', 'wrapped-gift'),
  'newIcon/wellBeing2': banner('yellow', 23.27, '恭喜您达标啦', '点击填写收件地址', 'trophy'),
  'newIcon/wellBeing3': banner('orange', 23.27, '达标有好礼', '每月满30件，好物免费领', 'trophy'),
  'newIcon/newwellBeing1': banner('orange', 23.27, '达标有好礼', '每月满30件，好物免费领', 'trophy'),
  'newIcon/ruleBanner1': banner('orange', 36, '达标有好礼', '每月满30件，好物免费领', 'trophy'),
  ...Object.fromEntries(['peach', 'grapes', 'blueberries', 'mango', 'tangerine', 'watermelon'].map((icon, i) => [`newIcon/calendarIcon${i + 1}-1`, one(icon)])),
}
