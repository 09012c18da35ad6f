import { createHash } from 'node:crypto'
import { parseAst, type Rollup } from 'vite'

const letters = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ'
function short(name: string) {
  const number = createHash('sha256').update(name).digest().readUInt32BE()
  return [0, 1, 2].map((at) => letters[Math.floor(number / letters.length ** at) % letters.length]).join('')
}

/** A name that two share goes to the first of them. */
function shortNames(names: string[]) {
  const taken = new Map<string, string>()
  for (const name of [...names].sort()) {
    let wanted = short(name)
    for (let i = 1; taken.has(wanted); i++) wanted = short(`${name} ${i}`)
    taken.set(wanted, name)
  }
  return new Map([...taken].map(([one, name]) => [name, one]))
}

/**
 * Gives what scripts offer each other short names that last. The bundler's own go by their order, and one more of them in the
 * start script would rename nearly every script of the app. What is asked for while the app runs is known by its full names.
 */
export function lastingExports(chunks: Rollup.OutputChunk[]) {
  const asked = new Set(chunks.flatMap((chunk) => chunk.dynamicImports))
  const names = new Map(chunks.filter(({ fileName }) => !asked.has(fileName)).map((chunk) => [chunk.fileName, shortNames(chunk.exports)]))
  return (chunk: Rollup.OutputChunk) => {
    const changes: { start: number; end: number; text: string }[] = []
    const rename = (from: string, name: { start: number; end: number }, spelt: string, local?: { start: number; name: string }) => {
      const text = names.get(from)?.get(spelt)
      // "{ page }" stands for "{ page as page }"
      if (text) changes.push(local?.start === name.start ? { ...name, text: from === chunk.fileName ? `${local.name} as ${text}` : `${text} as ${local.name}` } : { ...name, text })
    }
    for (const node of parseAst(chunk.code).body) {
      if (node.type === 'ImportDeclaration') {
        const from = `assets/${String(node.source.value).slice(2)}`
        for (const one of node.specifiers) if (one.type === 'ImportSpecifier' && one.imported.type === 'Identifier') rename(from, one.imported, one.imported.name, one.local)
      }
      if (node.type === 'ExportNamedDeclaration' && !node.source) {
        for (const one of node.specifiers) if (one.exported.type === 'Identifier' && one.local.type === 'Identifier') rename(chunk.fileName, one.exported, one.exported.name, one.local)
      }
    }
    return changes.sort((one, other) => other.start - one.start).reduce((code, { start, end, text }) => code.slice(0, start) + text + code.slice(end), chunk.code)
  }
}
