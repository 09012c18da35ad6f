import type { Query } from '@/core/servers/http'
import type { Id } from '@/core/values/record'

type Direction = '' | '1' | '2'

/** What the list of customer records is narrowed down to and sorted by; exactly one of the two orders is set. */
export interface Filter {
  keyword: string
  ciTypes: string
  ciProvince: string
  ciCity: string
  ciArea: string
  ciAgeTypes: string[]
  ciOccupationTypes: string[]
  ciEducationTypes: string[]
  consumerInfoGoodsIds: Id[]
  consumerInfoLabelIds: Id[]
  dateFrom: string
  dateTo: string
  /** 1 the earliest first, 2 the latest */
  lastOrder: Direction
  firstOrder: Direction
}
export const plainFilter = (): Filter => ({
  keyword: '', ciTypes: '', ciProvince: '', ciCity: '', ciArea: '', ciAgeTypes: [], ciOccupationTypes: [], ciEducationTypes: [],
  consumerInfoGoodsIds: [], consumerInfoLabelIds: [], dateFrom: '', dateTo: '', lastOrder: '2', firstOrder: '',
})

/** As the server reads it; several fields are there for other apps and stay empty. */
export const filterQuery = (filter: Filter): Query => ({
  keyword: filter.keyword, categoryName: '', consumerInfoGoodsIds: filter.consumerInfoGoodsIds, ciAgeRegion: '', ciAgeTypes: filter.ciAgeTypes,
  ciArea: filter.ciArea || undefined, ciAreaCode: '', ciCity: filter.ciCity || undefined, ciCityCode: '', ciEducationTypes: filter.ciEducationTypes,
  ciOccupationType: '', ciOccupationTypes: filter.ciOccupationTypes, ciProvince: filter.ciProvince, ciProvinceCode: '',
  ciTypes: filter.ciTypes || undefined, dateFrom: filter.dateFrom, dateTo: filter.dateTo, firstOrder: filter.firstOrder, fromAndTo: '',
  consumerInfoLabelIds: filter.consumerInfoLabelIds, lastOrder: filter.lastOrder,
})

/** Which way each order goes; it is kept while the other one sorts, so that the next tap turns it round. */
export type Directions = Record<'lastOrder' | 'firstOrder', Exclude<Direction, ''>>

export const turned = (directions: Directions, order: keyof Directions): Directions =>
  ({ ...directions, [order]: directions[order] === '1' ? '2' : '1' })
