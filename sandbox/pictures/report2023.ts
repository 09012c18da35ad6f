import type { Drawing } from '.'
import { ground, pieces } from './draw'
import { symbol } from './emoji'
import { produceIn } from './produce'

// The pictures of the 2023 report: one market day, from night to noon.

const font = 'font-family="PingFang SC, Noto Sans CJK SC, sans-serif" dominant-baseline="central"'
export const text = (words: string, x: number, y: number, size: number, weight: number, more = '') =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" ${font} ${more}>${words}</text>`

export type Piece = [icon: string, x: number, y: number, size: number, turn?: number]
/** Different pieces, in drawing order. */
export function mixed(list: Piece[], prefix = '') {
  const names = [...new Set(list.map(([icon]) => icon))]
  return `<defs>${names.map((name) => symbol(name)).join('')}</defs>` + list
    .map(([icon, x, y, size, turn = 0]) => `<use href="#${icon}" x="${x - size / 2}" y="${y - size / 2}" width="${size}" height="${size}" transform="rotate(${turn} ${x} ${y})"/>`).join('') + prefix
}
const turns = [-12, 8, -4, 12, 6, -8]
export const row = (icons: string[], y: number, size: number, from: number, step: number): Piece[] =>
  icons.map((icon, i) => [icon, from + i * step, y, size, turns[i % 6]!])

/** A stall's heap: rows of what the season gives, and nothing behind them that nobody sees: an old phone draws each piece. */
export function stall(top: number, height: number, back: Piece[] = row(['melon', 'pineapple', 'melon'], top + 4, 23, 44, 17)) {
  const fruit: Piece[] = [
    ...back,
    ...row(['red-apple', 'tangerine', 'pear', 'grapes', 'red-apple', 'mango'], top + 13, 22, 8, 17),
    ['peach', 76, top + 22, 20, 12],
    ...row(['tangerine', 'peach', 'red-apple', 'peach', 'tangerine', 'pear', 'peach'], top + 23, 24, 0, 17),
  ]
  const slats: string[] = []
  for (let y = top + 27; y < height; y += 7.4)
    slats.push(`<path fill="url(#wood)" d="M0 ${y}h100v6.6H0z"/><path fill="#fff" fill-opacity=".35" d="M0 ${y}h100v.35H0z"/>`)
  return `<defs><linearGradient id="wood" x2="0" y2="1"><stop stop-color="#f1cb94"/><stop offset="1" stop-color="#e2b277"/></linearGradient></defs>
    ${mixed(fruit)}<path fill="#b98750" d="M0 ${top + 30}h100v${height}H0z"/>${slats.join('')}`
}

const chance = (i: number, k: number) => Math.abs(Math.sin(i * 12.9898 + k * 78.233) * 43758.5453) % 1
/** Stars down to `high`; none where words stand. */
const stars = (count: number, high: number, words: (x: number, y: number) => boolean) =>
  Array.from({ length: count }, (_, i) => {
    const [x, y] = [100 * chance(i + 1, 1), high * chance(i + 1, 2)]
    return words(x, y) ? '' : `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${[0.2, 0.34, 0.26][i % 3]}" fill="#fff" fill-opacity="${[0.45, 0.8, 0.6][i % 3]}"/>`
  }).join('')

const sky = (...stops: [number, string][]) =>
  `<linearGradient id="sky" x2="0" y2="1">${stops.map(([at, colour]) => `<stop offset="${at}" stop-color="${colour}"/>`).join('')}</linearGradient>`
const sun = (x: number, y: number, r: number) =>
  `<radialGradient id="glow2"><stop stop-color="#fff1c4"/><stop offset=".2" stop-color="#ffdf9a" stop-opacity=".85"/><stop offset=".5" stop-color="#ffc074" stop-opacity=".34"/><stop offset=".75" stop-color="#ffb45e" stop-opacity=".1"/><stop offset="1" stop-color="#ffb45e" stop-opacity="0"/></radialGradient><ellipse cx="${x}" cy="${y}" rx="${1.5 * r}" ry="${r}" fill="url(#glow2)"/>`

export const truck = (x: number, y: number, size: number) => {
  const at = (icon: string, dx: number, dy: number, s: number, turn = 0): Piece => [icon, x + dx * size, y + dy * size, s * size, turn]
  return mixed([
    at('peach', 0.24, -0.25, 0.19, 4), at('melon', 0.17, -0.15, 0.2, -8), at('tangerine', 0.31, -0.15, 0.2, 8),
    at('red-apple', 0.1, -0.04, 0.2, -8), at('peach', 0.24, -0.04, 0.21, 6), at('tangerine', 0.38, -0.04, 0.2, 12), at('pickup-truck', 0, 0, 1),
  ])
}

const high = 193.6
export const cover: Drawing = {
    height: high, width: 1080,
    body: `<defs>${sky([0, '#0b1a35'], [0.4, '#1a3a66'], [0.54, '#6c5b86'], [0.63, '#f0916a'], [0.7, '#ffd391'])}</defs><path fill="url(#sky)" d="M0 0h100v${high}H0z"/>${stars(44, 94, (x, y) => y < 8 || (x > 12 && x < 88 && y < 66))}
      ${sun(66, 122, 40)}
      <path fill="#33507a" d="M0 109q14 -10 30 -3t30 4t40 -10v60H0z"/><path fill="#1d4a4f" d="M0 118q22 -10 46 -1t54 -6v60H0z"/>
      <path fill="#133a36" d="M0 126q30 -7 55 -1t45 -4v50H0z"/>${truck(22, 111.6, 14)}${stall(127, high)}
      ${[4, 92].map((x) => `<rect x="${x}" y="153" width="4" height="50" rx=".5" fill="#d9a468"/><circle cx="${x + 2}" cy="157.4" r=".5" fill="#8a5a2b"/><circle cx="${x + 2}" cy="179.6" r=".5" fill="#8a5a2b"/>`).join('')}`,
}
/** nothing but sky, stars and hills */
export const night: Drawing = {
    height: high, width: 1080,
    body: `<defs>${sky([0, '#0b1a35'], [0.6, '#16325c'], [1, '#33507a'])}</defs><path fill="url(#sky)" d="M0 0h100v${high}H0z"/>${stars(60, 120, (x, y) => x > 10 && x < 94 && y > 18 && y < 72)}
      <path fill="#1d4a4f" d="M0 140q26 -9 50 -1t50 -7v80H0z"/><path fill="#103a33" d="M0 168q40 -7 100 -3v40H0z"/>`,
}
const road: Drawing = {
    height: high, width: 1080,
    body: `<defs>${sky([0, '#0b1a35'], [0.46, '#16325c'], [0.56, '#4a5684'], [0.66, '#ef8f69'], [0.74, '#ffd391'])}</defs><path fill="url(#sky)" d="M0 0h100v${high}H0z"/>${stars(60, 108, (x, y) => y < 30 || (x > 10 && x < 94 && y < 100))}
      ${sun(70, 136, 34)}
      <path fill="#3b5c86" d="M0 128q18 -13 38 -3t34 2t28 -8v80H0z"/>
      ${mixed([['deciduous-tree', 3, 134.5, 11], ['houses', 15, 134.4, 15], ['deciduous-tree', 27, 131.6, 9]])}<path fill="#24605a" d="M0 140q26 -9 50 -1t50 -7v80H0z"/>
      <path fill="#174a40" d="M0 152q30 -6 60 -2t40 -2v60H0z"/><path fill="#2a3b57" d="M0 163q40 -6 100 -3v14q-60 -4 -100 3z"/><path fill="none" stroke="#ffe3a3" stroke-width=".7" stroke-dasharray="5 4" d="M0 170q40 -6 100 -3"/>
      <path fill="#103a33" d="M0 177q40 -7 100 -3v30H0z"/><ellipse cx="52" cy="163.6" rx="19" ry="1.6" fill="#0b1a35" fill-opacity=".5"/>${truck(52, 149, 44)}`,
}
export const morningWith = (load: string): Drawing => ({
  height: high, width: 1080,
  body: `<defs>${sky([0, '#cfe9fb'], [0.45, '#eef8ff'], [0.66, '#fff1cf'])}</defs><path fill="url(#sky)" d="M0 0h100v${high}H0z"/>${sun(70, 136, 34)}
    <path fill="#a9d3a0" d="M0 128q18 -13 38 -3t34 2t28 -8v80H0z"/>
    ${mixed([['deciduous-tree', 3, 134.5, 11], ['houses', 15, 134.4, 15], ['deciduous-tree', 27, 131.6, 9]])}<path fill="#7dbb76" d="M0 140q26 -9 50 -1t50 -7v80H0z"/>
    <path fill="#5aa35f" d="M0 152q30 -6 60 -2t40 -2v60H0z"/>${load}<path fill="#438a4d" d="M0 172q40 -7 100 -3v30H0z"/>`,
})
const morning = morningWith(truck(66, 152, 30))
/** nobody on the road yet */
export const quietMorning = morningWith('')

/** A line of words as wide as the picture. */
const title = (words: string, fill = '#fff', height = 17): Drawing => {
  const size = Math.min(0.92 * height, 98 / words.length)
  return { height, width: 800, body: `<g fill="${fill}">${text(words, 0, 0.52 * height, size, 700)}</g>` }
}
const titleOver = (small: string, words: string, fill = '#fff', accent = '#ffe3a3'): Drawing => ({
  height: 26, width: 800,
  body: `<g fill="${accent}">${text(small, 0, 4.5, 7, 500)}</g><g fill="${fill}">${text(words, 0, 17, Math.min(16, 98 / words.length), 700)}</g>`,
})
const photo = (name: string): Drawing => {
  const { icon, hue } = produceIn(name)!
  return {
    height: 76, width: 500,
    body: `<clipPath id="card"><rect x="3" y="3" width="94" height="70" rx="5"/></clipPath><rect width="100" height="76" rx="7" fill="#fff"/>
      <g clip-path="url(#card)">${ground(hue, 76, 'banner')}${pieces(icon, [[68, 30, 40, 14], [40, 40, 54, -8]])}</g>`,
  }
}
const alone = (icon: string): Drawing => ({ height: 100, width: 300, body: pieces(icon, [[50, 50, 92, 0]], { shadows: false }) })
const produce = (name: string): Drawing => {
  const { icon, hue } = produceIn(name)!
  return { height: 100, width: 160, body: ground(hue, 100) + pieces(icon, [[50, 50, 72, 0]], { shadows: false }) }
}
const panel = (height: number, words: string, ...icons: string[]): Drawing => ({
  height, width: 900,
  body: `<rect width="100" height="${height}" rx="4" fill="#fff"/><path fill="#fff3d6" d="M4 0h92a4 4 0 0 1 4 4v32H0V4a4 4 0 0 1 4 -4z"/>
    <g fill="#6f3200">${text(words, 5, 18, 8, 700)}</g>${mixed(icons.map((icon, i): Piece => [icon, 64 + 13 * i, 20, 20, turns[i]]))}`,
})
export const badge = (place: number, fill: string): Drawing => ({
  height: 100, width: 80,
  body: `<circle cx="50" cy="50" r="46" fill="${fill}"/><g fill="#fff" text-anchor="middle">${text(String(place), 50, 53, 56, 700)}</g>`,
})
const dark = '#6f3200'

const drawn: Record<string, Drawing> = {
  finalReport: cover,
  ndzd_bg1: road, ndzd_bg2: road, ndzd_bg4: road, ndzd_bg7: road, ndzd_bg9: road, ndzd_bg11: road,
  ndzd_bg3: morning, ndzd_bg5: morning, ndzd_bg6: morning, ndzd_bg8: morning, ndzd_bg10_1: morning, ndzd_bg12: morning,
  ndzd_logo1: alone('tangerine'),
  ndzd_vmLogo: { height: 26, width: 300, body: `<g fill="#fff">${text('Velmora', 0, 13, 25, 700)}</g>` },
  firstPage1_1: {
    height: 70, width: 760,
    body: `<g fill="#fff" text-anchor="middle">${text('2', 11.6, 20, 43, 700)}${text('2', 63.8, 20, 43, 700)}${text('3', 88, 20, 43, 700)}
      ${text('年度账单', 50, 53, 24.6, 700)}</g>${mixed([['tangerine', 37.2, 19.8, 39, 0]])}`,
  },
  firstPage1_3: titleOver('还记得吗', '第一次相遇'),
  ndzd_bg1_1: titleOver('一天又一天', '我们一起走过'),
  firstPage2_1: titleOver('一车又一车', '满载的一年'),
  ndzd_logo2: titleOver('一群人', '一起走得更远', dark, '#8a5200'),
  ndzd_logo4_1: titleOver('那一晚', '夜深了'),
  ndzd_logo5_1: titleOver('这一口', '最爱的', dark, '#8a5200'),
  ndzd_logo6_1: title('把四季搬上餐桌', dark),
  ndzd_logo6_2: photo('草莓'), ndzd_logo6_3: photo('樱桃'), ndzd_logo6_4: photo('西瓜'), ndzd_logo6_5: photo('葡萄'),
  ndzd_logo7_1: title('从果园到你家', dark, 12),
  ndzd_logo7_2: photo('水蜜桃'), ndzd_logo7_3: photo('脐橙'), ndzd_logo7_4: photo('苹果'),
  ndzd_logo10_1: titleOver('我们的使命', '诚实的好味道'),
  ndzd_logo10_2: alone('woman-farmer-light'), ndzd_logo10_3: alone('peach'), ndzd_logo10_4: alone('houses'),
  ndzd_logo10_5: alone('red-apple'), ndzd_logo10_6: alone('pickup-truck'), ndzd_logo10_7: alone('deciduous-tree'),
  ndzd_bg8_1: panel(140, '生鲜热销榜', 'grapes', 'tangerine', 'peach'),
  ndzd_logo11_1: title('2023，大家都在买', dark),
  ndzd_logo11_2: badge(1, '#f39a12'), ndzd_logo11_3: badge(2, '#a3abbd'), ndzd_logo11_4: badge(3, '#c06a35'),
  ndzd_logo11_5: produce('葡萄'), ndzd_logo11_6: produce('脐橙'), ndzd_logo11_8: produce('水蜜桃'), ndzd_logo11_7: produce('樱桃'), ndzd_logo11_9: produce('鸡蛋'),
  ndzd_logo12_1: titleOver('2024', '再多走一步'),
  ndzd_logo12_2: alone('pickup-truck'), ndzd_logo12_3: alone('grapes'), ndzd_logo12_5: alone('chestnut'), ndzd_logo12_7: alone('olive'), ndzd_logo12_8: alone('red-apple'),
  ndzd_logo13_1: title('健康好物也上榜', dark),
  ndzd_logo13_1_2: panel(128, '健康热销榜', 'olive', 'chestnut'),
  ndzd_logo13_2: produce('蜂蜜'), ndzd_logo13_3: produce('枸杞茶'), ndzd_logo13_5: produce('核桃'), ndzd_logo13_6: produce('橄榄'),
  ndzd_logo14_1: title('我的关键词', dark),
  ndzd_logo14_2: { ...panel(126, ''), body: panel(126, '').body + mixed([['grapes', 28, 74, 34, -12], ['red-apple', 72, 74, 34, 12], ['tangerine', 50, 78, 46]]) },
}

export const report2023 = Object.fromEntries(Object.entries(drawn).map(([name, drawing]) => [`newIcon/annualBill2023/${name}`, drawing]))
