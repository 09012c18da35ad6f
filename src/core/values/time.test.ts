import { expect, test } from 'vitest'
import { clampRange } from './time'

test.each([
  ['from', '2025-01-01', '2025-06-29', '2025-01-01', '2025-06-29'],
  ['from', '2025-01-01', '2025-06-30', '2025-01-01', '2025-06-29'],
  ['to', '2024-05-31', '2025-06-18', '2024-12-21', '2025-06-18'],
  ['from', '2025-12-01', '2025-01-01', '2025-12-01', '2026-05-29'],
  ['to', '', '2025-06-18', '', '2025-06-18'],
] as const)('with %s picked, %s to %s within 180 days is %s to %s', (picked, from, to, first, last) =>
  expect(clampRange(picked, from, to, 180)).toEqual({ from: first, to: last }))

test.each([
  ['from', '2024-01-01', '2024-12-31', '2024-01-01', '2024-12-31'],
  ['from', '2024-01-01', '2025-01-01', '2024-01-01', '2024-12-31'],
  ['to', '2024-01-01', '2023-12-31', '2022-12-31', '2023-12-31'],
] as const)('with %s picked, %s to %s in order within 366 days is %s to %s', (picked, from, to, first, last) =>
  expect(clampRange(picked, from, to, 366, true)).toEqual({ from: first, to: last }))
