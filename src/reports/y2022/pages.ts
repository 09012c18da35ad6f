/*
 * Holds the 2022 report as data: a list of pages, each with its ground, its pictures and functions
 * that turn a bill into lines of words. Nothing is computed until a page's functions are called
 * with the bill. The list is in reading order, and filtering it for a member keeps that order:
 * page 6 needs a best customer, pages 8 and 9 an order at night, and the others stay. Helpers for
 * splitting names and moments are shared with the posters, so that page and poster break the same
 * text alike.
 */
import type { StyleValue } from 'vue'
import { cut, line, name, type Line } from '../words'
import type { Bill } from './api'
import { sentences } from './sentences'

/** How something comes into view, each time its page does: after so many seconds, and for so many. */
export interface Entrance {
  how: 'fade' | 'drop' | 'pass' | 'bounce' | 'climb' | 'rise' | 'grow'
  after: number
  lasts: number
}
export interface Picture {
  file: string
  place: StyleValue
  enters?: Entrance
}
/**
 * The lines come from a function because most pages mix fixed sentences with the member's own
 * values; pages without such values ignore the argument.
 */
export interface Words {
  lines: (bill: Bill) => Line[]
  enters?: Entrance
  place?: StyleValue
  centred?: boolean
}
export interface Page {
  /**
   * Ties the page to its poster and to the conditions in `storyOf`, so renumbering a page means
   * changing those too. It is no index: 7 is left out.
   */
  number: number
  ground: string
  /** white words on the night */
  dark?: boolean
  words: Words[]
  pictures?: Picture[]
}

export const drop: Entrance = { how: 'drop', after: 0.5, lasts: 1 }
/**
 * For example, `fade(4, 1)` starts at second 4 and is over at second 5.
 */
export const fade = (after: number, lasts: number): Entrance => ({ how: 'fade', after, lasts })

/**
 * Gives each text a line of its own and no `as`, so nothing in it stands out. A bare string put
 * into a line`…` template would become a "value" instead.
 */
const plain = (...texts: string[]): Line[] => texts.map((text) => ({ pieces: [{ text }] }))
/**
 * Copies the line and sets size and weight for the whole of it; pieces keep their own `as`, so a
 * name within a title is still coloured.
 */
const title = (one: Line): Line => ({ ...one, size: 24, bold: true })
const bold = (one: Line): Line => ({ ...one, bold: true })

/** A text whose end is left out: fourteen characters and three dots in place of more than fifteen. */
export const shortened = (text: string) => (text.length > 15 ? `${cut(text, 14)}...` : text)
/** A long name on two lines. */
export const inTwo = (text: string) => [cut(text, 15), shortened(text.slice(cut(text, 15).length))].filter(Boolean)

/** The parts of a moment, as they were sent: year, month, day, hour. */
export const partsOf = (time: string) => time.split(/[- :]/)

/**
 * Used where a page repeats the pictures of the one before it: they are in view already and must
 * not enter again. It works on copies, since the earlier page still needs the entrances of the
 * shared originals.
 */
export const still = <T extends { enters?: Entrance }>(parts: T[]) => parts.map((part) => ({ ...part, enters: undefined }))

/**
 * The first three stand side by side: 33.2% plus 24% gives the third one's left of 57.2%. They
 * start a second apart but take two, so each begins while the one before is still fading in. The
 * fourth is there from the start.
 */
const people: Picture[] = [
  { file: 'ndzd_bg3-1.png', place: { top: '49.4%', left: '0', width: '33.2%' }, enters: fade(1, 2) },
  { file: 'ndzd_bg3-2.png', place: { top: '49.4%', left: '33.2%', width: '24%' }, enters: fade(2, 2) },
  { file: 'ndzd_bg3-3.png', place: { top: '49.4%', left: '57.2%', width: '21.73%' }, enters: fade(3, 2) },
  { file: 'ndzd_bg3-4.png', place: { bottom: '0', left: '0', width: '100%' } },
]
/**
 * The climb ends at second 4, just when the next two pictures fade in; the rest follow at 5 and 6.
 * The third picture's left is the second one's left plus its 70px width, so these two values must
 * change together.
 */
const night: Picture[] = [
  { file: 'ndzd_bg6-1.png', place: { bottom: '0', left: '0', width: '65%' }, enters: { how: 'climb', after: 1, lasts: 3 } },
  { file: 'ndzd_bg6-2.png', place: { bottom: '38.48%', left: '18%', width: '70px' }, enters: fade(4, 1) },
  { file: 'ndzd_bg6-3.png', place: { bottom: 'calc(38.48% - 23px)', left: 'calc(18% + 70px)', width: '27.46%' }, enters: fade(4, 1) },
  { file: 'ndzd_bg6-4.png', place: { bottom: '25.81%', right: '30.06%', width: '70px' }, enters: fade(5, 1) },
  { file: 'ndzd_bg6-5.png', place: { bottom: '8%', right: '16%', width: '20.93%' }, enters: fade(5, 1) },
  { file: 'ndzd_bg6-6-1.png', place: { bottom: '14%', right: '2%', width: '25.33%' }, enters: fade(6, 1) },
]
/**
 * The second picture rises from 2.5 to 5.5, and only then does the first begin to grow. Changing
 * one time means moving the other, and the words of page 10 that follow them.
 */
const box: Picture[] = [
  { file: 'ndzd_bg7-1.png', place: { bottom: '-24%', left: '13.06%', width: '100%' }, enters: { how: 'grow', after: 5.5, lasts: 3 } },
  { file: 'ndzd_bg7-2.png', place: { bottom: '0', left: '0', width: '100%' }, enters: { how: 'rise', after: 2.5, lasts: 3 } },
]
const countryside: Picture = { file: 'ndzd_bg10-1.png', place: { bottom: '0', left: '0', width: '113.33%' }, enters: fade(1.5, 3) }

/** how many cities, with a word that counts them; nothing if that isn't known */
export const cities = ({ goodsDeliveryLocationList: all }: Bill, unit: string) => name(all ? `${all.length}${unit}` : '')
/**
 * Shared by pages 13 and 14, which differ in that only the first has an entrance. With a list of
 * 12 places the second title says "12个"; if the list is unknown, `cities` gives an empty piece,
 * which `line` drops.
 */
const origins = (bill: Bill): Line[] => [
  title(line`你收到/送出的鲜果箱`),
  title(line`分别来自${cities(bill, '个')}市`),
  ...plain(...sentences.farmers),
]

export const story: Page[] = [
  {
    number: 1, ground: 'ndzd_bg2',
    words: [{
      enters: drop,
      // Wrapping a text as `{ text }` keeps it from standing out. The employed days and their "天"
      // are two "large" pieces, so both get the same look, while the date is a bare string and
      // becomes a "value".
      lines: (bill) => [
        title(line`${{ text: sentences.company }}`),
        line`你还记得 ${bill.employedTime} 吗`, ...plain(sentences.firstDay, sentences.untilToday),
        line`Velmo已经与你相伴 ${{ text: bill.employedDays, as: 'large' }}${{ text: '天', as: 'large' }}`,
      ],
    }],
  },
  {
    number: 2, ground: 'ndzd_bg2',
    words: [{
      enters: fade(1, 1),
      // The name takes one line up to 15 characters and two beyond that; an empty name adds no
      // line at all.
      lines: (bill) => [
        title(line`${{ text: sentences.company }}`), ...plain('你与Velmo', '第一款结缘的商品是'),
        ...inTwo(bill.firstOrderGoodsName).map((part) => line`${part}`), ...plain(...sentences.thanks),
      ],
    }],
  },
  {
    number: 3, ground: 'ndzd_bg3', pictures: people,
    words: [{
      enters: drop,
      // The count is a text, so it is turned into a number before comparing: "" and "0" both give
      // 0, and the line about friends is left out instead of naming none.
      lines: (bill) => [
        title(line`2022年`), ...plain(sentences.service), line`将健康理念分享了 ${`${bill.phoneCount}个`} 家庭`,
        ...(Number(bill.referencePeopleCount) > 0 ? [line`也带领 ${`${bill.referencePeopleCount}位`} 小伙伴走近Velmo`] : []),
      ],
    }],
  },
  {
    number: 4, ground: 'ndzd_bg3', pictures: still(people),
    words: [{
      enters: drop,
      lines: () => {
        // Taken by position, so the order of `sentences.trust` matters here and on the poster. Of
        // the last three, `thanks` alone is passed as a bare string and therefore stands out.
        const [sown, grown, think, surely, thanks, end] = sentences.trust
        return [...plain(sown, grown, think), line`${{ text: surely }}${thanks}${{ text: end }}`]
      },
    }],
  },
  {
    number: 5, ground: 'ndzd_bg4',
    words: [{ enters: drop, centred: true, lines: () => [title(line`恭喜你！`), ...plain('喜提健康达人称号')] }],
  },
  {
    number: 6, ground: 'ndzd_bg5',
    pictures: [{ file: 'ndzd_bg5-1.png', place: { bottom: '0', left: '0', width: '100%' }, enters: { how: 'bounce', after: 1, lasts: 5 } }],
    words: [{
      enters: drop,
      // The name is cut to six characters so that the title stays short. `storyOf` drops this page
      // when the name is empty, so the question is never put without one.
      lines: (bill) => [
        title(line`你还记得${name(cut(bill.mostOrderPeopleReceiverName, 6))}吗`), ...plain(sentences.thisYear, sentences.withYou),
        line`TA下单了${bill.mostOrderPeopleGoodsPieces}件商品`, ...plain(...sentences.loyal), ...plain(...sentences.hug).map(bold),
      ],
    }],
  },
  {
    number: 8, ground: 'ndzd_bg6', dark: true, pictures: night,
    words: [{
      enters: drop,
      lines: (bill) => {
        // "2022-09-24 23:10:00" becomes 2022, 09, 24, 23, 10 and 00; the year is skipped and 09,
        // 24 and 23 are used, leading zeros included. Parts missing from a shorter text become
        // empty pieces, which `line` drops.
        const [, month = '', day = '', hour = ''] = partsOf(bill.lateNightPlaceTime)
        return [
          title(line`你还记得${name(month)}月${name(day)}日的${name(hour)}点吗`), ...plain(sentences.night),
          line`你还在为${bill.lateNightPlaceReceiverName}分享${bill.lateNightPlaceGoodsName}`, ...plain(...sentences.special),
        ]
      },
    }],
  },
  { number: 9, ground: 'ndzd_bg6', dark: true, pictures: still(night), words: [{ enters: drop, lines: () => plain(...sentences.together) }] },
  {
    number: 10, ground: 'ndzd_bg7', pictures: box,
    words: [
      { enters: { how: 'pass', after: 1, lasts: 3 }, lines: () => [title(line`快将你手里的${name('鲜果箱')}`), ...plain('分享给小朋友吧~')] },
      {
        enters: fade(6, 3),
        // These words wait until second 6: the first ones have passed by at second 4, and the box
        // has risen by 5.5.
        lines: (bill) => [
          title(line`${{ text: sentences.sign }}`), ...plain(sentences.oneYear),
          line`你一共收到/送出 ${`${bill.totalGoodsPieces}个`} 鲜果箱`, ...plain(sentences.known),
        ],
      },
    ],
  },
  { number: 11, ground: 'ndzd_bg7', pictures: still(box), words: [{ enters: drop, lines: () => plain(...sentences.bridge) }] },
  {
    number: 12, ground: 'ndzd_bg8',
    words: [{
      enters: drop,
      // The ranking may be empty, and then `first` is undefined despite its type; the title that
      // would name it is left out and the fixed line stays.
      lines: ({ orderGoodsCategoryRankingList: [first] }) => [
        ...(first ? [title(line`其中${name(first.goodsCategoryName)}`)] : []), ...plain('是你和你小伙伴们的最爱'),
      ],
    }],
  },
  { number: 13, ground: 'ndzd_bg8', words: [{ enters: drop, lines: origins }] },
  { number: 14, ground: 'ndzd_bg8', words: [{ lines: origins }] },
  {
    number: 15, ground: 'ndzd_bg9', pictures: [{ file: 'ndzd_bg9-1.png', place: { bottom: '0', left: '46.13%', width: '19.6%' } }],
    words: [{ enters: fade(1, 2), place: { top: '43.52%', left: '52.93%' }, lines: () => plain(...sentences.pick) }],
  },
  {
    number: 16, ground: 'ndzd_bg9', words: [],
    pictures: [
      { file: 'ndzd_bg9-2.png', place: { bottom: '0', left: '8.8%', width: '94.53%' }, enters: fade(0.5, 1) },
      { file: 'ndzd_bg9-3.png', place: { bottom: '55%', left: '35.6%', width: '25.46%' }, enters: fade(1.5, 2) },
    ],
  },
  {
    number: 17, ground: 'ndzd_bg10', pictures: [countryside],
    words: [{
      enters: drop,
      lines: () => [
        ...sentences.flavour.map((text) => title(line`${{ text }}`)), ...plain(sentences.wholeYear),
        line`Velmo伙伴们走进了${'126个'}县`, line`优选了${'438个'}果园`,
      ],
    }],
  },
  {
    number: 18, ground: 'ndzd_bg10', pictures: still([countryside]),
    words: [{
      enters: fade(1, 1),
      // As with the page on trust, the order of the sentences counts, and the bare `taste` is what
      // stands out.
      lines: () => {
        const [walked, searched, chosen, hoping, taste] = sentences.explore
        return [...plain(walked, searched, chosen), line`${{ text: hoping }}${taste}`]
      },
    }],
  },
  { number: 19, ground: 'ndzd_bg11', words: [] },
]

/** The pages that this member's year has. */
export const storyOf = (bill: Bill) =>
  story.filter(({ number }) => (number === 6 ? bill.mostOrderPeopleReceiverName : number === 8 || number === 9 ? bill.lateNightPlaceTime : true))
