import { dice, room, type World } from '..'
import { buyers, type Buyer } from '../buyers'
import { dayFrom, dayOf } from '../calendar'
import { people, teamLeader, type Member } from '../people'
import { farDistributors } from '../people/shops'

/** A buyer, whose customer they are, and how often they order. Days are counted from 1970. */
interface Customer {
  buyer: Buyer
  seller: Member
  first: number
  last: number
  /** one order in so many days */
  every: number
}

export interface Purchase {
  buyer: Buyer
  sellerId: number
  at: Date
  goodsId: number
  goodsPieces: number
  /** decides whatever else happens to it */
  random: ReturnType<typeof dice>
}

const shelf = [1001, 1201, 1002, 1008, 1006, 1011, 1103, 1302, 1401, 1012, 1017, 1301, 1102, 1305, 3002]
const numberOf = (day: string) => Date.parse(day) / 864e5

/**
 * How a member's customers behave up to today: most go on ordering, the others have been quiet for one, two or more months,
 * ordered just once, or came this week.
 */
function habit(today: number, index: number, seed: number, every: number): Pick<Customer, 'first' | 'last' | 'every'> {
  const { int } = dice(seed)
  const quiet = ([0, 0, 0, 0, 0, 0, 0, 30, 30, 60, 60, 90, 90, 'once', 'new'] as const)[index % 15]!
  if (quiet === 'once' || quiet === 'new') {
    const day = today - (quiet === 'new' ? int(0, 5) : int(20, 380))
    return { first: day, last: day, every: 1 }
  }
  const last = today - (quiet === 0 ? int(0, 9) : quiet + int(0, quiet === 90 ? 200 : 29))
  return { first: today - int(400, 1095), last, every }
}

const farIds = new Set(farDistributors.map(([id]) => id))
/** Whose orders follow from these habits alone, also the newest ones. */
export const livesByHabit = ({ peopleId, parentId }: Member) => peopleId === teamLeader || parentId === teamLeader || farIds.has(peopleId)

/** Who buys from whom: the same people with the same habits in every world of one day. */
const customers = room((world) => {
  const today = numberOf(dayOf(world.now()))
  return people(world).all().filter((one) => one.level && one.level !== 1 && one.applyTime).flatMap((seller) =>
    buyers(world).of(seller.peopleId).map((buyer, i): Customer => {
      const own = seller.level === 2
      const every = seller.peopleId === teamLeader ? 8 + (i % 9) : farIds.has(seller.peopleId) ? 8 : own ? 25 : seller.parentId === teamLeader ? 110 : 240
      const { first, last: newest, every: rhythm } = habit(today, i, buyer.id, every)
      // every third customer of the far ones has ordered today, so that the day has its ranking, too
      const last = farIds.has(seller.peopleId) && i % 3 === 0 ? today : newest
      return { buyer, seller, first: Math.max(first, numberOf(seller.applyTime.slice(0, 10)) + 1), last, every: rhythm }
    }))
})

/** What is bought on a day "2025-06-18", from everybody or from those sellers who are wanted. */
export function purchasesOn(world: World, day: string, isWanted?: (seller: Member) => boolean): Purchase[] {
  const today = numberOf(day)
  return customers(world).flatMap(({ buyer, seller, first, last, every }) => {
    if (today > last || today < first || isWanted?.(seller) === false) return []
    const random = dice(buyer.id * 1201 + today)
    if (random.next() * every > 1 && today !== last) return []
    const { int, pick } = random
    const at = new Date(`${day}T${String(int(8, 21)).padStart(2, '0')}:${int(10, 59)}:${int(10, 59)}`)
    const latest = dayFrom(world, 0)
    latest.setMinutes(latest.getMinutes() - int(2, 90))
    return [{
      buyer, sellerId: seller.peopleId, at: at < latest ? at : latest, goodsId: pick(shelf), goodsPieces: pick([1, 1, 1, 2, 2, 3]), random,
    }]
  })
}
