import { bare } from '@/core/values/text'

/** What is typed and photographed to certify who gets the rewards. */
export interface Certification {
  realName: string
  phone: string
  idNo: string
  /** chosen from the list; the card tells which bank it really is */
  bank: string
  accountNo: string
  /** the bank that the card belongs to, once that is known */
  foundBank: string
  accountBankNo: string
  /** the portrait side, and what was read from it */
  front?: { url: string; id: string; name: string; idNumber: string }
  reverse?: { url: string; id: string }
  agreed: boolean
}

export const banks = [
  '中国工商银行', '中国农业银行', '中国银行', '中国建设银行', '交通银行', '中信银行', '中国光大银行', '华夏银行', '中国民生银行', '招商银行', '兴业银行',
  '上海浦东发展银行', '中国邮政储蓄银行', '广发银行股份有限公司', '杭州银行', '杭州联合银行', '宁波银行',
].map((label, i) => ({ value: String(i), label }))

export const unknownCard = '请输入正确的银行卡号'
export const cardProblem = (number: string) => (/^[1-9]\d{14,21}$/.test(bare(number)) ? '' : unknownCard)

/** The first thing that is missing or wrong; "" when all is there. The names of the two photos are the platform's own. */
export function certificationProblem(one: Certification): string {
  const checks: [boolean, string][] = [
    [!one.realName, '请输入姓名'],
    [!/^1\d{10}$/.test(bare(one.phone)), '请输入正确手机号'],
    [!one.idNo, '请输入身份证号'],
    [!one.bank, '请选择银行'],
    [!one.accountNo, '请输入银行卡号'],
    [!one.foundBank, unknownCard],
    [!one.accountBankNo, '请输入开户网点'],
    [!one.front, '请上传身份证反面照'],
    [!one.reverse, '请上传身份证正面照'],
    [one.realName !== one.front?.name || one.idNo !== one.front?.idNumber, '请保证身份证照片和填写信息一致'],
    [!one.agreed, '请勾选我已阅读并同意协议'],
  ]
  return checks.find(([wrong]) => wrong)?.[1] ?? ''
}
