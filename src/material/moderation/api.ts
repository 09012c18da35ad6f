import { Failure, tryAgain } from '@/core/servers/http'
import { id, list, record, text, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { ask, askPage, send, toMaterial, type MaterialFile, type MaterialRecord } from '../api'

type Leaf = ReturnType<typeof toLeaf>
const toLeaf = record({ labelId: id, text })
/** Labels to choose from, by what they are about. */
export type LabelBranch = ReturnType<typeof toBranch>
const toBranch = record({ text, children: (labels: Leaf[]) => list(labels, toLeaf) })
/** "0": with the labels that only official accounts give */
export const listLabels = async (minLabel: '0' | '1') => list(await ask<LabelBranch[]>('relation/labelList', { minLabel }), toBranch)

export type GroupFound = ReturnType<typeof toGroupFound>
const toGroupFound = record({ id, groupName: text })
export const findGroups = async (materialGroupName: string) =>
  list(await ask<GroupFound[]>('relation/groupList', { materialGroupName }), toGroupFound)

/** What the server objects to in a material. */
export type Finding = ReturnType<typeof toFinding>
const texts = (words: unknown) => list(words as string[], text)
const toFinding = record({ field: text, suggestion: text, labels: texts, keywords: texts })
export const inspect = async (content: string, fileList: MaterialFile[]) =>
  list((await send('mainPart/inspect', { content, fileList }, { unanswered: tryAgain })).data as Finding[] | null, toFinding)

export const saveMaterial = (material: object) => send('mainPart/save', material)
export const updateMaterial = (material: object) => send('mainPart/update', material, { unanswered: tryAgain })
/** decides about a waiting material */
export const approveMaterial = (material: object) => send('mainPart/approve', material)
/** corrects a published one */
export const correctMaterial = (material: object) => send('mainPart/updateApprove', material, { unanswered: tryAgain })

/** A material for whoever moderates it; `stored` goes back to the server with what was changed. */
export async function getMaterial(materialId: Id) {
  const stored = await ask<MaterialRecord>('mainPart/detail', { id: materialId })
  if (!stored) throw new Failure({ message: '素材不存在' })
  return { stored, material: toMaterial(stored) }
}

export type ModeratedGroup = ReturnType<typeof toModeratedGroup>
const toModeratedGroup = record({ id, groupName: text, groupImgsUrl: text })
export const listModeratedGroups = (page: Page<unknown>, query: { searchKey: string }) =>
  askPage<ModeratedGroup>('mainPart/groupList', page, query, toModeratedGroup)

/** Materials of a group that wait ("1") or are published ("3"). */
export const listForModeration = (page: Page<unknown>, query: { materialGroupId?: string; searchKey: string; materialStatus: '1' | '3' }) =>
  askPage<MaterialRecord>('mainPart/auditPage', page, query, toMaterial)
