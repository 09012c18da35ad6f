import { $http } from '@/core/servers/http'
import { id, list, text, type Id } from '@/core/values/record'
import { stored } from '../api'
import { toGoodsRecord, type GoodsRecord } from '../record'
import { forForm } from '@/core/values/asItCame'
import { memberLabel, newMember, type Member } from './members'

export type SpecialKind = 'multi' | 'group'

/** A goods made of standard goods: of its specs, or of the parts of a group. */
export interface SpecialGoods extends Pick<GoodsRecord,
  'id' | 'goodsImageUrl' | 'goodsExplosivesImageUrl' | 'goodsName' | 'parentGoodsCategoryId' | 'goodsCategoryId' | 'goodsCategoryName' | 'goodsSort' | 'saleFlag'> {
  /** only handed back */
  showFlag: unknown
  typeName: unknown
  members: Member[]
}

interface SentMember extends Partial<Member> {
  goodsName: string
  /** of the parts of a group */
  supplierNames?: string
}
type SentGoods = GoodsRecord & Pick<SpecialGoods, 'showFlag' | 'typeName'> & { innerGoods: SentMember[] | null }

const toMember = forForm(({ goodsName, supplierNames, supplierName, ...sent }: SentMember): Member => ({
  id: id(sent.id),
  label: memberLabel(text(goodsName), id(sent.id)),
  specificationRelated: memberLabel(text(goodsName), id(sent.id)),
  goodsCategorySpecAlias: text(sent.goodsCategorySpecAlias),
  goodsCategorySpecInnerSort: text(sent.goodsCategorySpecInnerSort),
  goodsAbbreviation: text(sent.goodsAbbreviation),
  supplierName: text(supplierNames ?? supplierName),
  stock: text(sent.stock),
}))

const toSpecialGoods = forForm((sent: SentGoods): SpecialGoods => {
  const { id, goodsImageUrl, goodsExplosivesImageUrl, goodsName, parentGoodsCategoryId, goodsCategoryId, goodsCategoryName, goodsSort, saleFlag } = toGoodsRecord(sent)
  return {
    id, goodsImageUrl, goodsExplosivesImageUrl, goodsName, parentGoodsCategoryId, goodsCategoryId, goodsCategoryName, goodsSort, saleFlag,
    showFlag: sent.showFlag ?? '', typeName: sent.typeName ?? '', members: list(sent.innerGoods, toMember),
  }
})
export const newSpecialGoods = (): SpecialGoods => ({ ...toSpecialGoods({} as SentGoods), members: [newMember(), newMember()] })

const servers = {
  multi: { goods: '/api/goods/get', goodsType: 2, candidates: '/api/goods/findStdList' },
  group: { goods: '/api/goods/inner', goodsType: 4, candidates: '/api/goods/stdList' },
} as const

async function fetchSpecialGoods(kind: SpecialKind, goodsId: Id) {
  const { goods, goodsType } = servers[kind]
  return stored((await $http.get<SentGoods | null>(goods, { params: { id: goodsId, goodsType } })).data, goodsId)
}
export const readSpecialGoods = async (kind: SpecialKind, goodsId: Id) => toSpecialGoods(await fetchSpecialGoods(kind, goodsId))
/** The same as a goods that isn't stored yet. */
export const copySpecialGoods = async (kind: SpecialKind, goodsId: Id) => toSpecialGoods({ ...(await fetchSpecialGoods(kind, goodsId)), id: '' })

/** The standard goods that one can be made of. */
export const listCandidates = async (kind: SpecialKind) =>
  list((await $http.get<SentMember[] | null>(servers[kind].candidates)).data, toMember)
