import { shallowRef, watch } from 'vue'
import { awaited, wasLeft } from '../screens/answers'
import { Failure, tryAgain } from './http'
import { sendingWhile } from './sending'
import { loginNumber } from './session'
import { stored } from '../phone/stored'
import { $tool } from '../screens/tool'
import { text, type Id } from '../values/record'
import { isSince } from '../values/time'

/** Something on its way to the server, kept until it is known what became of it. */
interface Sending {
  id: number
  kind: string
  /** as much of it as `keeps` allows */
  what: unknown
  /** changes with each word that the member has filled in */
  trace: number
  /** how things stood before, where that could be read */
  before?: Before | undefined
  /** when, by the phone's clock */
  at: number
  /** before that moment, "not there" may still become "done" */
  sureFrom: number
  /** another app was at it, and hasn't said how it ended */
  isUntold?: boolean
  /** the trade number under which that app takes the money */
  trade?: string
  /** it has succeeded: remembered for a moment, as whoever does the same again may only have missed it */
  doneAt?: number
}

interface Before {
  /** names of what the server had already that looks like it */
  rows: string[]
  standing: unknown
}

/** Changes with each word of what was filled in, which is too long, or too private, to be kept itself. */
export const traceOf = (filled: unknown) => [...(JSON.stringify(filled) ?? '')].reduce((sum, char) => (Math.imul(sum, 31) + char.codePointAt(0)!) | 0, 0)

const minute = 60_000
const day = 24 * 60 * minute
/** so long it may take until the server hears what another app has done */
export const hearing = 15 * minute
/** so soon nobody does the same again without being asked */
const again = 2 * minute

/** A gateway that gives up waiting says nothing about the server behind it, which may be at it for long. */
const patience = ({ status }: Failure) => ([502, 504].includes(status) ? minute : status ? 8000 : 5000)

/** Outlives the page and a login that ran out; only the same member finds it again. */
const kept = stored<Sending[]>('unsettled', 'member')
/** the same for this login, since a phone may have no room left */
let remembered: Sending[] = []
watch(loginNumber, () => (remembered = []), { flush: 'sync' })
/** refused with the login that has ended: nothing was done, but what was kept is out of reach until the member is back */
const refused = new Set<number>()

function unsettled(): Sending[] {
  const all = [...(kept.get() ?? []), ...remembered]
  const isKept = ({ id, at, doneAt }: Sending) => (doneAt ? doneAt > Date.now() - again : at > Date.now() - 3 * day) && !refused.has(id)
  return all.filter((one, i) => isKept(one) && i === all.findIndex(({ id }) => id === one.id))
}
function save(all: Sending[]) {
  remembered = all
  if (all.length) kept.set(all)
  else kept.remove()
}
const forget = ({ id }: Sending) => save(unsettled().filter((one) => one.id !== id))
function keep(sending: Sending) {
  forget(sending)
  save([...unsettled(), sending])
}
/** rises with whatever is done */
let deeds = 0
function end(sending: Sending, isDone: boolean) {
  if (!isDone) return forget(sending)
  deeds++
  keep({ ...sending, what: undefined, before: undefined, doneAt: Date.now() })
}

/** What is on its way from this page, whatever screen it comes from. With the page, its answers are gone; a server that was asked goes on for a while. */
const waiting = new Map<number, Promise<unknown>>()
addEventListener('pagehide', () => {
  if (waiting.size) save(unsettled().map((one) => (waiting.has(one.id) ? { ...one, sureFrom: Math.min(one.sureFrom, Date.now() + minute / 4) } : one)))
})

/** Another app said that it took the money. */
const isTold = ({ isUntold, trade }: Sending) => !isUntold && trade !== undefined
/** Only the member can tell, also where the server should long have heard of what was taken. */
const isForMember = (one: Sending) => one.isUntold || (isTold(one) && Date.now() >= one.sureFrom)

/** Only the member can see in the other app whether money was taken; true where it wasn't. Neither answer stands out: a habit would pay twice. */
const askWhetherPaid = () => $tool.showConfirm('上次付款还没有结果。请先看看微信或支付宝的账单：已经扣款的，请不要再付，稍后会自动更新。', {
  title: '上次付款扣款了吗？', confirm: '没扣款，继续', cancel: '已扣或不清楚', color: 'var(--ink)',
})

/** Another app or the messenger has let the member come back without a word. */
export const unheard = '还没有收到付款结果。再付时会先核对，不会重复付款'

const pause = (ms: number) => awaited(new Promise((resolve) => setTimeout(resolve, ms)))

/** A row of a server's list that may be what was sent. */
interface Found {
  /** names it; rows without a name of their own may be called by all that they say */
  id: Id
  /** as the server wrote it; rows without one are told by `id` alone */
  time?: string
  /** where the list says too little: looks closer, at new rows only */
  isIt?: () => Promise<boolean>
}

interface Matter<Sent, Kept, Standing> {
  /** what the member does, in a word: 付款, 提现, 提交 */
  word: string
  /** what lies on the phone until it is known how this ended, for the look-ups below: no codes, no identity or account numbers */
  keeps?: (sent: Sent) => Kept
  /** For what becomes a row of a list: all rows that look like it, `at` a moment of the phone's clock. One that wasn't there before tells that it was done. */
  find?: (kept: Kept, at: number) => Promise<Found[]>
  /** For a step that a thing takes once: whether it was taken; rejects when there is no telling. Beside `find`, it decides with the names of the rows that were there before. */
  isDone?: (kept: Kept, at: number, before: string[]) => Promise<boolean>
  /** Beside `find`, for money: how the account stands from which it goes, read before. */
  standing?: () => Promise<Standing>
  /** The account has less in it than before: without a row, too, the end stays unknown. */
  isDoubtful?: (kept: Kept, before: Standing) => Promise<boolean>
  /** Another app, which never answered, has taken no money, as the member or the server says: none is to be taken later. */
  giveUp?: (trade: string) => Promise<unknown>
  /** whether something sent earlier has to be settled first; without this, all of the kind */
  concerns?: (kept: Kept) => boolean
}

/** Whoever sends something else than what they say would hear later that this had arrived. */
type Blind<S, F> = F extends () => unknown ? (S extends null ? [] : [mistake: 'the request has to take what is sent']) : []

/**
 * For what must happen once: money, orders, applications. Where no answer comes, the server is asked what is true, and
 * nothing more is sent before it is known, not even after a restart.
 *
 *   const withdraw = useSettling('withdrawal', {
 *     word: '提现',
 *     keeps: (amount: string) => amount,
 *     find: async (amount, at) => (await withdrawalsSince(at)).filter((one) => one.amount === amount).map(({ id, applyTime: time }) => ({ id, time })),
 *   })
 *   const submit = once(async () => {
 *     withdraw.lookAhead(amount.value)
 *     if (!(await $tool.showConfirm('确认提现吗？'))) return
 *     await withdraw(amount.value, (yuan) => sendWithdrawal(yuan, code.value))
 *     await router.replace({ name: 'withdrawn' })
 *   })
 *   // <VanButton :loading="submit.busy" @click="submit()">
 *
 * Resolves to the reply, or to nothing where it turned out to be done without one. Rejects with what may be shown.
 *
 * All that the member has filled in comes first, and reaches the request from there; `null` where there is nothing to fill in.
 * Tried again with other words, it is something else. What differs between two tries of the same thing is no part of it: codes,
 * passwords, numbers that the server gives anew, the way something is paid.
 *
 * Whoever does the same again while the first is on its way waits for it, from whatever screen. What becomes a row can be done
 * twice: within two minutes of its success they are asked about it.
 */
export function useSettling<Sent = unknown, Kept = true, Standing = undefined>(kind: string, matter: Matter<Sent, Kept, Standing>) {
  const { word, keeps, isDone, find, standing, isDoubtful, giveUp, concerns = () => true } = matter
  const running = shallowRef(0)
  const keptOf = (sent: Sent) => (keeps ? keeps(sent) : true) as Kept
  const open = () => unsettled().filter((one) => one.kind === kind && !one.doneAt && concerns(one.what as Kept))

  /** null: nobody can tell, as it isn't known what was there before */
  async function isThere({ what, at, before }: Sending): Promise<boolean | null> {
    const rows = [...(before?.rows ?? [])]
    if (isDone) return isDone(what as Kept, at, rows)
    const newer = (await find!(what as Kept, at)).filter(({ id, time }) => {
      const i = rows.indexOf(text(id))
      if (i >= 0) rows.splice(i, 1)
      return i < 0 && (!time || isSince(time, at))
    })
    const alike = await Promise.all(newer.map(async (one) => ((await one.isIt?.()) ?? true) && one))
    if (before) return alike.some(Boolean)
    return alike.some((one) => one && one.time) || null
  }

  /** Asks for a quarter of a minute, or until the member knows as much; nothing where that wasn't enough. */
  async function look(looked: Sending): Promise<boolean | null | undefined> {
    const { id } = looked
    const start = Date.now()
    for (;; await pause(2000)) {
      const asked = Date.now()
      const sending = unsettled().find((one) => one.id === id)
      const there = await isThere(looked)
      if (there) return true
      const isDoubted = async () => Boolean(looked.before) && isDoubtful?.(looked.what as Kept, looked.before!.standing as Standing)
      // refused meanwhile, or long enough ago
      if (!sending || (!isTold(sending) && asked >= sending.sureFrom && !(await isDoubted()))) return there
      if (asked >= start + (sending.trade === undefined ? minute / 4 : 4000) || (isForMember(sending) && asked >= sending.at + minute)) return undefined
    }
  }

  /** Whether it was done. Rejects where that stays unknown. */
  async function findOut(sending: Sending): Promise<boolean> {
    const login = loginNumber.value
    const now = () => unsettled().find(({ id }) => id === sending.id)
    for (;;) {
      let done = await $tool.loading(`正在核对${word}结果`, look(sending)).catch((error) => {
        if (!(error instanceof Failure)) throw error
        return undefined
      })
      if (login !== loginNumber.value) throw new Failure({})
      if (done === null) {
        forget(sending)
        throw new Failure({ message: `没有收到答复，还不知道${word}有没有成功。请先核对，再决定是否重试` })
      }
      const left = now()
      const isAsked = left && isForMember(left)
      if (done === undefined && isAsked) {
        const isFree = await askWhetherPaid()
        // the other app may have answered while the question was open
        if (!isFree) throw new Failure({ message: now()?.isUntold === left.isUntold ? '请先不要再付，付款结果稍后会自动更新' : '' })
        done = await isThere(sending).catch(() => undefined)
        // it has just said that it took the money, which counts more than what the member saw before
        if (!done && left.isUntold && now()?.isUntold === false) continue
      }
      if (done !== undefined || isAsked) {
        end(sending, Boolean(done))
        // a server may refuse a second payment while it knows of the first
        if (!done && isAsked && sending.trade) await Promise.race([giveUp?.(sending.trade), pause(3000)])
        return Boolean(done)
      }
      const text = left && isTold(left)
        ? `已经付过款了，平台还没有收到结果。请不要再付，稍后会自动更新。`
        : `没有收到答复，还不知道${word}有没有成功。再试会先核对，不会重复。`
      if (!(await $tool.showConfirm(text, { title: '请稍候', confirm: '再次核对', cancel: '稍后再说' }))) throw new Failure({})
    }
  }

  /** What was sent earlier, if it turns out to be done; what is still on its way is waited for. */
  async function findEarlier(): Promise<Sending | undefined> {
    const login = loginNumber.value
    for (const sending of open()) {
      // apart from what follows the answer on the screen that has sent it
      await awaited(Promise.resolve(waiting.get(sending.id)).then(() => pause(0)))
      // what waited isn't sent in the name of the next member
      if (login !== loginNumber.value) throw new Failure({})
      const now = unsettled().find(({ id }) => id === sending.id)
      // a row can be there twice, a step is taken once
      if (now?.doneAt ? !find : now && (await findOut(now))) return sending
    }
    return undefined
  }

  async function isDoneAlready(sent: Sent): Promise<boolean> {
    const earlier = await findEarlier()
    if (earlier?.trace === traceOf(sent)) return true
    if (earlier) throw new Failure({ message: `上次${word}已经成功，请核对后再${word}` })
    const same = find && unsettled().find((one) => one.kind === kind && one.doneAt && one.trace === traceOf(sent))
    if (!same) return false
    const done = `刚才已经${word}成功`
    if (wasLeft()) throw new Failure({ message: done })
    if (!(await $tool.showConfirm(`${done}，再${word}一次吗？`))) throw new Failure({})
    forget(same)
    return false
  }

  const read = (sent: Sent): Promise<Before | undefined> =>
    Promise.all([find?.(keptOf(sent), Date.now()), standing?.()])
      .then(([rows = [], standing]) => ({ rows: rows.map(({ id }) => text(id)), standing }), () => undefined)
  /** holds until something is done, which isn't among it */
  let ahead: { deeds: number; before: Promise<Before | undefined> } | undefined
  const lookAhead = (sent: Sent) => void (ahead = { deeds, before: read(sent) })
  /** What stood there before the sending; nobody is kept from it for long, or where that can't be read. */
  const readBefore = async (sent: Sent) =>
    find && Promise.race([ahead?.deeds === deeds ? ahead.before : read(sent), pause(5000).then(() => undefined)])

  async function send<S extends Sent, R>(sent: S, request: (sent: S) => Promise<R>): Promise<R | undefined> {
    // nothing can leave the phone: nobody has to wonder afterwards
    if (!navigator.onLine) throw new Failure({ message: tryAgain })
    const login = loginNumber.value
    let before: Before | undefined
    let known: number
    // the same may be sent from elsewhere while this reads
    do {
      if (await isDoneAlready(sent)) return undefined
      known = deeds
      before = await readBefore(sent)
    } while (login === loginNumber.value && (known !== deeds || open().length))
    if (login !== loginNumber.value) throw new Failure({ code: '401' })
    const at = Date.now()
    const sending = { id: Math.random(), kind, what: keptOf(sent), trace: traceOf(sent), before, at, sureFrom: at + minute }
    keep(sending)
    const work = request(sent)
    waiting.set(sending.id, work.catch(() => {}))
    try {
      const reply = await work
      end(sending, true)
      return reply
    } catch (error) {
      if (error instanceof Failure && error.code === '401') refused.add(sending.id)
      // the login has ended, and the answer with it: the member finds this again
      if (login !== loginNumber.value) throw error
      if (!(error instanceof Failure && error.noReply)) {
        forget(sending)
        throw error
      }
      keep({ ...sending, sureFrom: Date.now() + patience(error) })
    } finally {
      waiting.delete(sending.id)
    }
    if (await findOut(sending)) return undefined
    throw new Failure({ message: `刚才${word}没有成功，请再试一次` })
  }

  async function prepare<R>(sent: Sent, request: () => Promise<R>): Promise<R | undefined> {
    if (await isDoneAlready(sent)) return undefined
    return request().catch((error) => {
      throw error instanceof Failure && error.noReply ? new Failure({ message: `网络不稳定，还没有${word}，请再试一次` }) : error
    })
  }

  /** Looks whether the server has heard by now, more and more rarely. */
  async function hear(sending: Sending, heard: () => void) {
    for (const seconds of [1, 3, 10, 30, 60]) {
      await pause(seconds * 1000)
      if (!open().some(({ id }) => id === sending.id)) return
      if (!(await isThere(sending).catch(() => false))) continue
      forget(sending)
      return heard()
    }
  }

  async function elsewhere(sent: Sent, trade: string, work: Promise<boolean>, end: 'told' | 'untold', heard = () => {}): Promise<boolean> {
    const at = Date.now()
    const sending = { id: Math.random(), kind, what: keptOf(sent), trace: traceOf(sent), at, sureFrom: at + hearing, isUntold: true, trade }
    keep(sending)
    const mayBeDone = await work
    if (mayBeDone) {
      keep({ ...sending, sureFrom: Date.now() + hearing, isUntold: end === 'untold' })
      void hear(sending, heard)
    } else forget(sending)
    return mayBeDone
  }

  async function counted<R>(work: Promise<R>): Promise<R> {
    running.value++
    return sendingWhile(work).finally(() => running.value--)
  }

  const settle = <S extends Sent, F extends (sent: S) => Promise<unknown>>(sent: S, request: F, ..._mistake: Blind<S, F>) =>
    counted(send(sent, request)) as Promise<Awaited<ReturnType<F>> | undefined>
  return Object.assign(settle, {
    /** Where it has `find`: reads what stands there already, while the member answers a question or types a code. Else the tap waits for that. */
    lookAhead,
    /**
     * For a step that only makes it ready, such as getting a code or a cashier's fields: lost, it can be asked for again.
     * Resolves to nothing where an earlier attempt turned out to have done it all.
     */
    prepare: <R>(sent: Sent, request: () => Promise<R>) => counted(prepare(sent, request)),
    /**
     * For money that another app takes under a trade number: it tells the member first, and the server a little later. `work`
     * says whether it was taken ("told"), or only whether the app has opened ("untold"). Nothing is sent again meanwhile unless
     * the server has it; where nobody has said how it ended, as after a page that was loaded anew, the member is asked. `heard`
     * runs once the server knows.
     */
    elsewhere,
    findEarlier: async () => (await counted(findEarlier()))?.what as Kept | undefined,
    /** it isn't known yet what became of something */
    isOpen: () => open().length > 0,
    /** what that is, as far as it was kept; `since` a moment of the phone's clock */
    unanswered: (since = 0) => open().filter(({ at }) => at > since).map(({ what }) => what as Kept),
    /** another app was at it, and neither it nor the server says how it ended */
    async isUntold() {
      const untold = open().filter((one) => one.isUntold)
      const heard = await Promise.all(untold.map((one) => isThere(one).catch(() => false)))
      return heard.includes(false)
    },
    /** something is being sent or looked up: nothing else may be started meanwhile */
    isBusy: () => running.value > 0,
  })
}

export type Settle<Sent, Kept = Sent> = ReturnType<typeof useSettling<Sent, Kept>>
