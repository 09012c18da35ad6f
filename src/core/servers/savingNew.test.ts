import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Failure } from './http'
import { endSession, saveUser, type User } from './session'
import { $tool } from '../screens/tool'
import { useSavingNew } from './savingNew'

let server: { id: number; name: string; price: number }[] = []
const peach = { name: '蜜桃', price: 50 }
/** The answer gets lost; the record arrives so many seconds later. */
const lostFor = (seconds: number) => async ({ name, price }: typeof peach): Promise<string> => {
  setTimeout(() => server.push({ id: server.length + 1, name, price }), seconds * 1000)
  throw new Failure({ noReply: true, status: 504 })
}
const send = async ({ name, price }: typeof peach) => {
  server.push({ id: server.length + 1, name, price })
  return '已保存'
}
async function told(work: Promise<string>) {
  const words = work.catch((error: Failure) => error.message)
  await vi.advanceTimersByTimeAsync(20_000)
  return words
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2025, 5, 18, 9) })
  saveUser({ peopleId: 1 } as User)
  // a copy bears the name of its original
  server = [{ id: 1, name: '蜜 桃', price: 50 }]
  vi.spyOn($tool, 'showConfirm').mockResolvedValue(false)
})
afterEach(() => {
  vi.useRealTimers()
  endSession()
})

test('after a lost answer, one of its name is only sent again when the member says so', async () => {
  const save = useSavingNew('goods', ({ name }: typeof peach) => name, async () => server)
  expect(await told(save(peach, lostFor(30)))).toBe('')
  await vi.advanceTimersByTimeAsync(30_000)
  expect(await told(save({ ...peach, price: 45 }, send))).toBe('')
  expect($tool.showConfirm).toHaveBeenLastCalledWith('09:00 已经保存成功，再保存一次吗？')
  expect(await told(save({ ...peach, name: '油桃' }, send))).toBe('已保存')
  expect(server.map((one) => one.name)).toEqual(['蜜 桃', '蜜桃', '油桃'])
})
