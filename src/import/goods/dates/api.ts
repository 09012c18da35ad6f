import { $http } from '@/core/servers/http'
import { count, list, record, text, unwrap, type Id, type Wrapped } from '@/core/values/record'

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
