import { settings } from '@/core/servers/settings'
import { bare, plainMobile } from '@/core/values/text'

/** The links of members carry their ID; anything else was copied wrongly. */
export const isMember = (peopleId?: string) => /^\d+$/.test(peopleId ?? '')

/** The platform's own link also finds orders by waybill number. */
const byWaybill = (peopleId?: string) => peopleId === settings.platformLookupId

export const promptFor = (peopleId?: string) => `请输入收件人手机号${byWaybill(peopleId) ? '/运单号' : ''}查询`

/** What was typed or pasted, without the blanks and marks that phones put around a number. */
export const cleaned = (text: string) => plainMobile(bare(text))

/** Why nothing can be looked up; "" where it can. `anyNumber` is for the page that takes whatever is typed. */
export function problemWith(keyword: string, peopleId: string | undefined, anyNumber: boolean): string {
  if (!isMember(peopleId)) return '参数异常'
  if (!keyword) return byWaybill(peopleId) ? '请输入手机号/运单号' : '请输入手机号'
  return anyNumber || byWaybill(peopleId) || keyword.length === 11 ? '' : '请输入正确的手机号'
}
