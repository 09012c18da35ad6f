import { $http } from '@/core/servers/http'
import { flag, id, list, record, text, type Id } from '@/core/values/record'
import { askConsumers } from '../api'

/** Somebody in an activity group. */
export interface Person {
  /** of the record */
  id: Id
  ciIcon: string
  ciNickname: string
  ciPhone: string
  /** the group in words */
  ciIdentity: string
  /** customers only */
  lastOrderGoodsName: string
  /** a shopkeeper's last sale */
  lastOrderTime: string
  /** what a shopkeeper sold in the last 30 days */
  goodsPieces: string
  /** marked for close attention */
  focus: boolean
}
const toPerson = record<Person>({
  id, ciIcon: text, ciNickname: text, ciPhone: text, ciIdentity: text, lastOrderGoodsName: text, lastOrderTime: text, goodsPieces: text, focus: flag,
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
