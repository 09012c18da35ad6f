import { $http, Failure } from '@/core/servers/http'
import { count, flag, id, list, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { toZoneGoods, type SentGoods } from '../goods'

export interface ZoneGroup {
  groupId: Id
  groupName: string
}

/** A theme zone, as the platform's staff arrange it. */
export interface ZoneRecord {
  id: Id
  /** its id in the mini program; "" for a zone that the mini program doesn't have */
  relatedZoneId: Id
  zoneName: string
  zoneImageUrl: string
  /** 0: the ground is a colour, else `backgroundImageUrl` */
  zoneBackgroundType: number
  backgroundImageUrl: string
  /** 1: the groups are tabs */
  groupStyle: number
  /** 1: one list without groups */
  groupType: number
  /** 1: cards as wide as the screen */
  goodsStyle: number
  /** 0: the usual colours, not those below */
  groupColorType: number
  zoneBackgroundColor: string
  groupTextColor: string
  groupTextColorSelect: string
  groupTextColorUnselect: string
  groupBackgroundColorInner: string
  groupBackgroundColorOuter: string
  rankingColor: string
  /** the zone has rules to show */
  ruleDescription: boolean
  descriptionImageUrl: string
  /** the zone has a ranking to show */
  showFlag: boolean
  rankingPkId: Id
  shareTitle: string
  shareText: string
  shareImgUrl: string
  sharePosterImageUrl: string
  groupList: ZoneGroup[]
}

const toGroup = record<ZoneGroup>({ groupId: id, groupName: text })
const toZone = record<ZoneRecord>({
  id, relatedZoneId: id, zoneName: text, zoneImageUrl: text, zoneBackgroundType: count, backgroundImageUrl: text,
  groupStyle: count, groupType: count, goodsStyle: count, groupColorType: count, zoneBackgroundColor: text,
  groupTextColor: text, groupTextColorSelect: text, groupTextColorUnselect: text,
  groupBackgroundColorInner: text, groupBackgroundColorOuter: text, rankingColor: text,
  ruleDescription: flag, descriptionImageUrl: text, showFlag: flag, rankingPkId: id,
  shareTitle: text, shareText: text, shareImgUrl: text, sharePosterImageUrl: text,
  groupList: (sent: ZoneGroup[]) => list(sent, toGroup),
})

export async function fetchZone(zone?: string): Promise<ZoneRecord> {
  const { data } = await $http.get<ZoneRecord | null>('api/zoneManage/zoneManageDetail', { params: { id: zone } })
  if (!data) throw new Failure({ message: '专区不存在' })
  return toZone(data)
}

export const listGoods = async ({ number: pageNo, size: pageSize }: Page<unknown>, { groupId }: { groupId?: Id }) =>
  list((await $http.get<{ list?: SentGoods[] } | null>('api/zoneManage/zoneGoodsList', { params: { groupId, pageNo, pageSize } })).data?.list, toZoneGoods)
