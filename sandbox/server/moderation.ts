import { stamp } from '../world/calendar'
import { flagged, materials, type Material } from '../world/materials'
import { materialRow } from '../world/materials/views'
import type { World } from '../world'
import { page, Refusal, type Ask } from './answer'
import { forThisApp } from './community'
import { staffOnly } from './goodsForm'

/** What the forms send: ids and flags as numbers or text. */
interface SentMaterial {
  id?: number
  content: string
  fileList: { fileUrl: string; materialType: number }[]
  labelList: (number | string)[]
  detailGroupList?: (number | string)[]
  topFlag?: number | string
  publishType?: string
  publishTime?: string | null
  draftDelFlag?: string
  inspectFlag?: string
  materialStatus?: string
  approveRemarks?: string
}

/** What of a material its form decides. A draft may lack anything. */
function fieldsOf(world: World, sent: SentMaterial, isDraft = false) {
  const { labels, groups } = materials(world)
  const { content, fileList, labelList, detailGroupList = [], publishType = '1', publishTime } = sent
  const isVideo = fileList.some(({ materialType }) => materialType === 1)
  if (content.length > 700 || fileList.length > (isVideo ? 1 : 9)) throw new Refusal('E002', '素材内容过多')
  const known = labelList.every((id) => labels.some(({ labelId }) => labelId === Number(id))) && detailGroupList.every((id) => groups.some((group) => group.id === Number(id)))
  if (!known) throw new Refusal('E002', '标签或素材组不存在')
  if (!isDraft && !(content && fileList.length && labelList.length && sent.inspectFlag === '0')) throw new Refusal('E002', '素材信息不完整')
  if (!isDraft && publishType === '2' && !/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(publishTime ?? '')) throw new Refusal('E002', '发布时间格式不正确')
  return {
    content, labelIds: labelList.map(Number), groupIds: detailGroupList.map(Number), publishType, publishTime: publishTime ?? '',
    fileList: fileList.map(({ fileUrl, materialType }) => ({ fileUrl, materialType })),
    topFlag: Number(sent.topFlag ?? 0),
  } as Pick<Material, 'content' | 'fileList' | 'labelIds' | 'groupIds' | 'publishType' | 'publishTime' | 'topFlag'>
}

/** Who runs an official account publishes at once, others after a moderator has agreed. */
function publisher({ world, peopleId }: Ask) {
  const { userType } = materials(world).user(peopleId)
  if (userType === 3) throw new Refusal('E005', '您还没有发布素材的权限')
  return { official: userType === 1, next: userType === 1 ? '3' : '1' } as const
}

const paged = <T>(rows: T[], query: Ask['query']) => ({ records: page(rows, query), total: rows.length })

function decided(ask: Ask, status: string) {
  staffOnly(ask)
  const sent = ask.body as SentMaterial
  const one = materials(ask.world).get(sent.id)
  if (one.materialStatus !== status) throw new Refusal('E001', '素材状态已变更，请刷新后重试')
  return { one, sent }
}

/** Materials on their way: written, kept as drafts, looked through, decided about and corrected. */
export const moderation = forThisApp({
  'GET content/material/relation/labelList': ({ world, query }) => {
    const { categories } = materials(world)
    const own = query.minLabel === '0' ? categories : categories.filter(({ labelCategoryName }) => labelCategoryName !== '产地')
    return own.map(({ labelCategoryName, labelList }) => ({ text: labelCategoryName, children: labelList.map(({ labelId, labelName }) => ({ labelId, text: labelName })) }))
  },
  'GET content/material/relation/groupList': ({ world, query }) =>
    materials(world).groups.filter(({ groupName }) => groupName.includes(query.materialGroupName ?? '')).map(({ id, groupName }) => ({ id, groupName })),

  'POST content/material/mainPart/inspect': ({ body }) => {
    const keywords = flagged.filter((word) => (body as SentMaterial).content.includes(word))
    return keywords.length ? [{ field: '素材内容', suggestion: '建议修改', labels: ['广告法'], keywords }] : []
  },

  'POST content/material/mainPart/save': (ask) => {
    const sent = ask.body as SentMaterial
    const { official, next } = publisher(ask)
    const isDraft = sent.draftDelFlag === '1'
    materials(ask.world).add({
      ...fieldsOf(ask.world, sent, isDraft), groupTopFlag: 0, peopleId: ask.peopleId, official, materialStatus: isDraft ? '0' : next,
      submitTime: stamp(ask.world.now()), approveRemarks: '', shareTotal: 0, collectedBy: new Set(),
    })
  },
  'POST content/material/mainPart/update': (ask) => {
    const sent = ask.body as SentMaterial
    const { next } = publisher(ask)
    const one = materials(ask.world).get(sent.id)
    if (one.peopleId !== ask.peopleId) throw new Refusal('E001', '只能编辑自己的素材')
    Object.assign(one, fieldsOf(ask.world, sent), { materialStatus: next, submitTime: stamp(ask.world.now()) })
  },

  'GET content/material/mainPart/groupList': (ask) => {
    staffOnly(ask)
    const { searchKey = '' } = ask.query
    const rows = materials(ask.world).groups.filter(({ groupName }) => groupName.includes(searchKey))
    return paged(rows.map(({ id, groupName, groupImgsUrl }) => ({ id, groupName, groupImgsUrl })), ask.query)
  },
  'GET content/material/mainPart/auditPage': (ask) => {
    staffOnly(ask)
    const { materialGroupId, materialStatus, searchKey = '' } = ask.query
    const rows = materials(ask.world).all()
      .filter((one) => one.groupIds.includes(Number(materialGroupId)) && one.materialStatus === materialStatus && one.content.includes(searchKey))
      .sort((a, b) => b.submitTime.localeCompare(a.submitTime))
    return paged(rows.map((one) => materialRow(ask.world, one, ask.peopleId)), ask.query)
  },
  'GET content/material/mainPart/detail': (ask) => {
    staffOnly(ask)
    return materialRow(ask.world, materials(ask.world).get(ask.query.id), ask.peopleId)
  },
  'POST content/material/mainPart/approve': (ask) => {
    const { one, sent } = decided(ask, '1')
    if (!['2', '3'].includes(sent.materialStatus ?? '')) throw new Refusal('E002', '审核结果不正确')
    if (sent.materialStatus === '2' && !sent.approveRemarks) throw new Refusal('E002', '拒绝原因不能为空')
    Object.assign(one, fieldsOf(ask.world, sent), { materialStatus: sent.materialStatus, approveRemarks: sent.approveRemarks ?? '' })
  },
  'POST content/material/mainPart/updateApprove': (ask) => {
    const { one, sent } = decided(ask, '3')
    Object.assign(one, fieldsOf(ask.world, sent))
  },
})
