import type { TopTab } from '../../src/home/page/api'
import { room } from '.'
import { dayOf } from './calendar'
import { goods } from './goods'
import { isInSeason } from './goods/seasons'
import { zones } from './zones'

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
  get searchTerms() {
    const found = (...terms: string[]) => terms.filter((term) => goods(world).listed({ keyword: term }).length)
    return { home: found('水蜜桃', '阳光玫瑰', '麒麟西瓜', '猕猴桃', '脐橙', '红富士').slice(0, 3), hot: found('水蜜桃', '樱桃', '车厘子', '葡萄', '西瓜', '土鸡蛋', '草莓', '苹果', '香梨').slice(0, 6) }
  },
  /** gift boxes have a tab while there are some: between the feasts nobody packs them */
  get topTabs(): Partial<TopTab>[] {
    return [
      { tabType: 0, tabTitle: '热销榜单', jumpLink: `${site}/hotSales` },
      { tabType: 0, tabTitle: '产地直发', jumpLink: `${site}/themeCenter?id=1` },
      { tabType: 0, tabTitle: '早餐水果', jumpLink: `${site}/themeCenter?id=2` },
      ...(zones(world).all[3]!.groups.礼盒!().length ? [{ tabType: 0, tabTitle: '礼盒专区', jumpLink: `${site}/themeCenter?id=3` }] : []),
      { tabType: 0, tabTitle: 'Velmo国际', jumpLink: 'pages/zone/zone?id=7' },
    ]
  },
  tiles: [
    { cellName: '今日尝鲜', cellSubtitle: '现摘', stylePreset: 0, zoneId: 4, goods: [1301, 1302, 1303] },
    { cellName: '早餐搭配', cellSubtitle: '现采', stylePreset: 3, zoneId: 2, goods: [1103, 1401] },
  ] as Tile[],
  /** goods of one part of the day; none are arranged until a test or a reader does */
  timedFloor: { goods: [] as number[], stylePreset: 1, floorName: '早餐来了', floorNameBackgroundColor: null as string | null },
  /** pictures that greet members, and new shopkeepers who are to be welcomed */
  greetings: { birthday: null as string | null, festivals: [] as string[] },
  newAgents: new Set<number>(),
  goodsOf: (ids: number[]) => ids.filter((id) => isInSeason(id, dayOf(world.now()))).map((id) => goods(world).get(id)).filter(goods(world).isShown),
}))
