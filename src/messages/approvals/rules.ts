import { idTypeName } from '@/address'
import { text } from '@/core/values/record'
import type { Application } from './api'

/** What a list can be narrowed down to: the kinds of entry and the status behind each choice. */
export interface StatusChoice {
  label: string
  entryType: string
  auditStatus: string
}
const choices = (rows: [label: string, entryType: string, auditStatus: string][]): StatusChoice[] =>
  rows.map(([label, entryType, auditStatus]) => ({ label, entryType, auditStatus }))

const allChoices = choices([
  ['待确认', '7', '0'], ['已确认', '7', '1'], ['待审核', '6,8', '0'], ['已通过', '6', '1'], ['已通过待开启', '8', '1'], ['已拒绝', '6,8', '2'],
  ['已驳回', '6', '3'], ['试用中', '6', '4'], ['已取消', '6,8', '5'], ['平台审核中', '8', '6'], ['平台审核拒绝', '8', '7'], ['已开启', '8', '8'],
])
/** customers only bring in shopkeepers */
const customerChoices = choices([
  ['待审核', '8', '0'], ['已通过待开启', '8', '1'], ['已拒绝', '8', '2'], ['平台审核中', '8', '6'], ['平台审核拒绝', '8', '7'], ['已开启', '8', '8'],
])
export const statusChoices = (viewer?: number) => (viewer === 3 ? customerChoices : allChoices)

const statusNames = ['待审核', '已通过', '已拒绝', '已驳回', '试用中', '已取消', '平台审核中', '平台审核拒绝', '已开启']

export function statusOf({ auditStatus = -1, entryType }: Pick<Application, 'auditStatus' | 'entryType'>) {
  const tone = auditStatus === 1 ? 'ok' : [0, 2, 3, 4].includes(auditStatus) ? 'bad' : ''
  const own = { 7: ['待确认', '已确认'], 8: ['待审核', '已通过待开启'] }[entryType ?? 0]
  return { name: own?.[auditStatus] ?? statusNames[auditStatus] ?? '', tone }
}

export interface Decision {
  name: string
  does: 'overrule' | 'refuse' | 'agree' | 'vouch'
}

/** What somebody of this level may do with an application, the next step last. */
export function decisionsOn(
  { auditStatus, entryType, level, showButton }: Pick<Application, 'auditStatus' | 'entryType' | 'level' | 'showButton'>, viewer?: number,
): Decision[] {
  if (!showButton) return []
  if (entryType === 8) {
    const name = { 0: '审核', 6: '重新审核', 7: '重新审核' }[auditStatus ?? -1]
    return name && viewer !== 1 ? [{ name, does: 'vouch' }] : []
  }
  if (auditStatus !== 0) return []
  const decisions: Decision[] = []
  if (entryType !== 7 && viewer === 2) decisions.push({ name: '驳回', does: 'overrule' })
  if (entryType !== 7) decisions.push({ name: '拒绝', does: 'refuse' })
  if (level === 3 || level === 2) decisions.push({ name: entryType === 7 && level === 3 ? '确认' : '同意', does: 'agree' })
  return decisions
}

export type Fact = [label: string, value: string]

/** Everything that an applicant has told, also what is empty. */
export const allFacts = (one: Application): Fact[] => [
  ['申请人昵称:', one.nickName],
  ['申请人ID:', text(one.peopleId)],
  ['微信号:', one.weixinNo],
  ['真实姓名:', one.realName],
  ['证件类型:', idTypeName(one.idType)],
  ['证件号码:', one.idNo],
  ['电话:', one.phone],
  ['地址:', one.province + one.city + one.area + one.address],
  ['推荐人:', one.referenceNickName + (one.referenceId && `(ID:${one.referenceId})`)],
]

/** What of it somebody of this level sees: identity and address are for the platform's staff. */
export function factsFor(one: Application, viewer?: number): Fact[] {
  const isStaff = viewer === 1 && one.entryType !== 8
  const hidden = [...(isStaff ? [] : ['证件类型:', '证件号码:', '地址:']), ...(one.level === 2 ? ['推荐人:'] : [])]
  const optional = ['微信号:', '真实姓名:', '电话:']
  const facts = allFacts(one).filter(([label, value]) => !hidden.includes(label) && (value || !optional.includes(label)))
  return isStaff ? [['上家昵称:', one.parentNickName], ...facts] : facts
}
