import { $http } from '@/core/servers/http'
import { amount, id, list, number, record, text } from '@/core/values/record'

/** Somebody's answer within a thread. */
export type Reply = ReturnType<typeof toReply>

/** A report about a parcel's delivery, and what was answered to it. */
export type Feedback = ReturnType<typeof toFeedback>
const texts = (value: string[] | null) => list(value, text)
const toReply = record({ processorName: text, processTime: text, processContent: text, feedbackProcessImgs: texts })
const toFeedback = record({
  id, feedbackStatus: text, receiverName: text, receiverPhone: text, address: text, goodsImageUrl: text, goodsName: text,
  retailPrice: amount, goodsPieces: number,
  /** several with commas */
  orderNos: text,
  trackingNo: text, feedbackType: text, feedbackContent: text, feedbackImgs: texts,
  feedbackProcess: (value: Reply[] | null) => list(value, toReply),
})

export const getFeedback = async (id?: string) =>
  toFeedback((await $http.get<Feedback | null>('/api/trackingFeedback/get', { params: { id } })).data ?? ({} as Feedback))

export const sendReply = async (feedbackId: string, processContent: string, feedbackProcessImgs: string[]) =>
  text((await $http.post('/api/trackingFeedback/commitProcess', { feedbackId, processContent, feedbackProcessImgs })).message)
