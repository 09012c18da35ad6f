import { id, list, record, text } from '@/core/values/record'
import type { Query } from '@/core/servers/http'
import { toChoices } from '@/core/servers/dictionary'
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

type Region = ReturnType<typeof toRegion>
const toRegion = record({ regionName: text })
const toRegions = (rows: Region[]) => list(rows, toRegion)
type Category = ReturnType<typeof toCategory>
const toCategory = record({ id, categoryName: text })
type OwnLabel = ReturnType<typeof toOwnLabel>
const toOwnLabel = record({ id, labelName: text })

/** By what the records can be narrowed down, as long as the filter stands as it does. */
export type Options = ReturnType<typeof toOptions>
const toOptions = record({
  ciTypes: toChoices, provinces: toRegions, cities: toRegions, areas: toRegions,
  ciAgeTypes: toChoices, ciOccupationTypes: toChoices, ciEducationTypes: toChoices,
  categorys: (rows: Category[]) => list(rows, toCategory), labels: (rows: OwnLabel[]) => list(rows, toOwnLabel),
})
export const fetchOptions = async (query: Query) => toOptions((await askRecords<Options>('getNote', query)) ?? ({} as Options))
