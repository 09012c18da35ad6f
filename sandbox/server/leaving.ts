import type { Deposit, Exit, Profile, YearCard } from '../../src/membership/leaving/api'
import type { Sent } from '../../src/core/values/record'
import type { World } from '../world'
import { dayOf } from '../world/calendar'
import { deposits } from '../world/deposits'
import { exits, type FiledExit } from '../world/exits'
import { cards } from '../world/money/cards'
import { roleOf } from '../world/orders/order'
import { people } from '../world/people'
import { yearCardOf } from '../world/people/standing'
import { prizeAccounts, transfers } from '../world/transfers'
import { inconvenient, Refusal, said } from './answer'

function profileOf(world: World, viewerId: number, peopleId: unknown): Sent<Profile> {
  const one = people(world).get(peopleId as number)
  const viewer = roleOf(people(world).get(viewerId))
  if (!people(world).upwards(one.peopleId).some((above) => above.peopleId === viewer)) throw new Refusal('E005', '您无权查看该用户')
  const { nickName, weixinNo, phone, referrerId, applyTime } = one
  const referrer = people(world).find(referrerId ?? undefined)
  return {
    peopleId: one.peopleId, nickName, weixinNo, phone, referenceNickName: referrer?.nickName, referenceId: referrer?.peopleId, specialEmployedTime: applyTime,
  }
}

/** Members who leave, what they get back and where it is paid to; interns on their way. */
export const leavingCalls = inconvenient({
  'GET /api/user/getPeopleInfo': ({ world, peopleId, query }) => profileOf(world, peopleId, query.peopleId),
  'GET /api/user/getPeopleRefundApply'({ world, peopleId, query }): Sent<Exit> {
    const exit = exits(world).get(query.id)
    const { level, left, rose, applyTime } = people(world).get(exit.peopleId)
    return { ...profileOf(world, peopleId, exit.peopleId), ...exit, exclusiveEmployedTime: (left ?? { level }).level === 2 ? rose?.time ?? applyTime : null, agentLeaveTime: left?.time ?? null }
  },
  'GET /api/user/type': ({ world, peopleId }) => exits(world).kindOf(peopleId),
  'POST /api/user/refundApply': ({ world, peopleId, body }) => exits(world).file(peopleId, body as FiledExit),

  'GET /api/peopleDeposit/getCheckDetail': ({ world, peopleId }): Sent<Deposit> | null => deposits(world).of(peopleId),
  'GET /api/peopleDeposit/checkProgress'({ world, peopleId }) {
    const one = deposits(world).of(peopleId)
    // the way there stays open until the three months are over and the money is back
    return one && (one.status !== 3 || one.checkEndTime >= dayOf(world.now())) ? { checkStartTime: one.checkStartTime, checkEndTime: one.checkEndTime, progress: one.checkQualifyAmount } : null
  },
  'POST /api/peopleDeposit/refund': ({ world, peopleId }) => deposits(world).giveBack(peopleId),

  'GET /api/yearCard'({ world, peopleId }): Sent<YearCard> | null {
    const one = yearCardOf(world, peopleId)
    if (!one) return null
    const { newRule, sales, amount, saved, remainingDays, remainingPieces, remainingAmount, expireTime, failureTime, referrerNickName, referrerId } = one
    return {
      expireTime, remainingDays, failureTime: failureTime?.slice(0, 10), newRule, goodsPieces: sales, remainingPieces, amount, remainingAmount, saveMoney: saved,
      headImageUrl: people(world).find(referrerId ?? undefined)?.headImageUrl, referenceNickname: referrerNickName, referenceId: referrerId,
    }
  },

  'GET /api/bank/getTransfer': ({ world, peopleId, query }) => transfers(world).view(peopleId, query.transferId),
  'POST /api/bank/commitBankInfo'({ world, peopleId, body }) {
    const { id, transferAccountName, transferAccountNo, transferAccountBank } = body as Record<string, string>
    transfers(world).payTo(peopleId, id, { accountName: transferAccountName!, accountNo: transferAccountNo!, accountBank: transferAccountBank! })
  },

  'GET /api/user/getAccount'({ world, peopleId }) {
    const card = cards(world).of(peopleId).find((one) => one.defaultReceiveFlag)
    return prizeAccounts(world).get(peopleId) ?? (card && { accountBank: card.accountBank, accountName: card.accountName, accountNo: card.bankNo }) ?? null
  },
  'POST /api/user/bindAccount'({ world, peopleId, body }) {
    prizeAccounts(world).set(peopleId, body as { accountName: string; accountNo: string; accountBank: string })
    return said('绑定成功')
  },
})
