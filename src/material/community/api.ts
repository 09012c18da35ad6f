import { tryAgain, type Query } from '@/core/servers/http'
import { flag, id, list, number, record, sameId, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { ask, askPage, send, toGroup, toLabel, toMade, toMaterial, type Label, type Made, type MaterialGroup, type MaterialRecord } from '../api'

/** What narrows a list of materials. What is undefined isn't asked for, "" means all. */
export interface MaterialFilter extends Query {
  materialStatus?: string
  showStatus?: number
  sort?: string
  searchKey?: string
  labelCategoryId?: Id
  labelId?: Id
  /** one, or several joined by "," */
  materialGroupId?: Id
  /** "0" pictures, "1" videos */
  materialFileType?: string
  /** 1 materials, 2 those of goods, "" members */
  searchType?: string | number
  vestId?: Id
  foundPeopleId?: Id
  goodsId?: string
  goodsType?: string
}

export const getMaterials = (page: Page<unknown>, filter: MaterialFilter) =>
  askPage<MaterialRecord>('mainPart/page', page, filter, toMaterial)
export const getCollection = (page: Page<unknown>, filter: MaterialFilter) =>
  askPage<MaterialRecord>('collect/page', page, filter, toMaterial)
export type LoadMaterials<R> = (page: Page<unknown>, filter: MaterialFilter) => Promise<R>
/** Narrows to whoever is named. Nobody's materials aren't asked for: the server would answer with everyone's. */
export const ofSomebody = <R>(load: LoadMaterials<R>): LoadMaterials<R | { rows: never[]; total: number }> =>
  async (page, filter) =>
    filter.vestId || filter.foundPeopleId ? load(page, filter) : { rows: [], total: 0 }
/** Somebody who publishes; official accounts have ids of their own. */
type Maker = Made & { id: string }
const toMaker = (sent: Maker): Maker => {
  const made = toMade(sent)
  return { ...made, id: `${made.foundType} ${made.foundType === 1 ? made.foundPeopleId : made.vestId}` }
}
export const searchMembers = (page: Page<unknown>, filter: MaterialFilter) =>
  askPage<Maker>('mainPart/searchUserPage', page, filter, toMaker)

export type LabelCategory = ReturnType<typeof toCategory>
const toCategory = record({ labelCategoryId: id, labelCategoryName: text, labelList: (labels: Label[]) => list(labels, toLabel) })
/** All labels, or those of a goods' or a group's materials. */
export const getLabels = async (of?: { goodsId?: string; goodsType?: string; materialGroupId?: string }) =>
  list(await ask<LabelCategory[]>('mainPart/labelList', of), toCategory)

/** A group that is shown with its picture. */
export interface PicturedGroup {
  id: Id
  name: string
  groupImgsUrl: string
}
const pictured = async (path: string) =>
  list(await ask<Partial<MaterialGroup & { id: Id; groupName: string; groupImgsUrl: string }>[]>(path), (group): PicturedGroup => ({
    id: id(group.materialGroupId ?? group.id), name: text(group.materialGroupName ?? group.groupName), groupImgsUrl: text(group.groupImgsUrl),
  }))
export const getMainPush = () => pictured('mainPart/todayMainPushList')
export const getPrelaunch = () => pictured('mainPart/prelaunch')

export const getGroupsOf = async (materialId: Id) => list(await ask<MaterialGroup[]>('mainPart/materialGroupList', { materialId }), toGroup)

/** A goods that a material advertises. */
export type MaterialGoods = ReturnType<typeof toMaterialGoods>
const toMaterialGoods = record({
  goodsId: id, goodsName: text, goodsImageUrl: text,
  /** -1: without limit */
  stock: (stock: unknown) => number(stock, -1),
  /** of the member's own level; "" where it has none */
  price: text,
  /** set for groups of goods */
  combinationId: id,
  /** set for one of several specs: the goods it belongs to */
  goodsCategorySpecId: id,
  /** cross-border: ordered in the mini program only */
  vmInternationalGoodsFlag: flag,
})
export const getGoodsOf = async (materialId: Id) =>
  list(await ask<MaterialGoods[]>('mainPart/importOrderMaterialGoodsList', { materialId }), toMaterialGoods)

/** The server turns the member's collecting of a material round. */
export const toggleCollected = (materialId: Id) => send('collect/save', { materialId }, { unanswered: tryAgain })
export const deleteMaterial = (materialId: Id) => send('mainPart/delete', { id: materialId }, { unanswered: tryAgain })

/** Whether an own material has left the list in which it stood. */
export async function isDeleted({ id: materialId, content, materialStatus, foundPeopleId, vestId }: MaterialRecord) {
  const { rows } = await getMaterials({ number: 1, size: 20 }, { materialStatus, searchKey: content, sort: '1', foundPeopleId, vestId })
  return !rows.some((one) => sameId(one.id, materialId))
}

/** 0: the member hasn't agreed to the community's rules yet. */
export const hasSigned = async () => number(await ask<number>('user/agreement/signFlag')) !== 0
export const signRules = () => send('user/agreement/saveSign')

export type OwnCounts = ReturnType<typeof toCounts>
const zero = (value: unknown) => number(value, 0)
const toCounts = record({ issueCount: zero, approveCount: zero, notPassCount: zero, draftCount: zero })
export const countOwn = async () => toCounts((await ask<OwnCounts>('mainPart/minePublishCount')) ?? ({} as OwnCounts))
