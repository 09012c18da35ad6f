// What the product weighs. The start script and its styles must stay small: they stand between a member on a slow network
// and the first goods. So must what a tap on a screen loads.
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'

export const sizeLimit = 100
export const screenLimit = 60

const kilobytes = (files) => [...files].reduce((sum, file) => sum + gzipSync(readFileSync(`dist/assets/${file}`)).length, 0) / 1024

/** The scripts and styles that the start page names. */
function startFiles() {
  const page = readFileSync('dist/index.html', 'utf8')
  return new Set([...page.matchAll(/(?:src|href)="\.\/assets\/([^"]+\.(?:js|css))"/g)].map((match) => match[1]))
}

/** KB, gzipped, of all that stands before the first goods. */
export const startSize = () => kilobytes(startFiles())

/** What the build says of each script: its file, and the names of those that it needs. */
export function scriptTable() {
  const file = readdirSync('dist/assets').find((one) => /^scripts-\w{8}\.js$/.test(one))
  const [, text] = /e\("default","([^"]+)"\)/.exec(readFileSync(`dist/assets/${file}`, 'utf8'))
  const rows = text.split(',').map((row) => row.split(' '))
  const fileOf = ([name, hash]) => (hash.startsWith('~') ? fileOf(rows[hash.slice(1)]) : `${name}-${hash}.js`)
  return new Map(rows.map((row) => [row[0], { file: fileOf(row), needs: row.slice(2).map((at) => rows[at][0]) }]))
}

/**
 * Each screen, with KB, gzipped, of all that it needs before it shows and that isn't there since the start. Charts, sheets
 * and what else it asks for once it stands are no part of that.
 */
export function screenSizes() {
  const scripts = scriptTable()
  const withOthers = (name, found = new Set()) => {
    if (found.has(name)) return found
    found.add(name)
    for (const other of scripts.get(name).needs) withOthers(other, found)
    return found
  }
  const started = startFiles()
  const tables = [...scripts].filter(([name, { file }]) => started.has(file) || name.startsWith('routes'))
  const wanted = new Set(tables.flatMap(([, { file }]) => [...readFileSync(`dist/assets/${file}`, 'utf8').matchAll(/\.import\("\.\/~([^"]+)"/g)].map((match) => match[1])))
  return [...wanted]
    .map((name) => ({ name: name.replace(/\.\w{6}$/, ''), size: kilobytes(new Set([...withOthers(name)].map((one) => scripts.get(one).file))) }))
    .sort((one, other) => other.size - one.size)
}

/** MB of everything that an installation ships. */
export const productSize = () =>
  readdirSync('dist', { recursive: true, withFileTypes: true }).reduce((sum, one) => sum + (one.isFile() ? readFileSync(join(one.parentPath, one.name)).length : 0), 0) / 1024 ** 2

if (process.argv[1]?.endsWith('size.mjs')) {
  const size = startSize()
  const [largest] = screenSizes()
  console.log(`start: ${size.toFixed(1)} KB gzipped, limit ${sizeLimit}`)
  console.log(`largest screen, ${largest.name}: ${largest.size.toFixed(1)} KB gzipped, limit ${screenLimit}`)
  if (!(size > 0 && size <= sizeLimit && largest.size <= screenLimit)) process.exit(1)
}
