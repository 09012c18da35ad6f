import { dice } from '..'
import { isInSeason } from './seasons'

/** The look of an offer's card: a theme's place among those of the calendar. */
export const [peach, grapes, blueberries, mango, orange, melon] = [0, 1, 2, 3, 4, 5] as const

/** What is offered at each time of a day, as far as it is in season; some only since a month, as earlier days stay as they were. */
const offers: [time: string, choices: [goodsId: number, look: number, words: string, since?: string][]][] = [
  ['08:00', [
    [1001, peach, '水蜜桃现摘现发，今日下单明早出园'], [1002, blueberries, '云南蓝莓花香大果，125克六盒装，开盒就能吃'], [1008, grapes, '阳光玫瑰冷链到家，脆甜无籽'], [1107, mango, '凯特芒果个大肉厚，五斤装整箱发', '2025-08'],
    [1033, orange, '赣南脐橙树上熟透，十斤整箱发'], [1017, orange, '伦晚脐橙树上过冬，十斤整箱发'],
  ]],
  ['12:00', [
    [1201, melon, '大兴麒麟西瓜午间开切，沙瓤脆甜'], [1010, grapes, '巨峰葡萄产地直播，颗颗带霜'], [1202, melon, '西州蜜哈密瓜午间开切，肉厚脆甜'],
    [1033, orange, '赣南果园直播，现摘现切'], [1035, orange, '不知火柑产地直播，好剥无籽'], [1002, blueberries, '蓝莓园直播，看看今早摘了多少'],
  ]],
  ['16:30', [
    [1102, mango, '台农小芒果当下午茶，五斤装整箱发'], [1009, grapes, '夏黑葡萄无籽多汁，孩子放学就能吃'], [1107, mango, '凯特芒果当下午茶，五斤装整箱发'], [1033, orange, '脐橙当下午茶，一人一个刚刚好'],
  ]],
  ['20:00', [
    [1001, peach, '晚间专场：阳山水蜜桃皮薄汁多，十二枚装，今晚下单明早出园，冷链到家'], [1101, mango, '晚间专场：海南贵妃芒果树上熟透，净重八斤半'],
    [1008, grapes, '晚间专场：阳光玫瑰葡萄三斤装，冷链到家'], [1017, orange, '晚间专场：伦晚脐橙十斤装，整箱发'], [1033, orange, '晚间专场：赣南脐橙十斤装，整箱发'],
  ]],
]

/** The goods that the platform promotes on a day "2025-06-18", the one that the day is named for first: always the same for one date, and none on about half of them. */
export function offersOn(day: string) {
  const [year = 0, month = 0, date = 0] = day.split('-').map(Number)
  const { int } = dice(year * 372 + month * 31 + date)
  const isSale = (month === 6 && date === 18) || (month === 11 && date === 11)
  const chosen: { id: number; nodeTime: string; nodeContent: string; backgroundNo: number }[] = []
  if (int(0, 9) >= 4 || isSale)
    for (const [nodeTime, choices] of offers.slice(0, isSale ? 4 : int(2, 4))) {
      const free = choices.filter(([id, , , since = '']) => day >= since && isInSeason(id, day) && !chosen.some((one) => one.id === id))
      const [id, backgroundNo, nodeContent] = free[date % free.length] ?? []
      if (id) chosen.push({ id, nodeTime, nodeContent: nodeContent!, backgroundNo: backgroundNo! })
    }
  return { chosen, isSale, isNamed: int(0, 5) > 0 }
}
