import { dice } from '.'
import { picture } from './pictures'

const themes = [['水蜜桃日', '#ffe3dc', '#7a0f1d'], ['蓝莓 专场', '#e9e0fb', '#3d2470'], ['会员日', '#ffedab', '#5c4100'], ['', '', ''], ['葡萄 满赠', '#dcedbf', '#214d18'], ['新品', '#ffdfb5', '#6f3200']] as const
const midYear = ['618 大促', '#ffd3cf', '#7a0f1d'] as const
/** what is offered at each time of a day; the number is the fruit on its card */
const offers: [time: string, choices: [words: string, look: number][]][] = [
  ['08:00', [['水蜜桃现摘现发，今日下单明早出园', 0], ['云南蓝莓花香大果，125克六盒装，满两件立减十元', 2]]],
  ['12:00', [['巨峰葡萄产地直播，颗颗带霜', 1], ['大兴麒麟西瓜午间开切，不甜包赔', 5]]],
  ['16:30', [['台农小芒果当下午茶，五斤装整箱发', 3], ['夏黑葡萄无籽多汁，孩子放学就能吃', 1]]],
  ['20:00', [['晚间秒杀：海南贵妃芒果树上熟透，净重八斤半，限量三百箱，售完即止不再补货，请提前通知顾客', 3], ['晚间秒杀：阳山水蜜桃12枚装，限量两百箱', 0]]],
]
const banner = picture(`${['feast-1000x300', '转盘+水蜜桃', '转一转 鲜果到家', '每天3次机会'].map(encodeURIComponent).join('/')}.png`)

/** What the platform promotes on a day: always the same for one date; nothing on about half of them. */
export function promotionOn(day: string) {
  const [year = 0, month = 0, date = 0] = day.split('-').map(Number)
  const { int, pick } = dice(year * 372 + month * 31 + date)
  if (int(0, 9) < 4 && date !== 18) return undefined
  const drawn = pick(themes)
  const [activityTheme, themeBackgroundColor, themeTextColor] = month === 6 && date === 18 ? midYear : drawn
  const count = int(2, 4)
  return {
    day: `${String(month).padStart(2, '0')}-${String(date).padStart(2, '0')}`,
    theme: { activityTheme, themeBackgroundColor, themeTextColor },
    plan: {
      id: date, activityDay: day, nodes: offers.slice(0, count).map(([nodeTime, choices], i) => {
        const [nodeContent, backgroundNo] = choices[(date + i) % 2]!
        return { nodeTime, nodeContent, backgroundNo }
      }),
      bannerImageUrl: date % 3 ? '' : banner, jumpAddress: date % 2 ? 'pages/goodsInfo/goodsInfo.html?id=1001' : 'https://m.velmora.example/luckyDraw?id=53',
    },
  }
}
