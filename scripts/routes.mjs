// How far the app is built: a line for each feature folder, built screens and all.
import { readFileSync, readdirSync } from 'node:fs'

let built = 0
let all = 0
for (const folder of ['tabs', ...readdirSync('src')]) {
  let text
  try {
    text = readFileSync(folder === 'tabs' ? 'src/tabs.ts' : `src/${folder}/routes.ts`, 'utf8')
  } catch {
    continue
  }
  const total = text.match(/\bname: '/g)?.length ?? 0
  const open = text.match(/component: notBuilt\b/g)?.length ?? 0
  console.log(`${folder} ${total - open}/${total}`)
  built += total - open
  all += total
}
console.log(`total ${built}/${all}`)
