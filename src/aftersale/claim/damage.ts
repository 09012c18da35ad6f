import type { Choice } from '@/core/servers/dictionary'
import type { GoodsPart } from './api'

/** What is claimed for goods that arrived damaged: for all of them, or for one part. */
export interface Damage {
  reason: Choice | undefined
  wish: Choice | undefined
  /** as typed: pieces received and pieces bad, or weight due and weight received */
  afterSalePercent1: string
  afterSalePercent2: string
  afterSaleDesc: string
  evidenceImageUrls: string[]
  /** one at most */
  videos: string[]
}
export type DamagedPart = GoodsPart & { damage: Damage; isShow: boolean }

export const noDamage = (): Damage => ({
  reason: undefined, wish: undefined, afterSalePercent1: '', afterSalePercent2: '', afterSaleDesc: '', evidenceImageUrls: [], videos: [],
})

/** Whether the member has filled in anything of it. */
export const isBegun = (damage: Damage) => Object.values(damage).some((field) => (Array.isArray(field) ? field.length > 0 : Boolean(field)))

/** The words before and after each of the two numbers. */
export function proportionWords(reason?: Choice): [before: string, after: string][] {
  if (reason?.value === '7') return [['共收到', '个，'], ['其中坏果', '个']]
  if (reason?.value === '8') return [['应收到', '斤，'], ['实际收到', '斤']]
  return [['共收到', '个，'], ['其中需售后理赔', '个']]
}

const isDecimal = (text: string) => /^\d+(\.\d{1,100})?$/.test(text.trim())

type Numbers = Pick<Damage, 'afterSalePercent1' | 'afterSalePercent2'>

/** More is claimed for than has arrived. */
export const isTooMuch = ({ afterSalePercent1: all, afterSalePercent2: bad }: Numbers) => isDecimal(all) && isDecimal(bad) && Number(bad) > Number(all)

/** Which of the two numbers is missing or wrong, 0 or 1. */
export function wrongNumber(damage: Numbers): number | undefined {
  const { afterSalePercent1: all, afterSalePercent2: bad } = damage
  if (!isDecimal(all)) return 0
  return !isDecimal(bad) || !Number(bad) || isTooMuch(damage) ? 1 : undefined
}

/** What is missing or wrong; "" for nothing. */
export function damageProblem(damage: Damage): string {
  const { reason, wish, evidenceImageUrls } = damage
  if (!reason) return '请选择售后原因'
  if (wrongNumber(damage) !== undefined) return '售后比例请填写有效数据'
  if (!wish) return '请选择希望处理结果'
  return evidenceImageUrls.length ? '' : '请上传照片'
}

/** A part with a number or a photo is claimed for. */
export const isClaimed = ({ damage }: DamagedPart) =>
  Boolean(damage.afterSalePercent1.trim() || damage.afterSalePercent2.trim() || damage.evidenceImageUrls.length)

export function partsProblem(parts: DamagedPart[]): string {
  if (parts.some((part) => part.damage.reason || isClaimed(part)))
    for (const part of parts) {
      const begun = isClaimed(part) || (part.damage.wish && !part.damage.reason)
      const problem = begun && damageProblem(part.damage)
      if (problem) return part.subName + problem
    }
  return parts.some(isClaimed) ? '' : '请补全需要售后商品信息'
}

export function videoProblem({ name, size }: { name: string; size: number }): string {
  if (!/\.(avi|wmv|mkv|mp4|mov|rm|3gp|flv|mpg|rmvb)$/i.test(name)) return '请上传视频文件'
  return Math.round(size / 1024) > 20480 ? '上传视频不能超过20M' : ''
}

const keyOf = (choice?: Choice) => choice?.value ?? ''
const labelOf = (choice?: Choice) => choice?.label ?? ''

/** The claim as the server takes it: for all goods, or for those parts that are claimed for. */
export function damageClaim(damage: Damage, parts: DamagedPart[]) {
  const claimed = parts.filter(isClaimed)
  const newest = claimed.at(-1)?.damage ?? damage
  const number = (text: string) => (parts.length ? null : Number(text))
  return {
    afterSaleReasonLpj: keyOf(newest.reason),
    afterSaleChildType: '',
    customerRequirement: keyOf(newest.wish),
    afterSalePercent1: number(damage.afterSalePercent1),
    afterSalePercent2: number(damage.afterSalePercent2),
    afterSaleDesc: damage.afterSaleDesc,
    evidenceImageUrls: damage.evidenceImageUrls,
    videoUrl: damage.videos[0] ?? '',
    goodsSubDS: claimed.map(({ damage, ...part }) => ({
      ...part,
      afterSaleReasonLpjse: labelOf(damage.reason),
      afterSaleReasonLpj: keyOf(damage.reason),
      afterSaleChildTypese: '',
      afterSaleChildType: '',
      afterSalePercent1: damage.afterSalePercent1.trim(),
      afterSalePercent2: damage.afterSalePercent2.trim(),
      customerRequirementse: labelOf(damage.wish),
      customerRequirement: keyOf(damage.wish),
      afterSaleDesc: damage.afterSaleDesc,
      evidenceImageUrls: damage.evidenceImageUrls,
      videoUrl: damage.videos[0] ?? '',
    })),
  }
}
