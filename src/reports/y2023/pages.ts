import type { Bill } from './api'
import { cut, line, name, type Line } from '../words'

/** Lengths are CSS lengths; percentages are of the page. `max` keeps titles, logo and words apart on low screens. */
export interface Picture {
  /** its name in the report's folder */
  file: string
  width: string
  top: string
  left?: string
  right?: string
  /** when it fades in after the page has come into view; without it, it is there at once */
  stage?: number
}

export interface Words {
  top: string
  left: string
  stage?: number
  /** on a light ground */
  dark?: boolean
  /** room below each line */
  below?: number
  lines: (bill: Bill) => Line[]
}

export interface Goods {
  name: string
  /** sold in 2023, in ten thousands of yuan */
  amount: string
  file: string
}

export interface Page {
  number: number
  ground: string
  /** whether this member's year has it; without it, every year has */
  exists?: (bill: Bill) => boolean
  pictures?: Picture[]
  words?: Words
  ranking?: { top: number; goods: Goods[] }
  /** fades in when it is built, not each time it comes into view */
  once?: boolean
}

const some = (value: string) => Number(value) > 0
const plain = (...texts: string[]): Line[] => texts.map((text) => ({ pieces: [{ text }] }))
const after = (gap: number, one: Line): Line => ({ ...one, gap })

function day(time: string): Line[] {
  return time ? [line`${time.slice(0, 4)}年${time.slice(5, 7)}月${time.slice(8, 10)}日`] : []
}

const outlook: Picture[] = [
  { file: 'ndzd_logo12_2', width: '30.83%', top: '80.93%', left: '64.62%' },
  { file: 'ndzd_logo12_3', width: '33.33%', top: '49.32%', left: '3.4%', stage: 2 },
  { file: 'ndzd_logo12_5', width: '16.75%', top: '75.16%', left: '27.6%', stage: 5 },
  { file: 'ndzd_logo12_7', width: '25.55%', top: '38.96%', left: '63.7%', stage: 3 },
  { file: 'ndzd_logo12_8', width: '38.2%', top: '59.79%', left: '44.35%', stage: 4 },
]

/** The story in its order, the closing page last. */
export const story: Page[] = [
  {
    number: 1, ground: 'finalReport', once: true,
    pictures: [{ file: 'firstPage1_3', width: '268px', top: '74px', left: '50px', stage: 0 }],
    words: {
      top: '185px', left: '50px', stage: 1,
      lines: (bill) => [
        line`恭喜你`,
        ...(some(bill.openRanking) ? [line`成为本次记忆之旅第${bill.openRanking}位开启者`] : []),
        ...day(bill.employedTime),
        line`是我们第一次相遇的日子`,
      ],
    },
  },
  {
    number: 2, ground: 'ndzd_bg1',
    pictures: [{ file: 'ndzd_bg1_1', width: '64.63%', top: '21.98%', left: '12.96%', stage: 0 }],
    words: {
      top: '40.26%', left: '12.96%', stage: 1,
      lines: (bill) => [{ ...after(30, line`${{ text: bill.employedDays, as: 'huge' }}个日夜`), size: 28 }],
    },
  },
  {
    number: 3, ground: 'ndzd_bg2', exists: (bill) => some(bill.goodsOriginNum),
    pictures: [{ file: 'firstPage2_1', width: '70%', top: '78px', left: '50px', stage: 0 }],
    words: {
      top: 'max(27.92%, 148px)', left: '50px', stage: 1,
      lines: (bill) => [
        line`在这一年`,
        line`你一共和${bill.goodsOriginNum}个产地产生了链接`,
        line`跨越${bill.receivingAreaNum}个城市`,
        line`给${bill.receivingPhoneNum}个家庭送去了健康`,
      ],
    },
  },
  {
    number: 4, ground: 'ndzd_bg2', exists: (bill) => some(bill.totalGoodsPieces),
    pictures: [{ file: 'firstPage2_1', width: '70%', top: '78px', left: '50px', stage: 0 }],
    words: {
      top: 'max(27.92%, 148px)', left: '50px', stage: 0,
      lines: (bill) => [
        line`2023年你一共下单`,
        line`${bill.totalGoodsPieces}件商品，省${bill.saveMoney}元`,
        line`${name(bill.bestFans)}`,
        line`是你2023年的最佳粉丝`,
        after(15, line`自从加入Velmo你一共累计${bill.totalReceivingPhoneNum}位Velmo粉丝啦`),
        line`给自己鼓个掌吧`,
        line`愿你往后的日子，天天有鲜果的甜`,
      ],
    },
  },
  {
    number: 5, ground: 'ndzd_bg3', exists: (bill) => some(bill.teamGoodsOriginNum),
    pictures: [{ file: 'ndzd_logo2', width: '77.31%', top: 'max(9.3%, 60px)', left: '26px', stage: 0 }],
    words: {
      top: '27.92%', left: '41px', stage: 1, dark: true, below: 13,
      lines: (bill) => [
        line`在这一年你团队`,
        line`一共和${bill.teamGoodsOriginNum}个产地产生了链接`,
        line`跨越${bill.teamReceivingAreaNum}个城市`,
        line`给${bill.teamReceivingPhoneNum}个家庭送去了健康`,
      ],
    },
  },
  {
    number: 6, ground: 'ndzd_bg3', exists: (bill) => some(bill.teamTotalGoodsPieces),
    pictures: [{ file: 'ndzd_logo2', width: '77.31%', top: 'max(9.3%, 60px)', left: '26px' }],
    words: {
      top: 'max(25.99%, 134px)', left: '41px', stage: 0, dark: true, below: 10,
      lines: (bill) => [
        line`2023年你带领团队共销售${bill.teamTotalGoodsPieces}件商品`,
        ...(some(bill.teamNewSpecialAgentNum) ? [line`你的团队增加了${bill.teamNewSpecialAgentNum}位新掌柜`] : []),
        ...(bill.teamTopSpecialAgent ? [line`${name(bill.teamTopSpecialAgent)}`, line`是2023年你团队的最佳干将`] : []),
        after(15, line`自你加入Velmo以来累计服务了${bill.teamTotalSpecialAgentNum}位掌柜`),
        line`心在一起，才是最好的团队`,
      ],
    },
  },
  {
    number: 7, ground: 'ndzd_bg4', exists: (bill) => Boolean(bill.lateNightPlaceTime),
    pictures: [{ file: 'ndzd_logo4_1', width: '45.92%', top: 'max(10.99%, 60px)', left: '41px', stage: 0 }],
    words: {
      top: '26.875%', left: '41px', stage: 1,
      lines: ({ lateNightPlaceTime: time, lateNightPlaceReceiverName, lateNightPlaceGoodsName }) => [
        line`有一个很晚很晚的夜`,
        line`也许你已经不记得了`,
        line`${time.slice(5, 7)}月${time.slice(8, 10)}日${time.slice(11, 13)}点${time.slice(14, 16)}分${time.slice(17, 19)}秒`,
        line`你还在为${lateNightPlaceReceiverName}分享${cut(lateNightPlaceGoodsName, 7)}`,
        after(10, line`TA一定是你很在意的人`),
        line`你用一次次的真心`,
        line`换来了TA的信任`,
      ],
    },
  },
  {
    number: 8, ground: 'ndzd_bg5', exists: (bill) => Boolean(bill.favoriteGoodsName),
    pictures: [{ file: 'ndzd_logo5_1', width: '45.92%', top: 'max(10.99%, 60px)', left: '41px', stage: 0 }],
    words: {
      top: '27.81%', left: '41px', stage: 1, dark: true,
      lines: (bill) => [
        line`我猜你最喜欢的产品一定是${name(cut(bill.favoriteGoodsName, 7))}吧`,
        line`今年你一共下单了${bill.favoriteGoodsPieces}件`,
        line`你可真会挑好东西`,
        line`有${bill.favoriteGoodsPhoneNum}个Velmo人跟你喜好一样`,
        after(10, line`天南海北的你们`),
        line`爱着同一种味道`,
        line`也算是没见过面的老朋友`,
      ],
    },
  },
  {
    number: 9, ground: 'ndzd_bg6',
    pictures: [
      { file: 'ndzd_logo6_1', width: '80.64%', top: '25.42%', left: '9.68%', stage: 0 },
      { file: 'ndzd_logo6_2', width: '43.88%', top: '39%', left: '3.7%', stage: 1 },
      { file: 'ndzd_logo6_3', width: '52.96%', top: '40.5%', right: '0', stage: 2 },
      { file: 'ndzd_logo6_4', width: '42.96%', top: '61.72%', left: '0', stage: 3 },
      { file: 'ndzd_logo6_5', width: '48.05%', top: '62.86%', left: '42.59%', stage: 4 },
    ],
  },
  {
    number: 10, ground: 'ndzd_bg6',
    pictures: [
      { file: 'ndzd_logo7_1', width: '80.64%', top: '25.42%', left: '9.68%', stage: 0 },
      { file: 'ndzd_logo7_2', width: '52.04%', top: '32.24%', left: '2.4%', stage: 1 },
      { file: 'ndzd_logo7_3', width: '46.85%', top: '41.3%', right: '0', stage: 2 },
      { file: 'ndzd_logo7_4', width: '54.81%', top: '60.93%', left: '20.46%', stage: 3 },
    ],
  },
  {
    number: 11, ground: 'ndzd_bg7',
    pictures: [
      { file: 'ndzd_logo10_1', width: '71.57%', top: 'max(10.73%, 60px)', left: '10.925%', stage: 0 },
      { file: 'ndzd_logo10_2', width: '33.88%', top: '43.02%', left: '3%', stage: 2 },
      { file: 'ndzd_logo10_3', width: '10.55%', top: '54.95%', left: '44.72%', stage: 6 },
      { file: 'ndzd_logo10_4', width: '23.43%', top: '45.46%', left: '68.24%', stage: 3 },
      { file: 'ndzd_logo10_5', width: '23.8%', top: '65.47%', left: '46.76%', stage: 4 },
      { file: 'ndzd_logo10_7', width: '14.81%', top: '59.47%', left: '75.37%', stage: 5 },
      { file: 'ndzd_logo10_6', width: '30.83%', top: '80.57%', left: '64.54%' },
    ],
    words: {
      top: '26.93%', left: '10.925%', stage: 1,
      lines: () => plain('我们一直在做一件简单的事', '老老实实做买卖', '把果农手里的好东西', '送到更多人的餐桌上'),
    },
  },
  {
    number: 12, ground: 'ndzd_bg8',
    pictures: [
      { file: 'ndzd_bg8_1', width: '86.11%', top: '23.23%', left: '6.945%', stage: 1 },
      { file: 'ndzd_logo11_1', width: '72%', top: '73px', left: '14%', stage: 0 },
    ],
    ranking: {
      top: 42.76,
      goods: [
        { name: '阳光玫瑰葡萄', amount: '3862.15万', file: 'ndzd_logo11_5' },
        { name: '赣南脐橙', amount: '3517.48万', file: 'ndzd_logo11_6' },
        { name: '阳山水蜜桃', amount: '2946.30万', file: 'ndzd_logo11_8' },
        { name: '大连美早樱桃', amount: '2408.76万', file: 'ndzd_logo11_7' },
        { name: '农家散养土鸡蛋', amount: '1985.22万', file: 'ndzd_logo11_9' },
      ],
    },
  },
  {
    number: 13, ground: 'ndzd_bg9',
    pictures: [{ file: 'ndzd_logo12_1', width: '68.7%', top: 'max(10.93%, 60px)', left: '10%', stage: 0 }, ...outlook],
    words: {
      top: '28.17%', left: '10%', stage: 1,
      lines: () => plain('2023年，我们专心卖生鲜', '一箱一箱，送到你的身边', '2024年，我们再多走一步', '把健康好物也带回家', '吃得新鲜，过得健康'),
    },
  },
  {
    number: 14, ground: 'ndzd_bg10_1',
    pictures: [
      { file: 'ndzd_logo13_1', width: '72%', top: '73px', left: '14%', stage: 0 },
      { file: 'ndzd_logo13_1_2', width: '86.11%', top: '26.77%', left: '6.945%', stage: 1 },
    ],
    ranking: {
      top: 46.98,
      goods: [
        { name: '椴树原蜜', amount: '864.37万', file: 'ndzd_logo13_2' },
        { name: '红枣枸杞茶', amount: '652.90万', file: 'ndzd_logo13_3' },
        { name: '核桃黑芝麻粉', amount: '518.64万', file: 'ndzd_logo13_5' },
        { name: '低温冷榨橄榄油', amount: '436.08万', file: 'ndzd_logo13_6' },
      ],
    },
  },
  {
    number: 15, ground: 'ndzd_bg11',
    words: {
      top: '13.17%', left: '11.57%', stage: 0,
      lines: () => [
        { pieces: [{ text: '2023' }], size: 20 },
        after(15, line`Velmora很高兴有你相伴`),
        { pieces: [{ text: '2024' }], size: 20, gap: 15 },
        after(15, line`期待和你继续同行`),
        line`愿每一口生鲜都新鲜如初`,
        line`愿每一份健康都如约而至`,
      ],
    },
  },
]

export const keywordPage: Page = {
  number: 16, ground: 'ndzd_bg12',
  pictures: [
    { file: 'ndzd_logo14_1', width: '48.7%', top: '10.41%', left: '25.65%', stage: 0 },
    { file: 'ndzd_logo14_2', width: '84.35%', top: '19.79%', left: '7.825%', stage: 1 },
  ],
}

export const storyOf = (bill: Bill) => story.filter(({ exists }) => !exists || exists(bill))
