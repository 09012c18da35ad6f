import { $http } from '@/core/servers/http'
import { flag, id, list, number, record, text, type Id } from '@/core/values/record'
import { formatDate, monthsBefore, today } from '@/core/values/time'
import type { Page } from '@/ui/list/list'

/** Somebody's wish to join or to rise, for the member to decide. */
export interface Application {
  id: Id
  peopleId: Id
  nickName: string
  applyTime: string
  /** what is applied for: 1 platform, 2 distributor, 3 customer */
  level: number | undefined
  /** 6 promotion, 7 rozi, 8 shopkeeper */
  entryType: number | undefined
  auditStatus: number | undefined
  /** its version, sent back with a decision */
  updateDate: unknown
  /** the viewer may decide */
  showButton: boolean
  /** "0": decided by `lastDate` */
  tryStatus: string
  lastDate: string

  parentNickName: string
  weixinNo: string
  realName: string
  idType: string
  idNo: string
  phone: string
  province: string
  city: string
  area: string
  address: string
  referenceNickName: string
  referenceId: string

  transferImageUrl: string
  friendPromoteImageUrl: string[]
  buildGroupImageUrl: string[]
  groupPromoteImageUrl: string[]
  helpNewAgentImgList: string[]
  yearCardTransferImgList: string[]
  reasonLabel: string
  refuseReason: string
  /** "1" not submitted yet */
  commitStatus: string
}
const texts = (value: string[] | null) => list(value, text)
const toApplication = record<Application>({
  id, peopleId: id, nickName: text, applyTime: text, level: number, entryType: number, auditStatus: number,
  updateDate: (value: unknown) => value, showButton: flag, tryStatus: text, lastDate: text,
  parentNickName: text, weixinNo: text, realName: text, idType: text, idNo: text, phone: text,
  province: text, city: text, area: text, address: text, referenceNickName: text, referenceId: text,
  transferImageUrl: text, friendPromoteImageUrl: texts, buildGroupImageUrl: texts, groupPromoteImageUrl: texts,
  helpNewAgentImgList: texts, yearCardTransferImgList: texts, reasonLabel: text, refuseReason: text, commitStatus: text,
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
