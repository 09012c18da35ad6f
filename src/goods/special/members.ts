import { sameId, type Id } from '@/core/values/record'
import { asItCame } from '@/core/values/asItCame'

/** A standard goods within another, as its row in the form holds it. */
export interface Member {
  /** of the goods that was picked; "" while there is none */
  id: Id
  /** its name */
  label: string
  /** what stands in the field: the name of what was picked, or what is being typed */
  specificationRelated: string
  goodsCategorySpecAlias: string
  goodsCategorySpecInnerSort: string
  goodsAbbreviation: string
  supplierName: string
  stock: string
}

export const memberLabel = (goodsName: string, id: Id) => `${goodsName}(ID:${id})`
const noGoods = { id: '', label: '', specificationRelated: '', goodsAbbreviation: '', supplierName: '', stock: '' }
export const newMember = (): Member => ({ ...noGoods, goodsCategorySpecAlias: '', goodsCategorySpecInnerSort: '' })

/** A picked goods brings its own facts; how it is called and sorted within the other stays. */
export function linkGoods(member: Member, { id, label, goodsAbbreviation, supplierName, stock }: Member) {
  Object.assign(member, { id, label, specificationRelated: label, goodsAbbreviation, supplierName, stock })
}
/** The field was left: only a pick changes the goods, an emptied field takes it away. */
export function settleLink(member: Member) {
  if (!member.specificationRelated.trim()) Object.assign(member, noGoods)
  else if (member.id) member.specificationRelated = member.label
}

/** Only specs have a name and a place of their own, whatever is stored for the parts of a group. */
const isBlank = (kind: 'multi' | 'group', { specificationRelated, goodsCategorySpecAlias, goodsCategorySpecInnerSort }: Member) =>
  !specificationRelated.trim() && (kind === 'group' || (!goodsCategorySpecAlias && !goodsCategorySpecInnerSort))
const isLinked = ({ id, specificationRelated }: Member) => Boolean(id && specificationRelated.trim())

/** What has to be put right in the rows; blank ones don't count. Rows are numbered as on the screen. */
export function membersProblem(kind: 'multi' | 'group', members: Member[]): string {
  for (const [i, member] of members.entries()) {
    if (isBlank(kind, member)) continue
    if (!isLinked(member)) return '请输入关联商品'
    if (kind === 'group') continue
    const row = `多规格设置(${i + 1})`
    if (!member.goodsCategorySpecAlias) return `${row}规格名称不能为空`
    if (!member.goodsCategorySpecInnerSort) return `${row}排序不能为空`
    if (!/^\+?\d+$/.test(member.goodsCategorySpecInnerSort)) return `${row}排序必须是大于等于0的正整数`
  }
  return members.some(isLinked) ? '' : '请输入关联商品'
}

/** The rows as the server takes them. The parts of a group stand in the order of the screen, which blank rows share. */
export const membersToSend = (kind: 'multi' | 'group', members: Member[], loaded: Member[] = []) =>
  members.flatMap((member, combinationSort): object[] => {
    if (!isLinked(member)) return []
    const { id, label, goodsCategorySpecAlias, goodsCategorySpecInnerSort } = member
    if (kind === 'group') return [{ id, combinationSort }]
    const own = { goodsCategorySpecAlias, goodsCategorySpecInnerSort }
    const stored = loaded.find((one) => sameId(one.id, id))
    return [{ id, specificationRelated: label, ...(stored ? asItCame(own, stored) : own) }]
  })
