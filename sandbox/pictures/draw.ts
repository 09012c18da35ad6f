import { symbol } from './emoji'
import type { Hue, Produce } from './produce'

// All lengths are hundredths of the picture's width.

type Place = [x: number, y: number, size: number, turn: number]

const grounds: Record<Hue, { goods: [string, string]; banner: [string, string]; ink: string }> = {
  red: { goods: ['#fff3f1', '#ffdad6'], banner: ['#ffeae7', '#f9bab6'], ink: '#7a0f1d' },
  orange: { goods: ['#fff6e8', '#ffdfb5'], banner: ['#fff0d9', '#ffc98a'], ink: '#6f3200' },
  yellow: { goods: ['#fffbe3', '#ffedab'], banner: ['#fff7cf', '#ffdf70'], ink: '#5c4100' },
  green: { goods: ['#f5fae7', '#dcedbf'], banner: ['#eef7d9', '#bddd93'], ink: '#214d18' },
  violet: { goods: ['#f7f3ff', '#e3d9f8'], banner: ['#f1eafd', '#ccbcf2'], ink: '#3d2470' },
  other: { goods: ['#fbf6ec', '#efe2ca'], banner: ['#f8f0e0', '#e3cfab'], ink: '#55401c' },
}

/** The darkest ink of a hue, for words on its banner. */
export const inkOf = (hue: Hue) => grounds[hue].ink

export function ground(hue: Hue, height: number, kind: 'goods' | 'banner' = 'goods') {
  const [from, to] = grounds[hue][kind]
  return `<defs>
    <linearGradient id="ground" x2="${Math.min(1, 100 / height)}" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>
    <radialGradient id="glow" cx="0" cy="0" r="1"><stop stop-color="#fff" stop-opacity=".9"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
  </defs>
  <path fill="url(#ground)" d="M0 0h100v${height}H0z"/><path fill="url(#glow)" d="M0 0h100v${height}H0z"/>`
}

/** Pieces from back to front, each above its own shadow. */
export function pieces(icon: string, places: Place[], { shadows = true } = {}) {
  const shadow = ([x, y, size]: Place) =>
    `<ellipse cx="${x}" cy="${y + 0.43 * size}" rx="${0.4 * size}" ry="${0.07 * size}" fill="url(#shadow)"/>`
  const piece = ([x, y, size, turn]: Place) =>
    `<use href="#${icon}" x="${x - size / 2}" y="${y - size / 2}" width="${size}" height="${size}" transform="rotate(${turn} ${x} ${y})"/>`
  return `<defs>${symbol(icon)}
    <radialGradient id="shadow"><stop stop-color="#7a4a1e" stop-opacity=".32"/><stop offset="1" stop-color="#7a4a1e" stop-opacity="0"/></radialGradient>
  </defs>${places.map((place) => (shadows ? shadow(place) : '') + piece(place)).join('')}`
}

const heaps: Record<Produce['heap'], Place[]> = {
  two: [[69, 38, 49, 14], [41, 57, 70, -8]],
  small: [[69, 35, 43, 16], [74, 67, 43, 22], [37, 55, 66, -10]],
  one: [[50, 50, 80, -4]],
}

/** The produce as it lies in a square picture; in a longer one in its middle. */
export function heap({ icon, heap }: Produce, height: number, mirrored: boolean) {
  const places = heaps[heap].map(([x, y, size, turn]): Place => (mirrored ? [100 - x, y, size, -turn] : [x, y, size, turn]))
  const scale = Math.min(1, height / 100)
  return `<g transform="translate(${50 - 50 * scale} ${height / 2 - 50 * scale}) scale(${scale})">${pieces(icon, places)}</g>`
}
