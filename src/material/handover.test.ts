import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $plus } from '@/core/plus'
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
  { chosen: 0, saved: true, stays: false, kept: false },
  { chosen: 0, saved: false, stays: true, kept: true },
  { chosen: 1, saved: true, stays: false, kept: false },
  { chosen: -1, saved: true, stays: false, kept: false },
])('leaving the form, choice $chosen, save succeeds: $saved', async ({ chosen, saved, stays, kept }) => {
  answer = saved ? { code: 200, data: null } : { code: 500, msg: '标题过长' }
  vi.spyOn($plus, 'choose').mockResolvedValue(chosen)
  const draft = useMaterialDraft()
  draft.$patch({ draftQuery: { content: '水蜜桃' }, isCanDraft: true })

  expect(await draft.askToLeave()).toBe(stays)
  expect(draft.isCanDraft).toBe(kept)
  expect(draft.draftQuery).toEqual(kept ? { content: '水蜜桃' } : {})
  expect(fetch).toHaveBeenCalledTimes(chosen === 0 ? 1 : 0)
})
