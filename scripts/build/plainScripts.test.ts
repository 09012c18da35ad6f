import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { build, type Rollup } from 'vite'
import { plainScripts } from './plainScripts'

const folder = mkdtempSync(join('node_modules/.cache', 'release-'))
afterAll(() => rmSync(folder, { recursive: true }))

const fresh = (first: Map<string, unknown>, second: Map<string, unknown>) =>
  [...second.keys()].filter((file) => !first.has(file)).map((file) => file.replace(/-\w{8}\.js$/, '')).sort()

/** An app with a start, two screens, and what both use. */
async function release(files: Record<string, string>) {
  for (const [name, text] of Object.entries(files)) writeFileSync(join(folder, name), text)
  const built = await build({ root: folder, configFile: false, logLevel: 'error', plugins: [plainScripts], build: { write: false, modulePreload: false } })
  return new Map((built as Rollup.RollupOutput).output.map((file) => [file.fileName, file.type === 'asset' ? String(file.source) : file.code]))
}

test('a release that changes one screen gives new names to that screen and to the table of scripts, and to nothing else', async () => {
  const first = await release({
    'index.html': '<body><script type="module" src="./start.js"></script></body>',
    'start.js': "import { shared } from './shared.js'\nwindow.open = { orders: () => import('./orders.js'), goods: () => import('./goods.js'), shared }",
    'shared.js': 'export const shared = (words) => document.body.append(words)',
    'orders.js': "import { shared } from './shared.js'\nimport { list } from './list.js'\nshared(list('orders'))",
    'goods.js': "import { shared } from './shared.js'\nimport { list } from './list.js'\nshared(list('goods'))",
    'list.js': 'export const list = (what) => `a list of ${what}`',
  })
  const second = await release({ 'orders.js': "import { shared } from './shared.js'\nimport { list } from './list.js'\nshared(list('old orders'))" })
  expect(fresh(first, second)).toEqual(['assets/orders', 'assets/scripts'])
  expect([...first.keys()].filter((file) => file.includes('list'))).toHaveLength(1)

  // one more thing that the start offers: other screens know the rest by the names they had
  const third = await release({
    'shared.js': 'export const apart = () => document.title\nexport const shared = (words) => document.body.append(words)',
    'orders.js': "import { apart, shared } from './shared.js'\nimport { list } from './list.js'\nshared(list('old orders') + apart())",
  })
  expect(fresh(second, third)).toEqual(['assets/index', 'assets/orders', 'assets/scripts'])
})
