import type { Recipient } from '../entry/recipient'

const number = /(?:\+?86[ -]?)?1\d{2}[ -]?\d{4}[ -]?\d{4}(?!\d)|0\d{2,3}[ -]?\d{7,8}(?!\d)/g
const street = /[路街道巷弄村镇园苑城区].*\d|\d[号楼幢栋室弄]/

/** another number of the same person */
const spare = /备用|另|打不通|家里|座机/

const hasPlace = ({ newProvinces, newAddress }: Recipient) => !!newAddress && (!!newProvinces || street.test(newAddress))

/** The text up to where a second recipient begins, whose address must never end up on the first one's parcel. */
export function firstOf(text: string, read: (text: string) => Recipient): string {
  const [first, second, third] = [...text.matchAll(number)].map(({ 0: { length }, index }) => ({ start: index, end: index + length }))
  if (!first || !second) return text

  const head = text.slice(0, first.end)
  const known = read(head)
  if (hasPlace(known)) {
    // address, name, phone; or the name comes last
    const between = text.slice(first.end, second.start)
    const next = /^[\s,，]*[^\s,，;；。|]+/.exec(between)?.[0] ?? ''
    // what ends that line, such as how many pieces, is theirs, too
    const tail = /^[^\n]*(?=\n)/.exec(between)?.[0] ?? ''
    const { newProvinces, newReceiverName, newAddress } = read(tail)
    const isTheirs = tail.trim() && !newProvinces && !(known.newReceiverName && newReceiverName && newAddress)
    return isTheirs ? head + tail : known.newReceiverName ? head : head + next
  }

  // two numbers of one person
  if (!hasPlace(read(text.slice(first.end, second.start)))) return text

  // name, phone, address: whoever comes next may begin with an address, too, on a line of its own
  const before = text.slice(0, second.start).trimEnd()
  const line = before.lastIndexOf('\n')
  const parted = [...before.matchAll(/\n/g)].map(({ index }) => index).filter((at) => at >= first.end).reverse()
    .map((at) => ({ at, above: read(before.slice(0, at)), below: read(before.slice(at)) }))
    .filter(({ above, below }) => hasPlace(above) && hasPlace(below))
  // a line that holds the third number is about somebody else
  const rest = text.slice(second.end, third?.start)
  const isFollowed = parted.length > 0 && hasPlace(read(third && rest.includes('\n') ? rest.slice(0, rest.lastIndexOf('\n')) : rest))
  const other = parted.find(({ below }) => below.newProvinces)
    // without a region it may be the end of the first address
    ?? parted.find(({ at, above, below }) => above.newReceiverName && below.newReceiverName && !spare.test(below.newReceiverName) && (at === line || !isFollowed))
  if (other) return before.slice(0, other.at)

  // or with the name, which then stands before the number, and may have a line to itself
  const { newReceiverName: next } = read(before.slice(first.end))
  const lastPart = /[^\s,，;；。|:：]+[\s,，:：(（]*$/.exec(before)?.[0].length ?? 0
  const cut =
    line > first.end && !hasPlace(read(before.slice(line))) ? before.slice(0, line)
    : before.slice(0, before.length - (next && before.endsWith(next) ? next.length : lastPart))
  const own = read(cut)
  return hasPlace(own) && own.newReceiverName ? cut : before
}
