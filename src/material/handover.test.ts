import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $plus } from '@/core/phone/services'
import { useMaterialDraft } from './handover'

let answer: object
beforeEach(() => {
  setActivePinia(createPinia())
  vi.stubGlobal('fetch', vi.fn(async () => new Response(JSON.stringify(answer))))
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

test.each([
  { way: 'arrow', chosen: 0, saved: true, stays: false, kept: false },
  { way: 'arrow', chosen: 0, saved: false, stays: true, kept: true },
  { way: 'arrow', chosen: 1, saved: true, stays: false, kept: false },
  { way: 'arrow', chosen: -1, saved: true, stays: false, kept: false },
  // nobody is asked
  { way: 'key', chosen: 1, saved: true, stays: false, kept: false },
  { way: 'key', chosen: 1, saved: false, stays: true, kept: true },
] as const)('leaving the form by $way, choice $chosen, save succeeds: $saved', async ({ way, chosen, saved, stays, kept }) => {
  answer = saved ? { code: 200, data: null } : { code: 500, msg: '标题过长' }
  vi.spyOn($plus, 'choose').mockResolvedValue(chosen)
  const draft = useMaterialDraft()
  draft.$patch({ draftQuery: { content: '水蜜桃' }, isCanDraft: true })

  expect(await draft.askToLeave(way)).toBe(stays)
  expect(draft.isCanDraft).toBe(kept)
  expect(draft.draftQuery).toEqual(kept ? { content: '水蜜桃' } : {})
  expect(fetch).toHaveBeenCalledTimes(way === 'key' || chosen === 0 ? 1 : 0)
})
