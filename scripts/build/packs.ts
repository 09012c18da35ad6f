/** A script, and the screens and other things that are asked for while the app runs and can't open without it. */
export interface Shared {
  name: string
  size: number
  users: Set<string>
}

/**
 * What one more file costs whoever waits for it, in letters of script: the request, its place in the queue, and the phone's
 * own work for each file.
 */
const fileCost = 2000

const saved = (one: Shared, other: Shared) => {
  const both = [...one.users].filter((user) => other.users.has(user)).length
  return both * fileCost - (one.users.size - both) * other.size - (other.users.size - both) * one.size
}

/**
 * Which scripts travel in one file: screens share hundreds of small ones, and a list alone needs fifty. Two travel together
 * where the files saved weigh more than what some screens load in vain. What most screens use is placed first.
 */
export function packed(scripts: Shared[]) {
  const packs: (Shared & { names: string[] })[] = []
  const byUse = [...scripts].sort((one, other) => other.users.size - one.users.size || (one.name < other.name ? -1 : 1))
  for (const script of byUse) {
    const gains = packs.map((pack) => saved(pack, script))
    const best = Math.max(0, ...gains)
    const pack = best && packs[gains.indexOf(best)]
    if (!pack) {
      packs.push({ ...script, names: [script.name] })
      continue
    }
    pack.names.push(script.name)
    pack.size += script.size
    pack.users = new Set([...pack.users, ...script.users])
  }
  return packs.map(({ names }) => names).filter((names) => names.length > 1)
}
