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

/**
 * An earlier choice. Codes decide where they are given, as names may belong to several regions. What lies above a chosen region
 * is told by its name, alone or as the beginning of a path, or by codes that lie within one another, as 330106 in 330100; not
 * all do. A region taken for such a one by mistake is unticked once its parts have come.
 */
export function earlierChoice(province?: string, regionCode?: string, onlyProvinces = false): Choice {
  const names = split(province)
  const codes = split(regionCode)
  if (codes.length)
    return (region, above) => {
      if (codes.includes(region.regionCode)) return 'whole'
      const path = [...above, region].map((one) => one.regionName).join('')
      const stem = region.regionCode.replace(/(00){1,2}$/, '')
      const mayHoldSome = names.some((name) => name === region.regionName || name.startsWith(path)) || codes.some((code) => code.startsWith(stem))
      return above.length < 3 && mayHoldSome ? 'parts' : 'no'
    }

  return ({ regionName }, above) => {
    // 北京市 lies in 北京市: the name then stands there twice
    const taken = above.filter((one) => one.regionName === regionName).length
    if (names.filter((name) => name === regionName).length <= taken) return 'no'
    return onlyProvinces ? 'whole' : 'perhaps parts'
  }
}
