import { $http, type Query } from '@/core/servers/http'
import { count, list, number, record, text } from '@/core/values/record'

export const askConsumers = async <T>(path: string, params?: Query) =>
  (await $http.get<T | null>(`/api/consumerInfo/${path}`, { params })).data

/** How many people are in a group, and their share in percent where it is a gauge. Both are shown as they come. */
export type People = ReturnType<typeof toPeople>
const toPeople = record({ peopleNum: text, proportion: text })
export const countPeople = async (group: string) =>
  toPeople((await askConsumers<People>(group, group.startsWith('nearlyThirtyDays') ? { app: 'APP' } : {})) ?? ({} as People))

/** One step of a trend: a day or a month, and the pieces ordered in it. */
export type TrendStep = ReturnType<typeof toStep>
const toStep = record({ commitTime: text, goodsPieces: count })
/** of one person where there is an id */
export const fetchTrend = async (path: string, cycle: number, id?: string) =>
  list(await askConsumers<TrendStep[]>(path, { cycle, id }), toStep)

/** A share as a ring draws it. */
export const shareOf = ({ proportion }: People) => number(proportion, 0)
