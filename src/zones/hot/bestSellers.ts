import { $http, Failure } from '@/core/servers/http'
import { count, list, number, record, text } from '@/core/values/record'
import { secured } from '@/core/servers/settings'

interface Spec {
  goodsSpecifications: string
  /** null: without limit */
  stock: number | null
  linePrice: number
  retailPrice: string
}
interface SpecGroup {
  specList: Spec[]
  supportExpress: string
  postage: string
  unreachableRegion: string
}
export interface BestSeller {
  explosivesImageUrl: string
  pushInstructions: string
  goodsName: string
  giveLoves: string
  saleFlag: number
  specGroupList: SpecGroup[]
}
interface RelatedGoods {
  explosivesImageUrl: string
  goodsName: string
  instructions: string
}
/** The goods that the platform pushes on one day. */
export interface BestSellers {
  /** the server's own poster, for who can't make one */
  posterUrl: string
  /** "2024年05月01日" */
  pushDay: string
  goodsList: BestSeller[]
  relatedGoodsList: { categoryName: string; goodsList: RelatedGoods[] }[]
}

const safe = (address: unknown) => secured(text(address))
const toSpec = record<Spec>({ goodsSpecifications: text, stock: (value: unknown) => number(value, null), linePrice: count, retailPrice: text })
const toSpecGroup = record<SpecGroup>({ specList: (sent: Spec[]) => list(sent, toSpec), supportExpress: text, postage: text, unreachableRegion: text })
const toBestSeller = record<BestSeller>({
  explosivesImageUrl: safe, pushInstructions: text, goodsName: text, giveLoves: text, saleFlag: count,
  specGroupList: (sent: SpecGroup[]) => list(sent, toSpecGroup),
})
const toRelated = record<RelatedGoods>({ explosivesImageUrl: safe, goodsName: text, instructions: text })
const toBestSellers = record<BestSellers>({
  posterUrl: text,
  pushDay: (day: unknown) => text(day).replace(/(\d{4})-(\d\d)-(\d\d)/, '$1年$2月$3日'),
  goodsList: (sent: BestSeller[]) => list(sent, toBestSeller),
  relatedGoodsList: (sent: BestSellers['relatedGoodsList']) =>
    list(sent, ({ categoryName, goodsList }) => ({ categoryName: text(categoryName), goodsList: list(goodsList, toRelated) })),
})

export async function fetchBestSellers(id?: string) {
  const { data } = await $http.get<BestSellers | null>('/mainPush/posterNew', { params: { id } })
  if (!data) throw new Failure({ message: '清单不存在' })
  return toBestSellers(data)
}

/** The beginning of a text that fits into so many Latin letters; a Chinese character is two of them wide. */
export function cutString(words: string, width: number): string {
  let kept = ''
  for (const character of words) {
    width -= [...character].some((one) => one.charCodeAt(0) > 127) || character === '^' ? 2 * character.length : 1
    if (width < 0) break
    kept += character
  }
  return kept
}
