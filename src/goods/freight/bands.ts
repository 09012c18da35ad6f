import { asItCame } from '@/core/values/asItCame'
import type { Band, LogisticsTemplate, ProvinceGroup } from './api'
import { splitNames } from './regionNames'

/** The provinces of a group with their price for each band, and one for all pieces beyond the last. */
export interface PricedGroup extends ProvinceGroup {
  lastPrice: string
}
/**
 * A template as it is edited. All groups have the same bands, which follow each other without a gap: where one ends says
 * where the next begins. The band without an end isn't listed; its price is the groups' `lastPrice`.
 */
export interface Ladder extends Omit<LogisticsTemplate, 'logisticsTemplateRegions'> {
  /** last number of pieces of each band, as typed */
  ends: string[]
  logisticsTemplateRegions: PricedGroup[]
  /** the group, from 1, that the province picker was opened for */
  templIndex: number
}

const newBand = (): Band => ({ begPieces: 0, endPieces: 0, perCost: '' })
const newGroup = (bands: number): PricedGroup =>
  ({ logisticsSpecialRegion: '', logisticsSpecialRegionCode: '', lastPrice: '', logisticsTemplateCosts: Array.from({ length: bands }, newBand) })

export const newLogisticsTemplate = (): LogisticsTemplate => ({ id: '', logisticsName: '', minPieces: '', logisticsTemplateRegions: [] })

export function toLadder({ logisticsTemplateRegions, ...template }: LogisticsTemplate): Ladder {
  const groups = logisticsTemplateRegions.map((group) => ({
    ...group,
    logisticsTemplateCosts: group.logisticsTemplateCosts.slice(0, -1),
    lastPrice: group.logisticsTemplateCosts.at(-1)?.perCost ?? '',
  }))
  const ends = groups[0]?.logisticsTemplateCosts.map(({ endPieces }) => String(endPieces)) ?? ['']
  return { ...template, templIndex: 0, ends, logisticsTemplateRegions: groups.length ? groups : [newGroup(1)] }
}

/** Where each band begins, and last the one without an end; NaN where that isn't known yet. */
export const starts = ({ minPieces, ends }: Pick<Ladder, 'minPieces' | 'ends'>): number[] =>
  [minPieces, ...ends].map((pieces, i) => (pieces ? Number(pieces) + Math.min(i, 1) : NaN))

/** What is wrong with the place where a band ends; nothing while it is empty. */
export const endProblem = (ladder: Ladder, band: number) =>
  ladder.ends[band] && Number(ladder.ends[band]) < starts(ladder)[band]! ? '结束件数不能小于开始件数' : ''

/** Why no further band can follow yet. */
export function nextBandProblem(ladder: Ladder): string {
  if (!ladder.minPieces) return '请输入最小配送件数'
  return ladder.ends.at(-1) ? endProblem(ladder, ladder.ends.length - 1) : '请填写完整区间'
}

export function addBand(ladder: Ladder) {
  ladder.ends.push('')
  for (const { logisticsTemplateCosts } of ladder.logisticsTemplateRegions) logisticsTemplateCosts.push(newBand())
}
export function removeLastBand(ladder: Ladder) {
  ladder.ends.pop()
  for (const { logisticsTemplateCosts } of ladder.logisticsTemplateRegions) logisticsTemplateCosts.pop()
}
export const addGroup = ({ logisticsTemplateRegions, ends }: Ladder) => void logisticsTemplateRegions.push(newGroup(ends.length))

const isNumber = (text: string) => /^\+?(0|[1-9]\d*)(\.\d+)?$/.test(text)

/** What has to be put right first; "" when the template can be saved. */
export function ladderProblem(ladder: Ladder): string {
  const { logisticsName, minPieces, logisticsTemplateRegions: groups } = ladder
  if (!logisticsName) return '请输入模板名称'
  if (!minPieces) return '请输入最小配送件数'
  if (!/^\+?(0|[1-9]\d*)$/.test(minPieces)) return '最小配送件数必须为正整数'
  const names = groups.flatMap((group) => splitNames(group.logisticsSpecialRegion))
  if (new Set(names).size < names.length) return '指定区域不能有重复地区'
  if (groups.length === 1 && !names.length) return '请选择指定区域'
  return groups.map((group, i) => groupProblem(ladder, group, `指定区域${i + 1}`)).find(Boolean) ?? ''
}

function groupProblem(ladder: Ladder, { logisticsSpecialRegion, logisticsTemplateCosts, lastPrice }: PricedGroup, title: string) {
  if (!logisticsSpecialRegion) return `${title}的地区不能为空`
  if (!lastPrice) return `${title}最后一列的单价不能为空`
  const begin = starts(ladder)
  const short = ladder.ends.findIndex((end, band) => end && Number(end) <= begin[band]!)
  if (short >= 0) return `${title}下第${short + 1}列的结束件数不能小于等于开始件数`
  for (const [band, { perCost }] of logisticsTemplateCosts.entries()) {
    const column = `${title}下第${band + 1}列的`
    const end = ladder.ends[band]
    if (!end) return `${column}结束件数不能为空`
    if (!perCost) return `${column}单价不能为空`
    if (!isNumber(end)) return `${column}结束件数不正确`
    if (!isNumber(perCost)) return `${column}单价不正确`
  }
  return isNumber(lastPrice) ? '' : `${title}下最后一列的单价不正确`
}

/** The template as the server keeps it, each group with the band that has no end. `loaded` is what the form was opened with. */
export function ladderToSend({ ends, ...ladder }: Ladder, loaded: LogisticsTemplate) {
  const begin = starts({ minPieces: ladder.minPieces, ends })
  const { logisticsTemplateRegions, ...kept } = asItCame({
    ...ladder,
    logisticsTemplateRegions: ladder.logisticsTemplateRegions.map((group) => ({
      ...group,
      logisticsTemplateCosts: [
        ...group.logisticsTemplateCosts.map((band, i) => ({ ...band, begPieces: begin[i]!, endPieces: Number(ends[i]) })),
        { begPieces: begin.at(-1)!, endPieces: -1, perCost: group.lastPrice },
      ],
    })),
  }, loaded)
  const priced = ({ logisticsTemplateCosts: bands, ...group }: ProvinceGroup) =>
    ({ ...group, logisticsTemplateCosts: bands.map((band) => (Number(band.endPieces) === -1 ? { ...band, perCost: Number(band.perCost) } : band)) })
  return { ...kept, logisticsTemplateRegions: logisticsTemplateRegions.map(priced) }
}
