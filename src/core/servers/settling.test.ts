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
  ['done long after the connection broke off', 0, 50, undefined, [50, 54]],
  ['done long after the gateway gave up', 504, 50, undefined, [50, 54]],
  ['never done, as the server broke down', 500, undefined, '刚才提现没有成功，请再试一次', [8, 10]],
  ['never done', 502, undefined, '刚才提现没有成功，请再试一次', [60, 64]],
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
    void withdrawal()(100, () => new Promise((resolve) => setTimeout(resolve, 3000)))
    await new Promise((resolve) => setTimeout(resolve, 500))
    return withdrawal().prepare(200, () => send(200)(200))
  }],
  ['looks what became of it', () => withdrawal()(100, () => Promise.reject(new Failure({ noReply: true })))],
])('where the login ends while it %s, the next member hears nothing, and nothing is sent in their name', async (_name, work) => {
  setTimeout(signIn, 1000, 2)
  expect(await run(told(work()))).toBe('')
  expect(sent).toEqual([])
})

test('what was on its way as the login ended is found again by the same member, unless it was refused with the login', async () => {
  const endWith = (code: string) => async () => {
    signIn(1)
    throw new Failure({ code })
  }
  await run(told(withdrawal()(100, endWith('401'))))
  expect(withdrawal().isOpen()).toBe(false)
  await run(told(withdrawal()(100, endWith(''))))
  expect(withdrawal().isOpen()).toBe(true)
})

test('a row that stood there before proves nothing; it is read while the member answers a question, and no longer then, nor after a refusal', async () => {
  server.push({ amount: 100, from: 0 })
  const find = vi.fn(async () => server.map((_one, id) => ({ id })))
  const save = useSettling('row', { word: '保存', find })
  save.lookAhead(100)
  await vi.advanceTimersByTimeAsync(3000)
  const refuse = async () => Promise.reject(new Failure({ code: 'E001', message: '验证码不正确' }))
  expect(await run(told(save(100, refuse)))).toBe('验证码不正确')
  expect(await run(save(100, send(200, 0)))).toBe('reply')
  expect(find).toHaveBeenCalledOnce()
  answered.mockResolvedValueOnce(true).mockResolvedValue(false)
  expect(await run(told(save(200, send(500))))).toBe('')
  expect(answered).toHaveBeenLastCalledWith('没有收到答复，还不知道保存有没有成功。再试会先核对。', expect.anything())
})

const pass = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * 1000))

test('a step that is tapped elsewhere while it is on its way is taken once', async () => {
  const slowly = async (amount: number) => pass(5).then(() => send(200, 0)(amount))
  const first = told(withdrawal()(100, slowly))
  await vi.advanceTimersByTimeAsync(1000)
  expect(await run(Promise.all([first, told(withdrawal()(100, slowly))]))).toEqual(['reply', undefined])
  expect([sent, answered.mock.calls]).toEqual([[100], []])
})

test('whoever sends a row, whatever it says, while one like it is on its way, unanswered, or just done, is told so, and decides', async () => {
  const find = async () => pass(2).then(() => server.map((_one, id) => ({ id })))
  const pay = (amount: number, answer: (amount: number) => Promise<string>) => told(useSettling<number>('row', { word: '提现', find })(amount, answer))
  const asked = () => answered.mock.calls.splice(0).map(([words]) => words)
  answered.mockResolvedValue(false)

  // while the first still reads what is there
  const first = pay(100, async (amount) => pass(60).then(() => send(200, 0)(amount)))
  await vi.advanceTimersByTimeAsync(1000)
  const second = pay(200, send(200, 0))
  await vi.advanceTimersByTimeAsync(3000)
  expect([await second, asked()]).toEqual(['', ['09:00 的提现还没有收到答复，可能已经成功，再提现一次吗？']])
  // it hangs: nobody has to wait for it
  await vi.advanceTimersByTimeAsync(30_000)
  expect(asked()).toEqual(['没有收到答复，还不知道提现有没有成功。再试会先核对。'])
  expect(await first).toBe('')

  await vi.advanceTimersByTimeAsync(30_000)
  expect([await run(pay(200, send(200, 0))), asked()]).toEqual(['', ['09:00 已经提现成功，再提现一次吗？']])
  answered.mockResolvedValue(true)
  expect([await run(pay(200, send(200, 0))), asked()]).toEqual(['reply', ['09:00 已经提现成功，再提现一次吗？']])
  await vi.advanceTimersByTimeAsync(120_000)
  expect([await run(pay(200, send(200, 0))), asked()]).toEqual(['reply', []])
  expect(sent).toEqual([100, 200, 200])
})

test('an answer that comes while its member is asked about it counts, and nobody is told before that it failed', async () => {
  const after = (seconds: number) => run(withdrawal()(100, async (amount) => pass(seconds).then(() => send(200)(amount))))
  expect(await after(90)).toBe('reply')
  answered.mockReset().mockReturnValue(new Promise(() => {}))
  expect(await after(40)).toBe('reply')
  expect(answered).toHaveBeenCalledOnce()
})

test('who does many in a row is asked about what shares a name, also days after it got no answer', async () => {
  const made: { id: string }[] = []
  const order = useSettling('order', { word: '导入', keeps: (names: string[]) => names, names: (names) => names, find: async () => [...made] })
  const request = async (names: string[]) => names.join()
  answered.mockResolvedValue(false)
  void told(order(['陈', '王'], () => new Promise(() => {})))
  await vi.advanceTimersByTimeAsync(0)
  made.push({ id: '陈' }, { id: '王' })
  vi.setSystemTime(Date.now() + 48 * 3_600_000)
  expect(await run(order(['李', '王'], request).catch((error: Failure) => error.data))).toEqual(['陈', '王'])
  expect(answered).toHaveBeenLastCalledWith('06-18 09:00 已经导入成功，再导入一次吗？\n王')
  expect(await run(order(['李'], request))).toBe('李')
})

test.each<[string, time: string | undefined, isKnown: boolean, words: string | undefined]>([
  ['a new row', undefined, true, undefined],
  ['a row with a time that lacks its year', '06-18 09:00', true, undefined],
  ['a row dated since, where nobody knows what was there before,', '2025-06-18 09:01', false, undefined],
  ['without a date it', undefined, false, ''],
])('after a lost answer, %s tells as much as is certain', async (_name, time, isKnown, words) => {
  answered.mockResolvedValue(false)
  let isDown = !isKnown
  const save = useSettling('record', {
    word: '保存',
    async find() {
      if (isDown) throw new Failure({ noReply: true })
      return server.map(({ amount }) => ({ id: amount, time }))
    },
  })
  expect(await run(told(save(2, async (amount: number) => {
    isDown = false
    return send(500, 0)(amount)
  })))).toBe(words)
})
