import { $http, Failure, tryAgain } from '@/core/servers/http'
import { count, flag, id, number, record, text, total, type Id } from '@/core/values/record'

/** Somebody as those who deal with them read it; a text is "" where the server has none. */
const profile = {
  peopleId: id, nickName: text, weixinNo: text, phone: text, referenceNickName: text, referenceId: id,
  /** when they joined */
  specialEmployedTime: text,
}
export type Profile = ReturnType<typeof toProfile>
const toProfile = record(profile)

export const referrerOf = ({ referenceNickName, referenceId }: Profile) => referenceId && `${referenceNickName}\u00a0(ID:${referenceId})`

export const fetchProfile = async (peopleId = '') =>
  toProfile((await $http.get<Profile | null>('/api/user/getPeopleInfo', { params: { peopleId } })).data ?? ({} as Profile))

/** What a member who wants to leave the platform fills in. */
const exitForm = {
  /** key of the reason; "99" for another one, in their own words */
  refundReason: text,
  refundReasonDesc: text, telephone: text,
}
export type ExitForm = Record<keyof typeof exitForm, string>

export type Exit = ReturnType<typeof toExit>
const toExit = record({
  ...profile, ...exitForm, applyTime: text,
  /** when they became a distributor, and when they left */
  exclusiveEmployedTime: text,
  agentLeaveTime: text,
})
export async function fetchExit(exitId: Id) {
  // a link may name none
  if (!exitId) return toExit({} as Exit)
  const { data } = await $http.get<Exit | null>('/api/user/getPeopleRefundApply', { params: { id: exitId } })
  if (!data) throw new Failure({ message: '没有找到这份退出申请' })
  return toExit(data)
}

/** How the fees are paid back; 2: to a bank account that the member names. */
export const fetchRefundKind = async () => id((await $http.get<Id | null>('/api/user/type')).data)

interface SentExit extends ExitForm {
  /** "" for a new application */
  id: Id
  refundType: Id
  accountName: string
  accountNo: string
  accountBank: string
}
/** An application that is there already can be sent again without harm. */
export const sendExit = (exit: SentExit) =>
  $http.post('/api/user/refundApply', { ...exit, accountBankNo: '' }, exit.id ? { unanswered: tryAgain } : {})

/** Whether the member has asked to leave, or is being refunded already. */
export async function isLeaving() {
  const { data } = await $http.get<{ applyFlag?: number | string | null } | null>('/api/user/getParent')
  return count(data?.applyFlag) > 1
}

/** A deposit, and the check that earns it back. */
export type Deposit = ReturnType<typeof toDeposit>
const toDeposit = record({
  /** 1 paid, 2 being returned, 3 returned, 4 return failed */
  status: number,
  /** 0 running, 1 passed, 2 failed */
  checkStatus: number,
  checkStartTime: text, checkEndTime: text,
  /** yuan of orders that count, and of those that soon will */
  checkQualifyAmount: total,
  pendingSettleAmount: total,
  /** shopkeepers brought in who have sold something */
  checkQualifyPeopleCount: count,
})
export const fetchDeposit = async () =>
  toDeposit((await $http.get<Deposit | null>('/api/peopleDeposit/getCheckDetail')).data ?? ({} as Deposit))
export const askDepositBack = () => $http.post('/api/peopleDeposit/refund')

/** How far an intern shopkeeper is from becoming a regular one. */
export type YearCard = ReturnType<typeof toYearCard>
const toYearCard = record({
  /** end of the intern period; "" for whoever is no intern */
  expireTime: text,
  remainingDays: count,
  /** until then it can still be renewed */
  failureTime: text,
  /** pieces or yuan count; under the older rule pieces alone */
  newRule: flag,
  goodsPieces: count, remainingPieces: count, amount: total, remainingAmount: total, saveMoney: total, headImageUrl: text,
  referenceNickname: text, referenceId: id,
})
export const fetchYearCard = async () => toYearCard((await $http.get<YearCard | null>('/api/yearCard')).data ?? ({} as YearCard))
