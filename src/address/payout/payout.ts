import { bare, checkMobile } from '@/core/values/text'
import { cardLabel, type BankCard } from '@/wallet'

/** The account that receives the payouts. */
export interface Account {
  id: BankCard['id']
  /** bank and last digits */
  label: string
  accountNo: string
  accountBank: string
  accountBankNo: string
}

/** A card that was chosen goes before the member's default account. */
export function payoutAccount(byDefault?: BankCard, chosen?: BankCard): Account | undefined {
  const card = chosen?.bankName ? chosen : byDefault
  if (!card) return undefined
  const { id, bankNo, bankName = '', accountBank, accountBankNo } = card
  return {
    id,
    label: cardLabel(card),
    accountNo: bankNo,
    accountBank: (card === byDefault && accountBank) || bankName,
    accountBankNo: accountBankNo || (card === byDefault ? bankNo : ''),
  }
}

const supportedBanks = new Set(`
  中国工商银行 工商银行 中国工商银行股份有限公司 中国农业银行 农业银行 中国农业银行股份有限公司 中国银行 中国银行股份有限公司
  中国建设银行 建设银行 中国建设银行股份有限公司 交通银行 中信银行 中国光大银行 光大银行 华夏银行 华夏银行股份有限公司
  中国民生银行 民生银行 招商银行 兴业银行股份有限公司 兴业银行 上海浦东发展银行 浦东发展银行 上海浦东发展银行股份有限公司
  中国邮政储蓄银行 邮政储蓄银行 邮政储蓄 广发银行 广发银行股份有限公司 杭州银行 杭州银行股份有限公司 杭州联合银行
  杭州联合农村商业银行 杭州联合农村商业银行股份有限公司 宁波银行 宁波银行股份有限公司
`.trim().split(/\s+/))

interface Proof {
  /** as the bank knows them */
  realName: string
  idNo: string
  phone: string
  account?: Account
  /** photos of the identity card */
  front?: unknown
  reverse?: unknown
}

/** What keeps the certification from being sent; "" for nothing. */
export function payoutProblem({ realName, idNo, phone, account, front, reverse }: Proof): string {
  if (!realName || !idNo) return '没有查到您的姓名和身份证号'
  if (!checkMobile(bare(phone))) return '请输入正确手机号'
  if (!account) return '请完善收款账户信息'
  if (!supportedBanks.has(account.accountBank)) return '该银行暂不支持，请重新选择'
  if (!front) return '请上传身份证正面照'
  return reverse ? '' : '请上传身份证反面照'
}
