import { expect, test } from 'vitest'
import type { User } from '@/core/servers/session'
import { assessmentOf } from '@/account'
import { routes } from '@/routes'
import { tabs } from '@/tabs'
import { services, servicesFor } from './services'

const member: User = { peopleId: 7, nickName: '', headImageUrl: '', phone: '', level: 3, parentId: 10000002 }

test('each level finds its own services, and more with more rights', () => {
  const full = servicesFor(2, { permissionBusinessCollege: true }, true)
  expect(full.slice(-4)).toEqual(['消息中心', 'Velmo学院', '设置', '素材审核'])
  expect(servicesFor(3, { isPromoteApply: true }, false)).not.toContain('我的考核')
  expect(servicesFor(1, { permissionBusinessCollege: true }, false).at(-1)).toBe('设置')
  expect(servicesFor(null, {}, false)).toEqual(['设置'])
})

test('every service leads to a screen', () => {
  const names = [...routes, ...tabs.children!].map((route) => route.name)
  for (const screen of Object.values(services).filter(Boolean)) expect(names).toContain(screen)
})

test.each<[expected: string, record: Partial<User>, isPromotePayApply?: boolean]>([
  ['teamUpgrade', { level: 2 }],
  ['myUpgradeProgress', { applyTime: '2024-09-01 00:00:00' }],
  ['promotionAssessment', { applyTime: '2024-09-01 00:00:00', memberDeadline: '2025-09-01' }],
  ['myUpgradeProgress', { applyTime: '2024-08-31 23:59:59', memberDeadline: '2025-08-31' }],
  ['myUpgradeProgress', { applyTime: '2024-09-01 00:00:00', memberDeadline: '2025-09-01' }, true],
])('the assessment is %s for %o', (expected, record, isPromotePayApply) => {
  expect(assessmentOf({ ...member, ...record }, { isPromotePayApply })).toBe(expected)
})
