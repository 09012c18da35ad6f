import { expect, test } from 'vitest'
import { createWorld } from '..'
import { codes } from '../codes'
import { mainDistributor, people, root } from '.'

test('everybody hangs in one tree and can be told apart', () => {
  const { all, find, upwards, below } = people(createWorld())
  for (const one of all()) expect(upwards(one.peopleId).at(-1)?.peopleId, one.nickName).toBe(root)
  for (const key of ['phone', 'openId', 'nickName'] as const) {
    const values = all().map((one) => one[key]).filter(Boolean)
    expect(new Set(values).size, key).toBe(values.length)
  }
  for (const one of all()) if (one.applyTime) expect(find(one.referrerId ?? undefined)?.applyTime ?? '', one.nickName).not.toSatisfy((came: string) => came > one.applyTime)
  expect(below(mainDistributor).filter((one) => one.level === 3)).toHaveLength(47)
})

test('a code opens one door once', () => {
  const { send, use } = codes(createWorld())
  send('login', '13810000002')
  expect(() => use('pay', '13810000002', '123456')).toThrow('验证码已失效')
  expect(() => use('login', '13810000003', '123456')).toThrow('验证码已失效')
  expect(() => use('login', '13810000002', '654321')).toThrow('验证码不正确')
  use('login', '138 1000 0002', '123456')
  expect(() => use('login', '13810000002', '123456')).toThrow('验证码已失效')
})
