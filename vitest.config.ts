import vue from '@vitejs/plugin-vue'
import { VantResolver } from '@vant/auto-import-resolver'
import { fileURLToPath } from 'node:url'
import Icons from 'unplugin-icons/vite'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  plugins: [
    vue(),
    Components({ dts: false, dirs: [], resolvers: [VantResolver({ importStyle: false })] }),
    Icons({ compiler: 'vue3', scale: 1 }),
  ],
  test: {
    environment: 'happy-dom',
    isolate: false,
    include: ['{src,sandbox}/**/*.test.ts'],
    setupFiles: ['tests/unit.ts'],
    server: { deps: { inline: ['vant'] } }, // it imports styles
  },
})
