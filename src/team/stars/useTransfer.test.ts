import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Failure } from '@/core/servers/http'
import { endSession, saveUser, type User } from '@/core/servers/session'
import { $tool } from '@/core/screens/tool'
import * as api from './api'
import { useTransfer } from './useTransfer'

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2025, 5, 18, 9) })
  saveUser({ peopleId: 1 } as User)
  vi.spyOn($tool, 'showConfirm').mockResolvedValue(false)
})
afterEach(() => {
  vi.useRealTimers()
  endSession()
})

test('points that reach somebody late aren\'t taken for those that the next one never got', async () => {
  const given: api.StarChange[] = []
  vi.spyOn(api, 'listStarChanges').mockImplementation(async ({ number }) => ({ rows: number > 1 ? [] : [...given] }) as never)
  vi.spyOn(api, 'giveStars').mockRejectedValue(new Failure({ noReply: true }))
  const give = (transferTo: number) => {
    const ended = useTransfer(() => {})({ transferNum: 100, transferTo, remarks: '' }, '123456').then(() => 'given', (error: Failure) => error.message)
    return vi.advanceTimersByTimeAsync(20_000).then(() => ended)
  }
  expect(await give(2)).toBe('')
  setTimeout(() => given.push({ changeNum: -100, createDate: '2025-06-18 09:00:25', flowContent: '' } as api.StarChange), 5000)
  expect(await give(3)).toBe('')
})
