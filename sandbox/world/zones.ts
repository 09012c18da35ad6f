import { room } from '.'
import { Refusal } from '../server/answer'
import type { Sent } from '../../src/core/values/record'
import type { ZoneRecord } from '../../src/zones/theme/api'
import { goods } from './goods'
import { picture } from './pictures'

interface Zone {
  name: string
  /** its place in the mini program, where it has one */
  relatedZoneId: number | null
  layout: 'groups' | 'list' | 'tabs'
  wide?: boolean
  /** a fruit, its words, and the zone's own colours where it has some */
  fruit: string
  words: string
  own?: Partial<ZoneRecord>
  ranked?: boolean
  /** by name */
  groups: Record<string, () => number[]>
}

const layouts = { groups: [0, 0], list: [0, 1], tabs: [1, 0] } as const

/** The theme zones that the platform's staff have arranged, by id. */
export const zones = room((world) => {
  const inCategory = (id: number) => () => goods(world).listed({ goodsCategoryId: id }).map((one) => one.id)
  const tagged = (tagCategoryId: number) => () => goods(world).listed({ tagCategoryId }).map((one) => one.id)
  const these = (...ids: number[]) => () => ids
  const all: Record<number, Zone> = {
    1: {
      name: '产地直发', relatedZoneId: 901, layout: 'groups', fruit: '水蜜桃', words: '果园到家，不停留', ranked: true,
      groups: { 今早现摘: tagged(101), 热带果园: inCategory(2), 当季鲜果: inCategory(1), 清甜瓜类: inCategory(3) },
    },
    2: { name: '早餐水果', relatedZoneId: 902, layout: 'list', wide: true, fruit: '芒果', words: '一早上的甜', groups: { 早餐: these(1103, 1101, 1104, 1401, 1006, 1011) } },
    3: { name: '礼盒专区', relatedZoneId: null, layout: 'tabs', fruit: '礼盒', words: '送人也体面', groups: { 礼盒: tagged(601), 当季鲜果: inCategory(1), 清甜瓜类: inCategory(3) } },
    4: {
      name: '今日尝鲜', relatedZoneId: 904, layout: 'groups', wide: true, fruit: '葡萄', words: '清早采摘，当天发车', groups: { 今日在售: these(1301, 1302, 1201, 1008) },
      own: {
        groupColorType: 1, zoneBackgroundColor: '#5b2a86', groupTextColor: '#ffe3a3', groupTextColorSelect: '#5b2a86', groupTextColorUnselect: '#ffffff',
        groupBackgroundColorInner: '#fff4d8', groupBackgroundColorOuter: '#ffd98a', rankingColor: '#5b2a86',
      },
    },
    37: { name: 'Velmo年货节', relatedZoneId: 937, layout: 'tabs', fruit: '脐橙', words: '年货一次备齐', ranked: true, groups: { 年货水果: inCategory(1), 新鲜蔬菜: inCategory(4), 瓜果: inCategory(3) } },
  }
  const groupsOf = (id: number) => Object.entries(all[id]?.groups ?? {}).map(([groupName, ids], i) => ({ groupId: 100 * id + i, groupName, ids: ids() }))

  return {
    all,
    get(id?: string | number): Sent<Partial<ZoneRecord>> {
      const zone = all[Number(id)]
      if (!zone) throw new Refusal('E001', '专区不存在')
      const [groupStyle, groupType] = layouts[zone.layout]
      const banner = picture(`banner-375x150/${[zone.fruit, zone.name, zone.words].map(encodeURIComponent).join('/')}.png`)
      return {
        id: Number(id), relatedZoneId: zone.relatedZoneId, zoneName: zone.name, zoneImageUrl: banner, zoneBackgroundType: 0, groupStyle, groupType,
        goodsStyle: zone.wide ? 1 : 2, groupColorType: 0, ruleDescription: Boolean(zone.ranked), descriptionImageUrl: picture('newIcon/zoneRules.png'),
        showFlag: Boolean(zone.ranked), rankingPkId: zone.ranked ? Number(id) : null,
        shareTitle: zone.name, shareText: zone.words, shareImgUrl: picture(`share/${encodeURIComponent(zone.fruit)}-${id}.png`),
        sharePosterImageUrl: picture(`poster/${[zone.fruit, zone.name, zone.words].map(encodeURIComponent).join('/')}.png`),
        groupList: groupsOf(Number(id)).map(({ groupId, groupName }) => ({ groupId, groupName })),
        ...zone.own,
      }
    },
    goodsOf(groupId?: string | number) {
      const found = groupsOf(Math.floor(Number(groupId) / 100)).find((one) => one.groupId === Number(groupId))
      if (!found) throw new Refusal('E001', '分组不存在')
      return found.ids.map((id) => goods(world).get(id))
    },
    /** every goods that counts for the zone's ranking */
    ranked: (id?: string | number) => groupsOf(Number(id)).flatMap(({ ids }) => ids),
  }
})
