import { shallowRef } from 'vue'
import { awaited, wasLeft } from '../screens/answers'
import { Failure, tryAgain } from './http'
import { sendingWhile } from './sending'
import { loginNumber } from './session'
import { $tool } from '../screens/tool'
import { text, type Id } from '../values/record'
import { formatDate, isSince, serverNow, today } from '../values/time'
import { deeds, forget, keep, newest, noteDone, refused, remember, traceOf, unsettled, type Sending } from './unsettled'

const minute = 60_000
/** so long after another app has opened the server may still hear what it has done */
export const hearing = 15 * minute
/** A server that fails has finished. A gateway that gives up, or a connection that breaks off, says nothing about the server behind it. */
const patience = ({ status }: Failure) => (status && ![502, 504].includes(status) ? 8000 : minute)

/** What is on its way from this page, whatever screen it comes from: it may still arrive. */
const waiting = new Map<number, Promise<unknown>>()

/** Another app was at it. Only the member can tell, also where the server should long have heard of what was taken. */
const isForMember = ({ trade, isUntold, sureFrom }: Sending) => trade !== undefined && (isUntold || Date.now() >= sureFrom)

/** Only the member can see in the other app whether money was taken; true where it wasn't. Neither answer stands out: a habit would pay twice. */
const askWhetherPaid = () => $tool.showConfirm('上次付款还没有结果。请先看看微信或支付宝的账单：已经扣款的，请不要再付，稍后会自动更新。', {
  title: '上次付款扣款了吗？', confirm: '没扣款，继续', cancel: '已扣或不清楚', color: 'var(--ink)',
})

/** Another app or the messenger has let the member come back without a word. */
export const unheard = '还没有收到付款结果。再付时会先核对，不会重复付款'

const pause = (ms: number) => awaited(new Promise<undefined>((resolve) => setTimeout(resolve, ms)))

/** A row of a server's list that may be what was sent. */
interface Found {
  /** names it; rows without a name of their own may be called by all that they say */
  id: Id
  /** as the server wrote it; rows without one are told by `id` alone */
  time?: string
  /** where the list says too little, or `lookAhead` reads it before all is filled in: looks closer, at new rows only */
  isIt?: () => Promise<boolean>
}

interface Matter<Sent, Kept> {
  /** what the member does, in a word: 付款, 提现, 提交 */
  word: string
  /**
   * What lies on the phone until it is known how this ended: only what the look-ups below go by, as one row isn't to answer for
   * two that keep the same. No codes, no identity or account numbers.
   */
  keeps?: (sent: Sent) => Kept
  /** For what becomes a row of a list: all rows that look like it, `at` a moment of the phone's clock. One that wasn't there before tells that it was done. */
  find?: (kept: Kept, at: number) => Promise<Found[]>
  /** Beside `find`, for what is done many times in a row: what it is about, such as its customers. Only what shares a name with it is asked about. */
  names?: (sent: Sent) => string[]
  /** For a step that a thing takes once: whether it was taken; rejects when there is no telling. */
  isDone?: (kept: Kept, at: number) => Promise<boolean>
  /** Another app, which never answered, has taken no money, as the member or the server says: none is to be taken later. */
  giveUp?: (trade: string) => Promise<unknown>
  /** whether something sent earlier has to be settled first; without this, all of the kind */
  concerns?: (kept: Kept) => boolean
}

/**
 * For what must happen once: money, orders, applications. Where no answer comes, the server is asked, and the member told what
 * is true, also after a restart:
 * - What becomes a row (`find`) can be wanted twice. Whoever has one like it on its way, unanswered, or done less than two
 *   minutes ago hears so, and decides. A row that isn't there may still come: nobody is told that it failed.
 * - A step (`isDone`) is taken once. Nothing more is sent before it is known whether it was. It counts as not taken if that still
 *   isn't so a minute after the connection has ended, or eight seconds after the server itself has failed.
 * - What hangs for ten seconds counts as unanswered. Its answer still counts, whenever it comes.
 * - Of money that another app takes (`prepare`, then `elsewhere`), only that app, the server and the member can say how it ended.
 *
 *   const withdraw = useSettling('withdrawal', {
 *     word: '提现',
 *     keeps: (amount: string) => amount,
 *     find: async (amount, at) => (await withdrawalsSince(at)).filter((one) => one.amount === amount).map(({ id, applyTime: time }) => ({ id, time })),
 *   })
 *   withdraw.lookAhead(amount.value)
 *   if (await $tool.showConfirm('确认提现吗？')) await withdraw(amount.value, (yuan) => sendWithdrawal(yuan, code.value))
 *
 * Resolves to the reply, or to nothing where the server has it without one. Rejects with what may be shown; `data` is what was kept
 * of an earlier one that has arrived, where the member wants no other.
 *
 * All that the member has filled in comes first, and reaches the request from there; `null` where there is nothing to fill in.
 * Codes, passwords, numbers that the server gives anew, and the way something is paid are no part of it.
 */
export function useSettling<Sent = unknown, Kept = true>(kind: string | (() => string), matter: Matter<Sent, Kept>) {
  const { word, keeps, isDone, find, names, giveUp, concerns = () => true } = matter
  const running = shallowRef(0)
  const keptOf = (sent: Sent) => (keeps ? keeps(sent) : true) as Kept
  const kindNow = () => (typeof kind === 'string' ? kind : kind())
  const begin = (sent: Sent, unsureFor: number): Sending => ({
    id: Math.random(), kind: kindNow(), what: keptOf(sent), trace: traceOf(keptOf(sent)), about: (names?.(sent) ?? [sent]).map(traceOf),
    at: Date.now(), sureFrom: Date.now() + unsureFor,
  })
  const ofKind = () => unsettled().filter((one) => one.kind === kindNow())
  /** What it is about, without that of which the member wants another one. */
  const undecided = ({ about = [0], wanted = [] }: Sending) => about.filter((name) => !wanted.includes(name))
  const open = () => ofKind().filter((one) => !one.doneAt && undecided(one).length && concerns(one.what as Kept))

  async function send<S extends Sent, R>(sent: S, request: (sent: S) => Promise<R>): Promise<R | undefined> {
    // nothing can leave the phone: nobody has to wonder afterwards
    if (!navigator.onLine) throw new Failure({ message: tryAgain })
    const login = loginNumber.value
    if (await settledEarlier(sent)) return undefined
    const sending = begin(sent, minute)
    // whoever does the same elsewhere while this reads is to hear of it
    remember(sending)
    sending.rows = await readBefore(sent)
    if (login !== loginNumber.value) throw new Failure({ code: '401' })
    keep(sending)
    const answer = answerOf(sending, () => request(sent))
    waiting.set(sending.id, answer.catch(() => {}))
    const soon = await Promise.race([answer, pause(minute / 6)])
    if (soon) return soon.reply
    const found = findOut(sending).then((wasDone) => {
      if (wasDone) return undefined
      throw new Failure({ message: `刚才${word}没有成功，请再试一次` })
    })
    // whoever was left not knowing hears how it ended; their form still stands there filled in
    found.catch(() => {
      const tell = (outcome: string) => $tool.showMessage(`刚才${word}${outcome}`)
      if (waiting.has(sending.id)) answer.then((late) => {
        if (!late) return
        tell('已经成功')
        // for a day a second row is asked about; a step that is tapped again leads on
        keep(find ? { ...newest(sending)!, what: sending.what, isMissed: true } : sending)
      }, ({ message }: Failure) => message && tell(`没有成功：${message}`))
    })
    return Promise.race([found, answer.then((late) => (late ? late.reply : found))])
  }

  /** What was sent earlier comes first. True for a step that is taken already. */
  async function settledEarlier(sent: Sent): Promise<boolean> {
    if (find) return askAbout(sent).then(() => false)
    const earlier = await findEarlier()
    if (earlier && !earlier.about?.includes(traceOf(sent))) throw new Failure({ message: `上次${word}已经成功，请核对后再${word}` })
    return Boolean(earlier)
  }

  /** A row can be there twice: the member is told of those like it, and decides. What they have decided about isn't asked again. */
  async function askAbout(sent: Sent) {
    const all = names?.(sent) ?? []
    for (const one of ofKind()) {
      // who knows no names is asked about each
      const alike = names ? all.map(traceOf).filter((name) => undecided(one).includes(name)) : undecided(one)
      if (!alike.length) continue
      const done = one.doneAt ? true : await checked(isThere(one))
      if (done === false) continue
      if (done && !one.doneAt) noteDone(one)
      const at = serverNow(one.at)
      const time = formatDate(at, at < today() ? 'MM-dd hh:mm' : 'hh:mm')
      const state = done ? `${time} 已经${word}成功` : `${time} 的${word}还没有收到答复，可能已经成功`
      if (wasLeft()) throw new Failure({ message: `${state}，没有再${word}` })
      const whom = all.length > 1 ? all.filter((name) => alike.includes(traceOf(name))) : []
      if (!(await $tool.showConfirm([`${state}，再${word}一次吗？`, ...whom].join('\n')))) throw new Failure({ data: done && one.what })
      const { wanted = [], ...now } = newest(one) ?? one
      keep({ ...now, wanted: [...wanted, ...alike] })
    }
  }

  /** What was sent earlier, if it turns out to be done. */
  async function findEarlier(): Promise<Sending | undefined> {
    // others may be sent while one is looked up
    for (let sending = open()[0]; sending; sending = open()[0]) if (await findOut(sending)) return sending
    return undefined
  }

  const read = async (sent: Sent) => find?.(keptOf(sent), Date.now()).then((rows) => rows.map(({ id }) => text(id)), () => undefined)
  /** holds until something is done, which isn't among it */
  let ahead: { deeds: number; before: Promise<string[] | undefined> } | undefined
  const lookAhead = (sent: Sent) => void (ahead = { deeds, before: read(sent) })
  /** What stood there before the sending; nobody is kept from it for long, or where that can't be read. */
  const readBefore = async (sent: Sent) =>
    find && Promise.race([ahead?.deeds === deeds ? ahead.before : read(sent), pause(5000)])

  /** What the server answers, whenever that comes; nothing where it got lost. */
  async function answerOf<R>(sending: Sending, request: () => Promise<R>): Promise<{ reply: R } | undefined> {
    const login = loginNumber.value
    try {
      const reply = await request()
      noteDone(sending)
      return { reply }
    } catch (error) {
      if (error instanceof Failure && error.code === '401') refused.add(sending.id)
      // the login has ended, and the answer with it: the member finds this again
      if (login !== loginNumber.value) throw error
      if (!(error instanceof Failure && error.noReply)) {
        forget(sending)
        throw error
      }
      keep({ ...sending, sureFrom: Date.now() + patience(error) })
      return undefined
    } finally {
      waiting.delete(sending.id)
    }
  }

  /** Whether it was done. Rejects where that stays unknown. */
  async function findOut(sending: Sending): Promise<boolean> {
    for (;;) {
      const done = await checked(look(sending))
      const now = newest(sending)
      if (done) noteDone(sending)
      else if (done === false) forget(sending)
      if (done !== undefined || !now) return Boolean(done)
      if (isForMember(now)) {
        const isFree = await askWhetherPaid()
        // the other app may have answered while the question was open
        const isSame = newest(sending)?.isUntold === now.isUntold
        if (!isFree) throw new Failure({ message: isSame ? '请先不要再付，付款结果稍后会自动更新' : '' })
        if (!isSame) continue
        forget(sending)
        // a server may refuse a second payment while it knows of the first
        await Promise.race([now.trade && giveUp?.(now.trade), pause(3000)])
        return false
      }
      // whoever has left doesn't wait: its answer tells them
      if (wasLeft() && waiting.has(sending.id)) {
        await awaited(waiting.get(sending.id)!)
        continue
      }
      const words = now.trade === undefined
        ? `没有收到答复，还不知道${word}有没有成功。再试会先核对。`
        : `已经付过款了，平台还没有收到结果。请不要再付，稍后会自动更新。`
      if (await $tool.showConfirm(words, { title: '请稍候', confirm: '再次核对', cancel: '稍后再说' })) continue
      $tool.uncover()
      throw new Failure({})
    }
  }

  /** What a look-up tells, with a word for whoever waits; nothing where no answer comes, or not in half a minute. */
  async function checked(work: Promise<boolean | undefined>): Promise<boolean | undefined> {
    const login = loginNumber.value
    const there = await $tool.loading(`正在核对${word}结果`, Promise.race([work, pause(minute / 2)])).catch((error) => {
      if (!(error instanceof Failure)) throw error
      return undefined
    })
    // what waited isn't sent in the name of the next member
    if (login !== loginNumber.value) throw new Failure({})
    return there
  }

  /** Asks for ten seconds, and waits for the last answer. Of money in another app the member knows more. */
  async function look(sending: Sending): Promise<boolean | undefined> {
    const until = Date.now() + (sending.trade === undefined ? minute / 6 : 4000)
    for (;; await pause(2000)) {
      const there = await isThere(sending)
      if (there !== undefined || Date.now() >= until) return there
    }
  }

  /** Whether the server has it; nothing while that isn't certain. */
  async function isThere(sending: Sending): Promise<boolean | undefined> {
    const asked = Date.now()
    if (await (find ? hasRow(sending) : isDone!(sending.what as Kept, sending.at))) return true
    const now = newest(sending)
    if (!now || now.doneAt) return Boolean(now)
    // a row may always still come, and money that another app has taken
    return find || now.trade !== undefined || waiting.has(now.id) || asked < now.sureFrom ? undefined : false
  }

  /** Whether there is a row that wasn't there before, nor is dated earlier. Where it isn't known what was, only a date can tell; one without its year says nothing. */
  async function hasRow({ id: own, what, trace, about = [], at, rows }: Sending): Promise<boolean> {
    const before = [...(rows ?? [])]
    const newer = (await find!(what as Kept, at)).filter(({ id, time }) => {
      const i = before.indexOf(text(id))
      if (i >= 0) before.splice(i, 1)
      return i < 0 && (/^\d{4}/.test(time ?? '') ? isSince(time, at) : rows)
    })
    const alike = await Promise.all(newer.map(async (one) => (await one.isIt?.()) ?? true))
    // what has no answer yet, or was done since, may have made them; where dates alone tell what is new, some lack their seconds
    const others = ofKind().filter((one) => one.id !== own && (one.doneAt ?? at) >= at - (rows ? 0 : minute))
    const theirs = others.map((one) => Math.max(Number(one.trace === trace), about.filter((name) => one.about?.includes(name)).length))
    return alike.filter(Boolean).length > theirs.reduce((sum, count) => sum + count, 0)
  }

  async function prepare<R>(sent: Sent, request: () => Promise<R>): Promise<R | undefined> {
    if (await settledEarlier(sent)) return undefined
    return request().catch((error) => {
      throw error instanceof Failure && error.noReply ? new Failure({ message: `网络不稳定，还没有${word}，请再试一次` }) : error
    })
  }

  async function elsewhere(sent: Sent, trade: string, work: Promise<boolean>, outcome: 'told' | 'untold', heard = () => {}): Promise<boolean> {
    const sending = { ...begin(sent, hearing), isUntold: true, trade }
    keep(sending)
    const mayBeDone = await work
    if (mayBeDone) {
      keep({ ...sending, isUntold: outcome === 'untold' })
      void hear(sending, heard)
    } else forget(sending)
    return mayBeDone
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

  async function counted<R>(work: Promise<R>): Promise<R> {
    running.value++
    return sendingWhile(work).finally(() => running.value--)
  }

  const settle = <S extends Sent, R>(sent: S, request: (sent: S) => Promise<R>) => counted(send(sent, request))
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
     * says whether it was taken ("told"), or only whether the app has opened ("untold"). Nothing is sent again meanwhile; where
     * nobody has said how it ended, as after a page that was loaded anew, the member is asked. `heard` runs once the server knows.
     */
    elsewhere,
    findEarlier: async () => (await counted(findEarlier()))?.what as Kept | undefined,
    /** it isn't known yet what became of something, or of what has that name; nor has the member decided about it */
    isOpen: (name?: string) => open().some((one) => name === undefined || undecided(one).includes(traceOf(name))),
    /** what that is, as far as it was kept; `since` a moment of the phone's clock */
    unanswered: (since = 0) => open().filter(({ at }) => at > since).map(({ what }) => what as Kept),
    /** another app was at it, and neither it nor the server says how it ended */
    async isUntold() {
      const heard = await Promise.all(open().filter((one) => one.isUntold).map((one) => isThere(one).catch(() => false)))
      return !heard.every(Boolean)
    },
    /** something is being sent or looked up: nothing else may be started meanwhile */
    isBusy: () => running.value > 0,
  })
}

export type Settle<Sent, Kept = Sent> = ReturnType<typeof useSettling<Sent, Kept>>
