import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http, Failure } from './http'
import { router } from './router'
import { endSession, refreshToken, token } from './session'

const answers = new Map<string, (url: URL, init: RequestInit) => unknown>()
const asked: string[] = []

router.addRoute({ path: '/login', name: 'login', component: {} })

beforeEach(() => {
  setActivePinia(createPinia())
  answers.clear()
  asked.length = 0
  vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
    const url = new URL(address)
    asked.push(url.pathname)
    const body = await answers.get(url.pathname)!(url, init)
    return new Response(typeof body === 'string' ? body : JSON.stringify(body))
  })
})

const sentToken = (init: RequestInit) => (init.headers as Record<string, string>).Authorization
const failureOf = (call: Promise<unknown>) => call.then(() => undefined, (error: Failure) => error)

test('calls refused together share one refresh; nothing is repeated, and the next call carries the new token', async () => {
  token.set('old')
  refreshToken.set('r&1')
  answers.set('/api/list', (_url, init) => (sentToken(init) === 'new' ? { code: '200', data: [1] } : { code: '401' }))
  answers.set('/api/app/apple/getToken', (url) => ({ code: '200', data: url.searchParams.get('refreshToken') === 'r&1' ? 'new' : '' }))

  const refused = await Promise.all([failureOf($http.get('/api/list')), failureOf($http.get('/api/list'))])
  expect(refused.map((one) => [one?.code, one?.message, one?.msg])).toEqual([['401', '', ''], ['401', '', '']])
  expect(asked).toEqual(['/api/list', '/api/list', '/api/app/apple/getToken'])
  await expect($http.get('/api/list')).resolves.toMatchObject({ data: [1] })
})

test.each([
  ['a refusal', { code: '401' }],
  ['an empty token', { code: '200', data: '' }],
])('a refresh that brings %s ends the login', async (_name, answer) => {
  token.set('old')
  refreshToken.set('r')
  answers.set('/api/list', () => ({ code: '401' }))
  answers.set('/api/app/apple/getToken', () => answer)
  expect((await failureOf($http.get('/api/list')))?.code).toBe('401')
  expect([token.get(), refreshToken.get()]).toEqual([undefined, undefined])
  expect(router.currentRoute.value.name).toBe('login')
})

test('a refresh that nobody answers costs no login', async () => {
  token.set('old')
  refreshToken.set('r')
  answers.set('/api/list', () => ({ code: '401' }))
  answers.set('/api/app/apple/getToken', () => Promise.reject(new TypeError('no network')))
  expect((await failureOf($http.get('/api/list')))?.code).toBe('401')
  expect([token.get(), refreshToken.get()]).toEqual(['old', 'r'])
})

test('a reply to an ended login is dropped without a word', async () => {
  let release: (answer: unknown) => void = () => {}
  answers.set('/api/mine', () => new Promise((resolve) => (release = resolve)))
  const call = failureOf($http.get('/api/mine'))
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  endSession()
  release({ code: 'E004', message: 'of the earlier member' })
  expect(await call).toMatchObject({ message: '', noReply: false })
})

test.each([
  [{ code: 'E004', message: '', data: 7 }, { code: 'E004', data: 7, message: '不知道哪里出错了，请稍候再试...', msg: '请求出错了，请稍候再试' }],
  [{ code: 'L001' }, { message: '登录失败' }],
  [{ code: 401, message: 'm' }, { code: '401', message: 'm' }],
  ['<html>', { noReply: true, message: '' }],
])('%o is a failure', async (answer, failure) => {
  answers.set('/api/x', () => answer)
  expect(await failureOf($http.get('/api/x'))).toMatchObject(failure)
})
