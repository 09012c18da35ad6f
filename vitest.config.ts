import vue from '@vitejs/plugin-vue'
import { VantResolver } from '@vant/auto-import-resolver'
import { fileURLToPath } from 'node:url'
import Icons from 'unplugin-icons/vite'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import { markdownTexts } from './scripts/markdown.ts'

export default defineConfig({
  resolve: {
    alias: [
      { find: '@', replacement: fileURLToPath(new URL('./src', import.meta.url)) },
      // nobody sees these pages
      { find: /^vant\/es\/[\w-]+\/style\/index$/, replacement: 'vant/es/utils' },
    ],
  },
  plugins: [
    markdownTexts,
    vue({ include: /\.(vue|md)$/ }),
    Components({ dts: false, dirs: [], resolvers: [VantResolver({ importStyle: false })] }),
    Icons({ compiler: 'vue3', scale: 1 }),
  ],
  test: {
    environment: 'happy-dom',
    isolate: false,
    // some read every screen of a whole world, beside others on a busy machine
    testTimeout: 60_000,
    include: ['{src,sandbox,scripts}/**/*.test.ts'],
    setupFiles: ['tests/unit.ts'],
  },
})
