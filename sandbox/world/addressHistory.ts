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
  /** corrected rows, and deleted ones as the latest order that they had by then: another one brings them back */
  const changed = new Map<string, Receiver | number>()

  function of(peopleId: number) {
    const rows = new Map<string, Receiver & { docId: string; latest: number }>()
    for (const { id, receiver: name, phone, province, city, area, address, profile } of contacts(world).writtenBy(peopleId))
      for (const [i, home] of [{ name, phone, province, city, area, address }, ...profile.addresses].entries()) {
        const receiver = { receiverName: home.name, receiverPhone: home.phone.replace(/\s/g, ''), address: addressLine(home) }
        if (home.address && home.phone) rows.set([receiver.address, home.name, receiver.receiverPhone].join(), { docId: `c${id}-${i}`, latest: 0, ...receiver })
      }
    for (const order of orders(world).all()) {
      if (order.chain[0] !== peopleId) continue
      const { receiverName, receiverPhone, address } = order
      const key = [address, receiverName, receiverPhone].join()
      // named after the first order, which stays the first
      rows.set(key, { docId: `r${order.id}`, latest: rows.get(key)?.latest || order.id, receiverName, receiverPhone, address })
    }
    return [...rows.values()].flatMap((row) => {
      const now = changed.get(row.docId) ?? row
      if (typeof now === 'number') return row.latest > now ? row : []
      return { ...now, docId: row.docId, latest: row.latest }
    })
  }
  function change(peopleId: number, docId: unknown, receiver: Receiver | null) {
    const row = of(peopleId).find((one) => one.docId === docId)
    if (!row) throw new Refusal('E001', '地址不存在')
    changed.set(row.docId, receiver ?? row.latest)
  }

  return {
    search: (peopleId: number, keyword = '') =>
      of(peopleId)
        .map(({ docId, address, receiverName, receiverPhone }) => ({ docId, all: [address, receiverName, receiverPhone].join('，') }))
        .filter((row) => row.all.includes(keyword.trim())),
    change,
  }
})
