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

/**
 * Each screen, with KB, gzipped, of all that it needs before it shows and that isn't there since the start. Charts, sheets
 * and what else it asks for once it stands are no part of that.
 */
export function screenSizes() {
  const scripts = readdirSync('dist/assets').filter((file) => file.endsWith('.js'))
  const texts = new Map(scripts.map((file) => [file, readFileSync(`dist/assets/${file}`, 'utf8')]))
  const withOthers = (file, found = new Set()) => {
    if (found.has(file)) return found
    found.add(file)
    const [, others] = /^System\.register\(\[([^\]]*)\]/.exec(texts.get(file)) ?? []
    for (const [, other] of (others ?? '').matchAll(/"\.\/([^"]+)"/g)) withOthers(other, found)
    return found
  }
  const there = new Set([...startFiles()].flatMap((file) => [...withOthers(file)]))
  const tables = scripts.filter((file) => there.has(file) || file.startsWith('routes-'))
  const wanted = new Set(tables.flatMap((file) => [...texts.get(file).matchAll(/\.import\("\.\/([^"]+)"/g)].map((match) => match[1])))
  return [...wanted]
    .map((file) => ({ name: file.replace(/-.{8}\.js$/, ''), size: kilobytes([...withOthers(file)].filter((one) => !there.has(one))) }))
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
