import { isDateAfter20240831 } from '@/core/values/time'
import { applying, readUser, rootAccount, saveUser, token, type User } from '@/core/servers/session'
import type { Permissions } from './api'
import { getCenter } from './startApi'

/**
 * Asks for the own record anew and keeps it; an answer without one changes nothing.
 * Whoever asks for it is no longer filling in an application for membership.
 */
export async function fetchUser(): Promise<User | undefined> {
  applying.remove()
  const mine = ++asked
  const user = await getCenter()
  // one that was asked for later may have overtaken it, and knows more
  if (!user || mine < known) return user && readUser()
  known = mine
  // nor does its answer know what the member has changed since it was asked for
  saveUser(mine <= changedAt ? { ...user, ...changes } : user)
  return readUser()
}
let asked = 0
/** the call whose answer stands */
let known = 0
let changes: Partial<User> = {}
let changedAt = 0

/** The server has taken what the member has changed of their record. */
export function noteChange(fields: Partial<User>) {
  changes = { ...changes, ...fields }
  changedAt = asked
  const user = readUser()
  if (user) saveUser({ ...user, ...fields })
}

/** Makes the own record known where the phone has none yet; visitors have none. False where the server sends none, either. */
export async function knowMember(): Promise<boolean> {
  if (readUser() || !token.get()) return true
  const user = await getCenter()
  if (user) saveUser(user)
  return Boolean(user)
}

/** A distributor below another one: what concerns money is the upper one's business. */
export const isSubDistributor = ({ level, parentId }: User) => level === 2 && Boolean(parentId) && parentId !== rootAccount

/** The member's badge; "" where there is none. */
export function memberTitle({ level, memberDeadline }: User, { isPromoteApply, isPromotePayApply }: Partial<Permissions> = {}) {
  if (level === 1) return '平台'
  if (level === 2) return '经销商'
  if (level !== 3 || (isPromoteApply && isPromotePayApply)) return ''
  if (isPromoteApply) return '试用会员'
  if (isPromotePayApply) return '体验会员'
  return memberDeadline ? '实习掌柜' : '正式掌柜'
}

/** Where "我的考核" leads: interns under the new rules have an assessment of their own. */
export function assessmentOf(user: User, { isPromoteApply, isPromotePayApply }: Partial<Permissions> = {}) {
  if (user.level !== 3) return 'teamUpgrade'
  const intern = !isPromoteApply && !isPromotePayApply && user.memberDeadline
  return intern && isDateAfter20240831(user.applyTime) ? 'promotionAssessment' : 'myUpgradeProgress'
}
