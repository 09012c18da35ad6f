import type { Rollup } from 'vite'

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

/** Who can't open without each script: the start, and what is asked for while the app runs. */
function usersOf(chunks: Rollup.OutputChunk[]) {
  const byFile = new Map(chunks.map((chunk) => [chunk.fileName, chunk]))
  const users = new Map(chunks.map((chunk) => [chunk, new Set<string>()]))
  const use = (chunk: Rollup.OutputChunk, user: string) => {
    if (users.get(chunk)!.has(user)) return
    users.get(chunk)!.add(user)
    for (const file of chunk.imports) if (byFile.has(file)) use(byFile.get(file)!, user)
  }
  for (const chunk of chunks) if (chunk.isEntry || chunk.isDynamicEntry) use(chunk, chunk.fileName)
  return users
}

/** Several scripts in one file: its loader is told of each only when it is needed, so they run as if they came alone. */
const packOf = (scripts: { name: string; source: string }[]) => {
  const parts = scripts.map(({ name, source }) => `${JSON.stringify(name)}:[${source.trim().replace(/^System\.register\(/, '').replace(/\);?$/, '')}]`)
  return `System.register([],(function(e){return{execute:(function(){e({${parts.join()}})})}}));`
}

/** The files in which several scripts travel, each with their names. */
export function packsOf(written: { chunk: Rollup.OutputChunk; name: string; source: string }[]) {
  const users = usersOf(written.map(({ chunk }) => chunk))
  const shared = written.map(({ chunk, name, source }) => ({ name, isEntry: chunk.isEntry, size: source.length, users: users.get(chunk)! }))
    .filter((one) => !one.isEntry && one.users.size > 1)
  return packed(shared).map((names) => ({
    name: `${names[0]}.and`, names, source: packOf(names.map((name) => written.find((one) => one.name === name)!)),
  }))
}
