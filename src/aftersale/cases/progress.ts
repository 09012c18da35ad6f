import type { ParcelKey } from '@/orders'

// A text names parcels in brackets: "[number-courier-code]", the code being optional.
// Brackets inside a tag belong to its attributes.
const named = /\[([^[\]\n<>]+?)-([^[\]\n<>]+)\](?![^<]*>)/g

function parcelIn(trackingNo: string, rest: string): ParcelKey {
  const [expressCompanyName = '', businessCode = ''] = rest.split('-')
  return { trackingNo, expressCompanyName, businessCode }
}

const mark = '#parcel='

/** The text's markup with a link for each parcel; `parcelOf` reads a tapped one. */
export const withLinks = (html: string) =>
  html.replace(named, (_all, number: string, rest: string) =>
    `<a href="${mark}${encodeURIComponent(JSON.stringify(parcelIn(number, rest)))}">${number}</a>`)

/** The parcel behind a link of the text; nothing where it leads elsewhere. */
export const parcelOf = (address: string) =>
  address.startsWith(mark) ? (JSON.parse(decodeURIComponent(address.slice(mark.length))) as ParcelKey) : undefined

/** The text without markup, parcels by their number alone. */
export const plainText = (html: string) =>
  new DOMParser().parseFromString(html.replace(named, '$1'), 'text/html').body.textContent ?? ''
