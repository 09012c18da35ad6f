import { people, type Member } from '.'
import { room, type World } from '..'
import { applications } from '../applications'
import { deposits } from '../deposits'
import { dayOf, daysUntil, stamp } from '../calendar'
import { homeOf } from '../homes'
import { sum } from '../money/amounts'
import { groupsBy, piecesOf } from '../orders/groups'
import { orders } from '../orders/store'
import { knownSince, salesLines } from '../sales'

/** [pieces, yuan] that make an intern a regular shopkeeper, under the newer rule, which either of them fulfils, and the older one */
const targets = { new: [10, 388], old: [15, Infinity] } as const
const isOfNewRule = (applyTime: string) => applyTime >= '2024-07-01'

/** How members stand towards whoever is above them: what they see, whether they are about to leave, how busy they are. */
export const standing = room((world) => {
  /** may not see the goods of whoever stands above */
  const unseen = new Set<number>()
  /** 2 has asked to leave the platform, 3 is being refunded */
  const exits = new Map<number, 2 | 3>()

  /** what these members have sold so far, as the workbench counts it: pieces, yuan, what their price has saved them, and when last */
  function salesOf(members: Member[]) {
    const sellers = new Set(members.map((one) => one.peopleId))
    const lines = salesLines(world, { from: knownSince(world), to: dayOf(world.now()), sellers }).filter((one) => !one.refunded)
    return new Map([...groupsBy(lines, (one) => one.chain[0]!)].map(([id, own]) => {
      const [amount, cost] = [sum(...own.map((one) => one.retailAmount)), sum(...own.map((one) => one.costs[0]!))]
      return [id, { pieces: piecesOf(own), amount, saved: sum(amount, -cost), last: own.at(-1)!.commitTime }]
    }))
  }
  /** when these members last ordered anything, whatever became of it */
  function lastOrders(members: Member[]) {
    const last = new Map(members.map((one) => [one.peopleId, '']))
    for (const { chain: [seller = 0], commitTime } of orders(world).all())
      if (last.has(seller) && commitTime > last.get(seller)!) last.set(seller, commitTime)
    return last
  }
  const days = (from: Date, to: Date) => Math.floor((to.getTime() - from.getTime()) / 864e5)
  const at = (time: string) => new Date(time.replace(' ', 'T'))

  /** how far a newcomer has come with the deposit, as they read it themselves */
  function depositOf(peopleId: number) {
    const { checkStatus = null, checkQualifyAmount = null } = deposits(world).of(peopleId) ?? {}
    return { checkStatus, checkQualifyAmount }
  }

  return {
    unseen,
    exits,
    /** these members as their distributor knows them */
    of(members: Member[]) {
      const [sold, ordered] = [salesOf(members), lastOrders(members)]
      const now = world.now()
      return members.map((one) => {
        const { pieces, amount, saved, last: lastSale } = sold.get(one.peopleId) ?? { pieces: 0, amount: 0, saved: 0, last: '' }
        const last = [lastSale, ordered.get(one.peopleId)!].sort()[1]
        const hasDeposit = deposits(world).hasPaid(one)
        const { province, city, area, address } = homeOf(world, one.peopleId)
        const left = one.memberDeadline ? daysUntil(world, one.memberDeadline) : null
        const referrer = people(world).find(one.referrerId ?? undefined)
        return {
          peopleId: one.peopleId, nickName: one.nickName, headImageUrl: one.headImageUrl, phone: one.phone, weixinNo: one.weixinNo,
          activeDays: last ? days(at(last), now) : null,
          useFlag: unseen.has(one.peopleId) ? 0 : 1,
          entryType: one.memberDeadline ? 8 : hasDeposit ? 10 : applications(world).wayOf(one.peopleId) ?? 1,
          ...(hasDeposit ? depositOf(one.peopleId) : { checkStatus: null, checkQualifyAmount: null }),
          remainingDays: left, activeTime: one.applyTime, expireTime: one.memberDeadline,
          failureTime: left === 0 ? stamp(new Date(at(one.memberDeadline!).getTime() + 30 * 864e5)) : null,
          applyTime: one.applyTime, newRule: isOfNewRule(one.applyTime), sales: pieces, amount, saved,
          count: people(world).below(one.peopleId).filter(({ subId }) => !subId).length,
          specialEmployedTime: one.applyTime, exclusiveEmployedTime: one.level === 2 ? one.rose?.time ?? one.applyTime : null,
          referrerNickName: referrer?.nickName ?? null, referrerId: referrer?.peopleId ?? null,
          province, city, area, address,
          applyFlag: exits.get(one.peopleId) ?? 1,
        }
      })
    },
  }
})

/** How far an intern's year card has come; nothing for anybody else. */
export function yearCardOf(world: World, peopleId: number) {
  const one = people(world).get(peopleId)
  if (!one.memberDeadline) return undefined
  const known = standing(world).of([one])[0]!
  const [pieces, yuan] = targets[known.newRule ? 'new' : 'old']
  const [remainingPieces, remainingAmount] = [Math.max(0, pieces - known.sales), known.newRule ? sum(Math.max(0, yuan - known.amount)) : 0]
  return { ...known, remainingPieces, remainingAmount, isPassed: !remainingPieces || (known.newRule && !remainingAmount) }
}
