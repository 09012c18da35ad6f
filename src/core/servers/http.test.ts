import { beforeEach, expect, test, vi } from 'vitest'
import { $http, Failure, tryAgain } from './http'
import { router } from '../screens/router'
import { endSession, refreshToken, token } from './session'

const answers = new Map<string, (url: URL, init: RequestInit) => unknown>()
const asked: string[] = []

router.addRoute({ path: '/', component: {} })
router.addRoute({ path: '/login', name: 'login', component: {} })

beforeEach(() => {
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

/** A server that takes one token only, and gives it for the right refresh token. */
function renews(taken: string) {
  token.set('old')
  refreshToken.set('r&1')
  answers.set('/api/list', (_url, init) => (sentToken(init) === taken ? { code: '200', data: [1] } : { code: '401', message: '请先登录' }))
  answers.set('/api/app/apple/getToken', (url) => ({ code: '200', data: url.searchParams.get('refreshToken') === 'r&1' ? 'new' : '' }))
}

test('calls refused together share one renewal, and each is sent once more', async () => {
  renews('new')
  const replies = await Promise.all([$http.get('/api/list'), $http.post('/api/list', { a: 1 })])
  expect(replies.map(({ data }) => data)).toEqual([[1], [1]])
  expect(asked.filter((path) => path !== '/api/list')).toEqual(['/api/app/apple/getToken'])
  expect(asked).toHaveLength(5)
})

test('refused again with the new token, a call fails with what the server says, without another renewal', async () => {
  renews('never')
  expect(await failureOf($http.get('/api/list'))).toMatchObject({ code: '401', message: '请先登录' })
  expect(asked).toEqual(['/api/list', '/api/app/apple/getToken', '/api/list'])
  expect(token.get()).toBe('new')
})

test.each([
  ['a refusal', { code: '401' }],
  ['an empty token', { code: '200', data: '' }],
])('a renewal that brings %s ends the login', async (_name, answer) => {
  renews('new')
  answers.set('/api/app/apple/getToken', () => answer)
  expect(await failureOf($http.get('/api/list'))).toMatchObject({ code: '401', message: '' })
  expect([token.get(), refreshToken.get()]).toEqual([undefined, undefined])
  expect(router.currentRoute.value.name).toBe('login')
  await router.replace('/')
})

test('a renewal that nobody answers costs no login; the call counts as not done', async () => {
  renews('new')
  answers.set('/api/app/apple/getToken', () => Promise.reject(new TypeError('no network')))
  expect(await failureOf($http.post('/api/list'))).toMatchObject({ noReply: false, message: tryAgain })
  expect(token.get()).toBe('old')
})

test.each([
  ['a reply', () => ({ code: 'E004', message: 'of the earlier member' })],
  // what may be sent twice would go once more, in the name of the next member
  ['a lost reply', () => Promise.reject(new TypeError('no network'))],
])('%s to an ended login is dropped without a word', async (_name, answer) => {
  let release: (answer: unknown) => void = () => {}
  answers.set('/api/mine', () => new Promise((resolve) => (release = resolve)))
  const call = failureOf($http.get('/api/mine'))
  await vi.waitFor(() => expect(asked).toHaveLength(1))
  endSession()
  release(answer())
  expect(await call).toMatchObject({ message: '', noReply: false })
})

test.each([
  [{ code: 'E004', message: '', data: 7 }, { code: 'E004', data: 7, message: '不知道哪里出错了，请稍候再试...', msg: '请求出错了，请稍候再试' }],
  [{ code: 'L001' }, { message: '登录失败' }],
  [{ code: 401, message: 'm' }, { code: '401', message: 'm' }],
  ['<html>', { noReply: true, message: tryAgain }],
])('%o is a failure', async (answer, failure) => {
  answers.set('/api/x', () => answer)
  expect(await failureOf($http.get('/api/x'))).toMatchObject(failure)
})

test('what the member has sent never ends in silence; what only looks something up says so in its own words', async () => {
  answers.set('/api/x', () => Promise.reject(new TypeError('no network')))
  expect((await failureOf($http.post('/api/x')))?.message).toMatch('还不知道有没有成功')
  expect((await failureOf($http.post('/api/x', {}, { unanswered: tryAgain })))?.message).toBe(tryAgain)
  expect((await failureOf($http.get('/api/x')))?.message).toBe(tryAgain)
})
