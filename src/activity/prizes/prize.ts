import { sameId, type Id } from '@/core/values/record'
import { prizeKinds } from '../api'
import type { PrizeRecord } from './api'

export type PrizeAction = 'claim' | 'address' | 'info' | 'reason' | 'parcels'
type Tone = 'red' | 'amber' | 'grey'
interface PrizeView {
  /** times that matter now */
  lines: { text: string; tone: Tone }[]
  labels: { text: string; tone: Tone }[]
  /** without `does`, it can't be done now */
  buttons: { text: string; does?: PrizeAction; main?: boolean }[]
}

const when = <T>(...rows: [holds: unknown, row: T][]) => rows.filter(([holds]) => holds).map(([, row]) => row)
const line = (text: string, tone: Tone = 'grey') => ({ text, tone })

/** What a row shows of a prize, and what can be done with it. */
export function prizeView(prize: PrizeRecord): PrizeView {
  const { receiveStatus: status, auditStatus, provideWay, receiveEndTime, receiveTime, receiveStartTime, winningTime, updateDate } = prize
  const isCancelled = auditStatus === 2
  const isAudited = auditStatus === 0 || auditStatus === 1
  const isClaimed = provideWay === 3
  const isOpenStatus = status === -1 || status === 0
  const deadline = line(`${receiveEndTime} 截止领取`, status === 3 ? 'grey' : 'red')
  const cancelled: [unknown, ReturnType<typeof line>] = [isCancelled && updateDate, line(`${updateDate} 取消`)]
  const start = line(`${receiveStartTime} 开始领取`)
  const soon = { text: '立即领取' }
  const late: [unknown, PrizeView['buttons'][number]] = [status === 3 && !isCancelled, { text: '已截止' }]
  const reason: [unknown, PrizeView['buttons'][number]] = [isCancelled, { text: '查看原因', does: 'reason' }]

  if (prize.prizeType === prizeKinds.cash) {
    const isHandedIn = status === 0 && receiveTime && isAudited
    const isPaid = status === 1 && !isCancelled
    return {
      lines: when(
        [isHandedIn, line(`${winningTime} 中奖`)],
        [(status === 0 || status === 3) && receiveEndTime && !receiveTime && isAudited, deadline],
        [isPaid, line(`${receiveTime} 发放`)],
        cancelled,
        [status === -1 && isClaimed && !isCancelled, start],
      ),
      labels: when(
        [isHandedIn, line('待发放', 'amber')],
        [isOpenStatus && !receiveTime && isAudited, line('待领取', 'red')],
        [isPaid, line('已发放')],
        [isCancelled, line('已取消')],
      ),
      buttons: when<PrizeView['buttons'][number]>(
        [status === 0 && !receiveTime && isAudited && receiveEndTime, { text: '立即领取', does: 'claim', main: true }],
        [status === -1 && isClaimed && !isCancelled, soon],
        late,
        reason,
        [isHandedIn || isPaid, { text: '查看信息', does: 'info' }],
      ),
    }
  }

  const { prizeType, sendTime, provideTime, exceedReceiveEndTimeFlag: isOver } = prize
  const isFresh = !receiveEndTime && !receiveTime && !sendTime && !isOver && !isCancelled
  const isToBeSent = isClaimed && status === 1 && !isCancelled
  return {
    lines: when(
      [winningTime && (isFresh || isToBeSent), line(`${winningTime} 中奖`)],
      [receiveEndTime && (status === 0 || status === 3) && isClaimed && !isCancelled && !isOver, deadline],
      [isOver && status === 3 && !isCancelled, line(`${receiveEndTime} 截止领取`)],
      [prizeType === prizeKinds.later && !isOver && receiveTime && (auditStatus === 1 || (provideWay === 0 && status === 0)), line(`${receiveTime} 发放`)],
      [prizeType === prizeKinds.goods && status === 2 && sendTime, line(`${sendTime} 发货`)],
      cancelled,
      [status === -1 && isClaimed && !isCancelled && !isOver, start],
      [provideWay === 1 && status === 0 && !isCancelled, line(`${provideTime}发放`)],
    ),
    labels: when(
      [status === 0 && isAudited && !isClaimed, line('待发放', 'amber')],
      [isOpenStatus && isClaimed && !isCancelled, line('待领取', 'red')],
      [status === 1 && !isClaimed, line('已发放')],
      [isToBeSent, line('待发货', 'amber')],
      [isClaimed && status === 2, line('已发货')],
      [isCancelled, line('已取消')],
    ),
    buttons: when<PrizeView['buttons'][number]>(
      [status === 0 && isClaimed && !isCancelled && receiveEndTime, { text: '立即领取', does: 'claim', main: true }],
      [status === -1 && isClaimed && !isCancelled, soon],
      late,
      [status === 2, { text: '查看物流', does: 'parcels' }],
      [isToBeSent && !isOver, { text: '修改地址', does: 'address' }],
      reason,
    ),
  }
}

interface Claimant {
  level?: number | null
  peopleId?: Id
}

/** Who settles where a prize goes: the member, or whose link the winner came by. The lists of one activity judge by the activity, too. */
export function claimsAlone({ sharePeopleId }: Pick<PrizeRecord, 'sharePeopleId'>, { level, peopleId }: Claimant, ofActivity?: { activityType?: string }): boolean {
  const isMember = level === 2 || level === 3
  if (!ofActivity) return isMember && (!sharePeopleId || sameId(sharePeopleId, peopleId))
  return !sharePeopleId && (isMember || Number(ofActivity.activityType) === 1)
}
