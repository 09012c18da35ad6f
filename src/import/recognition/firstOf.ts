import type { Recipient } from '../entry/recipient'

const number = /(?:\+?86[ -]?)?1\d{2}[ -]?\d{4}[ -]?\d{4}(?!\d)|0\d{2,3}[ -]?\d{7,8}(?!\d)/g
const street = /[路街道巷弄村镇园苑城区].*\d|\d[号楼幢栋室弄]/

const hasPlace = ({ newProvinces, newAddress }: Recipient) => !!newAddress && (!!newProvinces || street.test(newAddress))

/** The text up to where a second recipient begins, whose address must never end up on the first one's parcel. */
export function firstOf(text: string, read: (text: string) => Recipient): string {
  const [first, second] = [...text.matchAll(number)].map(({ 0: { length }, index }) => ({ start: index, end: index + length }))
  if (!first || !second) return text

  const head = text.slice(0, first.end)
  const known = read(head)
  if (hasPlace(known)) {
    // address, name, phone; or the name comes last
    const next = /^[\s,，]*[^\s,，;；。|]+/.exec(text.slice(first.end, second.start))?.[0] ?? ''
    return known.newReceiverName ? head : head + next
  }

  // two numbers of one person
  if (!hasPlace(read(text.slice(first.end, second.start)))) return text

  // name, phone, address: the next name stands before the next number, and may have a line to itself
  const before = text.slice(0, second.start).trimEnd()
  const line = before.lastIndexOf('\n')
  const { newReceiverName: next } = read(before.slice(first.end))
  const lastPart = /[^\s,，;；。|:：]+[\s,，:：(（]*$/.exec(before)?.[0].length ?? 0
  const cut =
    line > first.end && !hasPlace(read(before.slice(line))) ? before.slice(0, line)
    : before.slice(0, before.length - (next && before.endsWith(next) ? next.length : lastPart))
  const own = read(cut)
  return hasPlace(own) && own.newReceiverName ? cut : before
}
