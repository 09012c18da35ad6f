import { dice, room, type World } from '..'
import { buyers, shopBuyers, type Buyer } from '../buyers'
import { dayOf } from '../calendar'
import { people, teamLeader, type Member } from '../people'
import { farDistributors, interns } from '../people/shops'

/** A buyer, whose customer they are, and how often they order. Days are counted from 1970. */
export interface Customer {
  buyer: Buyer
  seller: Member
  first: number
  last: number
  /** one order in so many days */
  every: number
  /** how far they are towards their next order, from 0 to 1: it keeps them from all ordering on one day */
  phase: number
  /** pays in the member's own shop; for the others, the member orders */
  inShop: boolean
}

export interface Purchase {
  buyer: Buyer
  sellerId: number
  /** today's are over by now */
  at: Date
  goodsId: number
  goodsPieces: number
  /** decides whatever else happens to it */
  random: ReturnType<typeof dice>
}

/** What is bought most, and what customers find in a member's own shop. */
const shelf = [1001, 1001, 1201, 1201, 1002, 1008, 1006, 1011, 1103, 1302, 1401, 1012, 1017, 1301, 1102, 1305, 3002]
export const shopShelf = [1001, 1002, 1006, 1008, 1103, 1201, 1302, 1401]

/** A day "2025-06-18", counted from 1970. */
export const numberOf = (day: string) => Date.parse(day) / 864e5

/** Since when members know what was bought; it doesn't move from day to day, or everybody's first order would. */
export const knownSince = (world: World) => `${Math.min(2021, world.now().getFullYear() - 3)}-01-01`

/** What was sold for so many days is on record when the world begins; what lies before is made once somebody looks. */
export const daysOnRecord = 91

/** How a member's customers behave, seen from today: most go on ordering, the others have been quiet for one, two or more months, ordered just once, or came lately. */
function habit(today: number, index: number, seed: number, isYoung: boolean): Pick<Customer, 'first' | 'last'> {
  const { int } = dice(seed)
  const quiet = ([0, 0, 0, 0, 0, 0, 0, 30, 30, 60, 60, 90, 90, 'once', 'new'] as const)[index % 15]!
  if (quiet === 'new') return { first: today - (isYoung ? int(0, 5) : int(30, 75)), last: Infinity }
  if (quiet === 'once') {
    const day = today - int(20, 380)
    return { first: day, last: day }
  }
  if (quiet === 0) return { first: today - int(60, 1700), last: Infinity }
  return { first: today - int(420, 1700), last: today - quiet - int(0, quiet === 90 ? 200 : 20) }
}

const farIds = new Set(farDistributors.map(([id]) => id))
const busyIds = new Set([...farIds, 10000003, 10000004, 10000005])
/** Whose orders follow from these habits alone. */
export const livesByHabit = ({ peopleId, parentId }: Member) => peopleId === teamLeader || parentId === teamLeader || farIds.has(peopleId)

/** Who buys from whom: the same people with the same habits in every world of one day. */
export const customers = room((world) => {
  const today = numberOf(dayOf(world.now()))
  let count = 0
  return people(world).all().filter((one) => one.level !== 1 && one.applyTime).flatMap((seller) => {
    const own = buyers(world).of(seller.peopleId)
    return own.map((buyer, i): Customer => {
      const inShop = i >= own.length - shopBuyers(seller.peopleId)
      const every = inShop ? 6 : seller.peopleId === teamLeader ? [4, 5, 6, 8, 10, 14, 24][i % 7]! : busyIds.has(seller.peopleId) ? 6 : seller.level === 2 ? 20 : seller.parentId === teamLeader ? 45 : 300
      const { first, last } = habit(today, i, buyer.id, seller.peopleId === teamLeader)
      // whoever has just opened a shop finds customers one by one; good sellers have found most of theirs this year
      const opened = Math.max(numberOf(seller.applyTime.slice(0, 10)) + 1 + 3 * i, inShop ? today - 100 - 2 * i : 0)
      return { buyer, seller, first: Math.max(first, opened), last, every, phase: (0.618 * (inShop ? i : count++)) % 1, inShop }
    // interns are such as have sold next to nothing
    }).filter(() => !interns[seller.peopleId])
  })
})

/** Those of a member's customers who still buy on a day "2025-06-18", in whatever way. */
export function buyersOn(world: World, sellerId: number, day: string): Buyer[] {
  const today = numberOf(day)
  return customers(world).filter(({ seller, first, last }) => seller.peopleId === sellerId && first <= today && last >= today).map((one) => one.buyer)
}

const amounts = [1, 1, 1, 2, 2, 3]

/** What a customer buys from one day to another, both counted from 1970. */
export function purchasesOf(world: World, { buyer, seller, first, last, every, phase }: Customer, from: number, to: number): Purchase[] {
  const found: Purchase[] = []
  for (let day = Math.max(first, from); day <= Math.min(last, to); day++) {
    if (day !== first && Math.floor((day - 1) / every + phase) === Math.floor(day / every + phase)) continue
    const random = dice(buyer.id * 1201 + day)
    const { int, pick } = random
    const midnight = 864e5 * day + 6e4 * new Date(864e5 * day).getTimezoneOffset()
    const planned = midnight + 1000 * (3600 * int(8, 22) + 60 * int(10, 59) + int(10, 59))
    const at = new Date(Math.min(planned, world.now().getTime() - 6e4 * int(2, 90)))
    found.push({ buyer, sellerId: seller.peopleId, at, goodsId: pick(shelf), goodsPieces: pick(amounts), random })
  }
  return found
}
