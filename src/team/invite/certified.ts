import { fetchIdentity, offerCertification } from '@/account'
import { back } from '@/core/screens/back'
import type { User } from '@/core/servers/session'
import { isOnTrial, mayRecruit } from './api'

/** Why a member can't recruit; '' for whoever can. */
export async function whyNot({ level, peopleId }: User): Promise<string> {
  if (!level) return '成为掌柜后才能邀约'
  if (!(await mayRecruit(peopleId))) return '员工号没有招商权限'
  return level === 3 && (await isOnTrial()) ? '试用会员暂不能邀约掌柜' : ''
}

/** Whether the member has certified who they are. Without that nobody recruits, staff neither: it is done now, or the screen is left. */
export async function isCertified(): Promise<boolean> {
  if ((await fetchIdentity())?.idNo) return true
  await offerCertification({ toCenter: '1' }, back)
  return false
}
