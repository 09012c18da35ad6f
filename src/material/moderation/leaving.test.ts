import { expect, test, vi } from 'vitest'
import { $plus } from '@/core/phone/services'
import { askToKeep } from './leaving'

test.each([
  { way: 'arrow', chosen: 0, saved: true, stays: false, saves: 1 },
  { way: 'arrow', chosen: 0, saved: false, stays: true, saves: 1 },
  { way: 'arrow', chosen: 1, saved: true, stays: false, saves: 0 },
  // "取消", or a tap beside the question
  { way: 'arrow', chosen: -1, saved: true, stays: true, saves: 0 },
  // nobody is asked
  { way: 'key', chosen: 1, saved: true, stays: false, saves: 1 },
  { way: 'key', chosen: 1, saved: false, stays: true, saves: 1 },
] as const)('leaving the form by $way, choice $chosen, save succeeds: $saved', async ({ way, chosen, saved, stays, saves }) => {
  vi.spyOn($plus, 'choose').mockResolvedValue(chosen)
  const save = vi.fn(async () => saved)
  expect(await askToKeep(way, save)).toBe(stays)
  expect(save).toHaveBeenCalledTimes(saves)
})
