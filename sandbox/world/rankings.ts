import { room } from '.'
import { dayOf } from './calendar'
import { groupsBy } from './orders/groups'
import { people, root, type Member } from './people'
import { nextDay, salesLines } from './sales'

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
  /** only a distributor and those directly below */
  ownTeam?: number
  goodsIds?: number[]
}

/** the goods that the contest of each month is about */
export const contest = { goodsId: 1001, goodsName: '阳山水蜜桃' }

/** Rankings are sums of what was sold. */
export const rankings = room((world) => {
  const snapshots = new Map<string, Place[]>()
  const inOrder = (scores: [Member, number][]): Place[] =>
    scores.filter(([, score]) => score > 0)
      .sort(([a, one], [b, other]) => other - one || a.peopleId - b.peopleId)
      .map(([{ peopleId, headImageUrl, nickName }, score], i) => ({ peopleId, rank: i + 1, headImageUrl, nickName, score }))

  const today = () => dayOf(world.now())
  const monthBegins = () => `${today().slice(0, 8)}01`
  const lastMonthEnds = () => nextDay(monthBegins(), -1)

  return {
    today: () => ({ from: today(), to: today() }),
    yesterday: () => ({ from: nextDay(today(), -1), to: nextDay(today(), -1) }),
    month: () => ({ from: monthBegins(), to: today() }),
    lastMonth: () => ({ from: `${lastMonthEnds().slice(0, 8)}01`, to: lastMonthEnds() }),

    sales({ from, to, teams = false, ownTeam, among = () => true, goodsIds }: Scope, lines = salesLines(world, { from, to })): Place[] {
      const scores = new Map<number, number>()
      for (const line of lines) {
        if (line.refunded || (goodsIds && !goodsIds.includes(line.goodsId))) continue
        const [seller = 0] = line.chain
        if (ownTeam && seller !== ownTeam && people(world).get(seller).parentId !== ownTeam) continue
        const heads = teams ? people(world).teamsOf(seller).map(({ peopleId }) => peopleId) : [seller]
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
