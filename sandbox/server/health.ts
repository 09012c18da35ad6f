import type { HealthSums, HealthyGoods, HealthyTeam, ValuedGoods } from '../../src/team/health/api'
import type { Sent } from '../../src/core/values/record'
import type { World } from '../world'
import { dayOf } from '../world/calendar'
import { goods } from '../world/goods'
import { groupsBy, piecesOf } from '../world/orders/groups'
import { people, root } from '../world/people'
import { nextDay, salesLines, type SalesLine } from '../world/sales'
import { inconvenient, page, Refusal } from './answer'

/** what a piece counts: between 10 and 40 */
const valueOf = (goodsId: number) => 10 + (goodsId % 7) * 5
const worth = (lines: SalesLine[]) => ({ goodsPieces: piecesOf(lines), healthValue: lines.reduce((sum, one) => sum + one.goodsPieces * valueOf(one.goodsId), 0) })
/** the distributor whose team sold it, with those below: rankings count the same */
const teamOf = (world: World, { chain: [seller = 0] }: SalesLine) => people(world).teamsOf(seller).at(-1)?.peopleId
const best = <T extends { healthValue: number }>(rows: T[]) => rows.sort((a, b) => b.healthValue - a.healthValue)

function linesOf(world: World, { startTime: from = '', endTime: to = '' }: Partial<Record<string, string>>) {
  if (![from, to].every((day) => /^\d{4}-\d\d-\d\d$/.test(day))) throw new Refusal('E001', '请选择时间')
  // the platform's own gifts are of no team
  return salesLines(world, { from, to }).filter((one) => !one.refunded && one.chain[0] !== root)
}
const goodsRank = (world: World, lines: SalesLine[]): Sent<HealthyGoods>[] =>
  best([...groupsBy(lines, (one) => one.goodsId)].map(([goodsId, some]) => {
    const { goodsName, goodsImageUrl, retailPrice } = goods(world).get(goodsId)
    return { goodsId, goodsName, goodsImageUrl, retailPrice, ...worth(some) }
  }))
const teamRank = (world: World, lines: SalesLine[]): HealthyTeam[] =>
  best([...groupsBy(lines, (one) => teamOf(world, one))].map(([exclusiveAgentId, some]) => {
    const { nickName: nickname, headImageUrl } = people(world).get(exclusiveAgentId)
    return { exclusiveAgentId, nickname, headImageUrl, ...worth(some) }
  }))
function sums(world: World, lines: SalesLine[]): Sent<HealthSums> {
  const { goodsPieces: orderCount, healthValue } = worth(lines)
  const teams = teamRank(world, lines)
  return { orderCount, healthValue, teamCount: teams.length, goodsRank: goodsRank(world, lines).slice(0, 5), teamRank: teams.slice(0, 5) }
}

export const healthCalls = inconvenient({
  'GET /api/healthCenter': ({ world, query }) => sums(world, linesOf(world, query)),
  'GET /api/healthCenter/historicalMonth'({ world }) {
    const months = [nextDay(`${dayOf(world.now()).slice(0, 8)}01`, -1).slice(0, 7)]
    while (months.length < 6) months.unshift(nextDay(`${months[0]}-01`, -1).slice(0, 7))
    return months
  },
  'GET /api/healthCenter/historicalData': ({ world, query: { month } }) => sums(world, linesOf(world, { startTime: `${month}-01`, endTime: `${month}-31` })),
  'GET /api/healthCenter/goodsRank': ({ world, query }) =>
    goodsRank(world, linesOf(world, query).filter((one) => !query.teamId || teamOf(world, one) === Number(query.teamId))),
  'GET /api/healthCenter/teamRank': ({ world, query }) =>
    teamRank(world, linesOf(world, query).filter((one) => !query.goodsId || one.goodsId === Number(query.goodsId))),
  'GET /api/healthCenter/goodsList': ({ world, query }): { data: Sent<ValuedGoods>[] } => ({
    data: page(goods(world).listed({ keyword: query.keyword }), query).map(({ id, goodsImageUrl, goodsName, retailPrice, specialAgentPrice, exclusiveAgentPrice, saleFlag }) =>
      ({ goodsImageUrl, goodsName, retailPrice, specialAgentPrice, exclusiveAgentPrice, saleFlag, healthValue: valueOf(id) })),
  }),
})
