import { $http, toQuery, tryAgain } from '@/core/servers/http'
import { text, type Id } from '@/core/values/record'
import { readUser, type User } from '@/core/servers/session'
import { secured, settings } from '@/core/servers/settings'
import { shopPage } from './formats'
import { sharedGoodsId, type SharedGoods } from './goods'
import type { PosterCardRecord } from './poster'

/** Address of the mini program's code: of a page, or else of the member's shop. A poster goes without it when it can't be had. */
export const getCode = (peopleId: number, page?: string, scene?: string) =>
  $http.get<string | null>('/mainPush/mini/qrcode', { params: { peopleId, page, scene } }).then(({ data }) => data ?? '', () => '')

/** What a poster shows of the member who shares. */
export const sharerOf = (user: User) => ({
  headImg: secured(user.headImageUrl),
  nickName: user.nickName,
  fruitConsultant: Boolean(user.fruitConsultant),
})

interface PosterGoods extends Pick<PosterCardRecord, 'goodname' | 'specificationName' | 'retailPrice'> {
  /** as the mini program knows it */
  id: Id
  /** whose poster pictures are taken, where that is another goods */
  picturesOf?: Id | null
}

/** One poster for each picture that the server has for a goods; none for a visitor. */
export async function goodsPosters({ id, picturesOf, ...shown }: PosterGoods): Promise<PosterCardRecord[]> {
  const user = readUser()
  if (!user) return []
  const [qrCode, { data: pictures }] = await Promise.all([
    getCode(user.peopleId, 'pages/goodsInfo/goodsInfo', `id=${id}&sId=${user.peopleId}&target=1`),
    $http.get<string[] | null>('/api/goods/getShareImageUrlList', { params: { goodsId: picturesOf || id } }),
  ])
  return (pictures ?? []).map((picture) => ({ ...shown, ...sharerOf(user), qrCode, goodsImg: secured(picture) }))
}

/** The picture of a goods' card in a chat. */
export const getCardPicture = async (goodsId: Id) =>
  text((await $http.get<string | null>('api/goods/getGoodsVlShareImage', { params: { goodsId } })).data)

/** What a poster says about weight or pieces; the goods' own words where the server has none. */
export const getSpecification = (goods: SharedGoods) =>
  $http
    .get<{ goodsSpecifications?: string | null } | null>('api/goods/getShareImageUrl', { params: { goodsId: sharedGoodsId(goods), goodsType: goods.goodsType } })
    .then(({ data }) => data?.goodsSpecifications, () => undefined)
    .then((words) => text(words || goods.specificationName))

/** A web address that opens a page of the mini program; it holds for 30 days. */
export async function getSchemeLink(path: string, query: string) {
  const { data } = await $http.post<string>('/order/generateScheme', { path, query }, { unanswered: tryAgain })
  return `${shopPage()}?${data.slice('weixin://dl/business/?'.length)}`
}

/** An address on the platform's web site, which opens in any browser: `siteLink('/answers', { id: 7 })`. Unset values are left out. */
export function siteLink(path: string, query: Parameters<typeof toQuery>[0] = {}) {
  const given = toQuery(query)
  return settings.sites[0]!.replace(/\/$/, '') + path + (given && `?${given}`)
}

/**
 * The code that leads to a `siteLink`, as an image's source; a poster goes without it when it can't be had. An address that may
 * stand in a query as it is does so, and first: the server may take all up to `tmst` for it.
 */
export function getLinkCode(link: string) {
  const path = '/api/annualBill/qrcode'
  const isPlain = !/[&#%\s]/.test(link)
  return $http.get<string>(isPlain ? `${path}?url=${link}` : path, { params: isPlain ? {} : { url: link }, plainText: true }).then(({ data }) => text(data), () => '')
}
