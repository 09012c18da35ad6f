import { $http, Failure } from '@/core/servers/http'
import { count, list, number, record, text } from '@/core/values/record'
import { secured } from '@/core/servers/settings'

type Spec = ReturnType<typeof toSpec>
type SpecGroup = ReturnType<typeof toSpecGroup>
export type BestSeller = ReturnType<typeof toBestSeller>
type RelatedGoods = ReturnType<typeof toRelated>
type RelatedGroup = ReturnType<typeof toRelatedGroup>
/** The goods that the platform pushes on one day. */
export type BestSellers = ReturnType<typeof toBestSellers>

const safe = (address: unknown) => secured(text(address))
const toSpec = record({
  goodsSpecifications: text,
  /** null: without limit */
  stock: (value: unknown) => number(value, null),
  linePrice: text, retailPrice: text,
})
const toSpecGroup = record({ specList: (sent: Spec[]) => list(sent, toSpec), supportExpress: text, postage: text, unreachableRegion: text })
const toBestSeller = record({
  explosivesImageUrl: safe, pushInstructions: text, goodsName: text, giveLoves: text, saleFlag: count,
  specGroupList: (sent: SpecGroup[]) => list(sent, toSpecGroup),
})
const toRelated = record({ explosivesImageUrl: safe, goodsName: text, instructions: text })
const toRelatedGroup = record({ categoryName: text, goodsList: (sent: RelatedGoods[]) => list(sent, toRelated) })
const toBestSellers = record({
  /** the server's own poster, for who can't make one */
  posterUrl: text,
  /** "2024年05月01日" */
  pushDay: (day: unknown) => text(day).replace(/(\d{4})-(\d\d)-(\d\d)/, '$1年$2月$3日'),
  goodsList: (sent: BestSeller[]) => list(sent, toBestSeller),
  relatedGoodsList: (sent: RelatedGroup[]) => list(sent, toRelatedGroup),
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
