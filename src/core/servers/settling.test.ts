import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Failure } from './http'
import { endSession, saveUser, type User } from './session'
import { useSettling } from './settling'
import { $tool } from '../screens/tool'

/** amounts that the server has, each with the moment at which it gets there */
let server: { amount: number; from: number }[] = []
let sent: number[] = []
const answered = vi.spyOn($tool, 'showConfirm')

const withdrawal = () => useSettling('withdrawal', {
  word: '提现',
  keeps: (amount: number) => amount,
  isDone: async (amount) => server.some((one) => one.amount === amount && one.from <= Date.now()),
})
/** The gateway answers for a server that needs so many seconds more; `undefined`: it never gets there. */
const send = (status: number, after?: number) => async (amount: number) => {
  sent.push(amount)
  if (after !== undefined) server.push({ amount, from: Date.now() + after * 1000 })
  if (status !== 200) throw new Failure({ noReply: true, status })
  return 'reply'
}
const told = (work: Promise<unknown>) => work.catch((error: Failure) => error.message)
async function run<T>(work: Promise<T>): Promise<T> {
  await vi.runAllTimersAsync()
  return work
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2025, 5, 18, 9) })
  saveUser({ peopleId: 1 } as User)
  server = []
  sent = []
  answered.mockReset().mockResolvedValue(true)
})
afterEach(() => {
  vi.useRealTimers()
  endSession()
})

test.each<[string, status: number, after: number | undefined, result: string | undefined, seconds: [number, number]]>([
  ['answered', 200, 0, 'reply', [0, 0]],
  ['done, but the answer got lost', 0, 0, undefined, [0, 0]],
  ['done a moment after the server broke down', 500, 7, undefined, [7, 8]],
  ['never done', 500, undefined, '刚才提现没有成功，请再试一次', [8, 10]],
  ['done long after the gateway gave up', 504, 50, undefined, [50, 54]],
  ['given up by the gateway, and never done', 502, undefined, '刚才提现没有成功，请再试一次', [60, 64]],
])('%s', async (_name, status, after, result, [least, most]) => {
  const start = Date.now()
  let end = 0
  const work = told(withdrawal()(100, send(status, after))).finally(() => (end = Date.now()))
  expect(await run(work)).toBe(result)
  expect((end - start) / 1000).toBeGreaterThanOrEqual(least)
  expect((end - start) / 1000).toBeLessThanOrEqual(most)
  expect(withdrawal().isOpen()).toBe(false)
})

test('what another app did isn\'t sent again, however late the server hears of it; what it gave up can be', async () => {
  const settle = withdrawal()
  const heard = vi.fn()
  await settle.elsewhere(100, 'T100', Promise.resolve(true), 'told', heard)
  server.push({ amount: 100, from: Date.now() + 200_000 })
  expect(await run(settle(100, send(200)))).toBeUndefined()

  await settle.elsewhere(200, 'T200', Promise.resolve(true), 'told', heard)
  server.push({ amount: 200, from: Date.now() + 20_000 })
  await vi.runAllTimersAsync()
  expect(heard).toHaveBeenCalledOnce()

  await settle.elsewhere(300, 'T300', Promise.resolve(false), 'told', heard)
  expect(await run(settle(300, send(200)))).toBe('reply')
  expect(sent).toEqual([300])
})

test('where the other app never answers, a second payment waits until the member says that no money was taken', async () => {
  const giveUp = vi.fn(async () => {})
  const settle = useSettling<number>('silent', { word: '付款', isDone: async () => false, giveUp })
  void settle.elsewhere(100, 'T100', new Promise(() => {}), 'told')
  vi.setSystemTime(Date.now() + 180_000)
  answered.mockResolvedValue(false)
  expect(await run(told(settle(100, send(200))))).toBe('请先不要再付，付款结果稍后会自动更新')
  expect([sent, giveUp.mock.calls]).toEqual([[], []])

  answered.mockResolvedValue(true)
  expect(await run(settle(100, send(200)))).toBe('reply')
  expect([sent, giveUp.mock.calls]).toEqual([[100], [['T100']]])
})

test('what the other app takes while the member is still asked about it isn\'t taken again, although they saw nothing yet', async () => {
  const settle = withdrawal()
  let pay = () => {}
  void settle.elsewhere(100, 'T100', new Promise((resolve) => (pay = () => resolve(true))), 'told')
  answered.mockImplementationOnce(async () => {
    pay()
    return true
  }).mockResolvedValue(false)
  vi.setSystemTime(Date.now() + 60_000)
  await run(told(settle(100, send(200))))
  expect(answered).toHaveBeenLastCalledWith(expect.stringContaining('已经付过款了'), expect.anything())
  expect([sent, settle.isOpen()]).toEqual([[], true])
})

test('what another app said it took is never taken again without a question, though the server never hears of it', async () => {
  const settle = withdrawal()
  await settle.elsewhere(100, 'T100', Promise.resolve(true), 'told')
  await vi.runAllTimersAsync()
  vi.setSystemTime(Date.now() + 24 * 3_600_000)
  answered.mockResolvedValue(false)
  expect(await run(told(settle(100, send(200))))).toBe('请先不要再付，付款结果稍后会自动更新')
  expect(sent).toEqual([])
})

test('what a reload has cut off is looked up for a quarter of a minute, not a whole one', async () => {
  void withdrawal()(100, (_amount) => new Promise(() => {}))
  await vi.advanceTimersByTimeAsync(0)
  dispatchEvent(new Event('pagehide'))
  vi.resetModules()
  const loaded = await import('./settling')
  const start = Date.now()
  const again = loaded.useSettling<number>('withdrawal', { word: '提现', isDone: async () => false })(100, send(200))
  expect(await run(again)).toBe('reply')
  expect((Date.now() - start) / 1000).toBeGreaterThan(14)
  expect((Date.now() - start) / 1000).toBeLessThanOrEqual(18)
})

test('without any network nothing is sent, and nobody has to wonder what became of it', async () => {
  const offline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  expect(await run(told(withdrawal()(100, send(200))))).toBe('网络不稳定，请稍候再试')
  expect([sent, withdrawal().isOpen(), answered.mock.calls]).toEqual([[], false, []])
  offline.mockRestore()
})

test('what became of it is found out before anything else is sent, also after the login has ended, but only by the same member', async () => {
  answered.mockResolvedValue(false)
  expect(await run(told(withdrawal()(100, send(504, 120))))).toBe('')
  endSession()

  saveUser({ peopleId: 2 } as User)
  expect(await run(withdrawal()(100, send(200)))).toBe('reply')
  endSession()

  saveUser({ peopleId: 1 } as User)
  expect(withdrawal().isOpen()).toBe(true)
  vi.setSystemTime(Date.now() + 120_000)
  expect(await run(told(withdrawal()(300, send(200))))).toBe('上次提现已经成功，请核对后再提现')
  expect(await run(withdrawal()(300, send(200)))).toBe('reply')
  expect(sent).toEqual([100, 100, 300])
})

const signIn = (peopleId: number) => {
  endSession()
  saveUser({ peopleId } as User)
}
test.each<[string, work: () => Promise<unknown>]>([
  ['reads what stands there', () => useSettling('withdrawal', { word: '提现', find: () => new Promise((resolve) => setTimeout(resolve, 3000, [])) })(100, send(200))],
  ['waits for the first to end', async () => {
    void withdrawal()(100, (_amount) => new Promise((resolve) => setTimeout(resolve, 3000)))
    await new Promise((resolve) => setTimeout(resolve, 500))
    return withdrawal().prepare(200, () => send(200)(200))
  }],
  ['looks what became of it', () => withdrawal()(100, (_amount) => Promise.reject(new Failure({ noReply: true })))],
])('where the login ends while it %s, the next member hears nothing, and nothing is sent in their name', async (_name, work) => {
  setTimeout(signIn, 1000, 2)
  expect(await run(told(work()))).toBe('')
  expect(sent).toEqual([])
})

test('what was on its way as the login ended is found again by the same member, unless it was refused with the login', async () => {
  const endWith = (code: string) => async (_amount: number) => {
    signIn(1)
    throw new Failure({ code })
  }
  await run(told(withdrawal()(100, endWith('401'))))
  expect(withdrawal().isOpen()).toBe(false)
  await run(told(withdrawal()(100, endWith(''))))
  expect(withdrawal().isOpen()).toBe(true)
})

test('an account that has less in it keeps a payout from counting as not done', async () => {
  let balance = 500
  const withdraw = useSettling('payout', {
    word: '提现',
    keeps: (one: { amount: number; balance: number }) => one,
    find: async () => [],
    isDoubtful: async (one) => one.balance - balance === one.amount,
  })
  const request = async ({ amount }: { amount: number }) => {
    sent.push(amount)
    throw new Failure({ noReply: true, status: 500 })
  }
  answered.mockImplementation(async () => {
    balance = 500
    return true
  })
  balance = 400
  expect(await run(told(withdraw({ amount: 100, balance: 500 }, request)))).toBe('刚才提现没有成功，请再试一次')
  expect(answered).toHaveBeenCalledOnce()
  expect(sent).toEqual([100])
})

test('a row that stood there before proves nothing; it is read while the member answers a question, and no longer then, nor after a refusal', async () => {
  server.push({ amount: 100, from: 0 })
  const find = vi.fn(async () => server.map((_one, id) => ({ id })))
  const save = useSettling('row', { word: '保存', find })
  save.lookAhead(100)
  await vi.advanceTimersByTimeAsync(3000)
  const refuse = async (_amount: number) => Promise.reject(new Failure({ code: 'E001', message: '验证码不正确' }))
  expect(await run(told(save(100, refuse)))).toBe('验证码不正确')
  expect(await run(save(100, send(200, 0)))).toBe('reply')
  expect(find).toHaveBeenCalledOnce()
  expect(await run(told(save(200, send(500))))).toBe('刚才保存没有成功，请再试一次')
})

test.each<[string, kind: 'row' | 'step', status: number, goesOn: boolean, sent: number[], asked: number]>([
  ['succeeds: a row is asked about', 'row', 200, false, [100], 1],
  ['succeeds: a row can be meant twice', 'row', 200, true, [100, 100], 1],
  ['succeeds: a step is taken', 'step', 200, false, [100], 0],
  ['is refused', 'row', 400, false, [100, 100], 0],
  ['is done, though its answer got lost', 'row', 500, false, [100], 0],
])('whoever does the same from another screen while it is on its way waits for the first, which %s', async (_name, kind, status, goesOn, all, asked) => {
  answered.mockResolvedValue(goesOn)
  const pass = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * 1000))
  // the second tap comes while the first one still reads what is there
  const find = async () => pass(2).then(() => server.map((_one, id) => ({ id })))
  const deed = () => (kind === 'step' ? withdrawal() : useSettling<number, number>('row', { word: '提现', keeps: (amount) => amount, find }))
  const first = told(deed()(100, async (amount: number) => {
    await pass(5)
    if (status !== 400) return send(status, 0)(amount)
    sent.push(amount)
    throw new Failure({ code: 'E001', message: '余额不足' })
  }))
  await vi.advanceTimersByTimeAsync(1000)
  const second = told(deed()(100, send(200, 0)))
  await vi.advanceTimersByTimeAsync(1000)
  expect(sent).toEqual([])
  await run(Promise.all([first, second]))
  expect(sent).toEqual(all)
  expect(answered.mock.calls.map(([words]) => words)).toEqual(Array(asked).fill('刚才已经提现成功，再提现一次吗？'))
})

test.each<[string, after: number | undefined, time: string | undefined, words: string | undefined]>([
  ['arrives', 0, undefined, '没有收到答复，还不知道保存有没有成功。请先核对，再决定是否重试'],
  ['arrives, dated by the server,', 0, '2025-06-18 09:01', undefined],
  ['gets lost', undefined, undefined, '没有收到答复，还不知道保存有没有成功。请先核对，再决定是否重试'],
])('a list that can\'t be read keeps nobody from saving; only what is true is said where the record then %s without an answer', async (_name, after, time, words) => {
  let isDown = true
  const save = useSettling('record', {
    word: '保存',
    async find() {
      if (isDown) throw new Failure({ noReply: true })
      return server.map(({ amount }) => ({ id: amount, time }))
    },
  })
  expect(await run(save(1, send(200)))).toBe('reply')
  server = []
  const lost = send(500, after)
  expect(await run(told(save(2, (amount) => {
    isDown = false
    return lost(amount)
  })))).toBe(words)
})
