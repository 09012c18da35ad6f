import { $http } from '@/core/http'
import { isGetuserInfo, rootAccount, saveUser, type User } from '@/core/session'

type Numbers = 'peopleId' | 'level' | 'parentId' | 'payFlag' | 'applyStatus' | 'parentIdApply' | 'presetEntryType' | 'starBalance'

/** The record as the server gives it: its numbers may come as text. */
export type UserReply = Omit<User, Numbers | 'phone'> & { [K in Numbers | 'phone']?: number | string | null }

const toNumber = (value?: number | string | null) => (value || value === 0 ? Number(value) : null)

const toUser = (reply: UserReply): User => ({
  ...reply,
  peopleId: Number(reply.peopleId),
  phone: String(reply.phone ?? ''),
  level: ([1, 2, 3] as const).find((level) => level === Number(reply.level)) ?? null,
  parentId: toNumber(reply.parentId),
  payFlag: toNumber(reply.payFlag),
  applyStatus: toNumber(reply.applyStatus),
  parentIdApply: toNumber(reply.parentIdApply),
  presetEntryType: toNumber(reply.presetEntryType),
  starBalance: toNumber(reply.starBalance),
})

/**
 * Asks for the own record anew and keeps it; an answer without one changes nothing.
 * Whoever asks for it is no longer filling in an application for membership.
 */
export async function fetchUser(): Promise<User | undefined> {
  isGetuserInfo.remove()
  const { data } = await $http.get<UserReply | null>('/api/user/getCenter')
  if (!data) return undefined
  const user = toUser(data)
  saveUser(user)
  return user
}

/** A distributor below another one: what concerns money is the upper one's business. */
export const isSubDistributor = ({ level, parentId }: User) => level === 2 && Boolean(parentId) && parentId !== rootAccount

type Home = 'realName' | 'province' | 'city' | 'area' | 'provinceCode' | 'cityCode' | 'areaCode' | 'address'

/**
 * Keeps the own record after the server has completed it by what a link says of the member (`peopleId`, `applyId`, …).
 * The answer also tells their name and where they live.
 */
export async function replenishUser(known: Readonly<Record<string, string | undefined>>) {
  const { data } = await $http.post<UserReply & { [Key in Home]?: string | null }>('/api/user/getCenterReplenish', known)
  saveUser(toUser(data))
  return data
}

/** What a member may do, beside the record. */
export interface Permissions {
  /** trial member */
  isPromoteApply: boolean
  /** paid experience member */
  isPromotePayApply: boolean
  /** may use the college */
  permissionBusinessCollege: boolean
}
export const fetchPermissions = () => $http.get<Permissions>('/api/user/permissions').then(({ data }) => data)

/** From when until when a paid experience member may try. */
export const fetchTrial = () =>
  $http.get<{ startDate: string; endDate: string }>('/api/peopleApply/getExpireTimeForPromote').then(({ data }) => data)

/** The member's badge; "" where there is none. */
export function memberTitle({ level, memberDeadline }: User, { isPromoteApply, isPromotePayApply }: Partial<Permissions> = {}) {
  if (level === 1) return '平台'
  if (level === 2) return '经销商'
  if (level !== 3 || (isPromoteApply && isPromotePayApply)) return ''
  if (isPromoteApply) return '试用会员'
  if (isPromotePayApply) return '体验会员'
  return memberDeadline ? '实习掌柜' : '正式掌柜'
}
