import type { Drawing } from '.'
import { cover, mixed, morningWith, night, quietMorning, row, stall, text, truck, type Piece } from './report2023'

// The pictures of the 2022 report. What moves in by itself lies on no ground.

const high = 193.6
const sheet = (body: string, height = high): Drawing => ({ height, width: 1080, body })
const loose = (height: number, width: number, body: string): Drawing => ({ height, width, body })
const alone = (icon: string, width = 300): Drawing => loose(100, width, mixed([[icon, 50, 50, 92, 0]]))

/** A page of a calendar, on which the date stands. */
const calendar = morningWith(`<rect x="22" y="99" width="58" height="71" rx="3" fill="#fff"/><path fill="#e62129" d="M25 99h52a3 3 0 0 1 3 3v4H22v-4a3 3 0 0 1 3 -3z"/>
  ${[32, 51, 70].map((x) => `<rect x="${x - 1}" y="95.5" width="2" height="7" rx="1" fill="#7a0f1d"/>`).join('')}`)
const orchard = (trees: Piece[]) => morningWith(mixed(trees))
const trees = orchard([['deciduous-tree', 14, 146, 34], ['deciduous-tree', 84, 144, 38], ['woman-farmer-light', 66, 160, 24]])
const paper = sheet(`<defs><linearGradient id="paper" x2="0" y2="1"><stop stop-color="#fff6da"/><stop offset="1" stop-color="#ffe0a8"/></linearGradient></defs><path fill="url(#paper)" d="M0 0h100v${high}H0z"/>
  ${mixed(row(['peach', 'tangerine', 'red-apple', 'grapes', 'pear', 'peach'], high - 4, 24, 2, 19))}`)
const crate = (height: number) =>
  mixed(row(['peach', 'red-apple', 'tangerine', 'grapes', 'pear'], 20, 26, 12, 18)) + `<rect x="2" y="26" width="96" height="${height - 28}" rx="2" fill="#e2b277"/>
  ${[34, 46, 58].map((y) => `<rect x="2" y="${y}" width="96" height="1" fill="#b98750"/>`).join('')}<g fill="#7a4a14" text-anchor="middle">${text('鲜果箱', 50, 46, 13, 700)}</g>`
const panel = (height: number, fill = '#fff') => `<rect width="100" height="${height}" rx="4" fill="#f0b45c"/><rect x="1.5" y="1.5" width="97" height="${height - 3}" rx="3" fill="${fill}"/>`
const pill = (fill: string): Drawing => loose(19.6, 720, `<rect width="100" height="19.6" rx="9.8" fill="${fill}"/><rect x="1" y="1" width="98" height="8" rx="4" fill="#fff" fill-opacity=".16"/>`)
const card = `${panel(158.7, '#fffaf0')}<path fill="#ffe9b5" d="M4 4h92v18H4z"/><g fill="#7a0f1d" text-anchor="middle">${text('我的新年关键词', 50, 13, 7, 700)}</g>
  ${mixed([['peach', 28, 84, 24, -8], ['tangerine', 50, 80, 30], ['red-apple', 72, 84, 24, 8]])}`

const drawn: Record<string, Drawing> = {
  'ndzd_bg1': cover,
  'ndzd_bg1-1': loose(62, 760, `<g fill="#fff" text-anchor="middle">${text('2022', 50, 18, 36, 700)}${text('年度Velhour报告', 50, 48, 12.4, 700)}</g>`),
  'ndzd_bg1-2': pill('#ff4b1e'),
  'ndzd_bg2': calendar,
  'ndzd_bg3': quietMorning, 'ndzd_bg4': quietMorning, 'ndzd_bg5': quietMorning, 'ndzd_bg7': quietMorning, 'ndzd_bg8': quietMorning, 'ndzd_bg10': quietMorning,
  'ndzd_bg6': night, 'ndzd_bg9': trees, 'ndzd_bg11': paper,
  'ndzd_bg3-1': alone('houses'), 'ndzd_bg3-2': alone('deciduous-tree'), 'ndzd_bg3-3': alone('woman-farmer-light'),
  'ndzd_bg3-4': loose(46, 1080, truck(64, 22, 34)),
  'ndzd_bg4-1': loose(100, 600, '<circle cx="50" cy="50" r="48" fill="#f0b45c"/><circle cx="50" cy="50" r="43" fill="#c9531c"/><circle cx="50" cy="50" r="41" fill="#e0662a"/>'),
  'ndzd_bg4-2': loose(70, 400, '<path fill="#c9531c" d="M8 0h84l-8 70-34-18-34 18z"/><path fill="#e0662a" d="M24 0h52l-4 52-22-12-22 12z"/>'),
  'ndzd_bg5-1': loose(70, 1080, mixed([['houses', 20, 40, 30], ['woman-farmer-light', 50, 40, 46], ['deciduous-tree', 82, 36, 36]])),
  'ndzd_bg6-1': loose(90, 760, mixed([['houses', 50, 52, 78]])),
  'ndzd_bg6-2': alone('peach'), 'ndzd_bg6-3': alone('grapes'), 'ndzd_bg6-4': alone('tangerine'),
  'ndzd_bg6-5': alone('deciduous-tree'), 'ndzd_bg6-6-1': alone('pickup-truck'),
  'ndzd_bg7-1': loose(120, 1080, crate(120)), 'ndzd_bg7-2': loose(40, 1080, mixed([['deciduous-tree', 8, 20, 30], ['deciduous-tree', 94, 22, 24]])),
  'ndzd_bg8-1': loose(135, 800, panel(135)),
  'ndzd_bg8-2': loose(8, 400, '<defs><linearGradient id="bar"><stop stop-color="#ffb45e"/><stop offset="1" stop-color="#ff6a33"/></linearGradient></defs><path fill="url(#bar)" d="M0 0h100v8H0z"/>'),
  'ndzd_bg8-3-1': loose(95, 900, panel(95)),
  'ndzd_bg8-4': pill('#ff6a33'), 'ndzd_bg8-5': pill('#52382a'),
  'ndzd_bg9-1': alone('red-apple'), 'ndzd_bg9-2': loose(80, 1000, mixed([['woman-farmer-light', 34, 42, 66], ['red-apple', 78, 62, 28]])), 'ndzd_bg9-3': alone('peach'),
  'ndzd_bg10-1': loose(60, 1200, mixed([['deciduous-tree', 14, 26, 36], ['houses', 44, 36, 30], ['deciduous-tree', 70, 34, 24], ['pickup-truck', 82, 46, 20]])),
  'ndzd_bg11-1': loose(158.7, 900, card), 'ndzd_bg11-2': sheet(paper.body, 176.9),
  // the grounds of posters are a little lower
  'share03': quietMorning,
  'share04-1': sheet(`${quietMorning.body}<g fill="#52382a" text-anchor="middle">${text('恭喜你！', 50, 26, 8, 700)}${text('喜提健康达人称号', 50, 38, 5.5, 500)}</g>
    <ellipse cx="50" cy="119" rx="28" ry="30.6" fill="#f0b45c"/><ellipse cx="50" cy="119" rx="25" ry="27.4" fill="#e0662a"/>`),
  'share05': morningWith(mixed([['woman-farmer-light', 50, 150, 46]])), 'share06': night, 'share07': sheet(`${quietMorning.body}<g transform="translate(18 118) scale(.64)">${crate(70)}</g>`),
  'share08': sheet(`${trees.body}<g fill="#52382a">${text('帮果农伯伯', 12, 26, 7, 700)}${text('挑一颗甜甜的果子吧', 12, 37, 7, 700)}</g>`), 'share12': sheet(quietMorning.body + stall(140, high)),
}

export const report2022 = Object.fromEntries(Object.entries(drawn).map(([name, drawing]) => [`newIcon/annualBill2022/${name}`, drawing]))
