import type { Figure, Summary, figures } from './api'

type Side = 'top' | 'right' | 'bottom' | 'left'
/** Where a figure stands in the gap that the picture's words leave for it, in pixels. */
export interface Gap extends Partial<Record<Side, number>> {
  figure: (typeof figures)[number]
  width?: number
  as?: 'sum' | 'plain'
}
export interface SummaryPage {
  number: number
  /** picture of the words: its size, and how far above the page's lower edge it ends */
  words?: [width: number, height: number, above: number]
  gaps?: Gap[]
}

export const pages: SummaryPage[] = [
  { number: 1, words: [254, 135, 313] },
  { number: 2, words: [253, 154.5, 298], gaps: [{ figure: 'employedDays', bottom: 73, left: 30, width: 42 }] },
  { number: 3, words: [271, 237.5, 236] },
  { number: 4, words: [265, 169, 295.5] },
  { number: 5, words: [273, 161, 273.5] },
  {
    number: 6, words: [248.5, 227, 243.5],
    gaps: [
      { figure: 'totalOrderCount', top: -4, right: 50, width: 54 },
      { figure: 'totalIncome', top: 74.5, left: -2.5, as: 'sum' },
      { figure: 'bestMonth', bottom: 80, left: 43, width: 20 },
    ],
  },
  {
    number: 7, words: [256, 206.5, 257],
    gaps: [{ figure: 'regionCount', top: 17, right: 63, width: 72 }, { figure: 'fruitsAndAgriculturePieces', top: 40, left: 40, width: 96 }],
  },
  { number: 8, words: [263, 182, 265], gaps: [{ figure: 'otherPieces', top: -4, left: 112, width: 80 }] },
  { number: 9, words: [254.5, 177, 276.5], gaps: [{ figure: 'referenceCount', top: -4, right: 20, width: 48 }] },
  {
    number: 10, words: [247.5, 208.5, 253],
    gaps: [
      { figure: 'consumerAddCount', top: 30, right: 19, width: 56 },
      { figure: 'consumerTotalCount', top: 51, left: 12, width: 98 },
      { figure: 'maxDailyActiveUserCount', top: 73, left: 79, width: 81 },
      { figure: 'maxMonthlyActiveUserCount', top: 95, left: 79, width: 81 },
    ],
  },
  {
    number: 11, words: [255.5, 208.5, 269],
    gaps: [{ figure: 'newGoodsCount', top: -3, right: 69, width: 71 }, { figure: 'orderCount', top: 59, left: 76, width: 116 }],
  },
  {
    number: 12, words: [277, 213, 255],
    gaps: [{ figure: 'placeOfOriginCount', top: -3, left: 90, width: 24, as: 'plain' }, { figure: 'sales', top: 18, left: 0, width: 78 }],
  },
  { number: 13, words: [234.5, 188, 274] },
  { number: 14 },
]

/** Only the number 0 and null are empty: a server that leaves a figure out, or writes "0", wants its page shown. */
const isFilled = (figure: Figure) => figure !== 0 && figure !== null

/** A page whose figures are all empty is left out. */
export const pagesOf = (summary: Summary) =>
  pages.filter(({ gaps }) => !gaps || gaps.some(({ figure }) => isFilled(summary[figure])))

export interface Medal {
  picture: string
  width: number
  words: string
  size: [width: number, height: number, above: number]
  /** of the buttons, above the lower edge */
  buttons: number
  poster: string
}
export const medals: Partial<Record<number, Medal>> = {
  0: { picture: 'goldAward', width: 283.5, words: 'nzzj-wa16', size: [221, 118, 312.5], buttons: 236, poster: 'nzzj_sharegold' },
  1: { picture: 'zmAward', width: 209.5, words: 'nzzj-wa17', size: [227, 121, 308.5], buttons: 245.5, poster: 'nzzj_sharezm' },
  2: { picture: 'hwAward', width: 221.5, words: 'nzzj_wa14', size: [221, 146.5, 283], buttons: 229, poster: 'nzzj_sharehw' },
  3: { picture: 'znAward', width: 221.5, words: 'nzzj_wa18', size: [226, 145.5, 284], buttons: 236, poster: 'nzzj_sharezn' },
}
