// What `api.ts` makes of a server's values: a field may be missing or null, and a number may come as text. Each thing
// becomes one thing here, at the border, so that no screen has to wonder.

/** A text; missing reads as "". */
export const text = (value: unknown): string => (value === null || value === undefined ? '' : String(value))

/** A number, also from text. What is missing or no number stays unknown, or becomes what is given for it. */
export function number<T>(value: unknown, otherwise: T): number | T
export function number(value: unknown): number | undefined
export function number(value: unknown, otherwise?: unknown) {
  const is = typeof value === 'number' || typeof value === 'boolean' ? Number(value) : typeof value === 'string' && value.trim() ? Number(value) : NaN
  return Number.isFinite(is) ? is : otherwise
}

/** A number that is 0 where it is missing, as in counts and sums. */
export const count = (value: unknown): number => number(value, 0)

/** An amount of money as the server wrote it, "12.50" and not 12.5, for what is only shown. What is missing stays unknown. */
export const amount = (value: unknown) => (number(value) === undefined ? undefined : text(value))

/** The same for sums: what is missing is "0". */
export const total = (value: unknown) => amount(value) ?? '0'

/** Yes or no, whether it comes as true, 1, "1" or "true". */
export const flag = (value: unknown): boolean => value === true || ['1', 'true'].includes(text(value))

/** A right: "no" is 0 or false, "yes" any other number. What is missing is none. */
export const right = (value: unknown): boolean => flag(value) || count(value) !== 0

/** A list, each row made uniform; missing reads as empty, and so do missing rows. */
export function list<T>(value: readonly (T | null | undefined)[] | null | undefined): T[]
export function list<T, R>(value: readonly (T | null | undefined)[] | null | undefined, toRow: (row: T) => R): R[]
export function list<T>(value: readonly (T | null | undefined)[] | null | undefined, toRow?: (row: T) => unknown) {
  const rows = (Array.isArray(value) ? value : []).filter((row) => row !== null && row !== undefined)
  return toRow ? rows.map((row) => toRow(row)) : rows
}

/** Some lists come wrapped once more, as `data` of a record. */
export type Wrapped<T> = T[] | { data?: T[] | null } | null
export const unwrap = <T>(sent: Wrapped<T>) => (Array.isArray(sent) ? sent : sent?.data ?? null)

/**
 * Makes a record uniform: `const toStep = record({ time: text, pieces: count })`, whose type follows from that:
 * `type Step = ReturnType<typeof toStep>`. Where a type has to stand by itself, `record<Step>` wants each of its fields.
 * Whatever else the server sent stays beside them.
 */
export const record = <T extends object>(fields: { [K in keyof T]-?: (value: never) => T[K] }) => (sent: T): T => {
  const uniform = { ...sent }
  for (const key in fields) uniform[key] = fields[key](sent[key] as never)
  return uniform
}

/** A record as the server sends it, each field in whatever form: for what plays the server. */
export type Sent<T> = T extends readonly (infer Row)[] ? Sent<Row>[] | null
  : T extends object ? { [K in keyof T]: Sent<T[K]> }
    : string | number | boolean | null | undefined

/** A name given by a server. It stays as it came: a long one would lose digits as a number. */
export type Id = string | number

/** An id, which stays as it came; missing reads as "". */
export const id = (value: unknown): Id => (typeof value === 'number' ? value : text(value))

/**
 * Names a goods, for lists, `:key`s and `tellChange`: an id counts within its type only, so that a group of goods, or what comes in
 * several specs, may have the number of a peach.
 */
export const goodsKey = ({ id, goodsType }: { id?: Id | null; goodsType?: Id | null }) => text(id) && `${number(goodsType, 1)}/${text(id)}`

/** Whether two ids name the same thing, one of them perhaps from an address or a text field. Missing ones name nothing. */
export const sameId = (one: Id | null | undefined, other: Id | null | undefined) => text(one) !== '' && text(one) === text(other)
