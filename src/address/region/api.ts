import { $http } from '@/core/servers/http'
import { list, text } from '@/core/values/record'

/** A province, city or district. */
export interface Region {
  regionName: string
  regionCode: string
  /** absent where nothing lies below */
  children?: Region[]
}

/** An empty list below would offer a level without anything to pick. */
const toRegion = ({ regionName, regionCode, children }: Region): Region => ({
  regionName: text(regionName),
  regionCode: text(regionCode),
  ...(children?.length && { children: list(children, toRegion) }),
})

const regions = async (path: string, regionCode?: string) =>
  list((await $http.get<Region[] | null>(path, { params: { regionCode } })).data, toRegion)

/** The whole country, down to the districts. */
export const wholeTree = () => regions('region/list/all')
export const provinces = () => regions('/region/provinceList')
export const citiesOf = (province: string) => regions('/region/cityList', province)
export const areasOf = (city: string) => regions('/region/areaList', city)
