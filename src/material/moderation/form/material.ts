import { text, type Id } from '@/core/values/record'
import { parseDate } from '@/core/values/time'
import type { MaterialFile, MaterialRecord } from '../../api'

/** Something chosen, as it stands in its field. */
export interface Chip {
  id: Id
  label: string
}

/** What whoever writes or moderates a material can change. */
export interface MaterialForm {
  content: string
  fileList: (MaterialFile & { fileId?: Id })[]
  groups: Chip[]
  labels: Chip[]
  /** "1" at once, "2" at `publishTime` */
  publishType: string
  publishTime: string
}

export const formOf = (material?: MaterialRecord): MaterialForm => ({
  content: material?.content ?? '',
  fileList: material?.fileList.map((file) => ({ ...file })) ?? [],
  groups: material?.detailGroupList.map(({ materialGroupId, materialGroupName }) => ({ id: materialGroupId, label: materialGroupName })) ?? [],
  labels: material?.labelList.map(({ labelId, labelName }) => ({ id: labelId, label: labelName })) ?? [],
  publishType: '1',
  publishTime: '',
})

const idOf = ({ id }: Chip) => id

/** The form as the server takes it. */
export const toSend = ({ content, fileList, groups, labels, publishType, publishTime }: MaterialForm) =>
  ({ content, fileList, labelList: labels.map(idOf), detailGroupList: groups.map(idOf), publishType, publishTime })

/** Why a material can't be sent yet, or "". */
export function problemOf(form: MaterialForm, { needsGroup = false } = {}): string {
  if (!form.content.trim()) return '素材内容不能为空'
  if (!form.fileList.length) return '图片或视频不能为空'
  if (needsGroup && !form.groups.length) return '关联商品不能为空'
  return form.labels.length ? '' : '素材标签不能为空'
}

/** Why it can't be published when the form says, or "". */
export function timeProblemOf({ publishType, publishTime }: MaterialForm, now?: Date): string {
  const time = parseDate(publishTime)
  if (publishType !== '2') return ''
  if (!time) return '发布时间不能为空'
  return now && time < now ? '发布时间不能小于当前时间' : ''
}

/** A published material keeps the time at which that happened. */
export const isPublished = ({ publishType, publishTime }: Pick<MaterialForm, 'publishType' | 'publishTime'>, now: Date) =>
  text(publishType) === '1' || (parseDate(publishTime) ?? now) < now
