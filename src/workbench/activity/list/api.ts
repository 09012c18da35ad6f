import { $http } from '@/core/servers/http'
import { flag, id, list, record, text, type Id } from '@/core/values/record'
import { askConsumers } from '../api'

/** Somebody in an activity group. */
export type Person = ReturnType<typeof toPerson>
const toPerson = record({
  /** of the record */
  id,
  ciIcon: text, ciNickname: text, ciPhone: text,
  /** the group in words */
  ciIdentity: text,
  /** customers only */
  lastOrderGoodsName: text,
  /** a shopkeeper's last sale */
  lastOrderTime: text,
  /** what a shopkeeper sold in the last 30 days */
  goodsPieces: text,
  /** marked for close attention */
  focus: flag,
})

export interface PeopleQuery {
  searchObject: string
  tableType: string
  keyword: string
  lastOrder: '1' | '2'
}
export const listPeople = async (query: PeopleQuery, pageNo: number) =>
  list((await askConsumers<{ list: Person[] | null }>('list', { ...query, pageNo }))?.list, toPerson)

/** Marks somebody for close attention, or takes the mark away. */
export const mark = (personId: Id, on: boolean) =>
  $http.get(`/api/consumerInfo/${on ? 'focus' : 'unFollow'}`, { params: { id: personId } })
