import { expect, test } from 'vitest'
import { emit } from '../screens/events'
import { Failure } from './http'
import { latest, useRecord } from './requests'

/** A server whose answers the test gives, call by call. */
function server() {
  const calls: { answer: (name: string) => void; fail: () => void }[] = []
  const get = () => new Promise<string>((resolve, reject) => calls.push({ answer: resolve, fail: () => reject(new Failure({ noReply: true })) }))
  return { calls, get }
}
const settled = () => new Promise((resolve) => setTimeout(resolve))

test('what waits while the phone changes networks is asked for anew; the failure of the old call says nothing', async () => {
  const { calls, get } = server()
  const load = latest(get)
  const found = load()
  emit('connected')
  calls[0]!.fail()
  await settled()
  expect(load.busy).toBe(true)
  calls[1]!.answer('桃')
  expect(await found).toBe('桃')
  emit('connected')
  expect(calls).toHaveLength(2)
})

test('a record that could not be had is loaded again with another network, and one that was is left alone', async () => {
  const { calls, get } = server()
  const { record, failure } = useRecord(get)
  calls[0]!.fail()
  await settled()
  expect(failure.value).toBeDefined()
  emit('connected')
  calls[1]!.answer('桃')
  await settled()
  expect([record.value, failure.value]).toEqual(['桃', undefined])
  emit('connected')
  expect(calls).toHaveLength(2)
})
