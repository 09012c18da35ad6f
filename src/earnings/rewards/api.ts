import { $http } from '@/core/servers/http'
import { count, list, number, record, text, total } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import type { Range } from '../api'

/** Yuan that tutoring new members has brought. */
export type RewardAccount = ReturnType<typeof toRewardAccount>
const toRewardAccount = record({
  /** can be withdrawn */
  accountFee: total,
  /** will be */
  accountSettledFee: total,
  /** was */
  withdrawFee: total,
  totalFee: total,
})
export const fetchRewardAccount = async () =>
  toRewardAccount((await $http.get<RewardAccount | null>('api/subsidy/subsidyIncome')).data ?? ({} as RewardAccount))

/** An order of a new member, and what it brings whoever tutors them; a text is "" where the server has none. */
export type RewardOrder = ReturnType<typeof toRewardOrder>
const toRewardOrder = record({
  commitPeopleNickname: text,
  /** 0 reward to be settled, 1 settled */
  status: number,
  goodsImageUrl: text, goodsName: text, specialAgentPrice: text, pieces: count, commitTime: text, settleTime: text, sendTime: text,
  refundFee: total, subsidyFee: total,
})

export type RewardSums = ReturnType<typeof toRewardSums>
const toRewardSums = record({ orderCount: count, totalPieces: count, totalSubsidyFee: total })

export async function listRewardOrders({ number: pageNo, size: pageSize }: Page<RewardOrder>, { timeFrom, timeTo, status }: Range & { status: string }) {
  const params = { timeFrom, timeTo, status, pageNo, pageSize }
  const { data } = await $http.get<(RewardSums & { orderList: RewardOrder[] | null }) | null>('api/subsidy/orderList', { params })
  return { rows: list(data?.orderList, toRewardOrder), sums: toRewardSums(data ?? ({} as RewardSums)) }
}

/** Pays a reward out; returns what the server says became of it. */
export const withdrawReward = async (amount: string) =>
  text((await $http.post('/api/user/withdraw', { amount }, { server: 'manage', form: true })).message)

/** A reward on its way to the member's change account in the messenger. */
export type Payout = ReturnType<typeof toPayout>
const toPayout = record({
  withdrawNo: text, amount: total,
  /** 1 on its way, 2 paid, 3 failed */
  status: number,
  createDate: text, paymentTime: text, failReason: text,
})
export async function listPayouts({ number: pageNo, size: pageSize }: Page<Payout>, { timeFrom, timeTo }: Range) {
  const { data } = await $http.get<Payout[] | null>('api/subsidy/withdrawFlowList', { params: { timeFrom, timeTo, pageNo, pageSize } })
  return list(data, toPayout)
}
