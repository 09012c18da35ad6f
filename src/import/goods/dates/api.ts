import { $http } from '@/core/servers/http'
import { count, list, record, text, type Id } from '@/core/values/record'

/** Some lists come wrapped once more. */
type Wrapped<T> = T[] | { data?: T[] | null } | null
const unwrap = <T>(sent: Wrapped<T>) => (Array.isArray(sent) ? sent : sent?.data)

/** Days on which the first delivery may come, "2025-06-20", for a weekday. */
export const firstSendTime = async (goodsId: Id, weekDay: number) =>
  list(unwrap((await $http.get<Wrapped<string>>('/api/goods/firstSendTime', { params: { goodsId, weekDay } })).data))

type SendDay = ReturnType<typeof toSendDay>
const toSendDay = record({
  dateStr: text,
  /** 1 Monday to 6 Saturday; Sunday is 0 or 7 */
  weekDay: count,
})

/** The deliveries after the first. */
export const allSendTime = async (goodsId: Id, firstSendTime: string) =>
  list(unwrap((await $http.get<Wrapped<SendDay>>('/api/goods/allSendTime', { params: { goodsId, firstSendTime } })).data), toSendDay)
