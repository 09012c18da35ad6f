import { expect, test } from 'vitest'
import type { User } from '@/core/servers/session'
import { pendingSteps } from './pendingSteps'

const member = { peopleId: 7, nickName: '', headImageUrl: '', phone: '', level: null, parentId: 10000002 } as const
const applying = { toApply: true, parentIdApply: 10000002 }

test.each<[about: string, record: Partial<User>, home: string, tab: string, centre: string]>([
  ['nothing due', {}, '', '', ''],
  ['entry to be paid', { ...applying, toPayApply: true, presetEntryType: 1, toBind: true }, 'enjoyApplysubmit', 'bindPhone', 'bindPhone'],
  ['ordinary entry', { ...applying, presetEntryType: 1 }, 'applySubmit', '', ''],
  ['entry of a disabled person', { ...applying, presetEntryType: 5 }, 'applySubmitByhandicapped', '', ''],
  ['year card', { ...applying, presetEntryType: 8, applyStatus: 2 }, 'applyByYearcard', 'applyByYearcard', 'applyByYearcard'],
  ['year card, status 0', { ...applying, presetEntryType: 8, applyStatus: 0 }, 'applyByYearcard', 'applyByYearcard', 'applyByYearcard'],
  ['year card under review', { ...applying, presetEntryType: 8, applyStatus: 5 }, '', '', ''],
  ['year card of a shopkeeper', { ...applying, presetEntryType: 8, level: 3 }, '', 'applyByYearcard', 'applyByYearcard'],
  ['under the platform itself', { toApply: true, parentIdApply: 10000000, toBind: true }, 'totalApplysubmit bindPhone', 'bindPhone', 'bindPhone'],
  ['phone and statement', { toBind: true, toPromise: true }, 'bindPhone', 'bindPhone platformState', 'bindPhone platformState'],
  ['statement and agreement', { toPromise: true, toAgreement: true }, 'platformState', 'platformState', 'platformState'],
])('%s', (_about, record, ...expected) => {
  const opened = (['homePage', 'homeGoods', 'ucenter'] as const).map((screen) =>
    pendingSteps(screen, { ...member, ...record }).map((step) => step.opens).join(' '))
  expect(opened).toEqual(expected)
})
