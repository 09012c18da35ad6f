import { sentAhead } from './firstCalls'
import { awaited } from '../screens/answers'
import { noteServerTime, serverDate } from '../values/time'
import { applying, loginNumber, refreshToken, token } from './session'
import { inFront } from '../screens/places'
import { askToSignIn } from '../screens/signingIn'
import { isSending, sendingWhile } from './sending'
import { settings } from './settings'

/** What a server answers. `data` is the payload; a screen rarely needs the rest. */
export interface Reply<T> {
  code: string | number
  msg?: string
  message?: string
  data: T
}

type Value = string | number | boolean | null | undefined
export type Query = Record<string, Value | Value[]>

export interface CallOptions {
  server?: 'main' | 'content' | 'manage' | 'shortLink'
  /** query; unset values are left out, empty ones are sent */
  params?: Query
  /** names the app to the content server */
  client?: string
  headers?: Record<string, string>
  /** false: no cookies */
  credentials?: boolean
  /** send the body as a form instead of JSON */
  form?: boolean
  signal?: AbortSignal
  /** the answer may be a bare text that is no JSON */
  plainText?: boolean
  /**
   * What a call says where no answer came. Unless given, a GET says `tryAgain`, and a POST that it isn't known whether it
   * was done: `tryAgain` for one that only looks something up, "" for one that the member hasn't asked for.
   */
  unanswered?: string
}

/** Without an answer nothing was done, or doing it again does no harm. */
export const tryAgain = '网络不稳定，请稍候再试'

/** Every failed call rejects with this. `message` may be shown as it is; it is empty where nothing should be said. */
export class Failure extends Error {
  code = ''
  msg = ''
  data: unknown
  /** No answer arrived: what was sent may or may not have been done. Refusals have an answer, so `false`. */
  noReply = false
  /** what a button of the screen has sent was refused */
  isRefused = false
  /** of HTTP, where it was an error; 0 else */
  status = 0

  constructor(fields: Partial<Pick<Failure, 'code' | 'message' | 'msg' | 'data' | 'noReply' | 'status'>>) {
    super(fields.message ?? '')
    Object.assign(this, fields)
  }
}

/** What loading something has ended with, as it may be shown. A reply in an unforeseen form is a failure like others: it may be tried again. */
export function failureOf(error: unknown): Failure {
  if (error instanceof Failure) return error
  console.error(error)
  return new Failure({ message: faulty })
}

/** The token wasn't taken: nothing was done. */
class LoginRefused extends Failure {}

/** Query text: keys in the given order, values encoded, unset ones left out, lists as `key[0]=`. */
export function toQuery(record: Query): string {
  const pairs: string[] = []
  const add = (key: string, value: Value) => {
    if (value !== undefined && value !== null) pairs.push(`${key}=${encodeURIComponent(value)}`)
  }
  for (const [key, value] of Object.entries(record))
    if (Array.isArray(value)) value.forEach((one, i) => add(`${key}[${i}]`, one))
    else add(key, value)
  return pairs.join('&')
}

const bases = () => ({
  main: settings.mainServer,
  content: settings.contentServer,
  manage: settings.manageServer,
  shortLink: settings.shortLinkServer,
})

function address(path: string, { server = 'main', params }: CallOptions, isGet: boolean) {
  const base = /^https?:/.test(path) ? path : bases()[server].replace(/\/*$/, '/') + path.replace(/^\/+/, '')
  const query = toQuery(isGet ? { tmst: Date.now(), ...params } : { ...params })
  return query ? base + (base.includes('?') ? '&' : '?') + query : base
}

/** One request. */
async function send<T>(method: 'GET' | 'POST', path: string, body: unknown, options: CallOptions): Promise<Reply<T>> {
  const login = loginNumber.value
  const sentToken = token.get()
  const headers: Record<string, string> = { ...options.headers }
  if (sentToken) headers.Authorization = sentToken
  const client = (body as { client?: string } | undefined)?.client ?? options.client
  if (client) headers.client = client

  let payload: BodyInit | undefined
  if (body instanceof FormData) payload = body
  else if (options.form) payload = new URLSearchParams(toQuery(body as Query))
  else if (body !== undefined) {
    headers['Content-Type'] = 'application/json'
    payload = JSON.stringify(body)
  }

  let reply: Response
  let text: string
  try {
    const url = address(path, options, method === 'GET')
    const ahead = method === 'GET' ? sentAhead(url, sentToken) : undefined
    reply = await (ahead ?? fetch(url, {
      method,
      headers,
      body: payload,
      credentials: options.credentials === false ? 'omit' : 'include',
      signal: options.signal,
    }))
    text = await reply.text()
  } catch (error) {
    if (!options.signal?.aborted) console.error(path, error)
    // what is sent once more by itself isn't in the name of the next member
    throw new Failure({ noReply: login === loginNumber.value })
  }
  if (login !== loginNumber.value) throw new Failure({})
  if (!reply.ok) {
    console.error(path, reply.status)
    // a gateway's error says nothing about what the server behind it has done
    throw new Failure({ noReply: reply.status >= 500, status: reply.status })
  }
  noteServerDate(reply.headers.get('Date'))
  return judge<T>(options.plainText && !/^\s*["{]/.test(text) ? text : parse(path, text))
}

function parse(path: string, text: string): unknown {
  if (!text) return undefined
  try {
    return JSON.parse(text)
  } catch {
    console.error(path, 'answered what is no JSON')
    throw new Failure({ noReply: true })
  }
}

function noteServerDate(header: string | null) {
  const date = new Date(header ?? '')
  if (!serverDate.get() && !isNaN(date.getTime())) noteServerTime(date)
}

function judge<T>(answer: unknown): Reply<T> {
  const body = (answer && typeof answer === 'object' ? answer : {}) as Partial<Reply<unknown>>
  // some answers come without a code; without `data`, too, the whole body is the payload
  const isBare = body.code === undefined || body.code === null
  if (isBare && !('data' in body)) return { code: '200', message: '', data: answer as T }
  if (isBare || body.code === '200' || body.code === 200) return { ...(body as Reply<T>), code: '200', message: body.message ?? '' }
  if (body.code === 'L001' && !isApplying()) throw new Failure({ code: 'L001', message: '登录失败' })
  throw new (body.code === '401' ? LoginRefused : Failure)({
    ...body,
    code: String(body.code),
    message: body.message || body.msg || '不知道哪里出错了，请稍候再试...',
    msg: body.msg || faulty,
  })
}

/** Whoever fills in an application for membership has no account yet that could be refused. */
const isApplying = () => applying.get() === '1'

type Renewal = 'renewed' | 'refused' | 'unanswered'
let renewing: Promise<Renewal> | undefined

/** Gets a new token for a refused one: once for all calls that were refused together. */
async function renewLogin(refused: string | undefined): Promise<Renewal> {
  if (token.get() !== refused) return 'renewed'
  renewing ??= askForToken().finally(() => (renewing = undefined))
  return renewing
}

async function askForToken(): Promise<Renewal> {
  const refreshKey = refreshToken.get()
  if (!token.get() && /homePage|themeCenter/.test(location.href)) return 'refused' // visitors may look around
  if (token.get() && refreshKey) {
    const login = loginNumber.value
    try {
      const { data: fresh } = await send<unknown>('GET', '/api/app/apple/getToken', undefined, { params: { refreshToken: refreshKey } })
      if (login === loginNumber.value && typeof fresh === 'string' && fresh) {
        token.set(fresh)
        return 'renewed'
      }
    } catch (error) {
      // where nobody answered, the login may still be good: the next call asks again
      if (!(error instanceof Failure) || error.noReply) return 'unanswered'
    }
    if (login !== loginNumber.value) return 'refused'
  }
  await askToSignIn()
  return 'refused'
}

/** Sends again, once, what was refused because the login had run out. */
async function call<T>(method: 'GET' | 'POST', path: string, body: unknown, options: CallOptions): Promise<Reply<T>> {
  const login = loginNumber.value
  const sentToken = token.get()
  try {
    return await send<T>(method, path, body, options)
  } catch (failure) {
    if (!(failure instanceof LoginRefused)) throw failure
    const renewal = await renewLogin(sentToken)
    if (login !== loginNumber.value) throw new Failure({ code: '401' })
    if (renewal === 'renewed') return send<T>(method, path, body, options)
    if (renewal === 'unanswered') throw new Failure({ message: tryAgain })
    throw new Failure({ code: '401' })
  }
}

const faulty = '请求出错了，请稍候再试'
const notKnown = '网络中断，还不知道有没有成功。请先刷新核对，再决定是否重试'

/** The one way to call a server. Resolves only on success; every failure is a `Failure`. */
export const $http = {
  async get<T = unknown>(path: string, options: CallOptions = {}) {
    try {
      return await awaited(call<T>('GET', path, undefined, options))
    } catch (failure) {
      if (failure instanceof Failure && !options.signal?.aborted) {
        if (failure.status) failure.message = faulty
        else if (failure.noReply) failure.message = options.unanswered ?? tryAgain
      }
      throw failure
    }
  },
  async post<T = unknown>(path: string, body?: unknown, options: CallOptions = {}) {
    const isOffline = !navigator.onLine
    const work = call<T>('POST', path, body, options)
    const isAskedFor = options.unanswered !== ''
    // the member may have left before it was its turn
    const isSubmitted = isSending() || Boolean(inFront.value?.sending)
    try {
      return await awaited(isAskedFor ? sendingWhile(work) : work)
    } catch (failure) {
      if (!(failure instanceof Failure)) throw failure
      failure.isRefused = !failure.noReply && isSubmitted
      if (failure.noReply) failure.message = isOffline && isAskedFor ? tryAgain : options.unanswered ?? notKnown
      else if (failure.status) failure.message = faulty
      throw failure
    }
  },
}
