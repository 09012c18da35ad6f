import type { Region } from '@/address'

/** Province, city and district, as far as they are known. */
type Path = Region[]

interface FoundRegion {
  path: Path
  start: number
  end: number
}

const peoples = '蒙古|回|藏|维吾尔|苗|彝|壮|布依|朝鲜|侗|白|土家|哈尼|哈萨克|傣|傈僳|景颇|柯尔克孜|羌'
const suffix = new RegExp(`(省|市|区|县|地区|盟|特别行政区|((${peoples})族?)*自治[区州])$`)
/** 浙江省 is also called 浙江. */
const brief = (name: string) => (/自治县$/.test(name) ? name : name.replace(suffix, ''))

interface Named {
  path: Path
  name: string
  short: string
}

const known = new WeakMap<Region[], Named[][]>()

/** All provinces, all cities, all districts. */
function levelsOf(tree: Region[]): Named[][] {
  const levels: Named[][] = known.get(tree) ?? [[], [], []]
  const add = (list: Region[], above: Path) => {
    for (const region of list) {
      const path = [...above, region]
      levels[above.length]?.push({ path, name: region.regionName, short: brief(region.regionName) })
      add(region.children ?? [], path)
    }
  }
  if (!known.has(tree)) add(tree, [])
  known.set(tree, levels)
  return levels
}

/** what makes a street of a region's name: 北京路, 香港中路, 南京东大街 */
const street = /^(?:[东西南北中]?[一二三四五六]?(?:路|街|大[道街])|[道大巷弄镇乡村市区县])/

/** The text goes on with the region's full name, or with its short one where that isn't the beginning of a street. */
function lengthAt(text: string, at: number, { name, short }: Named, full: boolean) {
  if (name.length > 1 && text.startsWith(name, at)) return name.length
  return !full && short.length > 1 && text.startsWith(short, at) && !street.test(text.slice(at + short.length, at + short.length + 4)) ? short.length : 0
}

/** Reads a region from here on. Levels may be missing: what stands above a district is known where there is just one of its name. */
function readAt(tree: Region[], text: string, start: number): FoundRegion & { said: number } {
  let path: Path = []
  let said = 0
  let end = start
  for (const level of levelsOf(tree)) {
    const at = end + (said ? /^[\s/、-]*/.exec(text.slice(end))![0].length : 0)
    // a district alone must be named in full
    const full = level[0]?.path.length === 3 && !said
    const hits = level
      .filter((one) => path.every((region, i) => one.path[i] === region))
      .map((one) => ({ path: one.path, length: lengthAt(text, at, one, full) }))
      .filter((one) => one.length)
      .sort((a, b) => b.length - a.length)
    const [best, other] = hits
    if (!best || other?.length === best.length) continue
    path = best.path
    end = at + best.length
    said++
  }
  return { path, start, end, said }
}

/** The place in a text where most of a region is named. Named twice in a row, it is one. */
export function findRegion(tree: Region[], text: string): FoundRegion | undefined {
  let best: ReturnType<typeof readAt> | undefined
  for (let at = 0; at < text.length; at++) {
    const found = readAt(tree, text, at)
    if (found.said > (best?.said ?? 0)) best = found
  }
  if (!best) return undefined
  const after = best.end + /^\s*/.exec(text.slice(best.end))![0].length
  const again = readAt(tree, text, after)
  return again.said > 1 && again.path.at(-1) === best.path.at(-1) ? { ...best, end: again.end } : best
}
