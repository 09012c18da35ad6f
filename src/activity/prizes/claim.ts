import { checkMobile } from '@/core/values/text'
import type { CashClaim } from './api'

/** What keeps a claim from being sent, or nothing. */
export function claimProblem({ realName, idNo, bankCardNo, bankName, bankPhone }: CashClaim, smsCode: string): string | undefined {
  if (!realName) return '请输入真实姓名'
  if (!/^[\u4e00-\u9fa5\uf900-\ufa2d·s]{2,12}$/.test(realName)) return '真实姓名不正确'
  if (!idNo) return '请输入真实身份证号'
  if (!/^(\d{15}|\d{17}[\dXx])$/.test(idNo)) return '请输入正确的身份证号'
  if (!bankCardNo) return '请输入银行卡号'
  if (!bankName) return '请输入开户银行全称'
  if (!checkMobile(bankPhone)) return '请输入正确手机号'
  return smsCode ? undefined : '请输入验证码'
}
