import { getRequestListener } from '@hono/node-server'
import { readFile } from 'node:fs/promises'
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http'
import { extname, join, normalize } from 'node:path'
import type { AddressInfo } from 'node:net'
import { build } from 'vite'
import { policyOf } from '../scripts/build/policy'
import { createSandbox, type Sandbox } from './server'
import { sandboxSettings } from './settings'

// members, servers and phones of this world live in one time zone
process.env.TZ = 'Asia/Shanghai'

const here = process.cwd()
const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8', '.js': 'text/javascript; charset=utf-8', '.css': 'text/css; charset=utf-8',
  '.svg': 'image/svg+xml', '.png': 'image/png', '.woff2': 'font/woff2', '.json': 'application/json',
}

let phone: Promise<string> | undefined
/** The phone as one plain script. */
function phoneScript() {
  phone ??= build({
    configFile: false,
    root: here,
    logLevel: 'warn',
    resolve: { alias: { '@': join(here, 'src') } },
    build: { write: false, minify: false, copyPublicDir: false, lib: { entry: join(here, 'sandbox/phone/index.ts'), formats: ['iife'], name: 'sandboxPhone' } },
  }).then((output) => {
    if (!Array.isArray(output) || !output[0]) throw new Error('the phone was not built')
    return output[0].output[0].code
  })
  return phone
}

/** The settings of this world, and the phone. */
const worldScript = async (sandbox: Sandbox, origin: string) =>
  `window.settings = ${JSON.stringify(sandboxSettings(origin), null, 2)}\nwindow.sandboxNow = ${sandbox.world.now().getTime()};\n${await phoneScript()}`

/** The app's page with the settings in it, which saves a round trip, and what it may run. */
async function startPage(sandbox: Sandbox, html: string, origin: string) {
  const script = (await worldScript(sandbox, origin)).replaceAll('</script', '<\\/script')
  const page = html.replace(/<script src="settings.js"[^>]*><\/script>/, () => `<script>${script}</script>`)
  const { messengerScript, chatScript, analyticsTag, mapService } = sandboxSettings(origin)
  return { page, policy: policyOf(page, [messengerScript, chatScript, analyticsTag, mapService]) }
}

/** Answers what belongs to the sandbox; false where the request is the app's. */
export function sandboxListener(sandbox: Sandbox) {
  const servers = getRequestListener(sandbox.app.fetch, { overrideGlobalObjects: false })
  return async (req: IncomingMessage, res: ServerResponse): Promise<boolean> => {
    const path = req.url?.split('?')[0] ?? '/'
    if (path.startsWith('/servers/')) {
      await servers(req, res)
      return true
    }
    if (path !== '/settings.js') return false
    res.setHeader('Content-Type', types['.js']!)
    res.setHeader('Cache-Control', 'no-store')
    res.end(await worldScript(sandbox, `http://${req.headers.host}`))
    return true
  }
}

/** The built app in its sandbox, on one port. */
export async function serve({ port = 0, dist = join(here, 'dist') } = {}) {
  const sandbox = createSandbox()
  const answer = sandboxListener(sandbox)
  const server = createServer((req, res) => {
    void answer(req, res).then(async (done) => {
      if (done) return
      const path = normalize(decodeURIComponent(req.url?.split('?')[0] ?? '/'))
      const file = extname(path) ? path : '/index.html'
      const content = await readFile(join(dist, file)).catch(() => undefined)
      if (file === '/index.html' && content) {
        const { page, policy } = await startPage(sandbox, content.toString(), `http://${req.headers.host}`)
        res.writeHead(200, { 'Content-Type': types['.html'], 'Content-Security-Policy': policy, 'Cache-Control': 'no-store' })
        return void res.end(page)
      }
      res.writeHead(content ? 200 : 404, { 'Content-Type': types[extname(file)] ?? 'application/octet-stream' })
      res.end(content)
    })
  })
  await new Promise<void>((resolve, reject) => server.once('error', reject).listen(port, '127.0.0.1', resolve))
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  return {
    url,
    sandbox,
    close: () => {
      server.closeAllConnections()
      server.close()
    },
  }
}
