import { dice, type World } from '.'
import { activities } from './activities'
import { goods } from './goods'
import { isInSeason } from './goods/seasons'
import { picture } from './pictures'

/** The fruit on an offer's card, and the days that are named for it. */
const themes = [
  ['水蜜桃日', '#ffe3dc', '#7a0f1d'], ['葡萄 专场', '#dcedbf', '#214d18'], ['蓝莓 专场', '#e9e0fb', '#3d2470'],
  ['芒果 尝鲜', '#ffedab', '#5c4100'], ['柑橘 专场', '#ffdfb5', '#6f3200'], ['西瓜 清凉', '#dcedbf', '#214d18'],
] as const
const sale = ['#ffd3cf', '#7a0f1d'] as const
const [peach, grapes, blueberries, mango, orange, melon] = [0, 1, 2, 3, 4, 5] as const

/** What is offered at each time of a day, as far as it is in season. */
const offers: [time: string, choices: [goodsId: number, look: number, words: string][]][] = [
  ['08:00', [
    [1001, peach, '水蜜桃现摘现发，今日下单明早出园'], [1002, blueberries, '云南蓝莓花香大果，125克六盒装，开盒就能吃'], [1008, grapes, '阳光玫瑰冷链到家，脆甜无籽'],
    [1033, orange, '赣南脐橙树上熟透，十斤整箱发'], [1017, orange, '伦晚脐橙树上过冬，十斤整箱发'],
  ]],
  ['12:00', [
    [1201, melon, '大兴麒麟西瓜午间开切，不甜包赔'], [1010, grapes, '巨峰葡萄产地直播，颗颗带霜'], [1202, melon, '西州蜜哈密瓜午间开切，肉厚脆甜'],
    [1033, orange, '赣南果园直播，现摘现切'], [1035, orange, '不知火柑产地直播，好剥无籽'], [1002, blueberries, '蓝莓园直播，看看今早摘了多少'],
  ]],
  ['16:30', [
    [1102, mango, '台农小芒果当下午茶，五斤装整箱发'], [1009, grapes, '夏黑葡萄无籽多汁，孩子放学就能吃'], [1107, mango, '凯特芒果当下午茶，五斤装整箱发'], [1033, orange, '脐橙当下午茶，一人一个刚刚好'],
  ]],
  ['20:00', [
    [1101, mango, '晚间秒杀：海南贵妃芒果树上熟透，净重八斤半，限量三百箱，售完即止不再补货，请提前通知顾客'], [1001, peach, '晚间秒杀：阳山水蜜桃12枚装，限量两百箱'],
    [1008, grapes, '晚间秒杀：阳光玫瑰葡萄三斤装，限量两百箱'], [1017, orange, '晚间秒杀：伦晚脐橙十斤装，限量三百箱'], [1033, orange, '晚间秒杀：赣南脐橙十斤装，限量三百箱'],
  ]],
]

/** What the platform promotes on a day "2025-6-18": always the same for one date; nothing on about half of them. */
export function promotionOn(world: World, asked: string) {
  const [year = 0, month = 0, date = 0] = asked.split('-').map(Number)
  const day = [year, month, date].map((part) => String(part).padStart(2, '0')).join('-')
  const { int } = dice(year * 372 + month * 31 + date)
  const isSale = (month === 6 && date === 18) || (month === 11 && date === 11)
  if (int(0, 9) < 4 && !isSale) return undefined
  const chosen: { id: number; nodeTime: string; nodeContent: string; backgroundNo: number }[] = []
  for (const [nodeTime, choices] of offers.slice(0, isSale ? 4 : int(2, 4))) {
    const free = choices.filter(([id]) => isInSeason(id, day) && !chosen.some((one) => one.id === id))
    const [id, backgroundNo, nodeContent] = free[date % free.length] ?? []
    if (id) chosen.push({ id, nodeTime, nodeContent: nodeContent!, backgroundNo: backgroundNo! })
  }
  const [first] = chosen
  if (!first) return undefined
  const [activityTheme, themeBackgroundColor, themeTextColor] =
    isSale ? [month === 6 ? '618 大促' : '双11 大促', ...sale] : date % 10 === 8 ? ['会员日', '#ffedab', '#5c4100'] : int(0, 5) ? themes[first.backgroundNo]! : ['', '', '']

  // the wheel while it turns, else the first offer
  const wheel = activities(world).find((one) => one.activityName.endsWith('转盘') && one.startTime <= `${day} 12` && one.endTime > `${day} 12`)
  const { goodsName, recommendedCopywriter } = goods(world).get(first.id)
  const words = ['banner-1000x300', goodsName.split(' ')[0]!, goodsName.split(' ')[0]!, recommendedCopywriter]
  return {
    day: day.slice(5),
    theme: { activityTheme, themeBackgroundColor, themeTextColor },
    plan: {
      id: date, activityDay: day, nodes: chosen.map(({ nodeTime, nodeContent, backgroundNo }) => ({ nodeTime, nodeContent, backgroundNo })),
      bannerImageUrl: date % 3 ? '' : wheel ? wheel.listImageUrl.replace('/feast/', '/feast-1000x300/') : picture(`${words.map(encodeURIComponent).join('/')}.png`),
      jumpAddress: wheel ? `https://m.velmora.example/luckyDraw?id=${wheel.id}` : `pages/goodsInfo/goodsInfo.html?id=${first.id}`,
    },
  }
}
