import { nextTick, reactive, shallowReactive, toRaw, watch } from 'vue'
import { followChanges, type Change, type Kind } from '@/core/screens/changes'
import { listen } from '@/core/screens/events'
import { failureOf, type Failure } from '@/core/servers/http'
import { loaded } from '@/core/servers/requests'
import { useVisible } from '@/core/screens/screen'
import { $tool } from '@/core/screens/tool'
import { sameId, text, type Id } from '@/core/values/record'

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
  /**
   * What names a row: a field, or what a function makes of it (`goodsKey`); "id" unless given. Rows without a name are all shown;
   * one that has moved while somebody reads then stands there twice.
   */
  id?: (keyof RowOf<R> & string) | ((row: RowOf<R>) => Id)
  /** of which kind the rows are, and after it what else stands in them: changes are followed, see `core/screens/changes.ts` */
  of?: Kind | Kind[]
  /** Of several lists that take turns under tabs, and load anew each time, only the one whose turn it is follows changes. */
  isTurn?: () => boolean
  /** codes of failures about which nothing is said */
  silent?: string[]
  /** a load has ended, well or not; overtaken ones don't count */
  ended?: (end: { page: Page<RowOf<R>>; reply?: R; failure?: Failure }) => void
}

/** Whether a row that has just come says what another one says; that may have got more fields here. */
const saysSame = (row: unknown, other: unknown) =>
  Object.entries(row as object).every(([key, value]) => JSON.stringify(value) === JSON.stringify((other as Record<string, unknown>)[key]))

/** An old phone on a slow network shouldn't read hundreds of rows again because one has changed. */
const mostRenewed = 10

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
  /** rises whenever the number of its rows is to be heard, also where it is the same as before */
  told: number
  /** Starts again from the first page; the rows stay until it arrives. Resolves with the rows, or with nothing after a failure. */
  refresh(): Promise<T[] | undefined>
  /** The same for another search or filter: the old rows go at once. */
  restart(): Promise<T[] | undefined>
  /** Reads again what is shown, after a change: the member stays where they are, and nothing is said where it fails. */
  renew(): Promise<void>
  /** Loads the next page; after a failure the same one again. */
  more(): Promise<T[] | undefined>
  /** takes the row with this id off the list */
  remove(id: Id): void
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
  { query, size = 20, whole = false, id, of, isTurn = () => true, silent, ended }: Options<R, Q> = {},
): List<RowOf<R>, R> {
  type T = RowOf<R>
  let next: Page<T> = { number: 1, size }
  let asked: Q
  /** how far the rows that are shown reach, and what was asked for them */
  let reached: { next: Page<T>; asked: Q } | undefined
  let newest = 0
  /** rows that have left the list since a page arrived: on a server that counts pages, others have moved up to read ones */
  let gone = 0
  let latestPage: Page<T> | undefined
  /** the rows received last, and how often they have come again: some servers answer behind their last page with that one */
  let [written, repeats] = ['', 0]

  /** one that the server leaves out, or writes as null, names nothing */
  const idOf = (row: T): Id | undefined => {
    const found = typeof id === 'function' ? id(row) : (row as Record<string, Id | null | undefined>)[id ?? 'id']
    return text(found) === '' ? undefined : found!
  }
  const isNamed = (row: T, value: Id) => sameId(idOf(row), value)
  /** the rows that have come, by their names */
  let known = new Map<string, T[]>()
  const repeated = new WeakMap<object, string>()
  /** where each row came from, to be read again */
  const pageOf = new WeakMap<object, Page<T>>()
  const visible = useVisible()
  /** something has changed that is shown, and wasn't read since */
  let isDue = false

  const list = shallowReactive({
    rows: reactive([]) as T[],
    reply: undefined as R | undefined,
    loading: 0,
    loaded: false,
    complete: false,
    failure: undefined as Failure | undefined,
    silent: false,
    starts: 0,
    told: 0,

    refresh() {
      next = { number: 1, size }
      asked = { ...query?.() } as Q
      isDue = false
      list.starts++
      list.told++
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
    async renew() {
      isDue = true
      if (!list.loaded) return
      // a new start may have been answered before the change
      if (list.loading === 1) return void (await list.refresh())
      const wasReading = list.loading > 0
      const mine = ++newest
      list.loading = 0
      await readShown(mine)
      // a further page was on its way, for somebody who has come to the end
      if (wasReading && mine === newest) void list.more()
    },
    remove(value: Id) {
      const at = list.rows.findIndex((row) => isNamed(row, value))
      if (at < 0) return
      // another thing of its name may come up to its page
      for (const row of list.rows.splice(at, 1)) pageOf.delete(toRaw(row) as object)
      gone++
    },
    keyOf: (row: T, index: number) => repeated.get(toRaw(row) as object) ?? idOf(row) ?? index,
  })

  async function readShown(mine: number) {
    const last = Math.min(next.number - 1, mostRenewed)
    const pages: { page: Page<T>; reply: R }[] = []
    for (let page: Page<T> = { number: 1, size }; page.number <= last; page = after(page, rowsOf(pages.at(-1)!.reply))) {
      const reply = await load(page, asked).catch((error: unknown) => void failureOf(error))
      if (mine !== newest || reply === undefined) return
      pages.push({ page, reply })
      if (rowsOf(reply).length < size) break
    }
    isDue = false
    for (const one of pages) {
      take(one.page, one.reply)
      ended?.(one)
    }
  }

  async function run() {
    const mine = ++newest
    let page = next
    list.loading = page.number
    list.failure = undefined
    try {
      for (;;) {
        const count = list.rows.length
        const earlier = readAgain(page)
        const [reply, ...read] = await loaded(() => Promise.all([page, ...earlier].map((one) => load(one, asked))))
        if (mine !== newest) return
        earlier.forEach((one, i) => add(one, rowsOf(read[i]!)))
        take(page, reply!)
        ended?.({ page, reply: reply! })
        // a page of rows that have moved down since brings nothing new
        if (page.number === 1 || list.complete || list.rows.length > count) break
        page = next
        list.loading = page.number
      }
      // whoever reads on comes first: what has changed meanwhile is read after their page
      if (isDue && visible.value) void list.renew()
      return list.rows
    } catch (error) {
      if (mine !== newest) return
      list.loading = 0
      const failure = failureOf(error)
      list.failure = failure
      list.silent = Boolean(silent?.includes(failure.code))
      // where no rows stand, the message stands in their place; under the last of them "重试" says it
      if (list.rows.length && page.number === 1 && !list.silent) {
        $tool.showMessage(failure.message)
        goOnWithRows()
      }
      ended?.({ page, failure })
    }
  }

  /** A new start has failed: whoever reads on gets the page that follows what is shown, not the first one in its place. */
  function goOnWithRows() {
    if (!reached || JSON.stringify(reached.asked) !== JSON.stringify(asked)) return
    next = reached.next
    list.failure = undefined
    isDue = true
  }

  /** the pages into which rows have moved up */
  function readAgain(page: Page<T>): Page<T>[] {
    if (!gone || page.number === 1) return []
    const first = Math.max(1, page.number - Math.ceil(gone / size))
    return Array.from({ length: page.number - first }, (_, i) => ({ ...latestPage!, number: first + i, again: true }))
  }
  const rowsOf = (reply: R) => ((reply && 'rows' in reply ? reply.rows : reply) ?? []) as T[]
  const after = (page: Page<T>, rows: T[]): Page<T> => ({ number: page.number + 1, size, last: rows.at(-1) ?? page.last })

  /**
   * Whether a row has come before: rows move while somebody reads them. Its name alone doesn't tell, as servers give one to
   * several things; it is the same where it says the same, or where its page is read again and has lost what had its name.
   */
  function isKnown(row: T, page: Page<T>, rows: T[]) {
    const named = known.get(text(idOf(row))) ?? []
    return named.some((one) => saysSame(row, one) || (pageOf.get(one as object)?.number === page.number && !rows.some((other) => saysSame(other, one))))
  }

  /** Adds a page's rows, but for those that another one has brought already. */
  function add(page: Page<T>, rows: T[]) {
    const fresh = rows.filter((row) => !isKnown(row, page, rows))
    for (const row of fresh) {
      if (typeof row !== 'object') continue
      pageOf.set(row as object, page)
      const name = text(idOf(row))
      if (!name) continue
      const others = known.get(name) ?? []
      known.set(name, [...others, row])
      if (others.length) repeated.set(row as object, `${name}+${others.length}`)
    }
    list.rows.push(...fresh)
  }

  function take(page: Page<T>, reply: R) {
    const rows = rowsOf(reply)
    if (page.number === 1) {
      written = ''
      known = new Map()
      list.rows = reactive([]) as T[]
    }
    const isOld = isRepeated(rows)
    // word for word the page before, which only rows that are all alike may be by chance
    if (!repeats || rows.every((row) => saysSame(row, rows[0]))) add(page, rows)
    next = after(page, rows)
    reached = { next, asked }
    latestPage = page
    gone = 0
    list.reply = reply
    list.complete = whole || rows.length < size || isOld
    list.loaded = true
    list.loading = 0
  }

  /** Once may be chance: as many rows may have come in above. */
  function isRepeated(rows: T[]) {
    const now = JSON.stringify(rows)
    repeats = now === written ? repeats + 1 : 0
    written = now
    return repeats > 1
  }

  const [own] = [of].flat()
  async function follow({ kind, id: changed, now }: Change) {
    const isOwn = kind === own
    const row = changed === undefined || !isOwn ? undefined : list.rows.find((one) => isNamed(one, changed))
    if (now === null && isOwn) return void (row && list.remove(changed!))
    if (row && now) return void Object.assign(row as object, now)
    const page = row && pageOf.get(toRaw(row) as object)
    const reply = page && (await load(page, asked).catch(() => undefined))
    const fresh = reply && rowsOf(reply).find((one) => isNamed(one, changed!))
    if (fresh) Object.assign(row as object, fresh)
    else if (visible.value) await list.renew()
    else isDue = true
  }
  followChanges(of, (change) => void (isTurn() && follow(change)))

  const goOn = () => {
    if (list.failure && (!list.failure.code || list.failure.code === '401')) void list.more()
    // "none" may not be true any more
    else if (isDue) void (list.rows.length ? list.renew() : list.restart())
  }
  listen('connected', () => void (visible.value && goOn()))
  // by then a screen that begins anew has done so
  watch(visible, (on) => void (on && nextTick(goOn)))
  return list
}
