import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import { Hono } from 'hono'
import type { ServerResponse } from 'node:http'
import { createWorld, type World } from '../world'
import { dayOf, stamp } from '../world/calendar'
import { logins } from '../world/logins'
import { letDaysPass, letOthersAnswer } from '../world/days'
import { people } from '../world/people'
import { pictureServer } from '../world/pictures'
import { release, type Release } from '../world/releases'
import { stores } from '../world/stores'
import { answersVisitors, Bare, Refusal, visitor, type Answers, type Ask } from './answer'
import { account } from './account'
import { activityCalls } from './activities'
import { applicationCalls } from './applications'
import { approvalCalls } from './approvals'
import { address } from './address'
import { aftersale } from './aftersale'
import { analyses } from './analyses'
import { cardCalls } from './cards'
import { balanceWallet } from './balanceWallet'
import { chat } from './chat'
import { checkout } from './checkout'
import { community } from './community'
import { consumers } from './consumers'
import { core } from './core'
import { counters } from './counters'
import { courseCalls } from './courses'
import { courseLibraryCalls } from './courseLibrary'
import { customerOrders } from './customerOrders'
import { customerRecords } from './customerRecords'
import { earnings } from './earnings'
import { feedbackCalls } from './feedback'
import { freightCalls } from './freight'
import { goodsCatalogue } from './goodsCatalogue'
import { goodsForm } from './goodsForm'
import { healthCalls } from './health'
import { home } from './home'
import { invitations } from './invitations'
import { leavingCalls } from './leaving'
import { invoiceCalls } from './invoice'
import { ledgerCalls } from './ledgers'
import { journal, journalPages } from './journal'
import { legal } from './legal'
import { lookup } from './lookup'
import { mapService } from './map'
import { marketing } from './marketing'
import { material } from './material'
import { memberShop } from './memberShop'
import { messages } from './messages'
import { moderation } from './moderation'
import { monthlyCalls } from './monthlyDraw'
import { orderImport } from './import'
import { orders } from './orders'
import { showPicture } from './pictures'
import { promotions } from './promotion'
import { promotionCalls } from './promotionTasks'
import { quizCalls } from './quiz'
import { rankingCalls } from './rankings'
import { refunds } from './refunds'
import { reports } from './reports'
import { signIn } from './signIn'
import { sharing } from './sharing'
import { sourceCalls } from './source'
import { starCalls } from './stars'
import { limited, saveTime, sparse } from './sparse'
import { statements } from './statements'
import { subAccountCalls } from './subAccounts'
import { teamCalls } from './team'
import { uploading } from './uploads'
import { zoneCalls } from './zones'
import { winningCalls } from './winnings'

/** Every server call that this world answers. */
const answers: Answers = {
  ...core,
  ...chat,
  ...mapService,
  ...signIn,
  ...account,
  ...subAccountCalls,
  ...counters,
  ...home,
  ...address,
  ...orderImport,
  ...orders,
  ...lookup,
  ...customerOrders,
  ...checkout,
  ...earnings,
  ...statements,
  ...refunds,
  ...aftersale,
  ...legal,
  ...messages,
  ...journalPages,
  ...material,
  ...community,
  ...moderation,
  ...sourceCalls,
  ...uploading,
  ...sharing,
  ...cardCalls,
  ...balanceWallet,
  ...promotions,
  ...teamCalls,
  ...leavingCalls,
  ...memberShop,
  ...invitations,
  ...applicationCalls,
  ...approvalCalls,
  ...feedbackCalls,
  ...rankingCalls,
  ...starCalls,
  ...healthCalls,
  ...reports,
  ...promotionCalls,
  ...ledgerCalls,
  ...zoneCalls,
  ...quizCalls,
  ...goodsForm,
  ...goodsCatalogue,
  ...freightCalls,
  ...courseCalls,
  ...courseLibraryCalls,
  ...invoiceCalls,
  ...activityCalls,
  ...winningCalls,
  ...monthlyCalls,
  ...marketing,
  ...consumers,
  ...customerRecords,
  ...analyses,
}

export interface Received {
  method: string
  /** as in the answers: "/api/order/save", "content/material/mainPart/save" */
  path: string
  query: Partial<Record<string, string>>
  /** the query as it was sent, from its "?" */
  search: string
  headers: Record<string, string>
  /** the raw body */
  body: string
}

interface Trouble {
  call: string
  /** how often; then the road is clear again */
  times: number
  /** an HTTP status, or a refusal of the server */
  status?: number
  refusal?: Refusal
  /** the work is done, but the reply never arrives */
  lost?: boolean
  /** the reply waits for this */
  until?: Promise<void>
  /** nobody waits for the work, which is done after this */
  after?: Promise<void>
}

const root = '/servers/'

/** The real servers, played. One instance is one world; `reset()` makes it new. */
export function createSandbox() {
  let world: World = createWorld()
  let received: Received[] = []
  let troubles: Trouble[] = []
  let delay = 0
  let isSparse = false
  let picturesAreEmpty = false

  const trouble = (call: string, rest: Omit<Trouble, 'call' | 'times'>, times = 1) =>
    void troubles.push({ call, times, ...rest })
  const nextTrouble = (call: string) => {
    const found = troubles.find((one) => one.call === call || one.call === '*')
    if (found && !--found.times) troubles = troubles.filter((one) => one !== found)
    return found
  }

  const app = new Hono<{ Bindings: { outgoing?: ServerResponse } }>()

  // apart from the calls: pictures are neither counted nor slowed down
  app.get(`${root}pictures/*`, (c) => showPicture(world, new URL(c.req.url).pathname.slice(`${root}pictures/`.length), c, picturesAreEmpty))

  app.all(`${root}*`, async (c) => {
    const allow = {
      'Access-Control-Allow-Origin': c.req.header('Origin') ?? '*',
      'Access-Control-Allow-Credentials': 'true',
      'Access-Control-Expose-Headers': 'Date',
      Date: world.now().toUTCString(),
      'Cache-Control': 'no-store',
    }
    if (c.req.method === 'OPTIONS')
      return c.body(null, 204, {
        ...allow,
        'Access-Control-Allow-Headers': c.req.header('Access-Control-Request-Headers') ?? '',
        'Access-Control-Allow-Methods': 'GET, POST',
      })

    const path = decodeURI(new URL(c.req.url).pathname).slice(root.length).replace(/^main(?=\/)/, '')
    const call = `${c.req.method.replace('HEAD', 'GET')} ${path}`
    const query = c.req.query()
    const upload = c.req.header('Content-Type')?.startsWith('multipart/')
    const raw = c.req.method === 'GET' || upload ? '' : await c.req.text()
    received.push({ method: c.req.method, path, query, search: new URL(c.req.url).search, headers: c.req.header(), body: raw })

    if (delay) await new Promise((resolve) => setTimeout(resolve, delay))
    const unkind = nextTrouble(call)
    if (unkind?.status) return c.text('', unkind.status as 500, allow)

    const isOwn = path.startsWith('sandbox/')
    if (isSparse && !isOwn && c.req.method === 'POST') await new Promise((resolve) => setTimeout(resolve, saveTime))
    const ask: Ask = {
      world,
      peopleId: logins(world).find(c.req.header('Authorization')) ?? 0,
      query: isSparse ? limited(query) : query,
      body: parseBody(raw, c.req.header('Content-Type')),
      header: (name) => c.req.header(name),
      context: c,
    }
    if (unkind?.after) {
      void unkind.after.then(() => answer(call, ask))
      return c.text('', 504, allow)
    }
    const reply = await answer(call, ask, unkind?.refusal)
    await unkind?.until
    if (unkind?.lost) {
      // it breaks off after its headers: a browser sends again by itself what got nothing at all
      c.env.outgoing?.flushHeaders()
      setTimeout(() => c.env.outgoing?.destroy(), 50)
      return RESPONSE_ALREADY_SENT
    }
    if (reply instanceof Response) {
      for (const [name, value] of Object.entries(allow)) reply.headers.set(name, value)
      return reply
    }
    const pictures = `${new URL(c.req.url).origin}${root}pictures/`
    const said = isSparse && !isOwn ? sparse(reply) : reply
    return c.body(JSON.stringify(said).replaceAll(pictureServer, pictures).replaceAll(journal, `${new URL(c.req.url).origin}${root}journal/`), 200, { ...allow, 'Content-Type': 'application/json' })
  })

  /** the switches of the panel beside the played phone */
  const switches: Answers = {
    /** Another day. What has happened can't be undone, so an earlier one begins the world anew, with the same members signed in. */
    'POST sandbox/now': visitor(({ body, peopleId }) => {
      const { now } = body as { now: string }
      if (!/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(now)) throw new Refusal('E001', '日期有误')
      if (now >= stamp(world.now())) return letDaysPass(world, now, peopleId)
      // that day has come, and runs on: asked for twice, it doesn't take back what was done
      if (now.slice(0, 10) === dayOf(world.now())) return
      const former = logins(world)
      world = createWorld()
      if (now >= stamp(world.now())) letDaysPass(world, now, peopleId)
      else world.setNow(now)
      logins(world).takeOver(former, (peopleId) => Boolean(people(world).find(peopleId)))
    }),
    'GET sandbox/sparse': visitor(() => isSparse),
    'POST sandbox/sparse': visitor(({ body }) => void (isSparse = (body as { on: boolean }).on)),
  }

  async function answer(call: string, ask: Ask, refusal?: Refusal): Promise<object> {
    const isContent = / content\//.test(call)
    try {
      if (refusal) throw refusal
      const found = answers[call] ?? answers[call.replace(/[^/]+$/, '*')] ?? switches[call]
      if (!found) {
        console.warn(`sandbox: nobody answers ${call}`)
        throw new Refusal('404', '接口不存在')
      }
      if (!ask.peopleId && !answersVisitors(found)) throw new Refusal('401', '请先登录')
      letOthersAnswer(world)
      const data = await found(ask)
      if (data instanceof Response) return data
      if (data instanceof Bare) return data.body as object
      return isContent ? { code: 200, data: data ?? null } : { code: '200', msg: '', message: '', data: data ?? null }
    } catch (error) {
      if (!(error instanceof Refusal)) throw error
      // its reasons stand in one place only, its codes are numbers, but for the one that ends a login
      if (isContent) return { code: error.code === '401' ? '401' : Number(error.code) || 500, msg: error.message }
      return { code: error.code, msg: error.message, message: error.message, data: error.data }
    }
  }

  return {
    app,
    get world() {
      return world
    },
    /** the world's things, to be arranged or looked at: `sandbox.stores.people`. Importing their files gives a second world. */
    get stores() {
      return stores(world)
    },
    /** what the servers got since the last reset, oldest first; with a call such as "POST /api/order/save" only those */
    received: (call?: string) => received.filter((one) => !call || `${one.method} ${one.path}` === call),
    reset() {
      world = createWorld()
      received = []
      troubles = []
      delay = 0
      isSparse = false
    },

    /** painting fruit would be a good part of a journey's work */
    leavePicturesEmpty: () => void (picturesAreEmpty = true),
    /** a new version of the app comes out */
    release: (one?: Partial<Release>) => release(world, one),
    /** signs a member in without any screen */
    signIn: (peopleId: number) => logins(world).begin(peopleId),

    /** every reply takes this long */
    slow: (ms: number) => void (delay = ms),
    /** replies have no more in them than they must, and saves take their time: `sparse.ts` tells the rule */
    sparse: () => void (isSparse = true),
    /** a call, or "*" for any, breaks down before the work is done */
    break: (call: string, times = 1, status = 500) => trouble(call, { status }, times),
    /** the server says no to a call */
    refuse: (call: string, code: string, message: string, times = 1) =>
      trouble(call, { refusal: new Refusal(code, message) }, times),
    /** the work is done, but the reply is lost */
    lose: (call: string, times = 1) => trouble(call, { lost: true }, times),
    /** the reply to a call waits until the returned function is called; with a message it is a no */
    hold(call: string, refused?: string): () => void {
      let release = () => {}
      const refusal = refused === undefined ? undefined : new Refusal('E001', refused)
      trouble(call, { until: new Promise<void>((resolve) => (release = resolve)), refusal })
      return release
    },
    /** a gateway gives up waiting for a call (504); its work is done when the returned function is called */
    late(call: string): () => void {
      let finish = () => {}
      trouble(call, { after: new Promise<void>((resolve) => (finish = resolve)) })
      return finish
    },
    /** all logins run out; with `forGood` their refresh tokens too */
    expireLogins: (forGood = false) => logins(world).expire(forGood),
  }
}

export type Sandbox = ReturnType<typeof createSandbox>

function parseBody(raw: string, type = ''): unknown {
  if (!raw) return undefined
  if (!type.includes('json')) return Object.fromEntries(new URLSearchParams(raw))
  // one call sends a bare word
  return /^[\w-]*$/.test(raw) ? raw : JSON.parse(raw)
}
