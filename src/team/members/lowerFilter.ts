import { checkNum, textToNum } from '@/core/values/text'

/** What a list of shopkeepers is narrowed down by; "" leaves a field open. */
export interface LowerFilter {
  keyword: string
  order: number | ''
  standardStatus: number | ''
  expireStatus: number | ''
  activeDaysFrom: string
  activeDaysTo: string
  province: string
  city: string
  area: string
  /** those who aren't active, by the shortcut */
  inactive: boolean
}

/** Formal shopkeepers stand by their entry unless asked otherwise. */
export const plainFilter = (intern: boolean): LowerFilter => ({
  keyword: '', order: intern ? '' : 0, standardStatus: '', expireStatus: '', activeDaysFrom: '', activeDaysTo: '', province: '', city: '', area: '', inactive: false,
})

export type LowerQuery = ReturnType<typeof lowerQuery>
export const lowerQuery = ({ inactive, standardStatus, expireStatus, keyword, order, activeDaysFrom, activeDaysTo, province, city, area }: LowerFilter, intern: boolean) => ({
  lastId: '', keyword, activeDaysFrom, activeDaysTo, province, city, area, order,
  ...(intern && { standardStatus, expireStatus }),
  ...(inactive && { filterActMin: '0', filterActMax: '0' }),
})

/** The typed days, ready to be sent, or what is wrong with them. */
export function typedDays(from: string, to: string): { activeDaysFrom: string; activeDaysTo: string } | string {
  const [least, most] = [from.trim(), to.trim()]
  if (least && !checkNum(least)) return '最小活跃天数输入错误！'
  if (most && !checkNum(most)) return '最大活跃天数输入错误！'
  if (least && most && Number(textToNum(least)) > Number(textToNum(most))) return '最小活跃天数不能大于最大活跃天数'
  return { activeDaysFrom: least && String(textToNum(least)), activeDaysTo: most && String(textToNum(most)) }
}
