import { $http } from '@/core/servers/http'
import { count, id, list, number, record, text } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

export type Announcement = ReturnType<typeof toAnnouncement>
const toAnnouncement = record({ anncTitle: text, releaseTimeFrom: text })
export async function newestAnnouncement(): Promise<Announcement | undefined> {
  const { data } = await $http.get<Announcement | null>('/api/announcement/newest')
  return data ? toAnnouncement(data) : undefined
}

/** Something that has happened, and where to see it. */
export type Notice = ReturnType<typeof toNotice>
const toNotice = record({
  id,
  /** where it comes from; sent back when it is read */
  dataSources: (value: unknown) => value,
  title: text, createDate: text,
  /** markup, perhaps with a web address in it */
  summary: text,
  /** 0 unread, 1 read */
  viewStatus: count,
  /** 1 a screen of the app, 2 a web page, 3 a page of the mini program, 4 pictures; else an address in the summary */
  linkUrlType: number,
  linkUrl: text,
})

export interface NoticeFilter {
  keyword: string
  /** 1 orders, 2 members, 3 others; "" all */
  type: string
}
export const listNotices = async ({ number: pageNo, size: pageSize }: Pick<Page<Notice>, 'number' | 'size'>, filter: NoticeFilter) =>
  list((await $http.get<Notice[]>('/api/notification/list', { params: { ...filter, pageSize, pageNo } })).data, toNotice)
export const newestNotice = async () => (await listNotices({ number: 1, size: 1 }, { keyword: '', type: '' }))[0]

export const markRead = ({ id, dataSources }: Notice) =>
  $http.post('/api/notification/removeUnread', { id, dataSources }, { unanswered: '' })

/** The period in which a deposit can be earned back, and what was sold in it, in yuan. */
export type DepositCheck = ReturnType<typeof toDepositCheck>
const toDepositCheck = record({ checkStartTime: text, checkEndTime: text, progress: number })
export async function getDepositCheck() {
  const { data } = await $http.get<DepositCheck | null>('/api/peopleDeposit/checkProgress')
  return data ? toDepositCheck(data) : undefined
}

/** How far a shopkeeper's tasks for the next level are, in per cent. */
export const getTaskProgress = async () => count((await $http.get<{ progress: number } | null>('/api/assessment/taskProgress')).data?.progress)
/** Shopkeepers of the team whose tasks are nearly done. */
export const countNearlyUpgraded = async () => count((await $http.get<number>('/api/assessment/teamUpgrade')).data)
