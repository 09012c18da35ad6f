import { shallowRef, watch } from 'vue'
import { awaited } from '../screens/answers'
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
  what: unknown
  /** changes with each word that the member has filled in */
  trace: number
  /** what the server's list held already that looks like it */
  before?: string[]
  /** when, by the phone's clock */
  at: number
  /** before that moment, "not there" may still become "done" */
  sureFrom: number
  /** another app was at it, and hasn't said how it ended */
  isUntold?: boolean
  /** the trade number under which that app takes the money */
  trade?: string
}

/** Changes with each word of what was filled in, which is too long, or too private, to be kept itself. */
export const traceOf = (filled: unknown) => [...(JSON.stringify(filled) ?? '')].reduce((sum, char) => (Math.imul(sum, 31) + char.codePointAt(0)!) | 0, 0)

const minute = 60_000
const day = 24 * 60 * minute
/** so long it may take until the server hears what another app has done */
const hearing = 15 * minute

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
  return all.filter(({ id, at }, i) => at > Date.now() - 3 * day && !refused.has(id) && i === all.findIndex((one) => one.id === id))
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

/** With the page, the answers that it waits for are gone; a server that was asked goes on for a while. */
const waiting = new Set<number>()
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
}

interface Matter<Sent> {
  /** what the member does, in a word: 付款, 提现, 提交 */
  word: string
  /** asks the server whether this was done, `at` a moment of the phone's clock; rejects when there is no telling */
  isDone?: (sent: Sent, at: number) => Promise<boolean>
  /**
   * In place of `isDone`, for what becomes a row of a list: all rows that look like it. They are asked for before the sending,
   * too, and what was there by then doesn't count: times alone don't tell the second of two equal payouts in one minute.
   */
  find?: (sent: Sent, at: number) => Promise<Found[]>
  /**
   * What else may tell that it was done, such as an account that has less in it: asked before it counts as not done, whose end
   * stays unknown while this holds.
   */
  isDoubtful?: (sent: Sent) => Promise<boolean>
  /** Another app, which never answered, has taken no money, as the member or the server says: none is to be taken later. */
  giveUp?: (trade: string) => Promise<unknown>
  /** whether something sent earlier has to be settled first; without this, all of the kind */
  concerns?: (sent: Sent) => boolean
}

/**
 * For what must happen once: money, orders, applications. Where no answer comes, the server is asked what is true, and
 * nothing more is sent before it is known, not even after a restart.
 *
 *   const withdraw = useSettling<{ amount: string }>('withdrawal', {
 *     word: '提现',
 *     find: async ({ amount }, at) => (await withdrawalsSince(at)).filter((one) => one.amount === amount).map(({ id, applyTime: time }) => ({ id, time })),
 *   })
 *   const submit = once(async () => {
 *     await withdraw({ amount: amount.value }, sendWithdrawal)
 *     await router.replace({ name: 'withdrawn' })
 *   })
 *   // <VanButton :loading="submit.busy" @click="submit().catch($tool.showFailure)">
 *
 * Resolves to the reply, or to nothing where it turned out to be done without one. Rejects with what may be shown.
 *
 * What was sent first is kept on the phone: only what `isDone` or `find` need, no codes, no identity or account numbers. What
 * the member has filled in beside that comes third, and leaves a trace only: tried again with other words, it is something
 * else. What differs between two tries of the same thing is no part of it: codes, passwords, numbers that the server gives
 * anew, the way something is paid.
 *   await file({ title }, () => sendInvoice({ ...form, code }), form)
 */
export function useSettling<Sent>(kind: string, { word, isDone, find, isDoubtful, giveUp, concerns = () => true }: Matter<Sent>) {
  const running = shallowRef(0)
  const open = () => unsettled().filter((one) => one.kind === kind && concerns(one.what as Sent))

  async function isThere({ what, at, before = [] }: Sending): Promise<boolean> {
    if (!find) return isDone!(what as Sent, at)
    const known = [...before]
    return (await find(what as Sent, at)).some(({ id, time }) => {
      const i = known.indexOf(text(id))
      if (i >= 0) known.splice(i, 1)
      return i < 0 && (!time || isSince(time, at))
    })
  }

  /** Asks for a quarter of a minute, or until the member knows as much; nothing where that wasn't enough. */
  async function look(looked: Sending): Promise<boolean | undefined> {
    const { id } = looked
    const start = Date.now()
    for (;; await pause(2000)) {
      const asked = Date.now()
      const sending = unsettled().find((one) => one.id === id)
      if (await isThere(looked)) return true
      // refused meanwhile, or long enough ago
      if (!sending || (!isTold(sending) && asked >= sending.sureFrom && !(await isDoubtful?.(looked.what as Sent)))) return false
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
        forget(sending)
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

  /** What was sent earlier and never answered, if it turns out to be done. */
  async function findEarlier(): Promise<Sending | undefined> {
    for (const sending of open()) if (await findOut(sending)) return sending
    return undefined
  }

  async function isDoneAlready(filled: unknown): Promise<boolean> {
    const earlier = await findEarlier()
    if (!earlier) return false
    if (earlier.trace === traceOf(filled)) return true
    throw new Failure({ message: `上次${word}已经成功，请核对后再${word}` })
  }

  async function send<R>(what: Sent, request: (what: Sent) => Promise<R>, filled: unknown): Promise<R | undefined> {
    // nothing can leave the phone: nobody has to wonder afterwards
    if (!navigator.onLine) throw new Failure({ message: tryAgain })
    if (await isDoneAlready(filled)) return undefined
    const login = loginNumber.value
    const before = (await find?.(what, Date.now()))?.map(({ id }) => text(id))
    const at = Date.now()
    const sending = { id: Math.random(), kind, what, trace: traceOf(filled), before, at, sureFrom: at + minute }
    keep(sending)
    waiting.add(sending.id)
    try {
      const reply = await request(what)
      forget(sending)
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

  async function prepare<R>(filled: unknown, request: () => Promise<R>): Promise<R | undefined> {
    if (await isDoneAlready(filled)) return undefined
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

  async function elsewhere(what: Sent, trade: string, work: Promise<boolean>, end: 'told' | 'untold', heard = () => {}): Promise<boolean> {
    const at = Date.now()
    const sending = { id: Math.random(), kind, what, trace: traceOf(what), at, sureFrom: at + hearing, isUntold: true, trade }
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

  return Object.assign(<R>(what: Sent, request: (what: Sent) => Promise<R>, filled: unknown = what) => counted(send(what, request, filled)), {
    /**
     * For a step that only makes it ready, such as getting a code or a cashier's fields: lost, it can be asked for again.
     * Resolves to nothing where an earlier attempt turned out to have done it all.
     */
    prepare: <R>(what: Sent, request: () => Promise<R>, filled: unknown = what) => counted(prepare(filled, request)),
    /**
     * For money that another app takes under a trade number: it tells the member first, and the server a little later. `work`
     * says whether it was taken ("told"), or only whether the app has opened ("untold"). Nothing is sent again meanwhile unless
     * the server has it; where nobody has said how it ended, as after a page that was loaded anew, the member is asked. `heard`
     * runs once the server knows.
     */
    elsewhere,
    findEarlier: async () => (await counted(findEarlier()))?.what as Sent | undefined,
    /** it isn't known yet what became of something */
    isOpen: () => open().length > 0,
    /** what that is, as it was sent */
    unanswered: () => open().map(({ what }) => what as Sent),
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

export type Settle<Sent> = ReturnType<typeof useSettling<Sent>>
