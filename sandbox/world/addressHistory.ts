import { room } from '.'
import { Refusal } from '../server/answer'
import { contacts, addressLine } from './contacts'
import { orders } from './orders'

interface Receiver {
  receiverName: string
  receiverPhone: string
  address: string
}

/** Where the members' customers live: as they have written it down themselves, then one row for each receiver of an order, the latest first. */
export const addressHistory = room((world) => {
  /** corrected rows, and deleted ones as null */
  const changed = new Map<string, Receiver | null>()

  function of(peopleId: number) {
    const rows = new Map<string, Receiver & { docId: string }>()
    for (const { id, receiver: name, phone, province, city, area, address, profile } of contacts(world).writtenBy(peopleId))
      for (const [i, home] of [{ name, phone, province, city, area, address }, ...profile.addresses].entries()) {
        const receiver = { receiverName: home.name, receiverPhone: home.phone.replace(/\s/g, ''), address: addressLine(home) }
        if (home.address && home.phone) rows.set([receiver.address, home.name, receiver.receiverPhone].join(), { docId: `c${id}-${i}`, ...receiver })
      }
    for (const order of orders(world).all()) {
      if (order.chain[0] !== peopleId) continue
      const { receiverName, receiverPhone, address } = order
      // named after the first order, which stays the first
      rows.set([address, receiverName, receiverPhone].join(), { docId: `r${order.id}`, receiverName, receiverPhone, address })
    }
    return [...rows.values()].flatMap((row) => {
      const now = changed.has(row.docId) ? changed.get(row.docId) : row
      return now ? { ...now, docId: row.docId } : []
    })
  }
  function change(peopleId: number, docId: unknown, receiver: Receiver | null) {
    const row = of(peopleId).find((one) => one.docId === docId)
    if (!row) throw new Refusal('E001', '地址不存在')
    changed.set(row.docId, receiver)
  }

  return {
    search: (peopleId: number, keyword = '') =>
      of(peopleId)
        .map(({ docId, address, receiverName, receiverPhone }) => ({ docId, all: [address, receiverName, receiverPhone].join('，') }))
        .filter((row) => row.all.includes(keyword.trim())),
    change,
  }
})
