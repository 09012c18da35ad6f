import { $http } from '@/core/servers/http'
import { flag, id, list, number, record, text } from '@/core/values/record'
import { formatDate, monthsBefore, today } from '@/core/values/time'
import type { Page } from '@/ui/list/list'

/** Somebody's wish to join or to rise, for the member to decide. */
export type Application = ReturnType<typeof toApplication>
const texts = (value: string[] | null) => list(value, text)
const toApplication = record({
  id, peopleId: id, nickName: text, applyTime: text,
  /** what is applied for: 1 platform, 2 distributor, 3 customer */
  level: number,
  /** 6 promotion, 7 rozi, 8 shopkeeper */
  entryType: number,
  auditStatus: number,
  /** its version, sent back with a decision */
  updateDate: (value: unknown) => value,
  /** the viewer may decide */
  showButton: flag,
  /** "0": decided by `lastDate` */
  tryStatus: text,
  lastDate: text, parentNickName: text, weixinNo: text, realName: text, idType: text, idNo: text, phone: text, province: text,
  city: text, area: text, address: text, referenceNickName: text, referenceId: text, transferImageUrl: text,
  friendPromoteImageUrl: texts, buildGroupImageUrl: texts, groupPromoteImageUrl: texts, helpNewAgentImgList: texts,
  yearCardTransferImgList: texts, reasonLabel: text, refuseReason: text,
  /** "1" not submitted yet */
  commitStatus: text,
})

export interface ApplicationFilter {
  keyword: string
  commitTimeStart: string
  commitTimeEnd: string
  auditStatus: string
  /** one kind, or several with commas */
  entryType: string
}
/** The last three months. */
export const recently = (now = today()) => ({
  commitTimeStart: formatDate(monthsBefore(now, 3), 'yyyy-MM-dd'),
  commitTimeEnd: formatDate(now, 'yyyy-MM-dd'),
})

export async function listApplications({ number: pageNo, size: pageSize, last }: Page<Application>, filter: ApplicationFilter) {
  const params = { lastId: text(last?.id), ...filter, pageNo, pageSize, app: 'APP' }
  return list((await $http.get<Application[]>('/api/peopleApply/list', { params })).data, toApplication)
}
export const newestApplication = async () =>
  (await listApplications({ number: 1, size: 1 }, { keyword: '', auditStatus: '', entryType: '', ...recently() }))[0]

/** The same of all times, as an earlier inbox asks for them. */
export async function listCustomerApplications({ last }: Page<Application>, { keyword }: { keyword: string }) {
  const params = { parentId: '', lastId: text(last?.id), keyword, app: 'APP' }
  return list((await $http.get<Application[]>('/api/peopleApply/list', { params })).data, toApplication)
}

type Decided = Pick<Application, 'id' | 'updateDate'>
const decide = async (path: string, decision: object) => text((await $http.post(`/api/peopleApply/${path}`, decision)).message)

/** Each resolves to what the server says about it. `disabledFlag`: 1 the applicant is disabled, 0 isn't, "" wasn't asked. */
export const agree = ({ id, updateDate }: Decided, disabledFlag: 0 | 1 | '') => decide('agree', { id, disabledFlag, updateDate })
export const refuse = ({ id, updateDate }: Decided, refuseReason: string) => decide('refuse', { id, refuseReason, refuseType: 1, updateDate })
export const overrule = ({ id, updateDate }: Decided, refuseReason: string) => decide('overrule', { id, refuseReason, refuseType: 1, updateDate })
