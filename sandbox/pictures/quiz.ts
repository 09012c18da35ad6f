import type { Drawing } from '.'
import { ground, inkOf, pieces } from './draw'
import { badge, emptyBasket, one, rays, sunny } from './feast'
import { parcel, produceIn } from './produce'

// What quizzes are played on, and what their posters are put together from.

const font = 'font-family="PingFang SC, Noto Sans CJK SC, sans-serif" dominant-baseline="central" text-anchor="middle"'
const words = (text: string, x: number, y: number, size: number, fill: string, weight = 700) =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" fill="${fill}" ${font}>${text}</text>`

/** A card with one fruit, to be collected. */
export function fruitCard(name: string): Drawing {
  const { icon, hue } = produceIn(name) ?? parcel
  return {
    height: 104, width: 480,
    body: `<clipPath id="card"><rect width="100" height="104" rx="6"/></clipPath><g clip-path="url(#card)">${ground(hue, 104, 'banner')}
      <path fill="#fff" fill-opacity=".4" d="${rays(50, 46, 100, 14, 0.1)}"/></g>${pieces(icon, [[50, 44, 62, 0]])}${words(`${name}卡`, 50, 92, 9, inkOf(hue))}`,
  }
}

/** red at the top, where the posters' yellow words stand */
const posterGround: Drawing = {
  height: 139.84, width: 620,
  body: `<defs><linearGradient id="red" x2="0" y2="1"><stop stop-color="#d9141d"/><stop offset="1" stop-color="#ff8a3c"/></linearGradient></defs>
    <path fill="url(#red)" d="M0 0h100v140H0z"/><path fill="#fff" fill-opacity=".08" d="${rays(50, 60, 160, 16, 0.1)}"/>`,
}
const board = (height: number): Drawing => ({ height, width: 560, body: `<rect width="100" height="${height}" rx="4" fill="#fff"/>` })
const button = (text: string, height: number, width: number, fill: string, ink: string): Drawing => ({
  height: (100 * height) / width, width: 3 * width,
  body: `<rect width="100" height="${(100 * height) / width}" rx="${(50 * height) / width}" fill="${fill}"/>${words(text, 50, (51.5 * height) / width, (44 * height) / width, ink, 600)}`,
})
const leaf: Drawing = { height: 58, width: 200, body: '<path fill="#6fb536" d="M4 50C10 14 48-2 98 8 90 44 50 62 4 50z"/><path fill="none" stroke="#a8d77c" stroke-width="3" d="M6 49Q44 40 88 13"/>' }

/** The tree in which the fruit cards hang; it is stretched to the screen. */
const orchard: Drawing = {
  height: 190, width: 750, stretched: true,
  body: `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#ffe7a8"/><stop offset="1" stop-color="#fff7e0"/></linearGradient></defs><path fill="url(#sky)" d="M0 0h100v190H0z"/>
    <path fill="#b8753c" d="M44 190c3-30 3-52-2-74l9 8 8-10c-3 24-1 48 4 76z"/>
    <g fill="#7fbf4d"><circle cx="50" cy="42" r="27"/><circle cx="24" cy="72" r="27"/><circle cx="78" cy="48" r="28"/><circle cx="80" cy="86" r="26"/><circle cx="48" cy="92" r="34"/><circle cx="18" cy="98" r="18"/><circle cx="66" cy="116" r="16"/></g>
    <g fill="#93cf60"><circle cx="46" cy="36" r="19"/><circle cx="74" cy="44" r="20"/><circle cx="22" cy="68" r="18"/><circle cx="46" cy="84" r="24"/></g>
    <path fill="#a9d678" d="M0 174q50-16 100 0v16H0z"/>`,
}

/** Pictures that the app itself names, by their path without ending. */
export const quizPictures: Partial<Record<string, Drawing>> = Object.fromEntries(
  Object.entries({
    answeringBg_1: sunny(60, 50, 40),
    answerCenter1_1: sunny(60, 50, 30),
    bgTree: sunny(190, 50, 60),
    bgDati: sunny(190, 50, 60),
    logo: { height: 32, width: 380, body: words('Velmora', 50, 17, 24, '#e62129', 800) },
    answerCenter2: {
      height: 48.4, width: 900,
      body: `${pieces('light-bulb', [[14, 24, 26, -12]], { shadows: false })}${pieces('lemon', [[87, 27, 24, 10]], { shadows: false }).replaceAll('shadow', 'shadow2')}${words('水果', 50, 14, 20, '#7a0f1d')}${words('答题王', 50, 36, 20, '#7a0f1d')}`,
    },
    answerCenter7: one('deciduous-tree'),
    rightIcon: { height: 100, width: 200, body: '<circle cx="50" cy="50" r="46" fill="#00873b"/><path fill="none" stroke="#fff" stroke-width="9" stroke-linecap="round" stroke-linejoin="round" d="m29 51 15 15 28-31"/>' },
    answerGominiProgram: button('去小程序逛逛', 36, 110, '#fff', '#e62129'),
    answerGominiProgram1: button('我也要答题抽大奖', 36, 160, '#e62129', '#fff'),
    answerRank1: { height: 28.8, width: 1080, body: `${ground('yellow', 28.8, 'banner')}${pieces('trophy', [[85, 14, 24, 6]])}${words('水果答题王', 24, 12, 7.6, '#5c4100')}` },
    empty: emptyBasket,
    clearance: badge('已通关', '#00873b'),
    noclearance: badge('未通关', '#77727e'),
    close: { height: 100, width: 60, body: '<path stroke="#e62129" stroke-width="14" stroke-linecap="round" d="m20 20 60 60M80 20 20 80"/>' },
    fruitAchievements: orchard,
    FruitsCard: { height: 100, width: 160, body: `<circle cx="50" cy="50" r="46" fill="#fff" fill-opacity=".72"/>${words('?', 50, 53, 54, '#5f7f3a')}` },
    answerCenterShare2: posterGround,
    sharePaper1: posterGround,
    answerCenterShare3: one('tangerine'),
    sharePaper2: one('light-bulb'),
    answerCenterShare4: { height: 21.4, width: 570, body: '<rect x="1" width="98" height="21.4" fill="#fff3d2"/>' },
    answerCenterShare5: board(102),
    answerRank2: board(86),
    fenshu: { height: 22, width: 160, body: '<path fill="none" stroke="#e62129" stroke-width="4" stroke-linecap="round" d="M4 8q46-8 92-2M16 17q36-6 70-2"/>' },
    yezi: leaf,
  } satisfies Record<string, Drawing>).map(([name, drawing]) => [`newIcon/lottery/${name}`, drawing]),
)
