import { reactive, shallowReactive, toRaw } from 'vue'
import { listen } from '@/core/screens/events'
import { Failure } from '@/core/servers/http'
import { loaded } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'

/** What one load asks for. */
export interface Page<T> {
  /** counts from 1 */
  number: number
  size: number
  /** the row received last, for servers that go on from a row; absent on the first page */
  last?: T
  /** it was read before; rows have left it since, and others moved up */
  again?: true
}

/** A page's rows, alone or with what else the reply tells (totals). Nothing counts as no rows. */
type Reply = unknown[] | { rows: unknown[] } | null
type RowOf<R> = R extends (infer T)[] ? T : R extends { rows: (infer T)[] } ? T : never

/** Written as a method, so that functions that want their own kind of `last` row fit as well. */
interface Calls<R, Q> {
  load(page: Page<unknown>, query: Q): Promise<R>
}

interface Options<R, Q> {
  /** filters and keywords: read for the first page, repeated by the later ones */
  query?: () => Q
  /** a page with fewer rows is the last */
  size?: number
  /** the list comes whole, in one page */
  whole?: boolean
  /** field that names a row, "id" unless given */
  id?: keyof RowOf<R> & string
  /** codes of failures about which nothing is said */
  silent?: string[]
  /** a load has ended, well or not; overtaken ones don't count */
  ended?: (end: { page: Page<RowOf<R>>; reply?: R; failure?: Failure }) => void
}

export interface List<T = unknown, R = unknown> {
  /** what is shown; rows may be changed, removed and emptied in place */
  rows: T[]
  /** the newest reply, for totals */
  readonly reply: R | undefined
  /** number of the page on its way, 0 for none */
  readonly loading: number
  /** a first page has arrived since the start */
  readonly loaded: boolean
  /** there is no further page */
  readonly complete: boolean
  /** why the newest load failed; `silent` where nothing is to be said about it */
  readonly failure: Failure | undefined
  readonly silent: boolean
  /** rises with each new start */
  readonly starts: number
  /** Starts again from the first page; the rows stay until it arrives. Resolves with the rows, or with nothing after a failure. */
  refresh(): Promise<T[] | undefined>
  /** The same for another search or filter: the old rows go at once. */
  restart(): Promise<T[] | undefined>
  /** Loads the next page; after a failure the same one again. */
  more(): Promise<T[] | undefined>
  /** takes the row with this id off the list */
  remove(id: unknown): void
  /** the row's id, told apart where the server gives one twice */
  keyOf(row: T, index: number): PropertyKey
}

/**
 * The rows of a paged list and how they are loaded; `<ListView :list>` shows them and asks for pages.
 *   const orders = useList(listOrders, { query: () => filter })
 * What the network kept from it is loaded again by itself when the phone finds another one.
 */
export function useList<R extends Reply, Q extends object | undefined = undefined>(
  load: Calls<R, Q>['load'],
  { query, size = 20, whole = false, id, silent, ended }: Options<R, Q> = {},
): List<RowOf<R>, R> {
  type T = RowOf<R>
  let next: Page<T> = { number: 1, size }
  let asked: Q
  let newest = 0
  /** rows that have left the list since a page arrived: on a server that counts pages, others have moved up to read ones */
  let gone = 0
  let latestPage: Page<T> | undefined

  const idOf = (row: unknown) => (row as Record<string, PropertyKey | undefined>)[id ?? 'id']
  let seen = new Map<unknown, number>()
  const repeated = new WeakMap<object, string>()

  const list = shallowReactive({
    rows: reactive([]) as T[],
    reply: undefined as R | undefined,
    loading: 0,
    loaded: false,
    complete: false,
    failure: undefined as Failure | undefined,
    silent: false,
    starts: 0,

    refresh() {
      next = { number: 1, size }
      asked = { ...query?.() } as Q
      list.starts++
      return run()
    },
    restart() {
      list.rows = reactive([]) as T[]
      list.loaded = false
      return list.refresh()
    },
    async more() {
      if (list.loading || (list.complete && !list.failure)) return
      return list.starts ? run() : list.refresh()
    },
    remove(value: unknown) {
      const at = list.rows.findIndex((row) => idOf(row) === value)
      if (at < 0) return
      list.rows.splice(at, 1)
      gone++
    },
    keyOf: (row: T, index: number) => repeated.get(toRaw(row) as object) ?? idOf(row) ?? index,
  })

  async function run() {
    const mine = ++newest
    const page = next
    list.loading = page.number
    list.failure = undefined
    try {
      const [reply, ...earlier] = await loaded(() => Promise.all([page, ...readAgain(page)].map((one) => load(one, asked))))
      if (mine !== newest) return
      for (const read of earlier) list.rows.push(...rowsOf(read!).filter((row) => !seen.has(idOf(row))))
      take(page, reply!)
      ended?.({ page, reply: reply! })
      return list.rows
    } catch (error) {
      if (mine !== newest) return
      list.loading = 0
      const failure = error instanceof Failure ? error : new Failure({})
      if (failure !== error) console.error(error)
      list.failure = failure
      list.silent = Boolean(silent?.includes(failure.code))
      // where no rows stand, the message stands in their place
      if (list.rows.length && !list.silent) $tool.showMessage(failure.message)
      ended?.({ page, failure })
    }
  }

  /** the pages into which rows have moved up */
  function readAgain(page: Page<T>): Page<T>[] {
    if (!gone || page.number === 1) return []
    const first = Math.max(1, page.number - Math.ceil(gone / size))
    return Array.from({ length: page.number - first }, (_, i) => ({ ...latestPage!, number: first + i, again: true }))
  }
  const rowsOf = (reply: R) => ((reply && 'rows' in reply ? reply.rows : reply) ?? []) as T[]

  function take(page: Page<T>, reply: R) {
    const rows = rowsOf(reply)
    if (page.number === 1) seen = new Map()
    for (const row of rows) {
      const times = seen.get(idOf(row)) ?? 0
      seen.set(idOf(row), times + 1)
      if (times && typeof row === 'object') repeated.set(row as object, `${String(idOf(row))}+${times}`)
    }
    if (page.number === 1) list.rows = reactive([...rows]) as T[]
    else list.rows.push(...rows)
    next = { number: page.number + 1, size, last: rows.at(-1) ?? page.last }
    latestPage = page
    gone = 0
    list.reply = reply
    list.complete = whole || rows.length < size
    list.loaded = true
    list.loading = 0
  }

  listen('connected', () => void (list.failure && !list.failure.code && list.more()))
  return list
}
