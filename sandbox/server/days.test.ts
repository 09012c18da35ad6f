/*
 * Checks, through requests to a sandbox, what moving its clock does to orders, sign-ins and past
 * figures. Going forward keeps the same world, while going back to an earlier day builds a new
 * one. Each test makes its own sandbox, so clock changes don't leak between them.
 */
import { expect, test } from 'vitest'
import { createSandbox } from '.'

test('an earlier day begins the world anew, and whoever is signed in stays so', async () => {
  const sandbox = createSandbox()
  const { token } = sandbox.signIn(10000002)
  // This member is added while the sandbox runs, so a world begun anew doesn't contain them and
  // their token must lead to nobody.
  const newcomer = sandbox.signIn(sandbox.stores.people.newcomer('13855555555').peopleId).token
  const call = async (path: string, as: string, body?: object) => {
    const reply = await sandbox.app.request(`http://sandbox/servers/${path}`, {
      method: body ? 'POST' : 'GET', headers: { Authorization: as, 'Content-Type': 'application/json' }, body: body && JSON.stringify(body),
    })
    return ((await reply.json()) as { data: unknown }).data
  }
  // Reads the stores afresh on each call, so it counts in whichever world is current.
  const open = () => sandbox.stores.orders.all().filter((one) => !one.lapsed && !one.payment).length
  const atFirst = open()

  // a calendar that was cleared leaves the day alone
  await call('sandbox/now', token, { now: ' 09:41:00' })
  expect(open()).toBe(atFirst)

  await call('sandbox/now', token, { now: '2025-06-21 09:41:00' })
  expect(open()).toBeLessThan(atFirst)
  // a field may report a day twice, and a second later it has begun
  const world = sandbox.world
  // The wait lets the sandbox clock pass the reported time. Repeating that time must not count as
  // going back, which the identity check on the world proves.
  await new Promise((resolve) => setTimeout(resolve, 1000))
  await call('sandbox/now', token, { now: '2025-06-21 09:41:00' })
  expect(sandbox.world).toBe(world)
  await call('sandbox/now', token, { now: '2025-06-18 09:41:00' })
  expect(open()).toBe(atFirst)
  expect(await call('sandbox/who', token)).toMatchObject({ id: 10000002 })
  // nobody knows them yet
  expect(await call('sandbox/who', newcomer)).toBeNull()
})

test('a past day keeps its number of shopkeepers after one of them has risen', async () => {
  const sandbox = createSandbox()
  const { token } = sandbox.signIn(10000002)
  const headers = { Authorization: token, 'Content-Type': 'application/json' }
  const countTo = async (day: string) => {
    const reply = await sandbox.app.request(`http://sandbox/servers/main/api/bi/people/time?item=3&period=1&dateFrom=2025-06-10&dateTo=${day}`, { headers })
    return ((await reply.json()) as { data: { yValue: number }[] }).data.map(({ yValue }) => yValue)
  }
  const before = await countTo('2025-06-18')
  await sandbox.app.request('http://sandbox/servers/sandbox/now', { method: 'POST', headers, body: JSON.stringify({ now: '2025-06-19 10:00:00' }) })
  // One more day must add one value, lower by one, and leave the earlier values untouched.
  expect(await countTo('2025-06-19')).toEqual([...before, before.at(-1)! - 1])
})
