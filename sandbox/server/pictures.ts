import type { Context } from 'hono'
import { existsSync, readFileSync } from 'node:fs'
import { draw } from '../pictures'
import { tune } from '../pictures/tune'
import type { World } from '../world'
import { uploads } from '../world/uploads'
import { showLesson } from './lessons'

const drawn = new Map<string, string>()
/** the two seconds that any video shows */
let clip: Uint8Array<ArrayBuffer> | undefined

/** the headlines of posters stand in it */
const font = 'node_modules/@fontsource/zcool-kuaile/files/zcool-kuaile-chinese-simplified-400-normal.woff2'

/** The image server: what members uploaded, by its key, the pages and recordings of courses, and a drawing for any other address, or one of its size that shows nothing. */
export function showPicture(world: World, address: string, c: Context, areEmpty: boolean): Response {
  // without this header no page may put the picture on a canvas
  c.header('Access-Control-Allow-Origin', '*')
  const upload = uploads(world).get(decodeURIComponent(address))
  // a moment of a video is a picture
  const isFrame = new URL(c.req.url).search.startsWith('?vframe')
  if (upload && !(isFrame && upload.type.startsWith('video/'))) return c.body(upload.bytes, 200, { 'Content-Type': upload.type, 'Cache-Control': 'no-store' })

  const lesson = showLesson(world, address, c)
  if (lesson) return lesson

  if (address.endsWith('.mp3')) return c.body(tune(), 200, { 'Content-Type': 'audio/wav', 'Cache-Control': 'max-age=3600' })

  if (address.endsWith('.webm') && !isFrame) {
    clip ??= new Uint8Array(readFileSync('sandbox/pictures/clip.webm'))
    return c.body(clip, 200, { 'Content-Type': 'video/webm', 'Cache-Control': 'max-age=3600' })
  }
  if (/\.[to]tf$/.test(address)) return existsSync(font) ? c.body(readFileSync(font), 200, { 'Content-Type': 'font/woff2', 'Cache-Control': 'max-age=3600' }) : c.body(null, 404)

  const svg = drawn.get(address) ?? draw(address)
  drawn.set(address, svg)
  return c.body(areEmpty ? svg.replace(/>.*/s, '/>') : svg, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=3600' })
}
