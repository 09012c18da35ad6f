// Every screen with its address, and what leads there: the places in the code that open it, and the links that servers send.
//   npm run routes              all
//   npm run routes -- wallet    those whose name, address or folder holds this
import { isTable, read, screens, source } from './screens.mjs'

const world = read('sandbox')
const escaped = (text) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
for (const { path, name, folder } of screens(process.argv[2])) {
  const address = escaped(path.replace(/^\//, ''))
  const opens = new RegExp(`['"\`](${escaped(name)}|/?${address}(\\?[^'"\`]*)?)['"\`]`)
  const links = new RegExp(`[/'"\`]${address}(['"\`?]|$)`, 'm')
  const from = source.filter((one) => !isTable(one) && !one.file.endsWith('guards.ts') && opens.test(one.text)).map((one) => one.file.slice(4))
  const sent = world.some((one) => links.test(one.text))
  console.log(`${folder} ${name} ${path}\n    ${[...from, ...(sent ? ['a link from the server'] : [])].join(', ') || 'only its address'}`)
}
