import { homeOf } from '../world/homes'
import type { Member } from '../world/people'
import { people } from '../world/people'
import { contest, rankings } from '../world/rankings'
import { salesLines } from '../world/sales'
import { inconvenient, page, Refusal, type Ask } from './answer'

/** Only distributors have a team. */
function ownTeam({ world, peopleId }: Ask) {
  if (people(world).get(peopleId).level !== 2) throw new Refusal('E001', '暂无权限')
  return { ownTeam: peopleId }
}

export const rankingCalls = inconvenient({
  'GET /api/user/rankingPKList'({ world }) {
    const { month, sales } = rankings(world)
    const { goodsId, goodsName } = contest
    return { pkGoodsName: goodsName, saleSelfRankList: sales({ ...month(), goodsIds: [goodsId] }), saleTeamRankList: sales({ ...month(), goodsIds: [goodsId], teams: true }) }
  },

  'GET /api/user/rankingList'(ask) {
    const { world, peopleId, query } = ask
    const { today, yesterday, month, sales, recruits, snapshot } = rankings(world)
    if (query.scopeType === '1') {
      const team = ownTeam(ask)
      const { cacheNum, rows } = snapshot(query.cacheNum, () => sales({ ...(query.rankType === '1' ? yesterday() : today()), ...team }))
      return { saleDayRankList: page(rows, query), cacheNum }
    }
    if (query.selectType === '1') {
      // a part of the team's: what somebody sold before they had one counts for whoever was above them
      const led = salesLines(world, month()).filter(({ chain: [seller], commitTime }) => people(world).levelAt(people(world).find(seller), commitTime) === 2)
      const own = new Map(sales(month(), led).map((one) => [one.peopleId, one.score]))
      const rows = sales({ ...month(), teams: true }).map((one) => ({ ...one, shareFlagPieces: own.get(one.peopleId) ?? null }))
      return { saleMonthRankList: page(rows, query) }
    }
    // distributors compare their teams, shopkeepers themselves
    const { level } = people(world).get(peopleId)
    const teams = level === 2
    const among = (one: Member) => one.level === level
    return { saleDayRankList: sales({ ...today(), teams, among }), saleMonthRankList: sales({ ...month(), teams, among }), refMonthRankList: recruits(among) }
  },

  'GET /api/user/teamMonthRankingList'(ask) {
    const { month, lastMonth, sales, snapshot } = rankings(ask.world)
    const team = ownTeam(ask)
    const { cacheNum, rows } = snapshot(ask.query.cacheNum, () => sales({ ...(ask.query.monthOffset === '-1' ? lastMonth() : month()), ...team }))
    return { rankingList: page(rows, ask.query), cacheNum }
  },

  'GET /api/user/cityRankingList'({ world, peopleId, query: { scopeType, rankType } }) {
    const { today, lastMonth, month, sales } = rankings(world)
    const { city: cityName, cityCode } = homeOf(world, peopleId)
    const [key, days] = ([['saleDayRankList', today], ['saleLastMonthRankList', lastMonth], ['saleCurrentMonthRankList', month]] as const)[Number(rankType)] ?? []
    if (!key) throw new Refusal('E001', '参数异常')
    // who has their shop there, wherever it sends to; as in the whole country, each among their own kind
    const { level } = people(world).get(peopleId)
    const among = (one: Member) => (level === 1 || one.level === level) && homeOf(world, one.peopleId).cityCode === cityCode
    return { [key]: sales({ ...days(), among, teams: scopeType === '1' }), cityName }
  },
})
