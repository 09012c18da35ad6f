import { $http } from '@/core/servers/http'
import { list, record, text } from '@/core/values/record'
import { formatDate, parseDate } from '@/core/values/time'

/** 1 complaint, 2 suggestion */
export type AdviceType = 1 | 2
export const sendAdvice = (adviceType: AdviceType, adviceContent: string) =>
  $http.post('/api/advice/save', { adviceType, adviceContent }, { unanswered: '没有收到答复，还不知道有没有提交成功' })

export type AdviceReply = ReturnType<typeof toReply>
/** A complaint or a suggestion, and what the platform answered. */
export type Advice = ReturnType<typeof toAdvice>
const toMinute = (time: unknown) => {
  const date = parseDate(text(time))
  return date ? formatDate(date, 'yyyy-MM-dd hh:mm') : text(time)
}
const toReply = record({
  processorName: text, processTime: toMinute, processContent: text, replyImagesUrl: (value: string[] | null) => list(value, text),
})
const toAdvice = record({
  commitTime: text, adviceType: text, adviceContent: text, adviceProcess: (value: AdviceReply[] | null) => list(value, toReply),
})
export async function getAdvice(id?: string) {
  const { data } = await $http.get<Advice | null>('api/advice/get', { params: { id } })
  return toAdvice(data ?? ({} as Advice))
}
