import { bare, checkMobile } from '@/core/values/text'

const isCardNumber = (number: string) => /^[1-9]\d{14,21}$/.test(bare(number))

/** What is wrong with a card's number; "" for nothing. */
export function numberProblem(number: string) {
  if (!bare(number)) return '请输入银行卡号'
  return isCardNumber(number) ? '' : '请输入正确的银行卡号'
}

interface Payer {
  number: string
  realName: string
  idNo: string
  phone: string
}

const payerProblem = ({ number, realName, idNo }: Payer) =>
  numberProblem(number) || (!realName ? '请输入姓名' : !idNo ? '请输入身份证号' : '')

/** What keeps the bank from sending its code; "" for nothing. */
export const codeProblem = (payer: Payer) => payerProblem(payer) || (checkMobile(payer.phone) ? '' : '请输入正确手机号')

function passwordProblem(password: string, name: string) {
  if (!password) return `请输入${name}`
  if (password.length !== 6) return `请输入6位数${name}`
  return /^\d+$/.test(password) ? '' : `${name}必须为纯数字`
}

export const differ = '两次输入不一致，请重新设置'

interface Submission extends Payer {
  code: string
  /** a pay password and its repetition, where the member has none yet */
  password?: [string, string]
  agreed: boolean
  /** the bank has sent a code for this card and this phone */
  codeSent: boolean
}

/** What keeps a card from being bound; "" for nothing. */
export function bindingProblem(form: Submission) {
  const problem = payerProblem(form) || (!form.phone ? '请输入手机号' : !form.code ? '请输入验证码' : '')
  if (problem) return problem
  if (form.password) {
    const [password, again] = form.password
    const wrong = passwordProblem(password, '支付密码') || passwordProblem(again, '确认密码') || (password === again ? '' : differ)
    if (wrong) return wrong
  }
  if (!form.agreed) return '请阅读并同意华夏银行“华夏付”用户支付服务协议'
  return form.codeSent ? '' : '验证码已失效，请重新获取验证码'
}
