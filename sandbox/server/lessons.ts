import type { Context } from 'hono'
import { courses, type Course } from '../world/courses'
import { lessonOf } from '../world/lessons'
import type { World } from '../world'
import { plain } from './answer'

const rate = 3000

/** Silence of so many seconds, as a WAV file: a video without moving pictures, in which one can seek. */
function recording(seconds: number, range = ''): Response {
  const length = 44 + seconds * rate
  const head = new DataView(new ArrayBuffer(44))
  const word = (at: number, letters: string) => [...letters].forEach((letter, i) => head.setUint8(at + i, letter.charCodeAt(0)))
  word(0, 'RIFF')
  head.setUint32(4, length - 8, true)
  word(8, 'WAVEfmt ')
  head.setUint32(16, 16, true)
  head.setUint16(20, 1, true)
  head.setUint16(22, 1, true)
  head.setUint32(24, rate, true)
  head.setUint32(28, rate, true)
  head.setUint16(32, 1, true)
  head.setUint16(34, 8, true)
  word(36, 'data')
  head.setUint32(40, length - 44, true)
  const file = new Uint8Array(length).fill(128)
  file.set(new Uint8Array(head.buffer))

  const [, from = '0', to = ''] = /bytes=(\d*)-(\d*)/.exec(range) ?? []
  const first = Number(from)
  const last = to ? Math.min(Number(to), length - 1) : length - 1
  return new Response(file.slice(first, last + 1), {
    status: range ? 206 : 200,
    headers: { 'Content-Type': 'audio/wav', 'Accept-Ranges': 'bytes', ...(range && { 'Content-Range': `bytes ${first}-${last}/${length}` }) },
  })
}

/** The page of a text course, as it stands outside the app: tells its height, and marks the word that is looked for. Alone, it has a title and an edge. */
function lesson({ bcCourseId, courseTitle }: Course, keyword = '', isAlone = false): Response {
  const mark = (words: string) => (keyword ? plain(words).replaceAll(plain(keyword), `<mark>${plain(keyword)}</mark>`) : plain(words))
  const text = lessonOf(bcCourseId, courseTitle).map((words) => `<p>${mark(words)}</p>`).join('')
  const body = keyword && !text.includes('<mark>') ? `<p>文中没有“${plain(keyword)}”。</p>${text}` : text
  return new Response(
    `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${plain(courseTitle)}</title>
    <style>body{margin:0;font:16px/28px "PingFang SC","Noto Sans CJK SC",sans-serif;color:#221d24}main{display:flow-root}p{margin:0 0 14px}mark{background:#ffe08a}</style>
    <main${isAlone ? ' style="padding:16px"' : ''}>${isAlone ? `<h2>${plain(courseTitle)}</h2>` : ''}${body}</main><script>const main = document.querySelector('main'); new ResizeObserver(() => parent.postMessage({ height: main.offsetHeight }, '*')).observe(main)</script>`,
    { headers: { 'Content-Type': 'text/html; charset=utf-8' } },
  )
}

/** "lessons/101.html" and "lessons/60.wav"; nothing for other addresses. */
export function showLesson(world: World, address: string, c: Context): Response | undefined {
  const [, name, kind] = /^lessons\/(\d+)\.(html|wav|mp4)$/.exec(address) ?? []
  if (!name) return undefined
  return kind === 'html' ? lesson(courses(world).get(name), c.req.query('keyword'), c.req.query('alone') === '1') : recording(Number(name), c.req.header('Range'))
}
