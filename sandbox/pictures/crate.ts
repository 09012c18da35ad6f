import { pieces } from './draw'

type Place = Parameters<typeof pieces>[1][number]

const turns = [-12, 8, -4, 12]
const row = (y: number, size: number, from: number, step: number, count: number) =>
  Array.from({ length: count }, (_, i): Place => [from + i * step, y, size, turns[i % 4]!])

/** Three rows of one produce behind wooden slats, 100 wide; the wood goes on down to `height`. */
export function crate(icon: string, height: number) {
  const fruit = [...row(15.5, 20, 44, 16, 3), ...row(22.5, 22.5, 9, 17, 6), ...row(31, 24.5, 0, 17, 7)]
  const slats: string[] = []
  for (let y = 34.4; y < height; y += 4.9)
    slats.push(`<path fill="url(#wood)" d="M0 ${y}h100v4.3H0z"/><path fill="#fff" fill-opacity=".35" d="M0 ${y}h100v.3H0z"/>`)
  const post = (x: number) =>
    `<rect x="${x}" y="33.4" width="3.6" height="${height}" rx=".4" fill="#d9a468"/><circle cx="${x + 1.8}" cy="36.6" r=".4" fill="#8a5a2b"/>`
  return `<defs><linearGradient id="wood" x2="0" y2="1"><stop stop-color="#f1cb94"/><stop offset="1" stop-color="#e2b277"/></linearGradient></defs>
  ${pieces(icon, fruit, { shadows: false })}<path fill="#c4935a" d="M0 42h100v${height}H0z"/>${slats.join('')}${post(15)}${post(81)}`
}
