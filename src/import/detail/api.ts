import { $http, Failure } from '@/core/servers/http'
import { flag, list, record, text, type Id } from '@/core/values/record'
import { toPriceRecord, type GoodsPriceRecord } from '../goods/api'

type Slide = ReturnType<typeof toSlide>
const toSlide = record({
  /** picture, or the cover of a video */
  filePath: text,
  videoPath: text, isVideo: flag,
})

interface SentGoods extends GoodsPriceRecord {
  videoList?: { filePath?: string | null }[] | null
  introImageList?: Slide[] | null
  /** JSON of the description */
  goodsDetails?: string | null
}

/** Videos first, or else the main picture; then whatever else there is to see. */
function slidesOf({ videoList, goodsImageUrl, introImageList }: SentGoods): Slide[] {
  const videos = list(videoList, ({ filePath }) => ({ videoPath: filePath, filePath: goodsImageUrl, isVideo: true }))
  return list([...(videos.length ? videos : [{ filePath: goodsImageUrl }]), ...(introImageList ?? [])] as Slide[], toSlide)
}

type Paragraph = ReturnType<typeof toParagraph>
const toParagraph = record({
  /** path on the image server */
  imgUrl: text,
  textCont: text,
})

function descriptionOf({ goodsDetails }: SentGoods): Paragraph[] {
  try {
    return list(JSON.parse(goodsDetails || '[]') as Paragraph[], toParagraph)
  } catch {
    return []
  }
}

/** A goods as a shop shows it. */
export interface ShopGoods extends GoodsPriceRecord {
  slides: Slide[]
  description: Paragraph[]
}

export async function getShopGoods(params: { id: Id; goodsType?: Id; app?: 'APP' }): Promise<ShopGoods> {
  const { data } = await $http.get<SentGoods | null>('/api/goods/getPrice2', { params })
  if (!data?.id) throw new Failure({ message: '当前商品不可售' })
  return { ...toPriceRecord(data), slides: slidesOf(data), description: descriptionOf(data) }
}
