import type { Recipient } from '../entry/recipient'

const number = /(?:\+?86[ -]?)?1\d{2}[ -]?\d{4}[ -]?\d{4}(?!\d)|0\d{2,3}[ -]?\d{7,8}(?!\d)/g
const street = /[路街道巷弄村镇园苑城区].*\d|\d[号楼幢栋室弄]/
/** another number of the same person */
const spare = /备用|另|打不通|家里|座机/

type Read = (text: string) => Recipient
const hasPlace = ({ newAddress, newProvinces }: Recipient) => !!newAddress && (!!newProvinces || street.test(newAddress))
const hasName = ({ newReceiverName }: Recipient) => !!newReceiverName && !spare.test(newReceiverName)

/**
 * The text up to where a second recipient begins; `borders` part it into lines, or less. Those who follow are written alike:
 * as many lines stand above the number of each. How many, the next three tell: most of them have a name and a place then.
 */
function upTo(borders: RegExp, text: string, read: Read): string {
  const starts = [0, ...[...text.matchAll(borders)].map(({ 0: { length }, index }) => index + length)]
  const [first = 0, ...next] = new Set([...text.matchAll(number)].map(({ index }) => starts.filter((start) => start <= index).length - 1))
  const [second = 0] = next

  let best = { end: text.length, worth: 0 }
  for (let above = 0; above < second - first; above++) {
    const begins = next.map((line) => starts[line - above]!)
    const own = read(text.slice(0, begins[0]))
    const others = begins.slice(0, 3).map((from, i) => read(text.slice(from, begins[i + 1])))
    // nobody has two addresses
    const isFirst = hasPlace(own) && !read(own.newAddress).newProvinces && (hasPlace(others[0]!) || hasName(others[0]!))
    const worth = isFirst ? [own, ...others].filter(hasPlace).length + [own, ...others].filter(hasName).length - Math.abs(above - first) / 100 : 0
    if (worth > best.worth) best = { end: begins[0]!, worth }
  }
  return text.slice(0, best.end)
}

/** The text of the first recipient: a second one's address must never end up on that parcel. They have lines of their own, or share one. */
export const firstOf = (text: string, read: Read) =>
  upTo(new RegExp(`[\\s,，;；。|]+|(?:${number.source})[\\s,，;；。|]*`, 'g'), upTo(/\n+/g, text, read), read)
