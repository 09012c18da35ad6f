import { $http } from '@/core/servers/http'
import { id, list, number, record, text, type Id } from '@/core/values/record'

/** Somebody's answer within a thread. */
export interface Reply {
  processorName: string
  processTime: string
  processContent: string
  feedbackProcessImgs: string[]
}

/** A report about a parcel's delivery, and what was answered to it. */
export interface Feedback {
  id: Id
  feedbackStatus: string
  receiverName: string
  receiverPhone: string
  address: string
  goodsImageUrl: string
  goodsName: string
  retailPrice: number | undefined
  goodsPieces: number | undefined
  /** several with commas */
  orderNos: string
  trackingNo: string
  feedbackType: string
  feedbackContent: string
  feedbackImgs: string[]
  feedbackProcess: Reply[]
}
const texts = (value: string[] | null) => list(value, text)
const toReply = record<Reply>({ processorName: text, processTime: text, processContent: text, feedbackProcessImgs: texts })
const toFeedback = record<Feedback>({
  id, feedbackStatus: text, receiverName: text, receiverPhone: text, address: text, goodsImageUrl: text, goodsName: text,
  retailPrice: number, goodsPieces: number, orderNos: text, trackingNo: text, feedbackType: text, feedbackContent: text,
  feedbackImgs: texts, feedbackProcess: (value: Reply[] | null) => list(value, toReply),
})

export const getFeedback = async (id?: string) =>
  toFeedback((await $http.get<Feedback | null>('/api/trackingFeedback/get', { params: { id } })).data ?? ({} as Feedback))

export const sendReply = async (feedbackId: string, processContent: string, feedbackProcessImgs: string[]) =>
  text((await $http.post('/api/trackingFeedback/commitProcess', { feedbackId, processContent, feedbackProcessImgs })).message)
