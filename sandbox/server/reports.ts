import type { Summary } from '../../src/reports/summary/api'
import type { Bill as BillOf2022 } from '../../src/reports/y2022/api'
import type { Bill } from '../../src/reports/y2023/api'
import type { Sent } from '../../src/core/values/record'
import { draw } from '../pictures'
import { room, type World } from '../world'
import { cityAt, history, type PastOrder } from '../world/history'
import { yuan } from '../world/money/amounts'
import { people } from '../world/people'
import { Refusal, visitor, type Answers } from './answer'

/** who has opened the report of 2023, in this order; others did before this world began */
const openers = room(() => {
  const ids: number[] = []
  return (peopleId: number) => {
    if (!ids.includes(peopleId)) ids.push(peopleId)
    return 1286 + ids.indexOf(peopleId)
  }
})

const different = (values: string[]) => new Set(values).size
const sum = (orders: PastOrder[], value: (order: PastOrder) => number) => yuan(orders.reduce((all, order) => all + value(order), 0))
const inYear = (orders: PastOrder[], year: number) => orders.filter(({ time }) => time.startsWith(String(year)))

/** The name with the largest sum. */
function top(orders: PastOrder[], name: (order: PastOrder) => string, value: (order: PastOrder) => number): string {
  const sums = new Map<string, number>()
  for (const order of orders) sums.set(name(order), (sums.get(name(order)) ?? 0) + value(order))
  return [...sums].sort(([, a], [, b]) => b - a)[0]?.[0] ?? ''
}

const reach = (orders: PastOrder[]) => ({
  origins: different(orders.map(({ origin }) => origin)),
  cities: different(orders.map(({ city }) => city)),
  families: different(orders.map(({ receiver }) => receiver)),
  pieces: sum(orders, ({ pieces }) => pieces),
})

const latest = (orders: PastOrder[]) =>
  orders.filter(({ time }) => time.slice(11) >= '22').sort((a, b) => (a.time.slice(11) < b.time.slice(11) ? 1 : -1))[0]
const daysUntil = (year: number, applyTime: string) => Math.floor((new Date(year, 0, 1).getTime() - new Date(applyTime.replace(' ', 'T')).getTime()) / 86_400_000)
const favouriteOf = (orders: PastOrder[]) => top(orders, ({ goods }) => goods, ({ pieces }) => pieces)
const keywords = ['顺风顺水', '硕果累累', '甜甜蜜蜜', '步步高升']

function billOf2023(world: World, peopleId: number): Sent<Bill> | null {
  const all = history(world).of(peopleId)
  const own = inYear(all, 2023)
  const { applyTime } = people(world).get(peopleId)
  if (!applyTime || applyTime >= '2024') return null

  const end = '2023-12-31 23:59:59'
  const team = people(world).all().filter((one) =>
    one.applyTime && one.applyTime <= end && one.level === 3 && people(world).upwards(one.peopleId).some((above, i) => i && above.peopleId === peopleId))
  const ofTeam = team.length ? history(world).ofTeam(peopleId, 2023) : []
  const mine = reach(own)
  const ours = reach(ofTeam)
  const best = top(ofTeam.filter(({ seller }) => seller !== peopleId), ({ seller }) => String(seller), ({ pieces }) => pieces)
  const late = latest(own)
  const favourite = favouriteOf(own)
  return {
    openRanking: openers(world)(peopleId),
    employedTime: applyTime,
    employedDays: daysUntil(2024, applyTime),
    goodsOriginNum: mine.origins, receivingAreaNum: mine.cities, receivingPhoneNum: mine.families,
    totalGoodsPieces: mine.pieces,
    saveMoney: sum(own, ({ saved }) => saved),
    bestFans: top(own, ({ receiver }) => receiver, ({ amount }) => amount),
    totalReceivingPhoneNum: reach(all).families,
    teamGoodsOriginNum: ours.origins, teamReceivingAreaNum: ours.cities, teamReceivingPhoneNum: ours.families,
    teamTotalGoodsPieces: ours.pieces,
    teamNewSpecialAgentNum: team.filter((one) => one.applyTime.startsWith('2023')).length,
    teamTopSpecialAgent: best && people(world).get(best).nickName,
    teamTotalSpecialAgentNum: team.length,
    lateNightPlaceTime: late?.time, lateNightPlaceReceiverName: late?.receiver, lateNightPlaceGoodsName: late?.goods,
    favoriteGoodsName: favourite,
    favoriteGoodsPieces: sum(own.filter(({ goods }) => goods === favourite), ({ pieces }) => pieces),
    favoriteGoodsPhoneNum: people(world).all().filter((one) => favouriteOf(history(world).of(one.peopleId, 2023)) === favourite).length,
    newYearKeywords: keywords[peopleId % keywords.length],
    jumpUrl: 'https://journal.example/velmora/2023',
  }
}

const kindOf = (goods: string) => (goods.includes('蛋') ? '禽蛋' : /橙|苹果/.test(goods) ? '耐放水果' : /樱桃|草莓|葡萄/.test(goods) ? '浆果' : '当季水果')

/** Unknown to a year in which the member ordered nothing. */
function billOf2022(world: World, peopleId: number): Sent<BillOf2022> | null {
  const { applyTime } = people(world).get(peopleId)
  const all = history(world).of(peopleId)
  const own = inYear(all, 2022)
  if (!own.length) return null
  const customer = top(own, ({ receiver }) => receiver, ({ pieces }) => pieces)
  const late = latest(own)
  const kinds = [...new Set(own.map(({ goods }) => kindOf(goods)))]
  const sold = (kind: string) => sum(own.filter(({ goods }) => kindOf(goods) === kind), ({ pieces }) => pieces)
  const { families, pieces } = reach(own)
  return {
    employedTime: applyTime.slice(0, 10),
    // "距离今天", whenever it is read
    employedDays: Math.floor((world.now().getTime() - new Date(applyTime.replace(' ', 'T')).getTime()) / 86_400_000),
    firstOrderGoodsName: all[0]!.goods,
    phoneCount: families,
    referencePeopleCount: people(world).referredBy(peopleId).filter((one) => one.applyTime && one.applyTime < '2023').length,
    mostOrderPeopleReceiverName: customer,
    mostOrderPeopleGoodsPieces: sum(own.filter(({ receiver }) => receiver === customer), (order) => order.pieces),
    lateNightPlaceTime: late?.time, lateNightPlaceReceiverName: late?.receiver, lateNightPlaceGoodsName: late?.goods,
    totalGoodsPieces: pieces,
    orderGoodsCategoryRankingList: kinds.sort((a, b) => sold(b) - sold(a)).map((goodsCategoryName) => ({ goodsCategoryName })),
    goodsDeliveryLocationList: [...new Set(own.map(({ city }) => city))].map(cityAt),
    newYearKeywords: `“${keywords[(peopleId + 1) % keywords.length]}”`,
  }
}

/** the older summary, of 2021 */
function summaryOf2021(world: World, peopleId: number): Summary {
  const { applyTime } = people(world).get(peopleId)
  const own = history(world).of(peopleId, 2021)
  if (!own.length) throw new Refusal('E001', '暂无账单')
  const { origins, cities, families, pieces } = reach(own)
  const eggs = sum(own.filter(({ goods }) => goods.includes('蛋')), (order) => order.pieces)
  const busiest = Math.ceil(families / 3)
  return {
    employedDays: daysUntil(2022, applyTime),
    totalOrderCount: own.length, totalIncome: sum(own, ({ saved }) => saved), bestMonth: Number(top(own, ({ time }) => time.slice(5, 7), ({ amount }) => amount)),
    regionCount: cities, fruitsAndAgriculturePieces: pieces - eggs, otherPieces: eggs,
    referenceCount: people(world).referredBy(peopleId).filter((one) => one.applyTime.startsWith('2021')).length,
    consumerAddCount: families, consumerTotalCount: families, maxDailyActiveUserCount: busiest, maxMonthlyActiveUserCount: families,
    newGoodsCount: different(own.map(({ goods }) => goods)), orderCount: own.length, placeOfOriginCount: origins, sales: sum(own, ({ amount }) => amount),
    medalType: peopleId % 4,
  }
}

export const reports: Answers = {
  'GET /api/annualBill': ({ world, peopleId }) => summaryOf2021(world, peopleId),
  /** 3 who was a member before the report's year ended, 1 everybody else */
  'GET /api/annualBill/userType': ({ world, peopleId }) => {
    const { applyTime } = people(world).get(peopleId)
    return applyTime && applyTime < '2023' ? 3 : 1
  },
  'GET /api/annualBill/2022': ({ world, peopleId }) => billOf2022(world, peopleId),
  'GET /api/annualBill/2023': ({ world, peopleId }) => billOf2023(world, peopleId),
  /** a bare text: the picture itself */
  'GET /api/annualBill/qrcode': visitor(({ query: { url } }) => {
    if (!url) throw new Refusal('E001', '缺少链接')
    const picture = Buffer.from(draw(`qr/${encodeURIComponent(url)}.png`)).toString('base64')
    return new Response(`data:image/svg+xml;base64,${picture}`, { headers: { 'Content-Type': 'text/plain' } })
  }),
}
