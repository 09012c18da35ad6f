import { askContent, sendContent } from '@/core/servers/content'
import type { CallOptions, Query } from '@/core/servers/http'
import { count, id, list, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** Asks for something; `path` is what follows "/material/". */
export const ask = <T>(path: string, params?: Query) => askContent<T>(`/material/${path}`, params)
export const send = (path: string, body?: object, options?: CallOptions) => sendContent(`/material/${path}`, body, options)

/** One page of a list, and how many rows there are in all. */
export async function askPage<T extends object>(path: string, { number, size }: Page<unknown>, query: Query, toRow: (row: T) => T) {
  const data = await ask<{ records: T[] | null; total: number }>(path, { ...query, pageSize: size, pageNo: number })
  return { rows: list(data?.records, toRow), total: count(data?.total) }
}

export type MaterialFile = ReturnType<typeof toFile>
const toFile = record({
  fileUrl: text,
  /** 0 picture, 1 video */
  materialType: count,
})
export type Label = ReturnType<typeof toLabel>
export const toLabel = record({ labelId: id, labelName: text })
/** The materials of one or more goods. */
export type MaterialGroup = ReturnType<typeof toGroup>
export const toGroup = record({ materialGroupId: id, materialGroupName: text })

/** Who made something: a member, or one of the official accounts that staff run. */
export type Made = ReturnType<typeof toMade>
const made = {
  /** 1 by a member, 0 by an official account */
  foundType: count,
  foundPeopleId: id, foundPeopleNickname: text, foundPeopleIcon: text, vestId: id, vestName: text, vestHeadimgUrl: text,
  /** a member's title; "" for none */
  whiteListTitleName: text,
}
export const toMade = record(made)

/** "0" draft, "1" waits for approval, "2" rejected, "3" published */
export type MaterialStatus = '0' | '1' | '2' | '3'

/** A text with up to nine pictures or one video, to advertise goods with. */
export type MaterialRecord = ReturnType<typeof toMaterial>
export const toMaterial = record({
  ...made, id, content: text,
  fileList: (files: MaterialFile[]) => list(files, toFile),
  labelList: (labels: Label[]) => list(labels, toLabel),
  detailGroupList: (groups: MaterialGroup[]) => list(groups, toGroup),
  materialStatus: (status: unknown) => text(status) as MaterialStatus,
  /** 1: pinned in the library, in its group */
  topFlag: count, groupTopFlag: count,
  /** 1: the member who asks has collected it */
  collectFlag: count,
  shareTotal: count, submitTime: text,
  /** why it was rejected */
  approveRemarks: text,
  /** "1" published at once, "2" at `publishTime` */
  publishType: text,
  /** servers that leave its seconds out want them back */
  publishTime: (time: unknown) => text(time).replace(/ \d\d:\d\d$/, '$&:00'),
})

/** Notes that a material was shared; nobody waits for that. */
export const countShare = (materialId: Id) => void send('mainPart/share', { materialId }, { unanswered: '' }).catch(() => {})
