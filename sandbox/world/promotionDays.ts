import type { World } from '.'
import { activities } from './activities'
import { goods } from './goods'
import { offersOn } from './goods/offers'
import { picture } from './pictures'

/** The fruit on an offer's card, and the days that are named for it. */
const themes = [
  ['水蜜桃日', '#ffe3dc', '#7a0f1d'], ['葡萄 专场', '#dcedbf', '#214d18'], ['蓝莓 专场', '#e9e0fb', '#3d2470'],
  ['芒果 尝鲜', '#ffedab', '#5c4100'], ['柑橘 专场', '#ffdfb5', '#6f3200'], ['西瓜 清凉', '#dcedbf', '#214d18'],
] as const
const sale = ['#ffd3cf', '#7a0f1d'] as const

/** What the platform promotes on a day "2025-6-18": always the same for one date; nothing on about half of them. */
export function promotionOn(world: World, asked: string) {
  const [year = 0, month = 0, date = 0] = asked.split('-').map(Number)
  const day = [year, month, date].map((part) => String(part).padStart(2, '0')).join('-')
  const { chosen, isSale, isNamed } = offersOn(day)
  const [first] = chosen
  if (!first) return undefined
  const [activityTheme, themeBackgroundColor, themeTextColor] =
    isSale ? [month === 6 ? '618 大促' : '双11 大促', ...sale] : date % 10 === 8 ? ['会员日', '#ffedab', '#5c4100'] : isNamed ? themes[first.backgroundNo]! : ['', '', '']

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
