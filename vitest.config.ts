import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'
import { components } from './scripts/components.ts'

export default defineConfig({
  resolve: {
    alias: [
      { find: '@', replacement: fileURLToPath(new URL('./src', import.meta.url)) },
      // nobody sees these pages
      { find: /^vant\/es\/[\w-]+\/style\/index$/, replacement: 'vant/es/utils' },
    ],
  },
  plugins: components({ importStyle: false }),
  test: {
    environment: 'happy-dom',
    isolate: false,
    // some read every screen of a whole world, beside others on a busy machine
    testTimeout: 60_000,
    include: ['{src,sandbox,scripts}/**/*.test.ts'],
    setupFiles: ['tests/unit.ts'],
  },
})
