import { formRegion } from '@/address'
import type { Person } from './api'

type Region = Pick<Person, 'ciProvince' | 'ciCity' | 'ciArea' | 'ciProvinceCode' | 'ciCityCode' | 'ciAreaCode'>

/** The region on record; one whose names have a gap has to be picked anew. */
export function savedRegion({ ciProvince: province, ciCity: city, ciArea: area, ciProvinceCode: provinceCode, ciCityCode: cityCode, ciAreaCode: areaCode }: Region) {
  if (!province || (area && !city)) return formRegion()
  return formRegion({ province, city, area, provinceCode, cityCode, areaCode })
}
