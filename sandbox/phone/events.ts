import type { Bridge, BridgeEvents } from '../../src/core/phone/bridge'

const handlers = new Map<keyof BridgeEvents, (value: never) => void>()
const early: { event: keyof BridgeEvents; value: unknown }[] = []

export const on: Bridge['on'] = (event, handler) => {
  handlers.set(event, handler)
  const missed = early.filter((one) => one.event === event)
  early.splice(0, early.length, ...early.filter((one) => one.event !== event))
  for (const { value } of missed) handler(value as never)
}

/** Tells the app; what it doesn't listen to yet waits. */
export function send<E extends keyof BridgeEvents>(event: E, value: BridgeEvents[E]) {
  const handler = handlers.get(event)
  if (handler) handler(value as never)
  else early.push({ event, value })
}
