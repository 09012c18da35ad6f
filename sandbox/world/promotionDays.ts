import type { World } from '.'
import { goods } from './goods'
import { picture } from './pictures'

/** Fruits on the cards, by the server's number. */
const [peach, grapes, mango, orange, melon] = [0, 1, 3, 4, 5] as const

/** What the platform promotes in turns: a goods, the name of its day with its colours, and what is told at which time. */
const plans: [goodsId: number, theme: string, background: string, text: string, ...told: [nodeTime: string, nodeContent: string, backgroundNo: number][]][] = [
  [1001, '水蜜桃日', '#ffe3dc', '#7a0f1d', ['08:00', '水蜜桃现摘现发，今日下单明早出园', peach], ['12:00', '大兴麒麟西瓜午间开切，沙瓤脆甜', melon], ['20:00', '晚间专场：阳山水蜜桃皮薄汁多，十二枚装，今晚下单明早出园，冷链到家', peach]],
  [1008, '葡萄 专场', '#dcedbf', '#214d18', ['08:00', '阳光玫瑰冷链到家，脆甜无籽', grapes], ['16:30', '夏黑葡萄无籽多汁，孩子放学就能吃', grapes]],
  [1102, '芒果 尝鲜', '#ffedab', '#5c4100', ['16:30', '台农小芒果当下午茶，五斤装整箱发', mango], ['20:00', '晚间专场：海南贵妃芒果树上熟透，净重八斤半', mango]],
  [1017, '', '', '', ['08:00', '伦晚脐橙树上过冬，十斤整箱发', orange], ['12:00', '巨峰葡萄产地直播，颗颗带霜', grapes]],
]

/** The promotions of a day "2025-6-18"; there are none on odd dates. */
export function promotionOn(world: World, asked: string) {
  const [, month = 0, date = 0] = asked.split('-').map(Number)
  if (date % 2) return undefined
  const [goodsId, activityTheme, themeBackgroundColor, themeTextColor, ...told] = plans[(date / 2 + 3) % plans.length]!
  const { goodsName, recommendedCopywriter } = goods(world).get(goodsId)
  const name = goodsName.split(' ')[0]!
  return {
    day: `${String(month).padStart(2, '0')}-${String(date).padStart(2, '0')}`,
    theme: { activityTheme, themeBackgroundColor, themeTextColor },
    plan: {
      id: date, activityDay: asked, nodes: told.map(([nodeTime, nodeContent, backgroundNo]) => ({ nodeTime, nodeContent, backgroundNo })),
      bannerImageUrl: date % 3 ? '' : picture(`${['banner-1000x300', name, name, recommendedCopywriter].map(encodeURIComponent).join('/')}.png`),
      jumpAddress: `pages/goodsInfo/goodsInfo.html?id=${goodsId}`,
    },
  }
}
