import { $http } from '@/core/http'
import { priceRecord, type Id, type SentRecord } from '../goods/api'

interface Slide {
  /** picture, or the cover of a video */
  filePath?: string | null
  videoPath?: string | null
  isVideo?: boolean | number | null
}

interface SentGoods extends SentRecord {
  videoList?: { filePath: string }[] | null
  introImageList?: Slide[] | null
  /** JSON of the description */
  goodsDetails?: string | null
}

/** Videos first, or else the main picture; then whatever else there is to see. */
function slidesOf({ videoList, goodsImageUrl, introImageList }: SentGoods): Slide[] {
  const videos = (videoList ?? []).map(({ filePath }) => ({ videoPath: filePath, filePath: goodsImageUrl, isVideo: true }))
  return [...(videos.length ? videos : [{ filePath: goodsImageUrl }]), ...(introImageList ?? [])]
}

interface Paragraph {
  /** path on the image server */
  imgUrl?: string | null
  textCont?: string | null
}

function descriptionOf({ goodsDetails }: SentGoods): Paragraph[] {
  try {
    const list: unknown = JSON.parse(goodsDetails || '[]')
    return Array.isArray(list) ? list : []
  } catch {
    return []
  }
}

const shopGoods = (sent: SentGoods) => ({ ...priceRecord(sent), slides: slidesOf(sent), description: descriptionOf(sent) })
/** A goods as a shop shows it. */
export type ShopGoods = ReturnType<typeof shopGoods>

export async function getShopGoods(params: { id: Id; goodsType?: Id; app?: 'APP' }): Promise<ShopGoods | undefined> {
  const { data } = await $http.get<SentGoods | null>('/api/goods/getPrice2', { params })
  return data?.id ? shopGoods(data) : undefined
}
