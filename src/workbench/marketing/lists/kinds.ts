import { formatDate } from '@/core/values/time'
import { halfYearUntil, rangeOf, type Period, type Range } from '../period/period'

/** In what the list of shopkeepers and that of customers differ. */
interface Kind {
  searchObject: '1' | '2'
  /** as the search calls them */
  people: string
  prompt: string
  /** the type that asks for today */
  today: string
  /** types that need no dates, under their heading */
  headings: Partial<Record<string, string>>
  /** what the rows tell, in the server's order of sort fields 1, 2, 3 */
  columns: [last: string, pieces: string, amount: string]
  detail: 'memberDetailInfo' | 'customerDetailInfo'
}

export const kinds: Record<'member' | 'customer', Kind> = {
  member: {
    searchObject: '2', people: '掌柜', prompt: '搜索昵称、手机号', today: '1',
    headings: { 2: '近30日新增的掌柜', 3: '超过30日未出单的掌柜', 4: '即将升级的掌柜', 9: '活动期间入驻未开单的掌柜' },
    columns: ['最近销售时间', '销售件数', '销售额'], detail: 'memberDetailInfo',
  },
  customer: {
    searchObject: '1', people: '顾客', prompt: '搜索收件人、手机号', today: '5',
    headings: { 6: '近30日下单的顾客', 7: '超过30日未下单的顾客', 8: '近30日新增的顾客' },
    columns: ['最近下单时间', '购买件数', '消费金额'], detail: 'customerDetailInfo',
  },
}

/** The days that a list begins with; whoever opens it may have given a period, and some types have none. */
export function firstDates({ headings, today: ofToday }: Kind, { type = '', ...given }: Partial<Record<string, string>>, today: Date): Range {
  if (headings[type]) return { dateFrom: '', dateTo: '' }
  if (given.dateType) return rangeOf({ dateType: given.dateType as Period['dateType'], dateFrom: given.dateFrom ?? '', dateTo: given.dateTo ?? '' })
  const day = formatDate(today, 'yyyy/MM/dd')
  return type === ofToday ? { dateFrom: day, dateTo: day } : halfYearUntil(today)
}
