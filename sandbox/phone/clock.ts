declare global {
  interface Window {
    /** the moment at which the sandbox's day begins, set beside the settings */
    sandboxNow: number
  }
}

let ahead = 0

/** The phone lies untouched for so many hours; the servers' clock has a switch of its own. */
export const pass = (hours: number) => void (ahead += hours * 3_600_000)

/** The phone's clock shows the sandbox's day. */
export function setClock() {
  const Real = Date
  ahead = window.sandboxNow - Real.now()
  const now = () => Real.now() + ahead
  window.Date = new Proxy(Real, {
    construct: (_target, given: unknown[], self: typeof Date) =>
      Reflect.construct(Real, given.length ? given : [now()], self === window.Date ? Real : self) as Date,
    apply: () => new Real(now()).toString(),
    get: (target, key) => (key === 'now' ? now : Reflect.get(target, key)),
  })
}
