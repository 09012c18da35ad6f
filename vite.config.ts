import vue from '@vitejs/plugin-vue'
import legacy from '@vitejs/plugin-legacy'
import { VantResolver } from '@vant/auto-import-resolver'
import { createHash } from 'node:crypto'
import { mkdirSync, writeFileSync } from 'node:fs'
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

/** One build for web servers and for the phone's file system, where browsers refuse module scripts. */
const plainScripts: Plugin = {
  name: 'plain-scripts',
  transformIndexHtml: { order: 'post', handler: (html) => html.replaceAll(' crossorigin', '') },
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
      const script = /data-src="([^"]+)"/.exec(html)?.[1]
      return html
        .replace('<!-- early.ts -->', () => `<script>${code}</script>${script ? `\n    <link rel="preload" as="script" href="${script}" />` : ''}`)
        .replace(/System\.import\((.*)\)(?=<)/, 'Promise.resolve(window.ahead && ahead.painted).then(() => System.import($1))')
    },
  },
}

export default defineConfig({
  base: './',
  resolve: { alias: { '@': path('./src') } },
  plugins: [
    iconFont,
    vue({ template: { compilerOptions: { isCustomElement: (tag) => tag === 'wx-open-launch-weapp' } } }),
    Components({ dts: false, dirs: [], resolvers: [VantResolver()] }),
    Icons({ compiler: 'vue3', scale: 1 }),
    legacy({ renderModernChunks: false, polyfills: false, targets: ['chrome>=88', 'safari>=15'] }),
    plainScripts,
    early,
    sandboxPlugin(),
  ],
  optimizeDeps: { include: ['vant/es'] },
  build: { chunkSizeWarningLimit: 800 },
})
