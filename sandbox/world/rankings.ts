import { room } from '.'
import { dayOf, monthOf } from './calendar'
import { isInSeason } from './goods/seasons'
import { groupsBy } from './orders/groups'
import { people, root, type Member } from './people'
import { nextDay, salesLines, type SalesLine } from './sales'

export interface Place {
  peopleId: number
  rank: number
  headImageUrl: string
  nickName: string
  score: number
}

/** Who may stand in a ranking, and what counts for them. */
interface Scope {
  from: string
  to: string
  /** sellers themselves, or distributors with all that their shopkeepers sell */
  teams?: boolean
  among?: (member: Member) => boolean
  /** only a distributor and what those directly below sold while they were */
  ownTeam?: number
  goodsIds?: number[]
}

const contests = [{ goodsId: 1001, goodsName: '阳山水蜜桃', fruit: '水蜜桃' }, { goodsId: 1008, goodsName: '云南阳光玫瑰葡萄', fruit: '葡萄' }, { goodsId: 1002, goodsName: '云南高原蓝莓', fruit: '蓝莓' }]

/** Rankings are sums of what was sold. */
export const rankings = room((world) => {
  const snapshots = new Map<string, Place[]>()
  const ended = new Map<string, Place[]>()
  const inOrder = (scores: [Member, number][]): Place[] =>
    scores.filter(([, score]) => score > 0)
      .sort(([a, one], [b, other]) => other - one || a.peopleId - b.peopleId)
      .map(([{ peopleId, headImageUrl, nickName }, score], i) => ({ peopleId, rank: i + 1, headImageUrl, nickName, score }))

  const today = () => dayOf(world.now())
  const monthBegins = () => `${today().slice(0, 8)}01`
  const lastMonthEnds = () => nextDay(monthBegins(), -1)

  return {
    /** the goods that the contest of a month "2025-06" is about: the first of these that is harvested then */
    contestIn: (month = today()) => contests.find(({ goodsId }) => isInSeason(goodsId, month.slice(0, 7))),

    today: () => ({ from: today(), to: today() }),
    yesterday: () => ({ from: nextDay(today(), -1), to: nextDay(today(), -1) }),
    month: () => ({ from: monthBegins(), to: today() }),
    lastMonth: () => ({ from: `${lastMonthEnds().slice(0, 8)}01`, to: lastMonthEnds() }),

    sales({ from, to, teams = false, ownTeam, among = () => true, goodsIds }: Scope, lines = salesLines(world, { from, to })): Place[] {
      const scores = new Map<number, number>()
      for (const line of lines) {
        if (line.refunded || (goodsIds && !goodsIds.includes(line.goodsId))) continue
        const [seller = 0] = line.chain
        if (ownTeam && seller !== ownTeam && people(world).upwards(seller, line.commitTime)[1]?.peopleId !== ownTeam) continue
        const heads = teams ? people(world).teamsOf(seller, line.commitTime).map(({ peopleId }) => peopleId) : [seller]
        for (const id of heads) scores.set(id, (scores.get(id) ?? 0) + line.goodsPieces)
      }
      return inOrder([...scores].map(([id, score]): [Member, number] => [people(world).get(id), score])
        .filter(([member]) => member.peopleId !== root && among(member)))
    },
    /** whom members brought in this month */
    recruits: (among: (member: Member) => boolean = () => true) => {
      const came = people(world).all().filter((one) => one.level && one.referrerId && one.applyTime >= monthBegins())
      return inOrder([...groupsBy(came, (one) => one.referrerId!)].map(([id, all]): [Member, number] => [people(world).get(id), all.length])
        .filter(([member]) => member.peopleId !== root && among(member)))
    },

    /** How the contest of a month ended that is over: what is refunded later changes nothing. `lines`: what was sold then, where it is known. */
    contestOf(month: string, lines?: SalesLine[]) {
      const to = monthOf(`${month}-01`)[1]
      const contest = this.contestIn(to)
      // in winter nothing of it grows
      const places = ended.get(month) ?? (contest ? this.sales({ from: `${month}-01`, to, goodsIds: [contest.goodsId] }, lines) : [])
      ended.set(month, places)
      return places
    },

    /** Later pages come from the ranking as it stood for the first. */
    snapshot(cacheNum: string | undefined, make: () => Place[]) {
      const rows = snapshots.get(cacheNum ?? '')
      if (rows) return { cacheNum: cacheNum!, rows }
      const fresh = { cacheNum: String(snapshots.size + 1), rows: make() }
      snapshots.set(fresh.cacheNum, fresh.rows)
      return fresh
    },
  }
})
