import vue from '@vitejs/plugin-vue'
import { transform } from '@swc/core'
import { VantResolver } from '@vant/auto-import-resolver'
import { createHash } from 'node:crypto'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import Icons from 'unplugin-icons/vite'
import Components from 'unplugin-vue-components/vite'
import { build, defineConfig, type Plugin } from 'vite'
import { sandboxPlugin } from './sandbox/plugin.ts'

const path = (name: string) => fileURLToPath(new URL(name, import.meta.url))

/** The kit's icon font, 25 KB inlined in its styles, becomes a file that loads beside the page. */
const iconFont: Plugin = {
  name: 'vant-icon-font',
  enforce: 'pre',
  transform(css, id) {
    if (!/vant\/(es|lib)\/icon\/index\.css/.test(id)) return
    return css.replace(/url\(data:font\/woff2[^,]*,([^)]+)\) format\("woff2"\)(,[^;}]*)?/, (_all, data: string) => {
      const font = Buffer.from(data, 'base64')
      const folder = path('./node_modules/.cache/fonts')
      const file = `${folder}/vant-${createHash('sha256').update(font).digest('hex').slice(0, 8)}.woff2`
      mkdirSync(folder, { recursive: true })
      writeFileSync(file, font)
      return `url("${file}") format("woff2")`
    })
  },
}

/** The kit's swipe measures itself a moment after it was built, also when its screen has been left by then. */
const swipeThatWasLeft: Plugin = {
  name: 'vant-swipe',
  transform(code, id) {
    if (/vant\/es\/swipe\/Swipe\.mjs/.test(id)) return code.replace('if (!isHidden(root)) {', 'if (root.value && !isHidden(root)) {')
  },
}

/** What loads the scripts: small, and also able to read them from the phone's file system. */
const loader = `${readFileSync(path('./node_modules/systemjs/dist/s.min.js'), 'utf8').replace(/\/\/# sourceMappingURL.*/, '').trim()}
System.constructor.prototype.createContext = (url) => ({ url, resolve: (id) => new URL(id, url).href })`
/** Runs in the page, once what stands there early is painted. */
const start = `(styles, app) => Promise.resolve(window.ahead && ahead.painted).then(() => {
  const link = document.createElement('link')
  link.rel = 'stylesheet'
  link.href = styles
  link.onload = link.onerror = () => System.import(app)
  document.head.append(link)
})`
const scriptTargets = { chrome: '88', safari: '15' }

/**
 * One build for web servers and for the phone's file system, where browsers refuse module scripts: they become plain ones,
 * side by side, as this takes most of a build.
 */
const plainScripts: Plugin = {
  name: 'plain-scripts',
  apply: 'build',
  // files are named before they are transformed: other targets, other names
  augmentChunkHash: () => JSON.stringify(scriptTargets),
  generateBundle: {
    order: 'post', // after the chunks that held only styles were taken out
    async handler(_options, bundle) {
      await Promise.all(Object.values(bundle).map(async (chunk) => {
        if (chunk.type !== 'chunk') return
        const plain = await transform(chunk.code, {
          module: { type: 'systemjs' },
          env: { targets: scriptTargets },
          minify: true,
          jsc: { minify: { compress: true, mangle: true } },
        })
        chunk.code = plain.code
      }))
    },
  },
  transformIndexHtml: {
    order: 'post',
    handler(html) {
      const plain = html.replaceAll(' crossorigin', '')
      const app = /<script type="module" src="([^"]+)"><\/script>/.exec(plain)
      const styles = /<link rel="stylesheet" href="([^"]+)">/.exec(plain)
      if (!app || !styles) return html
      // both are on their way at once, and neither holds up what the page shows before them
      return plain
        .replace(app[0], `<link rel="preload" as="script" href="${app[1]}">`)
        .replace(styles[0], `<link rel="preload" as="style" href="${styles[1]}">`)
        .replace('</body>', () => `  <script>${loader}\n;(${start})('${styles[1]}', '${app[1]}')</script>\n  </body>`)
    },
  },
}

/** What must not wait for the app stands in the page itself. The app loads meanwhile, and starts when that is painted. */
const early: Plugin = {
  name: 'early',
  transformIndexHtml: {
    order: 'post',
    async handler(html) {
      if (!html.includes('<!-- early.ts -->')) return html
      const lib = { entry: path('./src/early.ts'), formats: ['iife' as const], name: 'early' }
      const [built] = [await build({ configFile: false, publicDir: false, logLevel: 'warn', build: { write: false, lib } })].flat()
      const code = built && 'output' in built ? built.output[0].code : ''
      return html.replace('<!-- early.ts -->', () => `<script>${code}</script>`)
    },
  },
}

export default defineConfig({
  base: './',
  resolve: { alias: { '@': path('./src') } },
  plugins: [
    iconFont,
    swipeThatWasLeft,
    vue({ template: { compilerOptions: { isCustomElement: (tag) => tag === 'wx-open-launch-weapp' } } }),
    Components({ dts: false, dirs: [], resolvers: [VantResolver()] }),
    Icons({ compiler: 'vue3', scale: 1 }),
    plainScripts,
    early,
    sandboxPlugin(),
  ],
  optimizeDeps: { include: ['vant/es'] },
  build: { chunkSizeWarningLimit: 800, modulePreload: false, target: ['chrome88', 'safari15'] },
})
