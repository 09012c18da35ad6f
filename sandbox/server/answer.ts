import type { Context } from 'hono'
import type { World } from '../world'

/** One request, as an answer sees it. */
export interface Ask {
  world: World
  /** the member who asks; 0 for a visitor */
  peopleId: number
  query: Partial<Record<string, string>>
  /** JSON body, or the fields of a form */
  body: unknown
  header(name: string): string | undefined
  /** the raw request, for uploads */
  context: Context
}

export type Answer = (ask: Ask) => unknown

/**
 * What one feature's server calls answer, by "METHOD /path". Paths of other servers begin with that server's name:
 * "POST content/material/mainPart/save". One for all pages of a folder ends in "*". The returned value becomes the envelope's `data`.
 */
export type Answers = Record<string, Answer>

const forVisitors = new WeakSet<Answer>()

/** Marks an answer that needs no login. */
export function visitor(answer: Answer): Answer {
  forVisitors.add(answer)
  return answer
}
export const answersVisitors = (answer: Answer) => forVisitors.has(answer)

/** A number as text, prices and amounts to the cent. */
export const written = (value: number, key: string) => (/([pP]rice|[aA]mount|[fF]ee)$/.test(key) ? value.toFixed(2) : String(value))

/** Numbers as text, yes and no among them, and times to the minute. */
function terse(value: unknown, key = ''): unknown {
  if (typeof value === 'number' || typeof value === 'boolean') return written(Number(value), key)
  if (typeof value === 'string') return value.replace(/^(\d{4}-\d\d-\d\d \d\d:\d\d):\d\d$/, '$1')
  if (Array.isArray(value)) return value.map((one) => terse(one))
  if (!value || Object.getPrototypeOf(value) !== Object.prototype) return value
  return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, terse(one, name)]))
}

/** Answers in the form that suits the app least: nobody knows which one the real server takes. */
export const inconvenient = (answers: Answers): Answers => Object.fromEntries(Object.entries(answers).map(([call, answer]) => {
  const found: Answer = async (ask) => terse(await answer(ask))
  return [call, answersVisitors(answer) ? visitor(found) : found]
}))

/** The server says no: `throw new Refusal('E003', '库存不足')`. */
export class Refusal extends Error {
  constructor(readonly code: string, message: string, readonly data: unknown = null) {
    super(message)
  }
}

/** An answer without the envelope: the returned value is the whole body. */
export class Bare {
  constructor(readonly body: unknown) {}
}

/** A page of the web, as it stands in a frame or in the browser. */
export const webPage = (title: string, body: string) => new Response(`<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title><body style="margin: 0; padding: 16px; font: 15px/24px sans-serif"><h3>${title}</h3>${body}`, { headers: { 'Content-Type': 'text/html' } })

/** A success that the server puts into words, for the app to show. */
export const said = (message: string, data: unknown = null) => new Bare({ code: '200', msg: message, message, data })

/** One page of a list, by `pageNo` or `pageNum` and `pageSize`. */
export function page<T>(rows: T[], query: Ask['query']): T[] {
  const size = Number(query.pageSize ?? 20)
  const number = Number(query.pageNo ?? query.pageNum ?? 1)
  return rows.slice((number - 1) * size, number * size)
}

/** A row whose rights are told as briefly as a server may: yes is a number, and no isn't mentioned. */
export const brief = <T extends object>(row: T): T =>
  Object.fromEntries(Object.entries(row).flatMap(([key, value]): [string, unknown][] => {
    // there, "0" says more than nothing does
    if (!key.endsWith('Flag') || key === 'batchPayFlag') return [[key, value]]
    return Number(value) ? [[key, Number(value)]] : []
  })) as T

/** Words for a page, which stay words there. */
export const plain = (words: string) => words.replace(/[&<>"]/g, (char) => `&#${char.charCodeAt(0)};`)
