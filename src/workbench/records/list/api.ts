import { id, list, record, text, type Id } from '@/core/values/record'
import type { Query } from '@/core/servers/http'
import { toChoices, type Choice } from '@/core/servers/dictionary'
import { askRecords, toRecord, type CustomerRecord } from '../api'

export interface RecordPage {
  /** of all pages */
  count: string
  list: CustomerRecord[]
}
export async function listRecords(query: Query, pageNo: number) {
  const found = await askRecords<RecordPage>('list', { ...query, pageNo })
  return { count: text(found?.count), rows: list(found?.list, toRecord) }
}

/** By what the records can be narrowed down, as long as the filter stands as it does. */
export interface Options {
  ciTypes: Choice[]
  provinces: { regionName: string }[]
  cities: { regionName: string }[]
  areas: { regionName: string }[]
  ciAgeTypes: Choice[]
  ciOccupationTypes: Choice[]
  ciEducationTypes: Choice[]
  categorys: { id: Id; categoryName: string }[]
  labels: { id: Id; labelName: string }[]
}
const toRegions = (rows: Options['provinces']) => list(rows, record<{ regionName: string }>({ regionName: text }))
const toOptions = record<Options>({
  ciTypes: toChoices, provinces: toRegions, cities: toRegions, areas: toRegions,
  ciAgeTypes: toChoices, ciOccupationTypes: toChoices, ciEducationTypes: toChoices,
  categorys: (rows: Options['categorys']) => list(rows, record<Options['categorys'][0]>({ id, categoryName: text })),
  labels: (rows: Options['labels']) => list(rows, record<Options['labels'][0]>({ id, labelName: text })),
})
export const fetchOptions = async (query: Query) => toOptions((await askRecords<Options>('getNote', query)) ?? ({} as Options))
