import { $http, Failure, tryAgain } from '@/core/servers/http'
import { forForm } from '@/core/values/asItCame'
import { count, flag, id, list, number, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** What the platform tells everybody. */
export type AnnouncementRow = ReturnType<typeof toRow>
const toRow = record({
  id, anncTitle: text,
  /** 0 unread, 1 read */
  viewStatus: count,
  topFlag: flag, releaseTime: text,
  /** where the next page goes on */
  releaseTimeFrom: text,
  releaseType: number, status: number,
})

export interface AnnouncementFilter {
  keyword: string
  anncType: string
}
export async function listAnnouncements({ number: pageNo, size: pageSize, last }: Page<AnnouncementRow>, filter: AnnouncementFilter) {
  const params = { pageNo, pageSize, lastId: last?.id ?? '', releaseTimeFrom: last?.releaseTimeFrom ?? '', ...filter }
  return list((await $http.get<AnnouncementRow[]>('api/announcement/list', { params })).data, toRow)
}

export const markAnnouncementRead = (id: Id) => $http.post('/api/announcement/removeUnread', { id }, { unanswered: '' })
export const deleteAnnouncement = async ({ id, anncTitle }: AnnouncementRow) =>
  (await $http.post('/api/announcement/delete', { id, anncTitle }, { unanswered: tryAgain })).message

/** The web page that the server made of an announcement; none once it was deleted. */
export type AnnouncementPage = ReturnType<typeof toPage>
const toPage = record({ htmlUrl: text, pageView: text })
export const getAnnouncementPage = async (id?: string) =>
  toPage((await $http.get<AnnouncementPage | null>('/api/announcement/get', { params: { id } })).data ?? { htmlUrl: '', pageView: '' })

/** An announcement as staff write it. Whatever else the server knows of it goes back with it. */
export type AnnouncementForm = ReturnType<typeof toForm>
const toForm = forForm(record({
  id, anncTitle: text, anncContent: text, topFlag: (value: number | string | null) => value ?? 0, receiver: text,
  /** of the dictionary annc_type */
  anncType: text,
  /** "2025-06-18 09:30"; null where none was ever planned */
  releaseTime: (value: string | null) => value ?? null,
}))
export const newAnnouncement = (): AnnouncementForm =>
  ({ id: '', anncTitle: '', anncContent: '', topFlag: 0, receiver: '0', anncType: '', releaseTime: null })

export const getAnnouncement = async (id: string) => {
  const { data } = await $http.get<AnnouncementForm | null>('/api/announcement/getByDel', { params: { id } })
  if (!data) throw new Failure({ message: '公告不存在' })
  return toForm(data)
}
/** A change may be sent again where no answer came. */
export const saveAnnouncement = async (form: AnnouncementForm) =>
  text((await $http.post('/api/announcement/save', form, { server: 'manage', unanswered: form.id ? tryAgain : undefined })).message)
export const findByTitle = async (title: string) =>
  (await listAnnouncements({ number: 1, size: 20 }, { keyword: title, anncType: '' })).map(({ id, anncTitle }) => ({ id, name: anncTitle }))
