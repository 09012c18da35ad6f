/*
 * Plans the picture that a member can share for a page: a ground, rows of words at fixed pixels,
 * and a strip below with the code. The table holds the ground and the rows for each page number,
 * and the rows are built from the bill when a poster is asked for. Each row then goes through
 * `layOut`, which moves or shortens words whose values turn out wider than the space left for
 * them. Measuring is handed in, so the layout itself needs no canvas. Check `hasPoster` before
 * calling `posterOf`, because some pages of the story have no entry.
 */
import type { User } from '@/core/servers/session'
import type { PosterLayer, PosterPlan } from '@/ui/share/drawPoster'
import { cut } from '../words'
import type { Bill } from './api'
import { inFolder } from './folder'
import { inTwo, partsOf } from './pages'
import { sentences } from './sentences'

const brown = '#855E4B'
const red = '#FF4B1E'
const green = '#8FB778'
const white = '#FFFFFF'

/** Words on a line, from the left: each at its x, or where its neighbour ends if that is further right. */
type Item = [x: number, text: string, colour?: string, more?: { size?: number; bold?: boolean }]
/**
 * The y holds for the whole row. Items must be listed from left to right, since each can be pushed
 * only by those before it.
 */
type Row = [y: number, ...items: Item[]]

/**
 * The ground fills the upper 920 pixels; the 126 left of the 1046 are exactly the height of the
 * code.
 */
const [wide, high] = [520, 1046]
/**
 * The same string serves for measuring and goes into the layer, so the width reckoned with is that
 * of the font asked for.
 */
const fontOf = (size: number, bold?: boolean) => `${bold ? 'bold ' : ''}${size}px 黑体, sans-serif`
/** How wide words are in a font. */
export type Measure = (words: string, font: string) => number

/** Places the words of a row so that none covers the next, nor leaves the poster. */
export function layOut([y, ...items]: Row, measure: Measure, usual = { size: 21, colour: brown }): PosterLayer[] {
  // Right edge of the words placed last in this row. An item with an empty text is skipped and
  // leaves it as it was, so it takes no room.
  let end = 0
  return items.flatMap(([x, text, colour = usual.colour, { size = usual.size, bold } = {}]) => {
    if (!text) return []
    const font = fontOf(size, bold)
    // The given x is the least one: if a neighbour that began at 160 is 180 wide, words meant for
    // 200 start at 340.
    const start = Math.max(x, end)
    let words = text
    // Each round keeps one character fewer and adds the dots, until the words end at or before the
    // right edge. Ten characters of 20 pixels starting at 340 would reach 540; with six kept and
    // three dots they end at 520. When none is kept, the dots alone remain.
    for (let kept = text.length - 1; kept >= 0 && start + measure(words, font) > wide; kept--) words = `${cut(text, kept)}...`
    // Measured after shortening, so the next item follows what is really shown.
    end = start + measure(words, font)
    return [{ words, at: [start, y], font, color: colour }]
  })
}

const heading = { size: 29 }
/**
 * The number of ys decides how many rows there are: surplus texts are ignored, and a missing one
 * becomes "", which `layOut` skips.
 */
const lines = (x: number, ys: number[], texts: readonly string[]) => ys.map((y, i): Row => [y, [x, texts[i] ?? '']])

function joinedOn(date: string): Row[] {
  // "2022-09-24" puts 2022 and 09 into the upper row and a very large 24 into the lower. Without a
  // date there are no rows, so 年 and 月 never stand alone.
  const [year = '', month = '', day = ''] = partsOf(date)
  if (!date) return []
  const number = { size: 49, bold: true }
  const word = { size: 24, bold: true }
  return [
    [554, [156, year, green, number], [271, '年', green, word], [300, month, green, number], [361, '月', green, word]],
    [738, [195, day, green, { size: 140, bold: true }]],
  ]
}

/** What stands on each page's poster, by the page's number. */
const posters: Record<number, { ground: string; colour?: string; rows?: (bill: Bill) => Row[] }> = {
  1: {
    ground: 'ndzd_bg2.jpg',
    rows: (bill) => [
      [110, [91, sentences.company, brown, heading]],
      [166, [91, '你还记得'], [181, bill.employedTime, red], [345, '吗']],
      ...lines(91, [206, 246], [sentences.firstDay, sentences.untilToday]),
      [286, [91, 'Velmo已经与你相伴'], [270, `${bill.employedDays}天`, red, { size: 42 }]],
      ...joinedOn(bill.employedTime),
    ],
  },
  2: {
    ground: 'ndzd_bg2.jpg',
    rows: (bill) => {
      // Split by the same function as on the page, so a name breaks at the same character in both.
      const goods = inTwo(bill.firstOrderGoodsName)
      // A second line of the name stands at 246 + 40 = 286, so the thanks move down to 326; after
      // a single line they start at 286.
      const below = goods.length > 1 ? 326 : 286
      return [
        [110, [91, sentences.company, brown, heading]],
        ...lines(91, [166, 206], ['你与Velmo', '第一款结缘的商品是']),
        ...goods.map((part, i): Row => [246 + 40 * i, [91, part, red]]),
        ...lines(91, [below, below + 40], sentences.thanks),
        ...joinedOn(bill.employedTime),
      ]
    },
  },
  3: {
    ground: 'share03.jpg',
    // The row about friends has the same condition as on the page. Its x of 200 suits a short
    // count; `layOut` pushes the words along for a longer one.
    rows: (bill) => [
      [110, [91, '2022年', brown, heading]],
      [166, [91, sentences.service]],
      [206, [91, '将健康理念分享了'], [263, `${bill.phoneCount}个`, red], [310, '家庭']],
      ...(Number(bill.referencePeopleCount) > 0 ? [[246, [91, '也带领'], [160, `${bill.referencePeopleCount}位`, red], [200, '小伙伴走近Velmo']] satisfies Row] : []),
    ],
  },
  4: {
    ground: 'share03.jpg',
    rows: () => {
      const [sown, grown, think, surely, thanks, end] = sentences.trust
      return [...lines(91, [110, 146, 206], [sown, grown, think]), [246, [91, surely], [305, thanks, red], [370, end]]]
    },
  },
  5: { ground: 'share04-1.jpg' },
  6: {
    ground: 'share05.jpg',
    rows: (bill) => {
      // Cut as on the page. The heading is 29 pixels high and each character is given 30, so after
      // a name of three the 吗 stands at 210 + 90 = 300.
      const customer = cut(bill.mostOrderPeopleReceiverName, 6)
      return [
        [110, [91, '你还记得', brown, heading], [210, customer, red, heading], [210 + 30 * customer.length, '吗', brown, heading]],
        ...lines(91, [166, 206], [sentences.thisYear, sentences.withYou]),
        [246, [91, 'TA下单了'], [180, `${bill.mostOrderPeopleGoodsPieces}件商品`, red]],
        ...lines(91, [286, 326], sentences.loyal),
        ...sentences.hug.map((text, i): Row => [366 + 40 * i, [91, text, brown, { bold: true }]]),
      ]
    },
  },
  8: {
    ground: 'share06.jpg', colour: white,
    rows: (bill) => {
      const [, month = '', day = '', hour = ''] = partsOf(bill.lateNightPlaceTime)
      // Only four characters, since the goods share this row. 分享 comes 28 pixels further for each:
      // at 241 after two, at 297 after four. It then reaches past 300, so `layOut` moves the goods
      // to the right and shortens them at the edge if need be.
      const receiver = cut(bill.lateNightPlaceReceiverName, 4)
      return [
        [
          110, [91, '你还记得', white, heading], [210, month, red, heading], [245, '月', white, heading], [280, day, red, heading],
          [320, '日', white, heading], [355, hour, red, heading], [390, '点吗', white, heading],
        ],
        [166, [91, sentences.night]],
        [206, [91, '你还在为'], [185, receiver, red], [185 + 28 * receiver.length, '分享'], [300, bill.lateNightPlaceGoodsName, red]],
        ...lines(91, [246, 286], sentences.special),
      ]
    },
  },
  9: { ground: 'share06.jpg', colour: white, rows: () => lines(91, [166, 206, 246], sentences.together) },
  10: {
    ground: 'share07.jpg',
    rows: (bill) => [
      [110, [91, sentences.sign, brown, heading]],
      [166, [91, sentences.oneYear]],
      [206, [91, '你一共收到/送出'], [260, `${bill.totalGoodsPieces}个`, red], [325, '鲜果箱']],
      [246, [91, sentences.known]],
    ],
  },
  11: { ground: 'share07.jpg', rows: () => lines(91, [166, 206, 246], sentences.bridge) },
  15: { ground: 'share08.jpg' },
  16: { ground: 'share08.jpg' },
  17: {
    ground: 'share12.jpg',
    rows: () => [
      ...sentences.flavour.map((text, i): Row => [110 + 56 * i, [91, text, brown, heading]]),
      [256, [91, sentences.wholeYear]],
      [296, [91, 'Velmo伙伴们走进了'], [265, '126个', red], [320, '县']],
      [336, [91, '优选了'], [160, '438个', red], [230, '果园']],
    ],
  },
  18: {
    ground: 'share12.jpg',
    rows: () => {
      // Depends on the order of `sentences.explore`, as the page does; `taste` is red here because
      // it stands out there.
      const [walked, searched, chosen, hoping, taste] = sentences.explore
      return [...lines(91, [126, 166, 206], [walked, searched, chosen]), [246, [91, hoping], [290, taste, red]]]
    },
  },
  19: {
    ground: 'ndzd_bg11-2.jpg',
    // the card is 456 wide: a long keyword stands on it in smaller letters
    rows: ({ newYearKeywords: keyword }) => [
      [253, keyword.length > 6 ? [85, keyword, red, { size: Math.floor(350 / keyword.length), bold: true }] : [129, keyword, red, { size: 55, bold: true }]],
      ...[235, 97, 180].map((x, i): Row => [620 + 20 * i, [x, sentences.newYear[i]!, '#B3A798', { size: 17 }]]),
      [730, [keyword.length > 6 ? 70 : 97, `你的2023年将${keyword}，大展宏“兔”~`, '#52382A', { size: keyword.length > 6 ? 17 : 19 }]],
    ],
  },
}

/**
 * Pages 12, 13 and 14 are in the story but have no poster. `posterOf` takes the entry for granted
 * and would throw for them.
 */
export const hasPoster = (page: number) => page in posters

/**
 * Named once, so that the picture fetched ahead is the one that the poster asks for.
 */
const card = 'ndzd_bg11-1.png'
/** Has a poster's pictures fetched while its page is looked at. */
export function loadPictures(page: number) {
  const ground = posters[page]?.ground
  // Without a poster the list is empty and nothing is fetched. Within the loop `crossOrigin` is
  // assigned before `src`, because setting `src` starts the request, and a canvas that draws a
  // picture from another origin without it can't be read out.
  for (const file of ground ? [ground, ...(page === 19 ? [card] : [])] : [])
    Object.assign(new Image(), { crossOrigin: 'anonymous', src: inFolder(file) })
}

/** The poster of a page, with the code that leads the viewer to the report. */
export function posterOf(page: number, bill: Bill, user: User | undefined, code: string, measure: Measure): PosterPlan {
  // Pages 5, 15 and 16 have no rows; their posters do with the ground, the strip below and, on
  // page 5, the user's picture and name.
  const { ground, colour = brown, rows } = posters[page]!
  // Without a user this is "". On page 5 half of its width is taken off the middle, 260: a name
  // 110 wide starts at 205, centred under the picture.
  const nickName = cut(user?.nickName ?? '', 6)
  return {
    size: [wide, high],
    layers: [
      { picture: inFolder(ground), at: [0, 0], size: [wide, 920], needed: true },
      ...(page === 19 ? [{ picture: inFolder(card), at: [32, 66], size: [456, 724] } as const] : []),
      ...(page === 5
        ? [
            { picture: user?.headImageUrl ?? '', at: [207, 500], size: [105, 105] } as const,
            { words: nickName, at: [wide / 2 - measure(nickName, fontOf(22)) / 2, 644], font: fontOf(22), color: white } as const,
          ]
        : []),
      ...(rows?.(bill) ?? []).flatMap((row) => layOut(row, measure, { size: 21, colour })),
      { words: '解锁你的Velmo时光', at: [40, 970], font: fontOf(22), color: green },
      { words: `扫码去看看 ${'—'.repeat(12)}▶`, at: [40, 1000], font: fontOf(14), color: '#C0C0C0' },
      { picture: code, at: [380, 920], size: [126, 126] },
    ],
  }
}

/** Measures as the poster will be drawn. */
export function measuring(): Measure {
  // One canvas, never added to the document, serves every call of the returned function.
  const pen = document.createElement('canvas').getContext('2d')!
  return (words, font) => {
    // Must come before measuring, as `measureText` goes by the font set at that moment and the
    // last call may have left another.
    pen.font = font
    return pen.measureText(words).width
  }
}
