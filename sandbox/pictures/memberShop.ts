import type { Drawing } from '.'
import { pieces } from './draw'
import { basket } from './produce'
import { stall, text } from './report2023'

const beams = Array.from({ length: 16 }, (_, i) => {
  const at = (turn: number) => `${(74 + 110 * Math.cos(turn)).toFixed(1)} ${(34 + 110 * Math.sin(turn)).toFixed(1)}`
  return `M74 34L${at((i * Math.PI) / 8)}L${at(((i + 0.5) * Math.PI) / 8)}z`
}).join('')

const steps = ['选好鲜果', '满388元', '成为会员'].map((step, i) =>
  `<circle cx="${5.2 + i * 34}" cy="6.4" r="2.9" fill="#fab349"/>${text(String(i + 1), 5.2 + i * 34, 6.6, 3.7, 700, 'fill="#221d24" text-anchor="middle"')}${text(step, 10 + i * 34, 6.6, 4.3, 400, 'fill="#221d24"')}`)

/** The members' shop and the bills paid to them, by the names that the app asks for. */
export const memberShop: Partial<Record<string, Drawing>> = {
  'newIcon/new_yueBHeader3': {
    height: 50, width: 1080,
    body: `<defs><linearGradient id="sun" x2="0" y2="1"><stop stop-color="#ffd257"/><stop offset="1" stop-color="#fff0cc"/></linearGradient></defs><path fill="url(#sun)" d="M0 0h100v50H0z"/>
      <path fill="#fff" fill-opacity=".34" d="${beams}"/>${stall(19, 50, [['mango', 33, 31, 17, -10], ['pineapple', 66, 30.5, 19, -6], ['red-apple', 84, 30.5, 18, 8]])}`,
  },
  'newIcon/new_hdgzBanner': { height: 12.8, width: 1080, body: `<path fill="#fff" d="M0 0h100v13H0z"/>${steps.join('')}` },
  'newIcon/noAssessLogo': { height: 70, width: 400, body: pieces(basket, [[50, 34, 62, 0]]) },
  'newIcon/bg1': {
    height: 30, width: 750,
    body: '<path fill="#10503a" d="M0 0h100v30H0z"/><g fill="#fff" opacity=".05"><path d="M66 34C60 10 78 -7 103 -6C106 18 92 34 66 34z"/><path d="M-4 42C-8 20 12 12 40 10C44 30 26 42 -4 42z"/></g>',
  },
}
