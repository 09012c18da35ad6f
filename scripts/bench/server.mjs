// Web servers as a product has one: everything compressed, nothing of the played phone.
import { execFileSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { createSecureServer } from 'node:http2'
import { extname } from 'node:path'
import { buffer } from 'node:stream/consumers'
import { gzipSync } from 'node:zlib'
import { runnerImport } from 'vite'

const [{ module: { createSandbox } }, { module: { sandboxSettings } }] = await Promise.all([runnerImport('/sandbox/server/index.ts'), runnerImport('/sandbox/settings.ts')])

/**
 * A photo stands in for the sandbox's drawings, which cost a browser far more than the pictures that members see. `sharper`
 * times as wide, it is what somebody's camera has made.
 */
async function takePhoto(browser, sharper = 1) {
  const page = await browser.newPage({ viewport: { width: 800, height: 334 }, deviceScaleFactor: sharper })
  const reply = await createSandbox().app.fetch(new Request(`http://127.0.0.1/servers/pictures/wide/${encodeURIComponent('水蜜桃')}-1.png`))
  await page.setContent(`<body style="margin: 0">${await reply.text()}`)
  const photo = await page.screenshot({ type: 'jpeg', quality: 70 })
  await page.close()
  return photo
}
let photos

/** What a browser needs to speak HTTP/2; nothing where this machine can't make it. */
export function certificate() {
  try {
    const words = 'req -x509 -newkey rsa:2048 -nodes -days 2 -subj /CN=127.0.0.1 -keyout - -out -'
    const text = execFileSync('openssl', words.split(' '), { stdio: ['ignore', 'pipe', 'ignore'] }).toString()
    return { key: /-----BEGIN P[^]*?KEY-----[^]*?KEY-----/.exec(text)[0], cert: /-----BEGIN CERT[^]*/.exec(text)[0] }
  } catch {
    return undefined
  }
}

/** A member with 2,000 orders: those that there are, again and again. */
async function manyOrders(ask, address) {
  const page = Number(address.searchParams.get('pageNo') ?? 1)
  address.searchParams.set('pageNo', String(((page - 1) % 9) + 1))
  const reply = await (await ask(address)).json()
  if (Array.isArray(reply.data)) for (const row of reply.data) Object.assign(row, { id: row.id + page * 1e6, orderNo: `${row.orderNo}-${page}` })
  return new Response(JSON.stringify(page > 100 ? { ...reply, data: [] } : reply), { headers: { 'Content-Type': 'application/json' } })
}

/** Serves what was built into `dist`, in a sandbox of its own. */
export async function serve(browser, dist, secure) {
  photos ??= { sized: await takePhoto(browser), original: await takePhoto(browser, 5) }
  const sandbox = createSandbox()
  const types = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css' }
  const packed = new Map()
  const pack = (key, content) => packed.get(key) ?? packed.set(key, gzipSync(content())).get(key)
  const server = (secure ? createSecureServer.bind(undefined, { ...secure, allowHTTP1: true }) : createServer)(async (req, res) => {
    const [path] = req.url.split('?')
    const origin = `${secure ? 'https' : 'http'}://${req.headers.host ?? req.headers[':authority']}`
    const send = (type, body) => res.writeHead(200, { 'Content-Type': type, 'Content-Encoding': 'gzip', 'Content-Length': body.length }).end(body)
    if (path.startsWith('/servers/pictures/')) {
      // the platform's own icons are small as they are
      const isOriginal = /pictures\/(goods|wide|cut|share)\//.test(path) && !/thumbnail\/\d+x/.test(req.url)
      const photo = isOriginal ? photos.original : photos.sized
      return res.writeHead(200, { 'Content-Type': 'image/jpeg', 'Content-Length': photo.length }).end(photo)
    }
    if (path.startsWith('/servers/')) {
      const body = req.method === 'POST' ? await buffer(req) : undefined
      const headers = Object.fromEntries(Object.entries(req.headers).filter(([name]) => !name.startsWith(':')))
      const ask = (address) => sandbox.app.fetch(new Request(address, { method: req.method, headers, body }))
      const reply = await (path.endsWith('/api/order/list') ? manyOrders(ask, new URL(origin + req.url)) : ask(origin + req.url))
      // the servers live in the world's time, its scripts in this machine's
      if (reply.headers.get('Date')) res.setHeader('Date', reply.headers.get('Date'))
      return send(reply.headers.get('Content-Type') ?? 'text/plain', gzipSync(await reply.text()))
    }
    if (path === '/settings.js') return send(types['.js'], gzipSync(`window.settings = ${JSON.stringify(sandboxSettings(origin))}`))
    const file = dist + (extname(path) ? path : '/index.html')
    if (!existsSync(file)) return res.writeHead(404).end()
    // as files whose names change with their contents may be kept
    if (path.startsWith('/assets/')) res.setHeader('Cache-Control', 'max-age=31536000')
    send(types[extname(file)] ?? 'application/octet-stream', pack(file, () => readFileSync(file)))
  })
  await new Promise((resolve) => server.listen(0, '127.0.0.1', resolve))
  return { url: `${secure ? 'https' : 'http'}://127.0.0.1:${server.address().port}/`, sandbox }
}
