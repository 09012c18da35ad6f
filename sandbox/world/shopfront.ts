import type { TopTab } from '../../src/home/page/api'
import { room } from '.'
import { goods } from './goods'

const site = 'https://m.velmora.example'

interface Tile {
  cellName: string
  cellSubtitle: string
  stylePreset: number
  zoneId: number
  goods: number[]
}

/** What the platform's staff arranges on the home page, beside goods and banners. */
export const shopfront = room((world) => ({
  /** terms that take turns in the search field, and those that the search page calls hot */
  searchTerms: { home: ['水蜜桃', '阳光玫瑰', '麒麟西瓜'], hot: ['水蜜桃', '樱桃', '车厘子', '葡萄', '西瓜', '土鸡蛋'] },
  topTabs: [
    { tabType: 0, tabTitle: '热销榜单', jumpLink: `${site}/hotSales` },
    { tabType: 0, tabTitle: '产地直发', jumpLink: `${site}/themeCenter?id=1` },
    { tabType: 0, tabTitle: '早餐水果', jumpLink: `${site}/themeCenter?id=2` },
    { tabType: 0, tabTitle: '礼盒专区', jumpLink: `${site}/themeCenter?id=3` },
    { tabType: 0, tabTitle: 'Velmo国际', jumpLink: 'pages/zone/zone?id=7' },
  ] as Partial<TopTab>[],
  tiles: [
    { cellName: '今日尝鲜', cellSubtitle: '现摘', stylePreset: 0, zoneId: 4, goods: [1301, 1302, 1303] },
    { cellName: '早餐搭配', cellSubtitle: '现采', stylePreset: 3, zoneId: 2, goods: [1103, 1401] },
  ] as Tile[],
  /** goods of one part of the day; none are arranged until a test or a reader does */
  timedFloor: { goods: [] as number[], stylePreset: 1, floorName: '早餐来了', floorNameBackgroundColor: null as string | null },
  /** pictures that greet members, and new shopkeepers who are to be welcomed */
  greetings: { birthday: null as string | null, festivals: [] as string[] },
  newAgents: new Set<number>(),
  goodsOf: (ids: number[]) => ids.map((id) => goods(world).get(id)).filter(goods(world).isShown),
}))
