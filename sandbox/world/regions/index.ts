import { room } from '..'
import { locateIn, suggestIn, type Place } from './locate'
import { regionTable } from './table'

export type { Place }

/** As the servers send it; a node of the last level has no children. */
export interface Region {
  regionName: string
  regionCode: string
  children: Region[]
}

// the same in every world, so it is read once
let country: Region[] | undefined
function readTable(): Region[] {
  const provinces: Region[] = []
  const add = (list: Region[], regionCode: string, regionName: string) => {
    const region: Region = { regionName, regionCode: regionCode.padEnd(6, '0'), children: [] }
    list.push(region)
    return region
  }
  for (const line of regionTable.trim().split('\n')) {
    const [code = '', name = '', ...areas] = line.trim().split(' ')
    if (!line.startsWith(' ')) add(provinces, code, name)
    else {
      const province = provinces.at(-1)!
      const city = add(province.children, province.regionCode.slice(0, 2) + code, name)
      for (const area of areas) add(city.children, city.regionCode.slice(0, 4) + area.slice(0, 2), area.slice(2))
    }
  }
  return provinces
}

/** The country's provinces, cities and districts, for the pickers and for whoever reads an address. */
export const regions = room(() => {
  const tree = (country ??= readTable())
  const pathTo = (code: string): Place => {
    const province = tree.find((one) => one.regionCode.slice(0, 2) === code.slice(0, 2))
    const city = province?.children.find((one) => one.regionCode.slice(0, 4) === code.slice(0, 4))
    return { province, city, area: city?.children.find((one) => one.regionCode === code), detail: '' }
  }
  const find = (code: string) => {
    const { province, city, area } = pathTo(code)
    return code.endsWith('0000') ? province : code.endsWith('00') ? city : area
  }
  return {
    /** all provinces with everything below them */
    tree,
    find,
    /** a district with what lies above it */
    pathTo,
    /** the next level below a code, without what lies deeper; all provinces for "" */
    below: (code = '') =>
      (code ? (find(code)?.children ?? []) : tree).map(({ regionName, regionCode }) => ({ regionName, regionCode })),
    /** Province, city, district and detail of an address text; what the text doesn't say is missing. */
    locate: (address: string) => locateIn(tree, address),
    /** A better text for an address whose regions are missing or contradict each other, if there is just one. */
    suggest: (address: string) => suggestIn(tree, address),
  }
})
