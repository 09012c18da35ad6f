import { list } from './record'

/** What a form shows, and the record behind it as the server sent it. */
const origins = new WeakMap<object, object>()

/** Makes of a record what a form shows, and remembers how it came: `const toTemplate = forForm(record<Template>(…))`. */
export const forForm = <S extends object, T extends object>(convert: (came: S) => T) => (came: S): T => {
  const shown = convert(came)
  origins.set(shown, came)
  return shown
}

/** What a form works on, so that `shown` stays as it was read. */
export const copyOf = <T extends object>(shown: T) => JSON.parse(JSON.stringify(shown)) as T

type Fields = Record<string, unknown>
const same = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)
const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null && !Array.isArray(value)

function restore(now: unknown, shown: unknown, came: unknown): unknown {
  if (same(now, shown)) return came
  if (Array.isArray(now) && Array.isArray(shown)) {
    const rows = list(came as unknown[])
    return now.map((row, i) => {
      const unchanged = shown.findIndex((one) => same(one, row))
      const at = unchanged < 0 ? i : unchanged
      return restore(row, shown[at], rows[at])
    })
  }
  return isRecord(now) && isRecord(shown) && isRecord(came) ? restoreFields(now, shown, came) : now
}
const restoreFields = (now: Fields, shown: Fields, came: Fields): Fields => Object.fromEntries(
  Object.entries(now).filter(([key, value]) => key in came || !same(value, shown[key])).map(([key, value]) => [key, restore(value, shown[key], came[key])]),
)

/**
 * The form's record as it is sent: whatever nobody has touched goes back as it came, null or a number, though the form holds it
 * as text. `shown` is what the form was opened with.
 */
export function asItCame<T extends object>(now: T, shown: object): T {
  const came = origins.get(shown)
  return came ? restoreFields(now as Fields, shown as Fields, came as Fields) as T : now
}
