import { dice, room, type World } from '..'
import { buyers, shopBuyers, type Buyer } from '../buyers'
import { dayOf } from '../calendar'
import { mainDistributor, people, teamLeader, type Member } from '../people'
import { farDistributors, interns } from '../people/shops'
import { demandUntil, shelfOn } from './demand'

/** A buyer, whose customer they are, and how often they order. Days are counted from 1970. */
export interface Customer {
  buyer: Buyer
  seller: Member
  first: number
  last: number
  /** after this day they order again */
  returns: number
  /** one order in so many ordinary days */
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
  /** when it would have been, had the day gone on: before the night is taken out */
  meant: Date
  goodsId: number
  goodsPieces: number
  /** decides whatever else happens to it */
  random: ReturnType<typeof dice>
}

/** A day "2025-06-18", counted from 1970. */
export const numberOf = (day: string) => Date.parse(day) / 864e5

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

/** Their orders on record were thrown among all their customers: whoever bought last week doesn't stop because the world begins. */
const servesAll = new Set([mainDistributor, 10000003, 10000004, 10000005])
const buysOn = ({ first, last, returns }: Customer, day: number) => (day >= first && day <= last) || day > returns

const farIds = new Set(farDistributors.map(([id]) => id))
const busyIds = new Set([...farIds, 10000003, 10000004, 10000005])
/** Whose orders follow from these habits alone, also the newest ones. */
export const livesByHabit = ({ peopleId, parentId }: Member) => peopleId === teamLeader || parentId === teamLeader || farIds.has(peopleId)

/** Who buys from whom: the same people with the same habits in every world of one day. */
export const customers = room((world) => {
  const today = numberOf(dayOf(world.now()))
  let count = 0
  return people(world).all().filter((one) => one.level !== 1 && people(world).joins(one)).flatMap((seller) => {
    const own = buyers(world).of(seller.peopleId)
    return own.map((buyer, i): Customer => {
      const inShop = i >= own.length - shopBuyers(seller.peopleId)
      const every = inShop ? 8 : seller.peopleId === teamLeader ? [4, 5, 6, 8, 10, 14, 24][i % 7]! : busyIds.has(seller.peopleId) ? 6 : seller.level === 2 ? 20 : seller.parentId === teamLeader ? 45 : seller.level ? 300 : 60
      const { first, last } = habit(today, i, buyer.id, seller.peopleId === teamLeader)
      // whoever has just opened a shop finds customers one by one; good sellers have found most of theirs this year
      const opened = Math.max(numberOf(people(world).joins(seller).slice(0, 10)) + 1 + 3 * i, inShop ? today - 100 - 2 * i : 0)
      // a few of them stay away
      const returns = servesAll.has(seller.peopleId) && i % 15 < 12 ? today : Infinity
      return { buyer, seller, first: Math.max(first, opened), last, returns, every, phase: (0.618 * (inShop ? i : count++)) % 1, inShop }
    // interns are such as have sold next to nothing
    }).filter(() => !interns[seller.peopleId])
  })
})

/** Whoever leaves sells until that day. */
const sellsOn = ({ level, left }: Member, day: string) => Boolean(level) || (left?.time ?? '') > `${day} 24`

/** Those of a member's customers who still buy on a day "2025-06-18", in whatever way. */
export function buyersOn(world: World, sellerId: number, day: string): Buyer[] {
  const today = numberOf(day)
  return customers(world).filter((one) => one.seller.peopleId === sellerId && buysOn(one, today)).map((one) => one.buyer)
}

/** What a customer buys on a day, if that is one of theirs. */
export function choiceOn(customer: Customer, day: number) {
  if (!buysOn(customer, day)) return undefined
  const { buyer, first, every, phase } = customer
  if (day !== first && Math.floor(demandUntil(day - 1) / every + phase) === Math.floor(demandUntil(day) / every + phase)) return undefined
  const random = dice(buyer.id * 1201 + day)
  const { int, pick } = random
  return {
    /** after midnight, and without the night, which `byDay` takes out */
    seconds: 3600 * int(1, 22) + 60 * int(10, 59) + int(10, 59),
    /** today's are over by now */
    minutesAgo: int(2, 90),
    goodsId: pick(shelfOn(day)), goodsPieces: pick(amounts), random,
  }
}
const amounts = [1, 1, 1, 2, 2, 3]

/** What is bought on a day "2025-06-18", from everybody or from those sellers who are wanted; or what is paid in members' shops. */
export function purchasesOn(world: World, day: string, isWanted?: (seller: Member) => boolean, inShop = false): Purchase[] {
  const today = numberOf(day)
  const midnight = new Date(`${day}T00:00`).getTime()
  const now = world.now().getTime()
  return customers(world).flatMap((customer) => {
    const { buyer, seller } = customer
    const choice = !sellsOn(seller, day) || customer.inShop !== inShop || isWanted?.(seller) === false ? undefined : choiceOn(customer, today)
    if (!choice) return []
    const { seconds, minutesAgo, ...rest } = choice
    const meant = midnight + 1000 * seconds
    return [{ buyer, sellerId: seller.peopleId, at: new Date(Math.min(meant, now - 60_000 * minutesAgo)), meant: new Date(meant), ...rest }]
  })
}
