import type { People, TrendStep } from '../../src/workbench/activity/api'
import type { Consumer, Preference, Purchase, RankedGoods } from '../../src/workbench/activity/detail/api'
import type { Person } from '../../src/workbench/activity/list/api'
import type { Sent } from '../../src/core/values/record'
import { dayFrom, dayOf } from '../world/calendar'
import { codesOf, contacts, sleepsSince, type Contact } from '../world/contacts'
import { firstLevels, goods } from '../world/goods'
import { sum } from '../world/money'
import { piecesBy, piecesOf } from '../world/orders/groups'
import { people } from '../world/people'
import { salesLines, type SalesLine } from '../world/sales'
import { page, Refusal, type Answer, type Answers, type Ask } from './answer'

const lastOf = (lines: SalesLine[]) => lines.at(-1)?.commitTime ?? ''
const yuan = (amount: number) => Math.round(amount * 100) / 100

/** How active everybody is whom the member serves; all counters and lists look at the same people. */
function activity({ world, peopleId }: Ask, kind: 1 | 2) {
  const ago = (days: number) => dayOf(dayFrom(world, -days))
  const store = contacts(world)
  const linesOf = store.linesOf(kind === 1 ? store.ownSales(peopleId) : store.sales(peopleId))
  const all = kind === 1 ? store.customersOf(peopleId, linesOf) : store.seenBy(peopleId, 2)
  const last = (one: Contact) => lastOf(linesOf(one))
  const isNew = (one: Contact) => (one.peopleId ? people(world).get(one.peopleId).applyTime : linesOf(one)[0]!.commitTime) >= ago(30)
  const between = (from: number, to: number) => (one: Contact) => last(one) < ago(from) && last(one) >= ago(to)
  const isBusy = (one: Contact) => last(one) >= ago(7)
  const isSlow = between(7, 30)
  // who came less than a month ago hasn't been without sales for so long
  const isAsleep = (one: Contact) => (kind === 1 ? sleepsSince(world, last(one)) : last(one) < ago(30) && !isNew(one))
  const noun = kind === 1 ? '顾客' : '掌柜'
  const groups: Record<string, ((one: Contact) => boolean) | undefined> = {
    0: () => true, 10: (one) => one.focus,
    ...(kind === 1
      // parcels arrive about two days after they left
      ? { 1: isNew, 2: (one) => linesOf(one).some(({ sendTime }) => sendTime && sendTime < ago(1) && sendTime >= ago(5)), 3: isBusy, 4: isSlow, 5: isAsleep, 11: (one) => last(one) < ago(180) }
      : { 6: isNew, 7: isBusy, 8: isSlow, 9: isAsleep }),
  }
  return {
    all, linesOf, last,
    inGroup(type: string) {
      const belongs = groups[type]
      if (!belongs) throw new Refusal('E001', '参数异常')
      return all.filter(belongs)
    },
    identityOf: (one: Contact) =>
      isNew(one) ? `新${noun}` : isBusy(one) ? `本周活跃${noun}` : isSlow(one) ? `低活跃${noun}` : isAsleep(one) ? `沉睡${noun}` : `流失${noun}`,
  }
}

const counting = (kind: 1 | 2, type: string): Answer => (ask): Sent<People> => {
  const { all, inGroup } = activity(ask, kind)
  const peopleNum = inGroup(type).length
  return { peopleNum, proportion: all.length ? Math.round((1000 * peopleNum) / all.length) / 10 : 0 }
}

/** Days of one month, or the months of a longer time. */
function trendOf({ world, query }: Ask, lines: SalesLine[]): Sent<TrendStep>[] {
  const months = [0, 1, 3, 6, 12][Number(query.cycle)]
  if (!months) throw new Refusal('E001', '参数异常')
  const size = months === 1 ? 10 : 7
  const today = world.now()
  const steps = months === 1
    ? Array.from({ length: 30 }, (_, i) => dayOf(dayFrom(world, i - 29)))
    : Array.from({ length: months }, (_, i) => dayOf(new Date(today.getFullYear(), today.getMonth() - months + 1 + i, 1)).slice(0, 7))
  return steps.map((step) => ({
    commitTime: months === 1 ? step.slice(5) : step, goodsPieces: piecesOf(lines.filter((one) => one.commitTime.slice(0, size) === step)),
  }))
}

function list(ask: Ask): Sent<Person>[] {
  const { query, world } = ask
  const kind = query.searchObject === '1' ? 1 : 2
  const { inGroup, linesOf, last, identityOf } = activity(ask, kind)
  const word = query.keyword?.trim() ?? ''
  const monthAgo = dayOf(dayFrom(world, -30))
  const up = query.lastOrder === '1' ? 1 : -1
  return inGroup(query.tableType ?? '0')
    .filter((one) => [one.nickname, one.receiver, one.phone, one.weixinNo, ...one.labels, ...linesOf(one).map((line) => line.goodsName)].some((text) => text.includes(word)))
    .sort((a, b) => (last(a) === last(b) ? a.id - b.id : last(a) < last(b) ? -up : up))
    .map((one) => {
      const lines = linesOf(one)
      return {
        id: one.id, ciIcon: one.headImageUrl, ciNickname: one.nickname, ciPhone: one.phone, ciIdentity: identityOf(one), focus: Number(one.focus),
        lastOrderGoodsName: lines.at(-1)?.goodsName, lastOrderTime: last(one).slice(0, 16), goodsPieces: `${piecesOf(lines.filter((line) => line.commitTime >= monthAgo))}`,
      }
    })
}

const one = ({ world, peopleId, query }: Ask) => contacts(world).get(peopleId, query.id)
/** What one of them bought, all that is known or in these last days. */
const linesOf = (ask: Ask, days?: number) =>
  contacts(ask.world).linesOf(contacts(ask.world).sales(ask.peopleId, days ? dayOf(dayFrom(ask.world, -days)) : undefined))(one(ask))

/** The share of each category that somebody has bought of, the largest first. */
function sharesOf({ world }: Ask, lines: SalesLine[]): Sent<Preference>[] {
  const nameOf = (id: number) => firstLevels(world).find((level) => level.id === id)?.name ?? '其他'
  return piecesBy(lines, (line) => line.goodsCategoryId, (id, pieces) => ({ name: nameOf(id), percent: Math.round((100 * pieces) / piecesOf(lines)) })).slice(0, 7)
}
const preferences: Answer = (ask) => sharesOf(ask, linesOf(ask))
const monthly: Answer = (ask) => {
  const lines = linesOf(ask, 365)
  return { monthlySales: Math.round((10 * piecesOf(lines)) / 12) / 10 }
}
const setFocus = (on: boolean): Answer => (ask) => void (one(ask).focus = on)

/** How active a member's customers and shopkeepers are, and what one of them likes and buys. */
export const consumers: Answers = {
  'GET /api/consumerInfo/myCustomers': counting(1, '0'),
  'GET /api/consumerInfo/nearlyThirtyDaysConsumer': counting(1, '1'),
  'GET /api/consumerInfo/weekActiveConsumer': counting(1, '3'),
  'GET /api/consumerInfo/potentialConsumer': counting(1, '5'),
  'GET /api/consumerInfo/newlyConsumer': counting(1, '1'),
  'GET /api/consumerInfo/newlySignConsumer': counting(1, '2'),
  'GET /api/consumerInfo/lowActiveConsumer': counting(1, '4'),
  'GET /api/consumerInfo/myTeam': counting(2, '0'),
  'GET /api/consumerInfo/nearlyThirtyDaysMember': counting(2, '6'),
  'GET /api/consumerInfo/weekActiveMember': counting(2, '7'),
  'GET /api/consumerInfo/potentialMember': counting(2, '9'),
  'GET /api/consumerInfo/newlyMember': counting(2, '6'),
  'GET /api/consumerInfo/lowActiveMember': counting(2, '8'),
  'GET /api/consumerInfo/consumerConsumptionTrend'(ask) {
    if (ask.query.id) return trendOf(ask, linesOf(ask, 400))
    const { owners, sales } = contacts(ask.world)
    const sellers = new Set(owners(ask.peopleId))
    return trendOf(ask, sales(ask.peopleId, dayOf(dayFrom(ask.world, -400))).filter((line) => sellers.has(line.chain[0]!)))
  },
  'GET /api/consumerInfo/teamConsumptionTrend': (ask) =>
    trendOf(ask, contacts(ask.world).sales(ask.peopleId, dayOf(dayFrom(ask.world, -400))).filter((line) => line.chain[0] !== ask.peopleId)),
  'GET /api/consumerInfo/memberConsumptionTrend': (ask) => trendOf(ask, linesOf(ask, 400)),

  'GET /api/consumerInfo/list': (ask) => ({ list: page(list(ask), ask.query) }),
  'GET /api/consumerInfo/focus': setFocus(true),
  'GET /api/consumerInfo/unFollow': setFocus(false),

  'GET /api/consumerInfo/get'(ask): Sent<Consumer> {
    const { headImageUrl, nickname, phone, weixinNo, province, city, area, labels } = one(ask)
    return {
      ciIcon: headImageUrl, ciNickname: nickname, ciPhone: phone, ciWeixinNo: weixinNo, ciProvince: province, ciCity: city, ciArea: area,
      ...codesOf(ask.world, { province, city, area }), labelList: [...labels],
    }
  },
  'GET /api/consumerInfo/consumerConsumptionPreferences': preferences,
  'GET /api/consumerInfo/memberConsumptionPreferences': preferences,
  'GET /api/consumerInfo/meanPreference': (ask) =>
    sharesOf(ask, salesLines(ask.world, { from: dayOf(dayFrom(ask.world, -90)), to: dayOf(ask.world.now()) })),
  'GET /api/consumerInfo/consumerConsumptionData'(ask) {
    const lines = linesOf(ask)
    const amount = sum(...lines.map((line) => line.retailAmount))
    return { amount, unitPrice: lines.length ? yuan(amount / lines.length) : 0, firstOrderTime: lines[0]?.commitTime ?? null, lastOrderTime: lastOf(lines) }
  },
  'GET /api/consumerInfo/memberConsumptionData'(ask) {
    const lines = linesOf(ask)
    const on = (days: number) => piecesOf(lines.filter((line) => line.commitTime.startsWith(dayOf(dayFrom(ask.world, -days)))))
    const dayMaxSales = piecesBy(lines, (line) => line.commitTime.slice(0, 10), (_day, pieces) => pieces)[0] ?? 0
    return { yesterdaySales: on(1), salesToday: on(0), dayMaxSales, firstOrderTime: lines[0]?.commitTime ?? null }
  },
  'GET /api/consumerInfo/goodsPurchasedInRecentMonth': (ask): Sent<Purchase>[] => {
    const { world, peopleId } = ask
    const { ownerId, orderPhone } = one(ask)
    const from = dayOf(dayFrom(world, -30))
    return salesLines(world, { from, to: dayOf(world.now()), peopleId }).reverse()
      .filter((line) => line.chain[0] === ownerId && line.buyerPhone === orderPhone)
      .map(({ goodsId, goodsName, goodsPieces, retailAmount, commitTime, orderNo, refunded }) => ({
        goodsName, goodsPieces, orderNo, goodsImageUrl: goods(world).get(goodsId).goodsImageUrl, retailPrice: yuan(retailAmount / goodsPieces),
        commitTimeStr: commitTime.slice(0, 10), refundStatus: refunded ? 4 : null,
      }))
  },
  'GET /api/consumerInfo/goodsSalesRankingInRecentThreeMonth'(ask): Sent<RankedGoods>[] {
    const lines = linesOf(ask, 90)
    return piecesBy(lines, (line) => line.goodsId, (id, goodsPieces, { goodsName, retailAmount, goodsPieces: pieces }) => ({
      goodsName, goodsPieces, goodsImageUrl: goods(ask.world).get(id).goodsImageUrl, retailPrice: yuan(retailAmount / pieces),
      proportion: Math.round((1000 * goodsPieces) / piecesOf(lines)) / 10,
    }))
  },
  'GET /api/consumerInfo/consumerMonthlySales': monthly,
  'GET /api/consumerInfo/memberMonthlySales': monthly,
  'POST /api/consumerInfo/updateNickname'({ world, peopleId, body }) {
    const { id, ciNickname } = body as Record<string, string>
    if (!ciNickname?.trim()) throw new Refusal('E001', '昵称不能为空')
    contacts(world).get(peopleId, id).nickname = ciNickname
  },
}
