// The start script and its styles must stay small: they stand between a member on a slow network and the first goods.
import { readFileSync } from 'node:fs'
import { gzipSync } from 'node:zlib'

export const sizeLimit = 100

/** KB, gzipped, of all scripts and styles that the start page names. */
export function startSize() {
  const page = readFileSync('dist/index.html', 'utf8')
  const files = new Set([...page.matchAll(/(?:src|href)="\.\/(assets\/[^"]+\.(?:js|css))"/g)].map((match) => match[1]))
  let bytes = 0
  for (const file of files) bytes += gzipSync(readFileSync(`dist/${file}`)).length
  return bytes / 1024
}

if (process.argv[1]?.endsWith('size.mjs')) {
  const size = startSize()
  console.log(`start: ${size.toFixed(1)} KB gzipped, limit ${sizeLimit}`)
  if (!(size > 0 && size <= sizeLimit)) process.exit(1)
}
