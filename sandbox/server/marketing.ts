import type { Contact as ContactRow, Suggestion } from '../../src/workbench/marketing/lists/api'
import type { Person, PeriodPage, SalesSummary } from '../../src/workbench/marketing/details/api'
import type { GoodsSold, SalesFigures, UserCounts } from '../../src/workbench/marketing/api'
import type { Sent } from '../../src/core/values/record'
import type { World } from '../world'
import { activityBy } from '../world/activities'
import { dayFrom, dayOf, stamp } from '../world/calendar'
import { codesOf, contacts, type Contact } from '../world/contacts'
import { goods } from '../world/goods'
import { incentives } from '../world/incentives'
import { sum } from '../world/money'
import { piecesBy, piecesOf } from '../world/orders/groups'
import { people } from '../world/people'
import { promotion } from '../world/promotion'
import { salesLines, type SalesLine } from '../world/sales'
import { page, Refusal, type Answer, type Answers, type Ask } from './answer'

const kindOf = ({ searchObject }: Ask['query']) => {
  if (searchObject !== '1' && searchObject !== '2') throw new Refusal('E001', '参数异常')
  return Number(searchObject) as 1 | 2
}
const amountOf = (lines: SalesLine[]) => sum(...lines.map((one) => one.retailAmount))
const lastOf = (lines: SalesLine[]) => lines.at(-1)?.commitTime ?? ''
const rankedGoods = (world: World, lines: SalesLine[]): Sent<GoodsSold>[] =>
  piecesBy(lines, (one) => one.goodsId, (goodsId, goodsPieces, { goodsName }) => ({
    goodsId, goodsName, goodsPieces, goodsImageUrl: goods(world).get(goodsId).goodsImageUrl,
  }))

/** The days of a period: one day, one month "2025/06", or a range of at most a year. */
function daysOf({ dateType, dateFrom = '', dateTo = '' }: Ask['query']) {
  const from = dateFrom.replaceAll('/', '-')
  const to = dateTo.replaceAll('/', '-')
  if (dateType === '2' && /^\d{4}-\d\d$/.test(from) && !to) return { from: `${from}-01`, to: `${from}-31` }
  const isDay = (text: string) => /^\d{4}-\d\d-\d\d$/.test(text)
  const apart = (Date.parse(to) - Date.parse(from)) / 864e5
  if (!isDay(from) || !isDay(to) || apart < 0 || apart > 365 || (dateType === '1' && apart)) throw new Refusal('E001', '日期范围有误')
  return { from, to }
}

/** What a member's people have done lately, which the counters count and the lists show. */
function groups({ world, peopleId, query }: Ask) {
  const today = dayOf(world.now())
  const monthAgo = dayOf(dayFrom(world, -30))
  const linesOf = contacts(world).linesOf(contacts(world).sales(peopleId))
  const customers = contacts(world).customersOf(peopleId, linesOf)
  const shopkeepers = contacts(world).seenBy(peopleId, 2)
  const joined = (one: Contact) => people(world).get(one.peopleId!).applyTime
  const active = (one: Contact) => lastOf(linesOf(one)) >= monthAgo
  // who came during a recruiting activity, or in the last two months
  const time = query.activityId ? activityBy(world, query.activityId) : { startTime: dayOf(dayFrom(world, -60)), endTime: stamp(world.now()) }
  const waiting = incentives(world).recruitsDuring(time).waiting(peopleId)
  const climbing = new Set(promotion(world).standings(shopkeepers.map((one) => one.peopleId!)).filter((one) => one.percent >= 80).map((one) => one.peopleId))
  return {
    customers, shopkeepers, linesOf,
    today: (one: Contact) => lastOf(linesOf(one)) >= today,
    byType: {
      2: shopkeepers.filter((one) => joined(one) >= monthAgo),
      3: shopkeepers.filter((one) => !active(one) && joined(one) < monthAgo),
      4: shopkeepers.filter((one) => climbing.has(one.peopleId!)),
      6: customers.filter(active),
      7: customers.filter((one) => !active(one)),
      8: customers.filter((one) => linesOf(one)[0]!.commitTime >= monthAgo),
      9: shopkeepers.filter(({ peopleId: id }) => waiting.some((one) => one.peopleId === id)),
    } as Record<string, Contact[] | undefined>,
  }
}

/** `goodsIdList[0]=…` */
const listIn = (query: Ask['query'], name: string) => Object.keys(query).filter((key) => key.startsWith(`${name}[`)).map((key) => Number(query[key]))

function list(ask: Ask): Sent<ContactRow>[] {
  const { world, peopleId, query } = ask
  const { customers, shopkeepers, byType } = groups(ask)
  const { tableType = '0', dateFrom, keyword = '', specialId, phone, labelName, goodsCategoryId, goodsId } = query
  const kind = kindOf(query)
  const team = dateFrom ? [...shopkeepers, ...contacts(world).othersOf(peopleId)] : shopkeepers
  const among = tableType === '0' ? (kind === 1 ? customers : team) : byType[tableType]
  if (!among || among.some((one) => one.searchObject !== kind)) throw new Refusal('E001', '参数异常')

  const days = tableType === '0' && dateFrom ? daysOf({ ...query, dateType: '3' }) : undefined
  const wanted = listIn(query, 'goodsIdList')
  // who has ordered within thirty days stands there with what they bought in them
  const since = tableType === '6' ? dayOf(dayFrom(world, -30)) : undefined
  const lines = contacts(world).sales(peopleId, days?.from ?? since, days?.to).filter((one) =>
    (!wanted.length || wanted.includes(one.goodsId)) &&
    (!goodsId || one.goodsId === Number(goodsId)) &&
    (!goodsCategoryId || one.goodsCategoryId === Number(goodsCategoryId)))
  const linesOf = contacts(world).linesOf(lines)
  const needsSales = Boolean(days || wanted.length || goodsId || goodsCategoryId)
  const words = wanted.length ? '' : keyword.trim().toLowerCase()

  const rows = among
    .filter((one) =>
      (!needsSales || linesOf(one).length) &&
      (!labelName || one.labels.includes(labelName)) &&
      (!specialId || (one.peopleId ?? one.id) === Number(specialId)) &&
      (!phone || one.phone === phone) &&
      [one.nickname, one.receiver, one.phone].some((text) => text.toLowerCase().includes(words)))
    .map((one) => {
      const own = linesOf(one)
      const { id, headImageUrl, nickname, labels } = one
      return { id, headImageUrl, nickname, labelList: labels.length ? [...labels] : null, goodsPieces: piecesOf(own), sales: amountOf(own), lastOrderTime: lastOf(own) }
    })
  const key = ({ 1: 'lastOrderTime', 2: 'goodsPieces', 3: 'sales' } as const)[query.sortField as '1'] ?? 'goodsPieces'
  const up = query.sortType === '1' ? 1 : -1
  rows.sort((a, b) => (a[key] === b[key] ? a.id - b.id : a[key] < b[key] ? -up : up))
  return page(rows, query)
}

function person({ world, peopleId, query }: Ask): Sent<Person> {
  const one = contacts(world).get(peopleId, query.id)
  const first = contacts(world).linesOf(contacts(world).sales(peopleId))(one)[0]
  return {
    ciIcon: one.headImageUrl, ciNickname: one.nickname, createDate: one.peopleId ? people(world).get(one.peopleId).applyTime : first?.commitTime ?? null,
    labelList: [...one.labels], specialId: one.peopleId, ciWeixinNo: one.weixinNo, ciPhone: one.phone, ciRealName: one.receiver,
    ciProvince: one.province, ciCity: one.city, ciArea: one.area, ciAddress: one.address,
    ...codesOf(world, one),
  }
}

const perOrder = (lines: SalesLine[]) => (lines.length ? Math.round((amountOf(lines) / lines.length) * 100) / 100 : 0)
const figuresOf = (lines: SalesLine[]) => ({
  customerNum: new Set(lines.map((one) => one.buyerPhone)).size, goodsPieces: piecesOf(lines), sales: amountOf(lines), perCustomer: perOrder(lines),
})

/** Changes what a member has on record; what isn't sent stays. */
const edit = (change: (world: World, one: Contact, body: Record<string, unknown>) => void): Answer => ({ world, peopleId, body }) => {
  const sent = body as Record<string, unknown>
  change(world, contacts(world).get(peopleId, sent.id), sent)
}

export const marketing: Answers = {
  'GET content/material/marketingStaff/userData'(ask): Sent<UserCounts> {
    const { customers, shopkeepers, today, byType } = groups(ask)
    return {
      // the list of those who sold on a day has all whose sales count for the team
      agentNum: shopkeepers.length, agentOTNum: [...shopkeepers, ...contacts(ask.world).othersOf(ask.peopleId)].filter(today).length,
      nA30Num: byType[2]!.length, agentNONum: byType[3]!.length, upcomingUpgradeNum: byType[4]!.length,
      customerNum: customers.length, customerOTNum: customers.filter(today).length,
      customerOT30Num: byType[6]!.length, customerNOT30Num: byType[7]!.length, nC30Num: byType[8]!.length,
    }
  },
  'GET content/material/marketingStaff/salesDataOverTime'({ world, peopleId, query }): Sent<SalesFigures> {
    const { from, to } = daysOf(query)
    const team = contacts(world).sales(peopleId, from, to)
    const own = team.filter((one) => one.chain[0] === peopleId)
    return {
      teamGoodsPieces: piecesOf(team), teamSales: amountOf(team), goodsPieces: piecesOf(own), sales: amountOf(own),
      goodsRanking: rankedGoods(world, query.goodsRankType === '1' ? own : team),
    }
  },
  'GET /api/marketingStaff/platform/goodsRanking': ({ world, query }) =>
    rankedGoods(world, salesLines(world, daysOf(query)).filter((one) => !one.refunded)).slice(0, 10),

  'GET content/material/marketingStaff/listNew': (ask) => ({ data: list(ask) }),
  'GET content/material/marketingStaff/label/list': ({ world, peopleId, query }) =>
    [...new Set(contacts(world).seenBy(peopleId, kindOf(query)).flatMap((one) => one.labels))],
  'GET content/material/marketingStaff/goods/keyword': ({ world, query: { keyword = '' } }): Partial<Sent<Suggestion>>[] =>
    goods(world).all().filter((one) => one.goodsName.toLowerCase().includes(keyword.trim().toLowerCase()))
      .map((one) => ({ goodsId: one.id, name: one.goodsName })),
  'GET content/material/marketingStaff/user/keyword': ({ world, peopleId, query }): Partial<Sent<Suggestion>>[] =>
    contacts(world).seenBy(peopleId, kindOf(query))
      .filter((one) => [one.nickname, one.phone].some((text) => text.includes(query.keyword?.trim() ?? '')))
      .map((one) => ({ name: one.nickname, specialId: one.peopleId ?? one.id, phone: one.phone })),

  'GET content/material/marketingStaff/info': person,
  'GET content/material/marketingStaff/salesSummary/lower'({ world, peopleId, query }): Sent<SalesSummary> {
    const lines = contacts(world).linesOf(contacts(world).sales(peopleId))(contacts(world).get(peopleId, query.id))
    return { ...figuresOf(lines), lastOrderTime: lastOf(lines) }
  },
  'GET content/material/marketingStaff/salesDataOverTime/lower'({ world, peopleId, query }): Sent<PeriodPage> {
    const { from, to } = daysOf(query)
    const lines = contacts(world).linesOf(contacts(world).sales(peopleId, from, to))(contacts(world).get(peopleId, query.id))
    const rows = rankedGoods(world, lines).map((row) => ({ ...row, lastOrderTime: lastOf(lines.filter((one) => one.goodsId === row.goodsId)) }))
    return { ...figuresOf(lines), goodsRanking: page(rows, query) }
  },

  'POST /api/consumerInfo/updateAddress': edit((world, one, sent) => {
    const fields = { ciRealName: 'receiver', ciPhone: 'phone', ciProvince: 'province', ciCity: 'city', ciArea: 'area', ciAddress: 'address' }
    contacts(world).write(one, Object.fromEntries(Object.entries(fields).flatMap(([field, key]) => (typeof sent[field] === 'string' ? [[key, sent[field]]] : []))))
  }),
  'POST /api/consumerInfo/updateRemarks': edit((_world, one, { labelList }) => {
    if (!Array.isArray(labelList)) throw new Refusal('E001', '参数异常')
    one.labels = labelList.map(String).filter(Boolean)
  }),
}
