import { effectScope } from 'vue'
import { expect, test } from 'vitest'
import { endSession, saveUser, type User } from '../servers/session'
import { lastShown } from './lastShown'

/** A screen that is opened, and left at once. */
const open = (found?: string[]) => effectScope().run(() => {
  const shown = lastShown<string[]>('banners')
  const first = shown.value
  if (found) shown.value = found
  return first
})
const signIn = (peopleId: number) => {
  endSession()
  saveUser({ peopleId } as User)
}

test('everybody finds what they themselves saw last, also where it came before the phone knew them', () => {
  signIn(1)
  expect(open(['桃', '梨'])).toBeUndefined()
  signIn(2)
  expect(open()).toBeUndefined()

  endSession()
  open(['桃'])
  saveUser({ peopleId: 1 } as User)
  expect(open()).toEqual(['桃'])
})
