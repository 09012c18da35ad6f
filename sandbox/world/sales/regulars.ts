import type { World } from '..'
import { beginning } from '../beginning'
import type { Buyer } from '../buyers'
import { orders } from '../orders/store'
import { people } from '../people'
import { customers, numberOf } from './habits'

/** For whom somebody has ordered who joined while the world was running: once their wallet is open, customers come to the shop and pay there, some days after their first parcel and then every other week. */
export function regulars(world: World): { buyer: Buyer; comesOn(day: string): boolean }[] {
  // others who joined have customers with habits of their own
  const settled = new Set(customers(world).map(({ seller }) => seller.peopleId))
  const sellers = new Map(people(world).all().filter(({ peopleId, level, wallet, applyTime }) => level && wallet === 3 && applyTime >= beginning(world).at && !settled.has(peopleId)).map((one) => [one.peopleId, one]))
  if (!sellers.size) return []
  const known = new Set<string>()
  return orders(world).all().filter(({ chain, stage }) => stage === 'shipped' && sellers.has(chain[0]!)).sort((one, other) => one.id - other.id)
    .flatMap(({ id, chain: [sellerId = 0], receiverName: name, receiverPhone: phone, address, regionCode, sendTime }) => {
      const key = `${sellerId} ${phone}`
      if (known.has(key) || phone === sellers.get(sellerId)!.phone) return []
      known.add(key)
      const first = numberOf(sendTime.slice(0, 10)) + 4 + (id % 5)
      return [{ buyer: { id: 6e8 + id, sellerId, name, phone, address, regionCode }, comesOn: (day) => numberOf(day) >= first && (numberOf(day) - first) % 14 === 0 }]
    })
}
