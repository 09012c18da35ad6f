declare global {
  interface Window {
    /** the moment at which the sandbox's day begins, set beside the settings */
    sandboxNow: number
  }
}

let ahead = 0

/** The phone lies untouched for so many hours; the servers' clock has a switch of its own. */
export const pass = (hours: number) => void (ahead += hours * 3_600_000)

/** how far its clock is ahead of the world's */
export const china = 8 * 3_600_000
const parts = ['FullYear', 'Month', 'Date', 'Day', 'Hours', 'Minutes', 'Seconds', 'Milliseconds'] as const

/** The phone lies in China, wherever its visitor's clock is: a date's parts are those of that place. */
function live(Real: DateConstructor) {
  const there = (date: Date) => new Real(date.getTime() + china)
  const own = Real.prototype as unknown as Record<string, (this: Date, ...given: number[]) => number>
  for (const part of parts) {
    own[`get${part}`] = function () {
      return (there(this) as unknown as Record<string, () => number>)[`getUTC${part}`]!()
    }
    if (part === 'Day') continue
    own[`set${part}`] = function (...given) {
      const moved = there(this)
      ;(moved as unknown as Record<string, (...given: number[]) => number>)[`setUTC${part}`]!(...given)
      return this.setTime(moved.getTime() - china)
    }
  }
  own.getTimezoneOffset = () => -480
}

/** The phone's clock shows the sandbox's day. */
export function setClock() {
  const Real = Date
  const isAbroad = new Real().getTimezoneOffset() !== -480
  if (isAbroad) live(Real)
  /** a day that was put together from its parts */
  const made = ([year = 0, month = 0, ...rest]: number[]) => [Real.UTC(year, month, ...rest) - china]
  ahead = window.sandboxNow - Real.now()
  const now = () => Real.now() + ahead
  window.Date = new Proxy(Real, {
    construct: (_target, given: unknown[], self: typeof Date) =>
      Reflect.construct(Real, !given.length ? [now()] : isAbroad && given.length > 1 ? made(given as number[]) : given, self === window.Date ? Real : self) as Date,
    apply: () => new Real(now()).toString(),
    get: (target, key) => (key === 'now' ? now : Reflect.get(target, key)),
  })
}
