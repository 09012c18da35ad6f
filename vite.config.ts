import vue from '@vitejs/plugin-vue'
import legacy from '@vitejs/plugin-legacy'
import { VantResolver } from '@vant/auto-import-resolver'
import { createHash } from 'node:crypto'
import { mkdirSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import Icons from 'unplugin-icons/vite'
import Components from 'unplugin-vue-components/vite'
import { defineConfig, type Plugin } from 'vite'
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
    sandboxPlugin(),
  ],
  optimizeDeps: { include: ['vant/es'] },
  build: { chunkSizeWarningLimit: 800 },
})
