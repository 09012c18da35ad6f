import { dice, room } from '..'
import { Refusal } from '../../server/answer'
import { hoursAfter, nextMorning, stamp } from '../calendar'
import { goods } from '../goods'
import { people } from '../people'
import { picture, portrait } from '../pictures'
import { player } from '../player'
import { groupRows, labelCategories, unpublished } from './table'

/** A text with pictures or a video. Who looks at it decides what calls answer: see `views.ts`. */
export interface Material {
  id: number
  peopleId: number
  /** made in the name of the official account that the member runs */
  official: boolean
  content: string
  fileList: { fileUrl: string; materialType: 0 | 1 }[]
  labelIds: number[]
  groupIds: number[]
  /** "0" draft, "1" waits for approval, "2" rejected, "3" published */
  materialStatus: '0' | '1' | '2' | '3'
  topFlag: 0 | 1
  groupTopFlag: 0 | 1
  submitTime: string
  publishType: '1' | '2'
  publishTime: string
  approveRemarks: string
  shareTotal: number
  collectedBy: Set<number>
}

/** Who is more than a reader: whoever runs an official account, and publishers with their titles. */
const officials: Record<number, { vestId: number; vestName: string }> = { 10000001: { vestId: 801, vestName: 'Velmo选品官' } }
const publishers: Record<number, string> = { 10000002: '产地达人', 10000004: '金牌掌柜', 10000008: '' }
const staff = 10000001

/** what no advertisement may say */
export const flagged = ['全网最低价', '最便宜', '包治']

/** Materials by which goods are advertised, their groups and labels, and who may publish. */
export const materials = room((world) => {
  let lastLabel = 0
  const categories = Object.entries(labelCategories).map(([name, labels], i) => ({
    labelCategoryId: 31 + i, labelCategoryName: name,
    labelList: labels.map((labelName) => ({ labelId: 311 + lastLabel++, labelName })),
  }))
  const labels = categories.flatMap(({ labelList }) => labelList)
  const groups = groupRows.map(({ name, produce, goodsIds }, i) => ({ id: 701 + i, groupName: name, groupImgsUrl: picture(`goods/${encodeURIComponent(produce)}-${i}.png`), goodsIds, produce }))

  const filesOf = (produce: string, id: number, pictures: number | 'video'): Material['fileList'] =>
    pictures === 'video'
      ? [{ fileUrl: picture(`videos/${encodeURIComponent(produce)}-${id}.webm`), materialType: 1 }]
      : Array.from({ length: pictures }, (_, n) => ({ fileUrl: picture(`${n % 3 === 1 ? 'wide-600x520' : 'goods'}/${encodeURIComponent(produce)}-${id + n}.png`), materialType: 0 }))
  const blank = { topFlag: 0, groupTopFlag: 0, publishType: '1', publishTime: '', approveRemarks: '', shareTotal: 0 } as const

  const all = new Map<number, Material>()
  let lastId = 9000
  const add = (one: Omit<Material, 'id'>) => {
    all.set(++lastId, { ...one, id: lastId })
    return lastId
  }
  // the newest of each group come first
  for (let round = 0; round < 4; round++)
    groupRows.forEach(({ produce, labels: own, materials: rows }, i) => {
      const row = rows[round]
      if (!row) return
      const [maker, pictures, content, alsoIn] = row
      const official = maker === 'v'
      add({
        ...blank, peopleId: official ? staff : 10000000 + Number(maker), official, content, fileList: filesOf(produce, 40 * i + round, pictures),
        labelIds: labels.filter(({ labelName }) => own.includes(labelName)).map(({ labelId }) => labelId), groupIds: groups.filter(({ id, groupName }) => id === 701 + i || groupName === alsoIn).map(({ id }) => id),
        materialStatus: '3', topFlag: i + round === 0 ? 1 : 0, groupTopFlag: round === 0 && official ? 1 : 0,
        submitTime: stamp(hoursAfter(world.now(), -2 - 0.7 * i - 22 * round)), shareTotal: dice(31 * i + round).int(0, !round ? 60 : i % 4 ? 480 : 14_000),
        collectedBy: new Set(i + round === 1 ? [10000002] : []),
      })
    })
  for (const [status, groupName, pictures, content, approveRemarks] of unpublished) {
    const group = groups.find((one) => one.groupName === groupName)!
    add({
      ...blank, peopleId: 10000002, official: false, content, fileList: filesOf(group.produce, all.size, pictures), labelIds: [311], groupIds: [group.id],
      materialStatus: status, submitTime: stamp(hoursAfter(world.now(), -5)), approveRemarks, collectedBy: new Set(),
    })
  }

  /** The platform's people look at what members hand in, on the next morning. */
  function known() {
    for (const one of all.values()) {
      if (one.materialStatus !== '1' || nextMorning([one.submitTime, player(world).since].sort()[1]!) > stamp(world.now())) continue
      const word = flagged.find((bad) => one.content.includes(bad))
      Object.assign(one, word ? { materialStatus: '2', approveRemarks: `文案里有“${word}”，属于绝对化用语，请改掉后重新提交。` } : { materialStatus: '3' })
    }
    return all
  }

  const get = (id: unknown) => {
    const found = known().get(Number(id))
    if (!found) throw new Refusal('E001', '素材不存在')
    return found
  }
  /** each once, though several of its groups may have it */
  const goodsOf = (one: Material) => [...new Set(groups.filter(({ id }) => one.groupIds.includes(id)).flatMap(({ goodsIds }) => goodsIds))]
  const groupsOfDay = (days: number) => {
    const hot = goods(world).hot(days).map(({ id }) => id)
    return groups.filter(({ goodsIds }) => goodsIds.length === 1 && hot.includes(goodsIds[0]!))
  }
  const signed = new Set<number>()

  return {
    categories, labels, groups,
    all: () => [...known().values()],
    get,
    add,
    remove: (id: number) => void all.delete(id),
    goodsOf,
    /** pushed today (0), announced for tomorrow (1) */
    groupsOfDay,
    ofGoods: (goodsId: number) => [...known().values()].filter((one) => one.materialStatus === '3' && goodsOf(one).includes(goodsId)),
    groupOf: (goodsId: number) => groups.find(({ goodsIds }) => goodsIds.includes(goodsId)),

    /** who a member is in the community */
    user(peopleId: number) {
      const { nickName, headImageUrl } = people(world).get(peopleId)
      const official = officials[peopleId]
      return {
        userType: official ? 1 : peopleId in publishers ? 2 : 3,
        peopleId, peopleNickname: nickName, peopleIcon: headImageUrl,
        vestId: official?.vestId ?? null, vestName: official?.vestName ?? '', vestHeadimgUrl: official ? portrait(official.vestName, official.vestId) : '',
        whiteListTitleName: publishers[peopleId] ?? '',
      }
    },
    /** publishers who have agreed to the community's rules */
    signed,
  }
})
