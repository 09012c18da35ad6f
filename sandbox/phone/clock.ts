declare global {
  interface Window {
    /** the moment at which the sandbox's day begins, set beside the settings */
    sandboxNow: number
  }
}

/** The phone's clock shows the sandbox's day. */
export function setClock() {
  const Real = Date
  const ahead = window.sandboxNow - Real.now()
  const now = () => Real.now() + ahead
  window.Date = new Proxy(Real, {
    construct: (_target, given: unknown[], self: typeof Date) =>
      Reflect.construct(Real, given.length ? given : [now()], self === window.Date ? Real : self) as Date,
    apply: () => new Real(now()).toString(),
    get: (target, key) => (key === 'now' ? now : Reflect.get(target, key)),
  })
}
