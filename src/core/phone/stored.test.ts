/*
 * Checks how long stored values last, by the second argument they are declared with: "login",
 * "phone", "member" or "draft". Each test begins with freshly loaded modules and then moves
 * through logins by saving, suspending and ending sessions.
 */
import { expect, test, vi } from 'vitest'

/** The app right after its start: nothing has declared a value yet. */
async function start() {
  // Fresh modules forget their variables, while what was written to the phone's storage stays, as
  // after a restart.
  vi.resetModules()
  return { ...(await import('./stored')), ...(await import('../servers/session')) }
}

test('what belongs to a login ends with it, also where the screen that kept it has not been opened since the start', async () => {
  let app = await start()
  app.storedText('searched', 'login').set('张秀兰')
  app.storedText('hintSeen', 'phone').set('1')

  app = await start()
  // The session ends before "searched" is declared again, so clearing can't rely on declarations.
  app.endSession()
  expect(app.storedText('searched', 'login').get()).toBeUndefined()
  expect(app.storedText('hintSeen', 'phone').get()).toBe('1')
})

test("a member's own value waits for them, and nobody else sees it", async () => {
  const { endSession, saveUser, stored } = await start()
  const signIn = (peopleId: number) => {
    endSession()
    saveUser({ peopleId } as Parameters<typeof saveUser>[0])
  }
  // One object serves all members, so each `get` has to go by who is signed in at that moment.
  const sent = stored<string[]>('sent', 'member')
  sent.set(['a visitor’s'])

  signIn(1)
  expect(sent.get()).toBeUndefined()
  sent.set(['order 5'])
  signIn(2)
  expect(sent.get()).toBeUndefined()
  signIn(1)
  expect(sent.get()).toEqual(['order 5'])
})

test('a draft outlives a login that ran out, and goes when its member signs out by hand or somebody else signs in', async () => {
  const { endSession, saveUser, stored, suspendSession } = await start()
  const draft = stored<string>('draft', 'draft')
  const be = (peopleId: number) => saveUser({ peopleId } as Parameters<typeof saveUser>[0])
  const write = (peopleId: number) => {
    be(peopleId)
    draft.set('half a letter')
  }
  write(1)
  suspendSession()
  be(1)
  expect(draft.get()).toBe('half a letter')
  endSession()
  be(1)
  expect(draft.get()).toBeUndefined()

  // Here member 2 comes between, and member 1 finds nothing on return.
  write(1)
  suspendSession()
  be(2)
  endSession()
  be(1)
  expect(draft.get()).toBeUndefined()
})
