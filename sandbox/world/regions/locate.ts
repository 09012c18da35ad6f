import type { Region } from '.'

export interface Place {
  province?: Region
  city?: Region
  area?: Region
  /** street, house and the rest */
  detail: string
}

const shortNames = new Map<string, string>()
function short(name: string) {
  const known = shortNames.get(name)
  if (known) return known
  const brief = name.length > 2 ? name.replace(/(特别行政区|(壮族|回族|维吾尔)?自治区|省|市|区|县)$/, '') : name
  shortNames.set(name, brief)
  return brief
}

/** The region whose full or short name begins the text. */
function leading(list: Region[], text: string): [Region | undefined, string] {
  const full = list.find((one) => text.startsWith(one.regionName))
  if (full) return [full, text.slice(full.regionName.length)]
  const brief = list.find((one) => short(one.regionName).length > 1 && text.startsWith(short(one.regionName)))
  return brief ? [brief, text.slice(short(brief.regionName).length)] : [undefined, text]
}

export function locateIn(tree: Region[], address: string): Place {
  const [province, afterProvince] = leading(tree, address.replace(/\s/g, ''))
  if (!province) return { detail: afterProvince }
  let [city, rest] = leading(province.children, afterProvince)
  // 北京市朝阳区: a municipality is province and city in one
  if (!city && province.children[0]?.regionName === province.regionName) city = province.children[0]
  if (!city) return { province, detail: rest }
  const [area, detail] = leading(city.children, rest)
  rest = detail
  return { province, city, area, detail: rest }
}

export function suggestIn(tree: Region[], address: string): string | undefined {
  const text = address.replace(/\s/g, '')
  const found: { path: string; named: boolean; detail: string }[] = []
  for (const province of tree)
    for (const city of province.children)
      for (const area of city.children) {
        const at = text.indexOf(area.regionName)
        if (at < 0 || area.regionName.length < 3) continue
        const above = province.regionName === city.regionName ? province.regionName : province.regionName + city.regionName
        found.push({
          path: above + area.regionName,
          named: text.slice(0, at).includes(short(city.regionName)),
          detail: text.slice(at + area.regionName.length),
        })
      }
  const named = found.filter((one) => one.named)
  const [only, ...others] = named.length ? named : found
  return only?.detail && !others.length ? only.path + only.detail : undefined
}
