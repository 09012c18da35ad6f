import { cleanIdentity, identityProblem, regionProblem } from '@/address'
import type { Applicant } from './applicant'
import { bare } from '@/core/values/text'

/** The whole form, with what is never kept. */
export interface Entry extends Applicant {
  verificationCode: string
  /** what proves the right to a free entry */
  proof: string
  agreed: boolean
}

/** What a form asks for besides what all ask for. */
export interface Asked {
  weixinNo?: boolean
  identity?: boolean
  proof?: boolean
}

/** full-width characters go, too */
export const plainId = (text: string) => [...bare(text)].filter((char) => char <= '\u00ff').join('')

/** In this order; each may clean what it looks at, and says what is wrong. */
const checks: ((entry: Entry, asked: Asked) => string | false | undefined)[] = [
  (entry) => !entry.nickName && '请输入昵称',
  (entry, asked) => asked.weixinNo && !entry.weixinNo && '请输入微信号',
  (entry) => entry.nickName.length > 32 && '昵称过长，请重新输入',
  (entry) => !(entry.nickName = entry.nickName.trim()) && '请输入昵称',
  (entry) => !entry.phone && '请输入手机号',
  (entry) => (entry.phone = bare(entry.phone)).length !== 11 && '手机号不正确',
  (entry) => !entry.verificationCode && '请输入验证码',
  (entry) => (entry.verificationCode = bare(entry.verificationCode)).length !== 6 && '验证码不正确',
  (entry, asked) => asked.identity && identityProblem(Object.assign(entry, cleanIdentity(entry))),
  (entry) => regionProblem(entry.region),
  (entry) => !entry.address.trim() && '请输入详细地址',
  (entry) => entry.address.length > 60 && '详细地址不能超过60个字符',
  (entry) => !entry.referenceId && '请输入推荐人ID',
  (entry) => !/^\d{8}$/.test((entry.referenceId = plainId(entry.referenceId))) && '推荐人ID不正确',
  (entry, asked) => asked.proof && !entry.proof && '请上传残疾人证',
  (entry) => !entry.agreed && '请勾选我已阅读并同意协议',
]

/** The first thing that is wrong, "" for none, and the form as cleaned until there. */
export function checked(given: Entry, asked: Asked): { problem: string; entry: Entry } {
  const entry = { ...given }
  for (const check of checks) {
    const problem = check(entry, asked)
    if (problem) return { problem, entry }
  }
  return { problem: '', entry }
}
