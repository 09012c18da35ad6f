import type { AnalysisRow, Bill } from '../../src/analytics/api'
import type { Sent } from '../../src/core/values/record'
import type { World } from '../world'
import { dayOf } from '../world/calendar'
import { suppliers } from '../world/goods'
import { districtOf } from '../world/homes'
import { sum, yuan } from '../world/money'
import { groupsBy } from '../world/orders/groups'
import { roleOf } from '../world/orders/order'
import { people, type Member } from '../world/people'
import { regions } from '../world/regions'
import { asIfBy, salesLines, type SalesLine } from '../world/sales'
import { billOf, figureOf, ofCategory } from '../world/sales/figures'
import { Refusal, type Answers, type Ask } from './answer'
import { staffOnly } from './goodsForm'

type Row = Sent<AnalysisRow>
const row = (xValue: string, yValue: number, xCode = '', title = xValue, name = ''): Row => ({ name, title, xCode, xValue, yValue })
const byFigure = (one: Row, other: Row) => Number(other.yValue) - Number(one.yValue)

function daysOf({ query: { dateFrom = '', dateTo = '' } }: Ask) {
  if (![dateFrom, dateTo].every((day) => /^\d{4}-\d\d-\d\d$/.test(day)) || dateFrom > dateTo) throw new Refusal('E002', '查询时间不正确')
  return { from: dateFrom, to: dateTo }
}

const unitLengths: Record<string, number> = { 1: 10, 2: 7, 3: 4 }
/** The days, months or years between two days, as far as they have begun. */
function units(world: World, period = '1', { from, to }: { from: string; to: string }): string[] {
  const length = unitLengths[period]
  if (!length) throw new Refusal('E002', '统计周期不正确')
  const last = [to, dayOf(world.now())].sort()[0]!
  const found = new Set<string>()
  for (const day = new Date(`${from}T12:00`); dayOf(day) <= last; day.setDate(day.getDate() + 1)) found.add(dayOf(day).slice(0, length))
  return [...found]
}
const label = (unit: string) => (unit.length === 10 ? unit.slice(5) : unit)

type Places = Partial<Record<'province' | 'city' | 'area', string>>
const placesOf = ({ query }: Ask, of: 'r' | 'p'): Places => ({ province: query[`${of}Provinces`], city: query[`${of}Cities`], area: query[`${of}Areas`] })
/** A district lies in another one only if it is the same. */
const liesIn = ({ province, city, area }: Places) => (code: string) =>
  (!province || code.slice(0, 2) === province.slice(0, 2)) && (!city || code.slice(0, 4) === city.slice(0, 4)) && (!area || code === area)

/** One row for each region below the chosen one, the largest first. */
function regionRows<T>(world: World, places: Places, all: T[], districtFor: (one: T) => string, figure: (some: T[]) => number): Row[] {
  const digits = places.city ? 6 : places.province ? 4 : 2
  const found = groupsBy(all.filter((one) => liesIn(places)(districtFor(one))), (one) => districtFor(one).slice(0, digits).padEnd(6, '0'))
  return [...found].map(([code, some]) => row(regions(world).find(code)?.regionName ?? '其他', figure(some), code)).sort(byFigure)
}

const districtFor = (line: SalesLine) => line.regionCode

/** Whose sales are asked for: the own ones, or those of somebody below. */
function sellerOf({ world, peopleId, query }: Ask): Member {
  const me = people(world).get(peopleId)
  if (!query.peopleId) return me
  const seller = people(world).get(query.peopleId)
  if (me.level !== 1 && seller !== me && !people(world).team(me.peopleId).includes(seller)) throw new Refusal('E005', '没有权限')
  return seller
}
/** What members sold, and their shopkeepers: a function, as it is asked for many of them. */
function linesBy(world: World, lines: SalesLine[]) {
  const teams = new Map(lines.map((one) => [one, people(world).teamsOf(one.chain[0]!)]))
  return (one: Member) => lines.filter((line) => line.chain.includes(roleOf(one)) || teams.get(line)!.includes(one)).map((line) => asIfBy(line, roleOf(one)))
}
function salesOf(ask: Ask) {
  const seller = sellerOf(ask)
  const lines = salesLines(ask.world, { ...daysOf(ask), peopleId: seller.peopleId, withTeam: true }).filter((one) => liesIn(placesOf(ask, 'r'))(one.regionCode))
  return { lines, figure: (some: SalesLine[]) => figureOf(some, ask.query.item ?? '', roleOf(seller)) }
}

/** The platform looks at distributors, they at the shopkeepers below them. */
function ranked(ask: Ask) {
  const { world, peopleId, query } = ask
  const me = people(world).get(peopleId)
  if (me.level !== 1 && me.level !== 2) throw new Refusal('E005', '没有权限')
  const team = me.level === 1 ? people(world).all().filter((one) => one.level === 2 && !one.subId) : people(world).team(peopleId).filter((one) => one.level === 3)
  const lines = salesLines(world, daysOf(ask)).filter(ofCategory(world, query.firstCategoryIds, query.secondCategoryIds))
  const linesOf = linesBy(world, lines)
  return team.map((member) => {
    const own = linesOf(member)
    return { member, orders: own.length, figure: figureOf(own, query.item ?? '', member.peopleId) }
  }).filter(({ orders }) => orders)
}

/** Members by the metric that counts them, those who came first at the head. */
function counted({ world, peopleId, query: { item = '' } }: Ask) {
  const me = people(world).get(peopleId)
  const levels = ({ 1: [2, 3], 2: [2], 3: [3], 5: [2], 6: [3] } as Record<string, number[]>)[item]
  if (!levels || (me.level !== 1 && !(me.level === 2 && levels[0] === 3))) throw new Refusal('E005', '没有权限')
  const members = (me.level === 1 ? people(world).all() : people(world).team(peopleId)).filter((one) => one.applyTime && !one.subId && levels.includes(one.level ?? 0))
  return {
    areNew: Number(item) > 4,
    came: members,
    /** at the end of a day, a month or a year */
    thereAt: (end: string) => members.filter((one) => one.applyTime.slice(0, end.length) <= end),
  }
}
const cameIn = (members: Member[], unit: string) => members.filter(({ applyTime }) => applyTime.startsWith(unit)).length

const two = (number: number) => String(number).padStart(2, '0')
/** Who came on each day of this month, the last one, and the same one a year ago; or in each month of three years. */
function newcomers(members: Member[], period: string, until: string): Row[] {
  const [year = 0, month = 0] = until.split('-').map(Number)
  const lastMonth = month === 1 ? `${year - 1}-12` : `${year}-${two(month - 1)}`
  const series = period === '1'
    ? [[`${year - 1}-${two(month)}`, '去年同月'], [lastMonth, '上月'], [until.slice(0, 7), '本月']]
    : [[`${year - 2}`, '前年'], [`${year - 1}`, '去年'], [`${year}`, '今年']]
  return series.flatMap(([begin = '', name]) => {
    const length = period === '1' ? new Date(Number(begin.slice(0, 4)), Number(begin.slice(5)), 0).getDate() : 12
    return Array.from({ length }, (_, i) => `${begin}-${two(i + 1)}`).filter((unit) => unit <= until.slice(0, unit.length))
      .map((unit) => row(`${Number(unit.slice(-2))}${period === '1' ? '日' : '月'}`, cameIn(members, unit), '', unit, name))
  })
}

const spend = (lines: SalesLine[], item = '') => {
  const consumers = new Set(lines.map((one) => one.buyerPhone)).size
  return item === '1' ? consumers : yuan(sum(...lines.map((one) => one.retailAmount)) / (consumers || 1))
}

/** Business taken apart: every figure is a sum of the same lines. */
export const analyses: Answers = {
  'GET /api/bi/sale/time'(ask) {
    const { lines, figure } = salesOf(ask)
    const all = units(ask.world, ask.query.period, daysOf(ask))
    const byUnit = groupsBy(lines, (one) => one.commitTime.slice(0, all[0]?.length))
    return all.map((unit) => row(label(unit), figure(byUnit.get(unit) ?? []), '', unit))
  },
  'GET /api/bi/sale/region'(ask) {
    const { lines, figure } = salesOf(ask)
    return regionRows(ask.world, placesOf(ask, 'r'), lines, districtFor, figure)
  },

  'GET /api/bi/people/active': (ask) => ({ count: ranked({ ...ask, query: { ...ask.query, item: '1' } }).length }),
  'GET /api/bi/people/sale/people': (ask) => ranked(ask).map(({ member, figure }) => row(member.nickName, figure, String(member.peopleId))).sort(byFigure),
  'GET /api/bi/people/sale/region': (ask) =>
    regionRows(ask.world, placesOf(ask, 'p'), ranked(ask), ({ member }) => districtOf(ask.world, member.peopleId), (some) => sum(...some.map(({ figure }) => figure))),

  'GET /api/bi/people/time'(ask) {
    const { world, query: { period = '1', dateFrom, dateTo = '' } } = ask
    const { areNew, came, thereAt } = counted(ask)
    const isHere = liesIn(placesOf(ask, 'p'))
    const here = (some: Member[]) => some.filter(({ peopleId }) => isHere(districtOf(world, peopleId)))
    if (areNew && period !== '3') return newcomers(here(came), period, [dateTo, dayOf(world.now())].sort()[0]!)
    const from = dateFrom || (areNew ? '2018-06-01' : '')
    return units(world, period, daysOf({ ...ask, query: { dateFrom: from, dateTo } }))
      .map((unit) => row(label(unit), areNew ? cameIn(here(came), unit) : here(thereAt(unit)).length, '', unit))
  },
  'GET /api/bi/people/region'(ask) {
    const { world, query: { dateFrom = '', dateTo = '' } } = ask
    const { areNew, came, thereAt } = counted(ask)
    // totals count everybody up to the last day, whatever the first one is
    const found = areNew ? came.filter(({ applyTime }) => applyTime.slice(0, 10) <= dateTo && applyTime.slice(0, 10) >= dateFrom) : thereAt(dateTo)
    return regionRows(world, placesOf(ask, 'p'), found, ({ peopleId }) => districtOf(world, peopleId), (some) => some.length)
  },

  'GET /api/bi/goods'(ask) {
    staffOnly(ask)
    const { lines, figure } = salesOf(ask)
    const found = lines.filter(ofCategory(ask.world, ask.query.firstCategoryIds, ask.query.secondCategoryIds))
    return [...groupsBy(found, (one) => one.goodsId)].map(([id, some]) => row(some[0]!.goodsName, figure(some), String(id))).sort(byFigure)
  },
  'GET /api/bi/supplier'(ask) {
    staffOnly(ask)
    const { firstCategoryIds, secondCategoryIds, item = '' } = ask.query
    const sent = salesLines(ask.world, { ...daysOf(ask), by: 'sendTime' }).filter(ofCategory(ask.world, firstCategoryIds, secondCategoryIds))
    return [...groupsBy(sent, (one) => one.supplierId)]
      .map(([id, some]) => row(suppliers.find(({ supplierId }) => supplierId === id)?.supplierName ?? '其他', figureOf(some, item, 0), String(id))).sort(byFigure)
  },

  'GET /api/bi/consumer/time'(ask) {
    staffOnly(ask)
    const all = units(ask.world, ask.query.period, daysOf(ask))
    const byUnit = groupsBy(salesLines(ask.world, daysOf(ask)), (one) => one.commitTime.slice(0, all[0]?.length))
    return all.map((unit) => row(label(unit), spend(byUnit.get(unit) ?? [], ask.query.item), '', unit))
  },
  'GET /api/bi/consumer/region'(ask) {
    staffOnly(ask)
    return regionRows(ask.world, placesOf(ask, 'r'), salesLines(ask.world, daysOf(ask)), districtFor, (some) => spend(some, ask.query.item))
  },

  'GET /api/bi/bill'(ask): Sent<Bill> {
    const { world, peopleId } = ask
    const me = people(world).get(peopleId)
    const linesOf = linesBy(world, salesLines(world, daysOf(ask)))
    const billFor = (one: Member) => billOf(linesOf(one), roleOf(one))
    const own = billFor(me)
    const others = people(world).all().filter((one) => one.level === 2 && !one.subId && one !== me)
    const beaten = others.filter((one) => billFor(one).profit < own.profit).length
    return { ...own, defeat: own.profit > 0 && me.level !== 1 ? `${Math.round((100 * beaten) / others.length)}%` : '' }
  },
}
