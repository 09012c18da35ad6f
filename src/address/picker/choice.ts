import type { Region } from '../region/api'
import { ticked, type Choice, type Node } from './picker'

/** The selected regions as texts, each joined by ",". */
export interface PickedRegions {
  /** whole paths without separators, for reading */
  provinceDetail: string
  /** names of everything ticked; the next opening restores the choice from them */
  province: string
  /** codes, one for each entry of `provinceDetail` */
  regionCode: string
  /** how many regions that are */
  count: number
}

/** The selected regions: a district, or a city or province in which nothing smaller is ticked. */
export function picked(country: Node): PickedRegions {
  const details: string[] = []
  const names: string[] = []
  const codes: string[] = []
  const add = (path: Node[]) => {
    const region = path.at(-1)!
    details.push(path.map((one) => one.regionName).join(''))
    names.push(region.regionName)
    codes.push(region.regionCode)
  }

  for (const province of ticked(country.children)) {
    const cities = ticked(province.children)
    for (const city of cities) for (const area of ticked(city.children)) add([province, city, area])
    if (cities.length) names.push(province.regionName)
    else add([province])
    for (const city of cities)
      if (ticked(city.children).length) names.push(city.regionName)
      else add([province, city])
  }
  return { provinceDetail: details.join(), province: names.join(), regionCode: codes.join(), count: codes.length }
}

const split = (text = '') => text.split(',').filter(Boolean)

/** The names of what lies above regions that are known by their codes alone: codes needn't lie within one another. */
export const namesAbove = (country: Region[], codes: string[]): string[] =>
  country.flatMap(({ regionName, children = [] }) => {
    const below = namesAbove(children, codes)
    return below.length || children.some((one) => codes.includes(one.regionCode)) ? [regionName, ...below] : []
  })

/** An earlier choice. Names tell the provinces and cities, and codes the districts, where there are any. Names may belong to several regions, and may be whole paths. */
export function earlierChoice(province?: string, regionCode?: string, onlyProvinces = false): Choice {
  const names = split(province)
  const codes = split(regionCode)
  function isNamed({ regionName }: Region, above: Region[]) {
    // 北京市 lies in 北京市: the name then stands there twice
    const taken = above.filter((one) => one.regionName === regionName).length
    if (names.filter((name) => name === regionName).length > taken) return true
    const path = [...above.map((one) => one.regionName), regionName].join('')
    return names.some((name) => name !== path && name.startsWith(path))
  }
  return (region, above) => {
    if (codes.includes(region.regionCode)) return 'whole'
    const isDistrict = above.length > 2
    if ((codes.length && isDistrict) || !isNamed(region, above)) return 'no'
    if (codes.length) return 'parts'
    return onlyProvinces ? 'whole' : 'perhaps parts'
  }
}
