import { $http, Failure } from '@/core/servers/http'
import { count, flag, id, list, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { toZoneGoods, type SentGoods } from '../goods'

export type ZoneGroup = ReturnType<typeof toGroup>

/** A theme zone, as the platform's staff arrange it. */
export type ZoneRecord = ReturnType<typeof toZone>

const toGroup = record({ groupId: id, groupName: text })
const toZone = record({
  id,
  /** its id in the mini program; "" for a zone that the mini program doesn't have */
  relatedZoneId: id,
  zoneName: text, zoneImageUrl: text,
  /** 0: the ground is a colour, else `backgroundImageUrl` */
  zoneBackgroundType: count,
  backgroundImageUrl: text,
  /** 1: the groups are tabs */
  groupStyle: count,
  /** 1: one list without groups */
  groupType: count,
  /** 1: cards as wide as the screen */
  goodsStyle: count,
  /** 0: the usual colours, not those below */
  groupColorType: count,
  zoneBackgroundColor: text, groupTextColor: text, groupTextColorSelect: text, groupTextColorUnselect: text,
  groupBackgroundColorInner: text, groupBackgroundColorOuter: text, rankingColor: text,
  /** the zone has rules to show */
  ruleDescription: flag,
  descriptionImageUrl: text,
  /** the zone has a ranking to show */
  showFlag: flag,
  rankingPkId: id, shareTitle: text, shareText: text, shareImgUrl: text, sharePosterImageUrl: text,
  groupList: (sent: ZoneGroup[]) => list(sent, toGroup),
})

export async function fetchZone(zone?: string): Promise<ZoneRecord> {
  const { data } = await $http.get<ZoneRecord | null>('api/zoneManage/zoneManageDetail', { params: { id: zone } })
  if (!data) throw new Failure({ message: '专区不存在' })
  return toZone(data)
}

export const listGoods = async ({ number: pageNo, size: pageSize }: Page<unknown>, { groupId }: { groupId?: Id }) =>
  list((await $http.get<{ list?: SentGoods[] } | null>('api/zoneManage/zoneGoodsList', { params: { groupId, pageNo, pageSize } })).data?.list, toZoneGoods)
