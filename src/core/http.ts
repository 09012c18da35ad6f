import { sentAhead } from './ahead'
import { noteServerTime, serverDate } from './time'
import { endSession, isGetuserInfo, loginNumber, refreshToken, token } from './session'
import { holdReload } from './reload'
import { router } from './router'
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
}

interface InnerOptions extends CallOptions {
  /** the call that renews the login: refused, it doesn't try to renew */
  renewal?: boolean
}

/** Every failed call rejects with this. `message` may be shown as it is; it is empty where nothing should be said. */
export class Failure extends Error {
  code = ''
  msg = ''
  data: unknown
  /** No answer arrived: what was sent may or may not have been done. Refusals have an answer, so `false`. */
  noReply = false

  constructor(fields: Partial<Pick<Failure, 'code' | 'message' | 'msg' | 'data' | 'noReply'>>) {
    super(fields.message ?? '')
    Object.assign(this, fields)
  }
}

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

async function call<T>(method: 'GET' | 'POST', path: string, body: unknown, options: InnerOptions): Promise<Reply<T>> {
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
    throw new Failure({ noReply: true })
  }
  if (login !== loginNumber.value) throw new Failure({})
  if (!reply.ok) {
    console.error(path, reply.status)
    // a gateway's error says nothing about what the server behind it has done
    throw new Failure({ noReply: reply.status >= 500 })
  }
  noteServerDate(reply.headers.get('Date'))
  return judge<T>(parse(path, text), sentToken, options)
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

async function judge<T>(answer: unknown, sentToken: string | undefined, options: InnerOptions): Promise<Reply<T>> {
  const body = (answer && typeof answer === 'object' ? answer : {}) as Partial<Reply<unknown>>
  // some answers come bare: the whole body is then the payload
  if (body.code === undefined || body.code === null) return { code: '200', data: answer as T }
  if (body.code === '200' || body.code === 200) return body as Reply<T>

  const applying = isGetuserInfo.get() === '1'
  if (body.code === '401' && !applying) {
    if (!options.renewal) await renewLogin(sentToken)
    throw new Failure({ code: '401' })
  }
  if (body.code === 'L001' && !applying) throw new Failure({ code: 'L001', message: '登录失败' })
  throw new Failure({
    ...body,
    code: String(body.code),
    message: body.message || '不知道哪里出错了，请稍候再试...',
    msg: body.msg || '请求出错了，请稍候再试',
  })
}

let renewing: Promise<void> | undefined

/** Gets a new token for a refused one: once for all calls that were refused together. */
function renewLogin(refused: string | undefined): Promise<void> {
  if (token.get() !== refused) return renewing ?? Promise.resolve()
  renewing ??= (async () => {
    const key = refreshToken.get()
    if (!token.get() && location.href.includes('homePage')) return // visitors may look around
    if (token.get() && key) {
      const login = loginNumber.value
      const options = { params: { refreshToken: key }, renewal: true } as const
      const { data: fresh, noReply } = await call<unknown>('GET', '/api/app/apple/getToken', undefined, options)
        .then(({ data }) => ({ data, noReply: false }), (error: Failure) => ({ data: undefined, noReply: error.noReply }))
      // where nobody answered, the login may still be good: the next call asks again
      if (noReply || login !== loginNumber.value) return
      if (typeof fresh === 'string' && fresh) return token.set(fresh)
    }
    endSession()
    await router.push({ name: 'login' })
  })().finally(() => (renewing = undefined))
  return renewing
}

/** The one way to call a server. Resolves only on success; every failure is a `Failure`. */
export const $http = {
  get: <T = unknown>(path: string, options: CallOptions = {}) => call<T>('GET', path, undefined, options),
  post<T = unknown>(path: string, body?: unknown, options: CallOptions = {}) {
    const release = holdReload()
    return call<T>('POST', path, body, options).finally(release)
  },
}
