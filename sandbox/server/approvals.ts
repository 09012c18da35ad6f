import type { Sent } from '../../src/core/values/record'
import type { Application as Row } from '../../src/messages/approvals/api'
import type { World } from '../world'
import { applications, deadlineOf, trialEndOf, type Application } from '../world/applications'
import { homeOf, homes } from '../world/homes'
import { roleOf } from '../world/orders/order'
import { people } from '../world/people'
import { picture } from '../world/pictures'
import { promotion, type Road } from '../world/promotion'
import { Refusal, said, type Answers, type Ask } from './answer'
import { sparse } from './sparse'

type Kind = 'agree' | 'refuse' | 'overrule'
/** Something to decide, as it is listed, and what a decision does to it. */
interface Case {
  row: Sent<Row>
  decide: (kind: Kind, reason: string) => void
}

function applicant(world: World, peopleId: number) {
  const { nickName, weixinNo, phone, identity, referrerId, parentId, level } = people(world).get(peopleId)
  return {
    peopleId, nickName, weixinNo, phone, realName: identity?.realName, idType: identity?.idType, idNo: identity?.idNo,
    province: null, city: null, area: null, address: null, ...(level ? homeOf(world, peopleId) : homes(world).get(peopleId)),
    referenceId: referrerId, referenceNickName: people(world).find(referrerId ?? undefined)?.nickName,
    parentNickName: people(world).find(parentId ?? undefined)?.nickName,
    transferImageUrl: null, friendPromoteImageUrl: null, buildGroupImageUrl: null, groupPromoteImageUrl: null, helpNewAgentImgList: null,
    yearCardTransferImgList: null,
  }
}

const codes = { begun: 5, filed: 0, vouched: 6, passed: 1, refused: 2, late: 2, joined: 1, cancelled: 5 }
function statusOf({ state, entryType, isOverruled, trial }: Application): number {
  if (entryType === 6 && state === 'joined') return [4, 0, 1, 3][trial.auditStatus]!
  // a year card is the platform's to refuse
  if (entryType === 8 && (state === 'joined' || state === 'refused')) return state === 'joined' ? 8 : 7
  return state === 'refused' && isOverruled ? 3 : codes[state]
}

function ofNewcomer(world: World, one: Application, viewerId: number): Case {
  const { before, agree, refuse, isUnderReview } = applications(world)
  const isOpen = before(one.parentId).includes(one)
  // a year card is for whoever brought them in to look at
  const canDecide = one.entryType !== 8 ? isOpen : people(world).get(one.peopleId).referrerId === viewerId && (isOpen || ['vouched', 'refused'].includes(one.state))
  const { friendPromoteImageUrl, buildGroupImageUrl, groupPromoteImageUrl, refuseReason } = one.trial
  const reason = one.remarks || refuseReason
  return {
    row: {
      ...applicant(world, one.peopleId), id: one.id, applyTime: one.applyTime, updateDate: one.updateDate, level: 3, entryType: String(one.entryType),
      auditStatus: statusOf(one), showButton: canDecide, tryStatus: isUnderReview(one) ? '0' : '1',
      lastDate: !isOpen ? null : isUnderReview(one) ? trialEndOf(people(world).get(one.peopleId)) : deadlineOf(one).slice(0, 10), commitStatus: one.state === 'filed' ? '1' : '2',
      transferImageUrl: one.transferImageUrl, friendPromoteImageUrl, buildGroupImageUrl, groupPromoteImageUrl, yearCardTransferImgList: one.vouchers,
      reasonLabel: one.isOverruled ? '驳回理由' : '拒绝理由', refuseReason: reason,
    },
    decide(kind, words) {
      if (!isOpen || (one.entryType === 8 && kind === 'agree')) throw new Refusal('E001', '该申请已处理')
      if (kind === 'agree') agree(one)
      else refuse(one, words, kind === 'overrule')
    },
  }
}

/** shopkeepers who want to become distributors: the platform decides */
function ofClimber(world: World, road: Road): Case {
  const isOpen = road.status === 3
  return {
    row: {
      ...applicant(world, road.peopleId), id: road.peopleApplyId, applyTime: road.applyUserTime, updateDate: `${road.applyUserTime} ${road.status}`, level: 2, entryType: '6',
      auditStatus: isOpen ? 0 : road.status === 4 ? 1 : 3, showButton: isOpen, tryStatus: '1', lastDate: null, commitStatus: '2',
      helpNewAgentImgList: [1, 2, 3].map((i) => picture(`newIcon/assessExample${i}.png`)), reasonLabel: '驳回理由', refuseReason: road.refuseReason,
    },
    decide(kind, words) {
      if (!isOpen) throw new Refusal('E001', '该申请已处理')
      if (kind === 'agree') promotion(world).approve(road.peopleId)
      else promotion(world).refuse(road.peopleId, words)
    },
  }
}

function casesOf({ world, peopleId }: Ask): Case[] {
  const me = people(world).get(peopleId)
  const climbers = me.level === 1 ? [...promotion(world).roads.values()].filter((one) => one.peopleApplyId && one.applyUserTime) : []
  const { sentTo, toVouchFor } = applications(world)
  // a sub-account may have brought in who comes to its main account; who begins as a distributor is one of the climbers
  const newcomers = [...new Set([...sentTo(roleOf(me)), ...toVouchFor(peopleId)])].filter((one) => one.entryType !== 6 || !climbers.some(({ peopleId: id }) => id === one.peopleId))
  return [...newcomers.map((one) => ofNewcomer(world, one, peopleId)), ...climbers.map((one) => ofClimber(world, one))]
    .sort((a, b) => String(b.row.applyTime).localeCompare(String(a.row.applyTime)))
}

const decide = (kind: Kind, message: string) => (ask: Ask) => {
  const { id, updateDate, refuseReason = '' } = ask.body as { id: string; updateDate?: string; refuseReason?: string }
  const found = casesOf(ask).find(({ row }) => row.id === id)
  if (!found) throw new Refusal('E001', '申请不存在')
  if (kind !== 'agree' && !refuseReason) throw new Refusal('E001', kind === 'refuse' ? '请填写拒绝理由' : '请填写驳回理由')
  // as it was sent: a sparse server leaves out the seconds
  if (updateDate && ![found.row.updateDate, sparse(found.row.updateDate)].includes(updateDate)) throw new Refusal('E888', '数据已更新')
  found.decide(kind, refuseReason)
  return said(message)
}

const waits = ({ auditStatus, showButton }: ReturnType<typeof casesOf>[number]['row']) => Boolean(auditStatus === 0 && showButton)

/** Who wants to join or to rise, for whoever has to decide. */
export const approvalCalls: Answers = {
  'GET /api/peopleApply/list'(ask) {
    const { keyword = '', commitTimeStart, commitTimeEnd, auditStatus, entryType, lastId, pageSize = 20 } = ask.query
    const wanted = casesOf(ask).map(({ row }) => row).filter((row) =>
      [row.nickName, row.peopleId, row.phone].some((field) => String(field).includes(keyword))
      && (!commitTimeStart || String(row.applyTime) >= commitTimeStart) && (!commitTimeEnd || String(row.applyTime).slice(0, 10) <= commitTimeEnd)
      && (!auditStatus || String(row.auditStatus) === auditStatus) && (!entryType || entryType.split(',').includes(String(row.entryType))))
      // what waits for the member comes first
      .sort((one, other) => Number(waits(other)) - Number(waits(one)))
    const from = lastId ? wanted.findIndex((row) => row.id === lastId) + 1 : 0
    return wanted.slice(from, from + Number(pageSize))
  },
  'GET /api/peopleApply/getCount': (ask) => ({ count: casesOf(ask).filter(({ row }) => waits(row)).length }),
  'POST /api/peopleApply/agree': decide('agree', '已同意该申请'),
  'POST /api/peopleApply/refuse': decide('refuse', '已拒绝该申请'),
  'POST /api/peopleApply/overrule': decide('overrule', '已驳回该申请'),
}
