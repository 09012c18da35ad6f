// Every screen with its address, and what leads there: the places in the code that open it, and the links that servers send.
//   npm run routes              all
//   npm run routes -- wallet    those whose name, address or folder holds this
import { readFileSync, readdirSync } from 'node:fs'
import { join } from 'node:path'

const files = (folder) =>
  readdirSync(folder, { withFileTypes: true }).flatMap((one) => {
    const path = join(folder, one.name)
    return one.isDirectory() ? files(path) : /\.(vue|ts)$/.test(one.name) && !/\.(test|d)\.ts$/.test(one.name) ? [path] : []
  })
const read = (folder) => files(folder).map((file) => ({ file: file.replace(/\\/g, '/'), text: readFileSync(file, 'utf8') }))
const [source, world] = [read('src'), read('sandbox')]

const isTable = ({ file }) => /(routes|tabs)\.ts$/.test(file)
const screens = source.filter(isTable).flatMap(({ file, text }) =>
  [...text.matchAll(/path: '([^']+)'[^\n]*?name: '([^']+)'/g)].map(([, path, name]) => ({ path, name, folder: file.split('/')[1] })))

const escaped = (text) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
for (const { path, name, folder } of screens.filter((one) => Object.values(one).join(' ').includes(process.argv[2] ?? ''))) {
  const address = escaped(path.replace(/^\//, ''))
  const opens = new RegExp(`['"\`](${escaped(name)}|/?${address}(\\?[^'"\`]*)?)['"\`]`)
  const links = new RegExp(`[/'"\`]${address}(['"\`?]|$)`, 'm')
  const from = source.filter((one) => !isTable(one) && !one.file.endsWith('guards.ts') && opens.test(one.text)).map((one) => one.file.slice(4))
  const sent = world.some((one) => links.test(one.text))
  console.log(`${folder} ${name} ${path}\n    ${[...from, ...(sent ? ['a link from the server'] : [])].join(', ') || 'only its address'}`)
}
