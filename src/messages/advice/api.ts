import { $http } from '@/core/servers/http'
import { list, record, text } from '@/core/values/record'
import { formatDate, parseDate } from '@/core/values/time'

/** 1 complaint, 2 suggestion */
export type AdviceType = 1 | 2
export const sendAdvice = (adviceType: AdviceType, adviceContent: string) =>
  $http.post('/api/advice/save', { adviceType, adviceContent }, { unanswered: '没有收到答复，还不知道有没有提交成功' })

export interface AdviceReply {
  processorName: string
  processTime: string
  processContent: string
  replyImagesUrl: string[]
}
/** A complaint or a suggestion, and what the platform answered. */
export interface Advice {
  commitTime: string
  adviceType: string
  adviceContent: string
  adviceProcess: AdviceReply[]
}
const toMinute = (time: string | null) => {
  const date = parseDate(time)
  return date ? formatDate(date, 'yyyy-MM-dd hh:mm') : text(time)
}
const toReply = record<AdviceReply>({ processorName: text, processTime: toMinute, processContent: text, replyImagesUrl: (value: string[] | null) => list(value, text) })
const toAdvice = record<Advice>({
  commitTime: text, adviceType: text, adviceContent: text, adviceProcess: (value: AdviceReply[] | null) => list(value, toReply),
})
export async function getAdvice(id?: string) {
  const { data } = await $http.get<Advice | null>('api/advice/get', { params: { id } })
  return toAdvice(data ?? ({} as Advice))
}
