import { id, list, record, text } from '@/core/values/record'
import type { Query } from '@/core/servers/http'
import { askStaff } from '../api'

/** Somebody the member serves, with what they sold or bought in the period. */
export type Contact = ReturnType<typeof toContact>
const toContact = record({
  id, headImageUrl: text, nickname: text, labelList: (labels: string[]) => list(labels, text), goodsPieces: text, sales: text,
  lastOrderTime: text,
})
export const listContacts = async (query: Query) => list((await askStaff<{ data: Contact[] | null }>('listNew', query))?.data, toContact)

/** Goods or a person that what is typed may mean. */
export type Suggestion = ReturnType<typeof toSuggestion>
const toSuggestion = record({ name: text, goodsId: id, specialId: id, phone: text })
export const suggest = async (what: 'goods' | 'user', searchObject: string, keyword: string) =>
  list(await askStaff<Suggestion[]>(`${what}/keyword`, { searchObject, keyword }), toSuggestion)

/** The tags that the member has given to customers (1) or shopkeepers (2). */
export const fetchLabels = async (searchObject: string) => list(await askStaff<string[]>('label/list', { searchObject }), text).filter(Boolean)
/** Tags may be long; where they are offered, this much of them is shown. */
export const shortLabel = (label: string) => ([...label].length > 5 ? `${[...label].slice(0, 5).join('')}…` : label)
