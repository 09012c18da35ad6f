import { transform } from '@swc/core'
import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Plugin, Rollup } from 'vite'
import { packsOf } from './packs.ts'
import { policyOf } from './policy.ts'

const read = (path: string) => readFileSync(fileURLToPath(new URL(path, import.meta.url)), 'utf8')
const hashOf = (text: string) => createHash('sha256').update(text).digest('hex').slice(0, 8)

/** the oldest browsers that must get along */
const scriptTargets = { chrome: '88', safari: '14.1' }
export const target = Object.entries(scriptTargets).map((browser) => browser.join(''))

/**
 * Styles travel inside their script: no screen can open without them. What several scripts share is put into the page once
 * and before their own, which build on it: a toast is a pop-up in other colours.
 */
function withStyles(chunk: Rollup.OutputChunk, bundle: Rollup.OutputBundle) {
  const isOwn = (file: string) => Number((bundle[file] as Rollup.OutputAsset).names.includes(`${chunk.name}.css`))
  const styles = [...(chunk.viteMetadata?.importedCss ?? [])]
    .sort((one, other) => isOwn(one) - isOwn(other))
    .map((file) => ({ id: file, textContent: String((bundle[file] as Rollup.OutputAsset).source).replaceAll('url(./', 'url(./assets/') }))
  const code = chunk.code.replace(/__vite__mapDeps\(\[[\d,]*\]\)/g, '[]').replace(/^const __vite__mapDeps=.*$/m, '')
  if (!styles.length) return code
  return `for (const style of ${JSON.stringify(styles)}) document.getElementById(style.id) || document.head.append(Object.assign(document.createElement('style'), style));${code}`
}

/** Browsers put off reading what stands in a function, unless it stands in brackets: without them they read each script more than once. */
function readAtOnce(code: string) {
  const end = /\}\}\}\);?\s*$/
  const execute = 'execute:function(){'
  if (!end.test(code) || !code.includes(execute)) return code
  return code.replace('],function(', '],(function(').replace(execute, 'execute:(function(){').replace(end, '})}}));')
}

/** What a script is called for as long as its first module keeps its place, whatever else it holds: "OrderList", "api.3f20a1". */
function lastingNames(chunks: Rollup.OutputChunk[]) {
  const root = process.cwd()
  const firstOf = (chunk: Rollup.OutputChunk) => chunk.moduleIds.map((id) => id.replace(root, '')).sort()[0] ?? chunk.name
  const plainName = ({ name }: Rollup.OutputChunk) => name.replace(/[^\w.-]/g, '')
  return new Map(chunks.map((chunk) => {
    const isAlone = chunks.filter((other) => plainName(other) === plainName(chunk)).length === 1
    return [chunk.fileName, isAlone ? plainName(chunk) : `${plainName(chunk)}.${hashOf(firstOf(chunk)).slice(0, 6)}`]
  }))
}

interface Written {
  chunk: Rollup.OutputChunk
  name: string
  hash: string
  source: string
}

/** "OrderList 3f20a1bc 3 17,…": each script with its hash, or the place of the pack that holds it, and the places of those that it needs. */
function tableOf(written: Written[], packs: ReturnType<typeof packsOf>) {
  const all = [...written].sort((one, other) => (one.name < other.name ? -1 : 1))
  // the start script is there already
  const at = new Map(all.flatMap(({ chunk }, i) => (chunk.isEntry ? [] : [[chunk.fileName, i]])))
  const place = ({ name, hash }: Written) => {
    const pack = packs.findIndex(({ names }) => names.includes(name))
    return pack < 0 ? hash : `~${all.length + pack}`
  }
  const rows = [
    ...all.map((one) => [one.name, place(one), ...one.chunk.imports.flatMap((file) => at.get(file) ?? [])].join(' ')),
    ...packs.map(({ name, source }) => `${name} ${hashOf(source)}`),
  ]
  return `System.register([],function(e){return{execute:function(){e("default",${JSON.stringify(rows.join())})}}});`
}

/**
 * One build for web servers and for the phone's file system, where browsers refuse module scripts: they become plain ones,
 * side by side, as this takes most of a build. `loader.js` tells how they find each other.
 */
export const plainScripts: Plugin = {
  name: 'plain-scripts',
  apply: 'build',
  // short names go by their order: one more export in the start script would rename nearly every script of the app
  config: () => ({ build: { rolldownOptions: { output: { minifyInternalExports: false } } } }),
  // our loader asks for what a script needs, and its styles come inside it: the bundler's own way would be dead weight at the start
  transform: {
    filter: { id: /vite\/preload-helper/ },
    handler: (code) => ({ code: code.replaceAll('__VITE_IS_MODERN__', 'false'), map: null }),
  },
  generateBundle: {
    order: 'post', // after the chunks that held only styles were taken out, and the page was written
    async handler(_options, bundle) {
      const chunks = Object.values(bundle).filter((file) => file.type === 'chunk')
      const names = lastingNames(chunks)
      if (new Set(names.values()).size < chunks.length) this.error('two scripts have one name')
      const called = (code: string) => code.replace(/(["'`])\.\/([\w.-]+\.js)\1/g, (all, _quote, file: string) => {
        const name = names.get(`assets/${file}`)
        return name ? `"./~${name}"` : all
      })

      const written = await Promise.all(chunks.map(async (chunk) => {
        const { code } = await transform(called(withStyles(chunk, bundle)), {
          module: { type: 'systemjs' },
          env: { targets: scriptTargets },
          minify: true,
          jsc: { minify: { compress: true, mangle: true } },
        })
        const source = readAtOnce(code)
        return { chunk, name: names.get(chunk.fileName)!, hash: hashOf(source), source }
      }))

      const packs = packsOf(written)
      const packed = new Set(packs.flatMap(({ names }) => names))
      const table = tableOf(written, packs)
      const tableFile = `scripts-${hashOf(table)}.js`

      for (const file in bundle) if (file.endsWith('.css') || file.endsWith('.js')) delete bundle[file]
      this.emitFile({ type: 'asset', fileName: `assets/${tableFile}`, source: table })
      for (const { name, source } of [...packs, ...written.filter((one) => !packed.has(one.name))])
        this.emitFile({ type: 'asset', fileName: `assets/${name}-${hashOf(source)}.js`, source })
      for (const page of Object.values(bundle)) {
        if (page.type !== 'asset' || !page.fileName.endsWith('.html')) continue
        let html = String(page.source).replace('SCRIPT_TABLE', JSON.stringify(tableFile))
        for (const { chunk, name, hash } of written) if (chunk.isEntry) html = html.replaceAll(chunk.fileName, `assets/${name}-${hash}.js`)
        page.source = html
        this.environment.config.logger.info(`\nContent-Security-Policy for ${page.fileName}, to which the hosts of the outside scripts belong:\n${policyOf(html)}\n`)
      }
    },
  },
  transformIndexHtml: {
    order: 'post',
    async handler(html) {
      const plain = html.replaceAll(' crossorigin', '').replace(/<link rel="stylesheet"[^>]*>/, '')
      const [script, app] = /<script type="module" src="([^"]+)"><\/script>/.exec(plain) ?? []
      if (!script) return html
      const system = read('../../node_modules/systemjs/dist/s.min.js').replace(/\/\/# sourceMappingURL.*/, '').trim()
      const { code } = await transform(read('./loader.js'), { minify: true, env: { targets: scriptTargets }, jsc: { minify: { compress: true, mangle: true } } })
      return plain
        .replace(script, `<link rel="preload" as="script" href="${app}">`)
        .replace('</body>', () => `  <script>${system}\n${code}\nPromise.resolve(window.firstCalls && firstCalls.painted).then(() => System.import('${app}'))</script>\n  </body>`)
    },
  },
}
