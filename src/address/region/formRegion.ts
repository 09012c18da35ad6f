import { text } from '@/core/values/record'
import type { Region } from './api'

/** How a server's region becomes one: the fields of a `record`. */
export const regionFields = { province: text, city: text, area: text, provinceCode: text, cityCode: text, areaCode: text }
/** Names and codes of one address; a level that wasn't picked is "". */
export type RegionNames = Record<keyof typeof regionFields, string>

/** The region as a form keeps it. */
export interface FormRegion extends RegionNames {
  /** the names joined by "/", as the form shows them */
  provinces: string
  /** code of the last level, where the cascader opens */
  value: string
}

/** The region of a saved address; without one, the empty region of a new form. */
export function formRegion(saved: Partial<RegionNames> = {}): FormRegion {
  const { province = '', city = '', area = '', provinceCode = '', cityCode = '', areaCode = '' } = saved
  // a level whose upper level is missing leads nowhere
  const names = province && city ? [province, city, area] : [province]
  const leads = provinceCode && (cityCode || !areaCode)
  return {
    province, city, area, provinceCode, cityCode, areaCode,
    provinces: names.filter(Boolean).join('/'),
    value: leads ? areaCode || cityCode || provinceCode : '',
  }
}

/** The region that ends a pick: the chosen nodes, from the province down. */
export const pickedRegion = ([province, city, area]: Region[]) =>
  formRegion({
    province: province?.regionName, city: city?.regionName, area: area?.regionName,
    provinceCode: province?.regionCode, cityCode: city?.regionCode, areaCode: area?.regionCode,
  })

/** The region as an address has it: a municipality once, and nothing that only groups districts. */
export const regionText = (...names: string[]) =>
  names.filter((name, i) => !/^(县|市辖区)$|直辖/.test(name) && !(name && names[i + 1]?.startsWith(name))).join('')

/** A saved address in one line, as orders carry it. */
export const fullAddress = ({ province, city, area, address }: Partial<Record<'province' | 'city' | 'area' | 'address', string | null>>) =>
  regionText(province ?? '', city ?? '', area ?? '') + (address ?? '')

/** What keeps a form with this region from being sent; "" for nothing. */
export function regionProblem({ provinces, city }: Pick<FormRegion, 'provinces' | 'city'>) {
  if (!provinces) return '请选择省市区'
  return city ? '' : '省市区缺少市'
}
