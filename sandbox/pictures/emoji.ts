import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { faceIcons } from './faces'
import { greenGrapes, icons as things } from './produce'

const icons = [...things, ...faceIcons]

const kept = 'node_modules/.cache/emoji.json'

/** The collection holds 100 MB and takes a second to read, so what is drawn from it is kept in a small file. */
function load(): Record<string, string> {
  try {
    const bodies = JSON.parse(readFileSync(kept, 'utf8')) as Record<string, string>
    if (icons.every((name) => name in bodies)) return bodies
  } catch {
    // not there yet
  }
  const all = JSON.parse(readFileSync('node_modules/@iconify-json/fluent-emoji/icons.json', 'utf8')) as {
    icons: Record<string, { body: string }>
  }
  const bodies = Object.fromEntries(icons.map((name) => [name, mended(name === greenGrapes ? ripened(all.icons.grapes!.body) : all.icons[name]!.body)]))
  const part = `${kept}.${process.pid}`
  mkdirSync('node_modules/.cache', { recursive: true })
  writeFileSync(part, JSON.stringify(bodies))
  renameSync(part, kept)
  return bodies
}

/** An alpha of 127 instead of 1 gives ragged edges, and an empty layer under each blur only costs time. */
const mended = (body: string) =>
  body
    .replaceAll('0 0 127 0', '0 0 1 0')
    .replaceAll(/<feFlood flood-opacity="0" result="BackgroundImageFix"\/><feBlend [^>]*\/>(?=<feGaussianBlur)/g, '')

/** Grapes that stay green when they are ripe. */
const ripened = (body: string) =>
  Object.entries({ '#764FBE': '#a9c94a', '#7542B7': '#9fc53c', '#57198E': '#6f9a1e', '#997ED0': '#d3e684' })
    .reduce((text, [violet, green]) => text.replaceAll(violet, green), body)

let bodies: Record<string, string> | undefined

/** An emoji to be used by `#name`, in a box of 32 × 32. */
export function symbol(name: string): string {
  bodies ??= load()
  return `<symbol id="${name}" viewBox="0 0 32 32">${bodies[name]}</symbol>`
}
