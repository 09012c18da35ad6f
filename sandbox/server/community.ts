import { stamp } from '../world/calendar'
import { materials, type Material } from '../world/materials'
import { goodsOfMaterial, groupRow, makerOf, materialRow } from '../world/materials/views'
import type { World } from '../world'
import { page, Refusal, type Answer, type Answers, type Ask } from './answer'

type Query = Ask['query']

const paged = <T>(rows: T[], query: Query) => ({ records: page(rows, query), total: rows.length })
const oneOf = (given: string | undefined, ids: number[]) => !given || given.split(',').some((id) => ids.includes(Number(id)))

/** Whether a member made it, themselves or in the name of their official account. */
const isOwn = (one: Material, peopleId: number) => one.peopleId === peopleId

/** What a list asks for, the pinned first: of the library, or of the group that is looked at ("2"). */
function find(world: World, peopleId: number, query: Query, from = materials(world).all()) {
  const { materialStatus = '3', labelCategoryId, labelId, materialGroupId, materialFileType, searchKey = '', searchType, sort } = query
  const { categories, groups, goodsOf } = materials(world)
  const labelsOf = (id: string) => categories.find((one) => one.labelCategoryId === Number(id))?.labelList.map((label) => label.labelId) ?? []
  const goodsWords = (one: Material) => groups.filter(({ id }) => one.groupIds.includes(id)).map(({ groupName }) => groupName).join()
  const pin = sort === '2' ? 'groupTopFlag' : 'topFlag'
  return from
    .filter((one) => one.materialStatus === materialStatus && (materialStatus === '3' || isOwn(one, peopleId)))
    .filter((one) => isOwn(one, peopleId) || one.publishType !== '2' || one.publishTime <= stamp(world.now()))
    .filter((one) => !labelCategoryId || labelsOf(labelCategoryId).some((id) => one.labelIds.includes(id)))
    .filter((one) => oneOf(labelId, one.labelIds) && oneOf(materialGroupId, one.groupIds) && oneOf(query.goodsId, goodsOf(one)))
    .filter((one) => !materialFileType || one.fileList.some((file) => file.materialType === Number(materialFileType)))
    .filter((one) => !query.foundPeopleId || (!one.official && one.peopleId === Number(query.foundPeopleId)))
    .filter((one) => !query.vestId || (one.official && materials(world).user(one.peopleId).vestId === Number(query.vestId)))
    .filter((one) => (searchType === '2' ? goodsWords(one) : one.content).includes(searchKey))
    .sort((a, b) => b[pin] - a[pin] || b.submitTime.localeCompare(a.submitTime))
}

const published = (ask: Ask, id: unknown) => {
  const one = materials(ask.world).get(id)
  if (one.materialStatus !== '3') throw new Refusal('E001', '素材尚未发布')
  return one
}
const bodyOf = <T>({ body }: Ask) => body as T

/** Every call of the community names the app, as the content server serves several. */
export const forThisApp = (answers: Answers): Answers =>
  Object.fromEntries(Object.entries(answers).map(([call, answer]): [string, Answer] => [call, (ask) => {
    if (ask.header('client') !== 'vlmawx') throw new Refusal('E002', '客户端标识错误')
    return answer(ask)
  }]))

/** Materials as members browse, collect and share them, and their own ones. */
export const community = forThisApp({
  'GET content/material/mainPart/getUser': ({ world, peopleId }) => materials(world).user(peopleId),

  'GET content/material/mainPart/todayMainPushList': ({ world }) =>
    materials(world).groupsOfDay(0).map((group) => ({ ...groupRow(group), groupImgsUrl: group.groupImgsUrl })),
  'GET content/material/mainPart/prelaunch': ({ world }) =>
    materials(world).groupsOfDay(1).map(({ id, groupName, groupImgsUrl }) => ({ id, groupName, groupImgsUrl })),
  'GET content/material/mainPart/labelList': ({ world, peopleId, query }) => {
    const { categories } = materials(world)
    if (!query.goodsId && !query.materialGroupId) return categories
    const used = find(world, peopleId, { goodsId: query.goodsId, materialGroupId: query.materialGroupId }).flatMap((one) => one.labelIds)
    return categories
      .map((category) => ({ ...category, labelList: category.labelList.filter(({ labelId }) => used.includes(labelId)) }))
      .filter(({ labelList }) => labelList.length)
  },

  'GET content/material/mainPart/page': ({ world, peopleId, query }) =>
    paged(find(world, peopleId, query).map((one) => materialRow(world, one, peopleId)), query),
  'GET content/material/collect/page': ({ world, peopleId, query }) => {
    const collected = materials(world).all().filter((one) => one.collectedBy.has(peopleId))
    return paged(find(world, peopleId, { searchKey: query.searchKey }, collected).map((one) => materialRow(world, one, peopleId)), query)
  },
  'GET content/material/mainPart/searchUserPage': ({ world, peopleId, query }) => {
    const makers = new Map(find(world, peopleId, {}).map((one) => [`${one.peopleId} ${one.official}`, makerOf(world, one.peopleId, one.official)]))
    const rows = [...makers.values()].filter((one) => `${one.foundPeopleNickname}${one.vestName}`.includes(query.searchKey ?? ''))
    return paged(rows, query)
  },

  'GET content/material/mainPart/materialGroupList': (ask) => {
    const one = materials(ask.world).get(ask.query.materialId)
    return materials(ask.world).groups.filter(({ id }) => one.groupIds.includes(id)).map(groupRow)
  },
  'GET content/material/mainPart/importOrderMaterialGoodsList': (ask) =>
    goodsOfMaterial(ask.world, materials(ask.world).get(ask.query.materialId), ask.peopleId),

  'POST content/material/collect/save': (ask) => {
    const { collectedBy } = published(ask, bodyOf<{ materialId: number }>(ask).materialId)
    if (!collectedBy.delete(ask.peopleId)) collectedBy.add(ask.peopleId)
  },
  'POST content/material/mainPart/share': (ask) => {
    published(ask, bodyOf<{ materialId: number }>(ask).materialId).shareTotal++
  },
  'POST content/material/mainPart/delete': (ask) => {
    const one = materials(ask.world).get(bodyOf<{ id: number }>(ask).id)
    if (!isOwn(one, ask.peopleId)) throw new Refusal('E001', '只能删除自己的素材')
    materials(ask.world).remove(one.id)
  },

  'GET content/material/mainPart/minePublishCount': ({ world, peopleId }) => {
    const count = (status: string) => materials(world).all().filter((one) => isOwn(one, peopleId) && !one.official && one.materialStatus === status).length
    return { issueCount: count('3'), approveCount: count('1'), notPassCount: count('2'), draftCount: count('0') }
  },

  'GET content/material/user/agreement/signFlag': ({ world, peopleId }) => Number(materials(world).signed.has(peopleId)),
  'POST content/material/user/agreement/saveSign': ({ world, peopleId }) => void materials(world).signed.add(peopleId),
})
