import type { Region } from '../region/api'

/** What an earlier choice says of a region; where only names were kept, whole regions and parts look alike. */
export type Chosen = 'no' | 'whole' | 'parts' | 'perhaps parts'
export type Choice = (region: Region, above: Region[]) => Chosen

/**
 * The country as the picker shows it: a node for each province, city and district, and one above them all.
 * A ticked node with nothing ticked below stands for the whole region. Nodes are replaced, never changed.
 */
export interface Node extends Region {
  checked: boolean
  /** shows what lies below */
  open: boolean
  /** ticked by the earlier choice, which may also say something of the parts that are still to come */
  restoring?: Chosen
  /** absent until they were loaded */
  children?: Node[]
}

/** Codes from a province down to the region; empty for the whole country. */
export type Path = string[]

/** The picker as it opens, with everything still to come. */
export const opening: Node = { regionName: '', regionCode: '', checked: true, open: true, restoring: 'perhaps parts' }

export const ticked = (regions: Node[] = []) => regions.filter((one) => one.checked)

/** A region counts as whole, too, when each of its parts does. */
export function extent({ checked, children = [] }: Node): 'none' | 'part' | 'whole' {
  if (!checked) return 'none'
  return !ticked(children).length || children.every((one) => extent(one) === 'whole') ? 'whole' : 'part'
}

export const isRestoring = ({ restoring, children = [] }: Node): boolean => Boolean(restoring) || children.some(isRestoring)

const untick = (region: Node): Node =>
  ({ ...region, checked: false, restoring: undefined, children: region.children?.map(untick) })

/** The member taps a tick. Above it, a region is ticked for as long as one of its parts is. */
export function tick(region: Node, [code, ...rest]: Path): Node {
  if (code === undefined) return region.checked ? untick(region) : { ...region, checked: true }
  const children = region.children?.map((one) => (one.regionCode === code ? tick(one, rest) : one))
  return { ...region, children, checked: ticked(children).length > 0 }
}

function replace(region: Node, [code, ...rest]: Path, by: (found: Node, above: Node[]) => Node, above: Node[] = []): Node {
  if (code === undefined) return by(region, above)
  const down = [...above, region]
  return { ...region, children: region.children?.map((one) => (one.regionCode === code ? replace(one, rest, by, down) : one)) }
}

/** The member taps an arrow. */
export const toggle = (country: Node, path: Path) => replace(country, path, (region) => ({ ...region, open: !region.open }))

/** The parts of an opened region could not be loaded; the country itself and an earlier choice still wait for theirs. */
export const close = (country: Node, path: Path) =>
  replace(country, path, (region) => ({ ...region, open: Boolean(region.restoring) && region.open }))

/** Regions whose parts are to be loaded: they are shown, or the earlier choice ticks some of them. */
export function wanted(region: Node, path: Path = []): Path[] {
  if (region.children) return region.children.flatMap((one) => wanted(one, [...path, one.regionCode]))
  return region.open || region.restoring ? [path] : []
}

/** The parts of a region arrive: ticked by the earlier choice while that is being restored, else unticked. */
export function arrive(country: Node, path: Path, parts: Region[], choice: Choice): Node {
  let vanished = false
  const next = replace(country, path, (region, above) => {
    const children = parts.map(({ regionName, regionCode }): Node => {
      const chosen = region.restoring ? choice({ regionName, regionCode }, [...above, region]) : 'no'
      const restoring = path.length < 2 && chosen.endsWith('parts') ? chosen : undefined
      return { regionName, regionCode, checked: chosen !== 'no', open: false, restoring }
    })
    const count = ticked(children).length
    vanished = region.restoring === 'parts' && !count
    const open = region.restoring && path.length ? count > 0 && count < children.length : region.open
    return { ...region, children, open, restoring: undefined }
  })
  // chosen parts that no longer exist must not turn into the whole region
  return vanished ? tick(next, path) : next
}
