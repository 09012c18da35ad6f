import type { Plugin } from 'vite'
import type { sandboxListener } from './serve'
import type { createSandbox } from './server'

/** The sandbox inside the development server; an edit of it gives a fresh world. */
export function sandboxPlugin(): Plugin {
  return {
    name: 'sandbox',
    apply: 'serve',
    configureServer(vite) {
      let made: typeof createSandbox | undefined
      let listener: ReturnType<typeof sandboxListener> | undefined
      // the phone is a script of its own, which the server below doesn't import
      vite.watcher.on('change', (file) => {
        if (!file.includes('/sandbox/phone/')) return
        vite.moduleGraph.onFileChange(`${vite.config.root}/sandbox/serve.ts`)
        listener = undefined
      })
      vite.middlewares.use((req, res, next) => {
        void (async () => {
          const { createSandbox } = (await vite.ssrLoadModule('/sandbox/server/index.ts')) as typeof import('./server')
          const { sandboxListener } = (await vite.ssrLoadModule('/sandbox/serve.ts')) as typeof import('./serve')
          if (made !== createSandbox || !listener) listener = sandboxListener(createSandbox())
          made = createSandbox
          if (!(await listener(req, res))) next()
        })().catch(next)
      })
    },
  }
}
