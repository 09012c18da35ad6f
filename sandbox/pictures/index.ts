// The image server's pictures, drawn from their addresses. Each part between slashes may be percent-encoded.
//
//   goods/阳山水蜜桃-1024.png       square; the name decides the produce, the number on which side it lies
//   share/阳山水蜜桃-1024.png       the same, 5:4
//   wide/阳山水蜜桃-1024.png        a crate of it, 100:41.78; wide-600x600/… another proportion
//   cut/草莓-7.png                 without ground; solo/草莓.png one piece alone
//   feast/奖杯+樱桃/卖樱桃 拿奖品/满50件就有奖.png   the banner of an activity
//   banner/樱桃/樱桃正当季/今早现摘，中午发车.png   produce, title, line; "甜瓜+西瓜" shows two kinds
//   banner-361x84/…                another proportion
//   poster/樱桃/樱桃正当季/今早现摘，中午发车.png   upright, calm where the sharer and the code stand
//   poster-600x700/…               the same without room for them
//   avatar/张秀兰-10000003.png      a face that suits the name, or a shop's sign
//   bank/农009174.png              a bank's sign on its colour
//   paper/营业执照/杭州林记果品有限公司.jpg   a photo of a company's paper
//   qr/TEXT.png                    a QR code
//   code/TEXT.png                  a mini program's round code, with the same text
//
// A few pictures that the app asks for by name stand in fixed.ts. Whatever else is asked for shows the produce that its name holds, or nothing in particular; "-750x320" in the name
// gives its proportion. Queries and marks such as "!50p", which ask the real server for other sizes, change nothing.
import { encode } from 'uqr'
import { crate } from './crate'
import { ground, heap, inkOf, pieces } from './draw'
import { faceOf } from './faces'
import { feast, festive, headline, solo } from './feast'
import { fixed, sheet } from './fixed'
import { memberShop } from './memberShop'
import { fruitCard, quizPictures } from './quiz'
import { report2022 } from './report2022'
import { report2023 } from './report2023'
import { summary2021 } from './summary2021'
import { leaf, parcel, produceIn } from './produce'

export interface Drawing {
  /** height in hundredths of the width */
  height: number
  /** width in pixels */
  width: number
  body: string
  /** fills whatever room it gets, as photos do */
  stretched?: boolean
}

const numberIn = (name: string) => Number(/(\d+)\D*$/.exec(name)?.[1] ?? 0)
const isOdd = (name: string) => numberIn(name) % 2 === 1

function goods(name: string, height: number): Drawing {
  const produce = produceIn(name) ?? parcel
  return { height, width: 600, body: ground(produce.hue, height) + heap(produce, height, isOdd(name)) }
}

/** What nobody has described: a quiet ground with a leaf. */
const quiet = (height: number): Drawing => ({
  height,
  width: 600,
  body: `${ground('other', height)}<g opacity=".22">${heap(leaf, height, false)}</g>`,
})

const escape = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')
const words = (text: string, x: number, y: number, size: number, weight: number) =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" font-family="PingFang SC, Noto Sans CJK SC, sans-serif" dominant-baseline="central">${escape(text)}</text>`

function banner(height: number, names: string, title = '', line = ''): Drawing {
  const [small = parcel, big = small] = names.split('+').map((name) => produceIn(name) ?? parcel)
  // in a flat banner the fruit may touch the edge
  const size = Math.max(height, Math.min(28.8, 1.17 * height))
  const x = 96.5 - 0.44 * size
  return {
    height,
    width: 1080,
    body: `${ground(small.hue, height, 'banner')}
      ${pieces(small.icon, [[x - 0.7 * size, 0.6 * height, 0.56 * size, -8]])}
      ${pieces(big.icon, [[x, 0.48 * height, 0.88 * size, 4]])}
      <g fill="${inkOf(small.hue)}">${words(title, 2.5, 0.41 * height, 6.7, 600)}${words(line, 2.5, 0.685 * height, 3.9, 400)}</g>`,
  }
}

/** A crate that begins so far down, larger the higher the picture is. */
const bigCrate = (icon: string, height: number, top: number) =>
  top ? `<g transform="translate(-17 ${top - 10}) scale(1.35)">${crate(icon, height - top + 10)}</g>` : crate(icon, height)

/** Upright; where a sharer and a code will stand below, the wood goes up to the middle. */
function poster(name: string, title = '', line = '', height = 177.6, isSigned = true): Drawing {
  const { icon, hue } = produceIn(name) ?? parcel
  return {
    height,
    width: 750,
    body: `${ground(hue, height, 'banner')}
      <g fill="${inkOf(hue)}">${words(title, 8, 20, 12, 600)}${words(line, 8, 32, 5.6, 400)}</g>
      ${bigCrate(icon, height, isSigned ? 69 : height - 52)}`,
  }
}

function avatar(name: string): Drawing {
  const { icon, hue } = faceOf(name.replace(/-?\d+$/, ''), numberIn(name))
  const place: [number, number, number, number] = /light$/.test(icon) ? [50, 57, 86, 0] : [50, 50, 64, 0]
  return { height: 100, width: 200, body: ground(hue, 100) + pieces(icon, [place], { shadows: false }) }
}

/** The code fills this part of the width. */
function code(text: string, part: number): string {
  const { data, size } = encode(text, { border: 0, ecc: 'M' })
  const dark = data.flatMap((row, y) => row.flatMap((on, x) => (on ? `M${x} ${y}h1v1h-1z` : [])))
  const scale = (100 * part) / size
  return `<path shape-rendering="crispEdges" fill="#221d24" transform="translate(${50 - 50 * part} ${50 - 50 * part}) scale(${scale})" d="${dark.join('')}"/>`
}

const kinds: Record<string, (parts: string[], height?: number) => Drawing> = {
  goods: ([name = '']) => goods(name, 100),
  share: ([name = '']) => goods(name, 80),
  wide: ([name = ''], height = 41.78) => {
    const { icon, hue } = produceIn(name) ?? parcel
    return { height, width: 1080, body: ground(hue, height) + bigCrate(icon, height, height > 80 ? 0.45 * height : 0) }
  },
  solo: ([name = '']) => solo(name),
  fruitCard: ([name = '']) => fruitCard(name),
  headline: ([title = '']) => headline(title),
  feast: ([names = '', title, line], height = 35.09) => feast(height, names, title, line),
  cut: ([name = '']) => ({ height: 100, width: 300, body: heap(produceIn(name) ?? parcel, 100, isOdd(name)) }),
  banner: ([names = '', title, line], height = 28.8) => banner(height, names, title, line),
  poster: ([name = '', title, line], height) => poster(name, title, line, height, !height),
  avatar: ([name = '']) => avatar(name),
  bank: ([name = '']) => ({
    height: 100,
    width: 120,
    body: `<circle cx="50" cy="50" r="50" fill="#${name.slice(1)}"/><g fill="#fff" text-anchor="middle">${words(name.slice(0, 1), 50, 53, 54, 600)}</g>`,
  }),
  paper: ([title = '', owner = '']) => sheet(141, escape(title), escape(owner)),
  qr: ([text = '']) => ({ height: 100, width: 430, body: `<path fill="#fff" d="M0 0h100v100H0z"/>${code(text, 0.9)}` }),
  code: ([text = '']) => ({
    height: 100,
    width: 430,
    body: `<circle cx="50" cy="50" r="50" fill="#fff"/><circle cx="50" cy="50" r="48" fill="none" stroke="#221d24" stroke-dasharray="2.2 1.6"/>${code(text, 0.64)}`,
  }),
}

/** The picture at an address below the image server's base, as SVG. */
export function draw(address: string): string {
  const parts = address.replace(/(\.\w+)?(!\w+)?$/, '').split('/').map(decodeURIComponent)
  const [, wide, high] = /-(\d+)x(\d+)/.exec(parts.join('/')) ?? []
  const given = wide && high ? (100 * Number(high)) / Number(wide) : undefined
  const drawKind = kinds[parts[0]!.replace(/-\d+x\d+$/, '')]
  const name = parts.at(-1) ?? ''
  const path = parts.join('/')
  const { height, width, body, stretched } =
    fixed[path] ? fixed[path]
    : memberShop[path] ? memberShop[path]
    : festive[path] ? festive[path]
    : quizPictures[path] ? quizPictures[path]
    : report2022[path] ? report2022[path]
    : report2023[path] ? report2023[path]
    : summary2021[path] ? summary2021[path]
    : path === 'newIcon/thk_xcxCode' ? kinds.code!(['pages/index/index'])
    : drawKind && parts.length > 1 ? drawKind(parts.slice(1), given)
    : produceIn(name) ? goods(name, given ?? 100)
    : quiet(given ?? 100)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${Math.round((width * height) / 100)}" viewBox="0 0 100 ${height}"${stretched ? ' preserveAspectRatio="none"' : ''}>${body}</svg>`
}
