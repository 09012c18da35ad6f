// A server that says no more than it must. Whoever reads its records can't count on a field that may be empty, nor on
// a number being one. The rule, the same for every call:
//
// - What is nothing comes as null: an empty text or list, and "no".
// - Words, pictures and dates that only describe a thing come as null, too, as if nobody had filled them in.
// - Numbers come as text, also ids; prices and amounts to the cent.
// - Rows that have no id say so: it is null.
// - A page has 20 rows at most, whatever size was asked for; the next page goes on behind them.
// - Times come without their seconds.
// - A save takes a second; until then everything is as before.
//
// Everything else stays, as no server could work without it: codes, ids, tokens, states, amounts, the names and
// addresses by which goods and people are recognised, what a list tells apart, messages.

import { written } from './answer'

const pageLimit = 20
export const saveTime = 1000

const onlyDescribes = new RegExp(`^(${[
  // pictures and their texts
  '\\w*(Image|Img)Url', 'goodsImageSubUrls', 'vlShareImage', 'bankLogo', 'bankColor', 'floorNameBackgroundColor', 'shareContent', 'cellSubtitle',
  // goods
  'recommendedCopywriter', 'giveLoves', 'cornerMarkCopywriter', 'goodsLabel', 'specificationName', 'goodsSpecifications',
  'goodsOrigin', 'goodsPacking', 'goodsExp', 'goodsIntroduce', 'goodsDelivery', 'presaleInstructions', 'aftersaleInstructions',
  'supportExpress', 'supplierNames?', 'sendSupplierName', 'notSendRemarks',
  // orders, cases and addresses
  'expressRemarks', 'remarks', 'couponName', 'commitToPeopleName', 'operatorName', 'refundConfirmorName', 'area', 'areaCode',
  // members
  'applyTime', 'pioneerOfficer\\w*', 'starBalance',
].join('|')})$`)

const isRecord = (value: unknown) => Boolean(value) && typeof value === 'object' && !Array.isArray(value)

export function sparse(value: unknown, key = ''): unknown {
  if (value === '' || value === false || (Array.isArray(value) && !value.length) || onlyDescribes.test(key)) return null
  if (typeof value === 'number') return written(value, key)
  if (typeof value === 'string') return value.replace(/^(\d{4}-\d\d-\d\d \d\d:\d\d):\d\d$/, '$1')
  if (Array.isArray(value)) return value.map((one) => (isRecord(one) ? { id: null, ...(sparse(one) as object) } : sparse(one)))
  if (value && typeof value === 'object')
    return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, sparse(one, name)]))
  return value
}

/** What is asked of a server that has its own limit for pages. */
export const limited = (query: Partial<Record<string, string>>) =>
  Number(query.pageSize) > pageLimit ? { ...query, pageSize: String(pageLimit) } : query
