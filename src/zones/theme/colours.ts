import { imageUrl } from '@/core/servers/settings'
import type { ZoneRecord } from './api'

/** The zone's colours, for its styles to use by name. */
export function coloursOf(zone: ZoneRecord): Record<`--${string}`, string> {
  const own = zone.groupColorType !== 0
  const either = (usual: string, colour: string) => (own && colour) || usual
  const ground = either('#D3182B', zone.zoneBackgroundColor)
  return {
    '--ground': ground,
    '--behind': zone.zoneBackgroundType === 0 || !zone.backgroundImageUrl ? ground : `url("${encodeURI(zone.backgroundImageUrl)}") top / 100% ${ground}`,
    '--title': either('#FFD6AD', zone.groupTextColor),
    '--on': either('#D3182B', zone.groupTextColorSelect),
    '--off': either('#FFFFFF', zone.groupTextColorUnselect),
    '--inner': either('#FFF1E3', zone.groupBackgroundColorInner),
    '--outer': either('#FFD6AD', zone.groupBackgroundColorOuter),
    '--badge': either('#EC262F', zone.rankingColor),
    '--badge-rim': either('#FFC08F', zone.rankingColor),
  }
}

/** The picture that stands for the zone in a chat. */
export const cardPicture = (zone: ZoneRecord) => zone.shareImgUrl || imageUrl('newIcon/whiteBackLogo.jpg')
