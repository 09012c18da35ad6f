import { $http } from '@/core/http'

/** A province, city or district. */
export interface Region {
  regionName: string
  regionCode: string
  /** absent where nothing lies below */
  children?: Region[]
}

interface SentRegion {
  regionName: string
  regionCode: string | number
  children?: SentRegion[] | null
}

const region = ({ regionName, regionCode, children }: SentRegion): Region => ({
  regionName,
  regionCode: String(regionCode),
  ...(children?.length && { children: children.map(region) }),
})

async function list(path: string, regionCode?: string) {
  const { data } = await $http.get<SentRegion[] | null>(path, { params: { regionCode } })
  return (data ?? []).map(region)
}

/** The whole country, down to the districts. */
export const wholeTree = () => list('region/list/all')
export const provinces = () => list('/region/provinceList')
export const citiesOf = (province: string) => list('/region/cityList', province)
export const areasOf = (city: string) => list('/region/areaList', city)
