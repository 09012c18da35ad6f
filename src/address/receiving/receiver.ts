import { bare, checkMobile } from '@/core/values/text'
import { regionProblem, type FormRegion } from '../region/formRegion'

export interface Receiver {
  receiver: string
  phone: string
  /** street, building and room */
  address: string
}

export interface ReceiverFields extends Receiver {
  /** absent where the address is one text with its region */
  region?: FormRegion
}

const clean = (text: string) => bare(text.replace('%', ''))

/** The form as it is sent. */
export const cleaned = ({ receiver, phone, address }: Receiver): Receiver =>
  ({ receiver: clean(receiver), phone: bare(phone), address: clean(address) })

/** What keeps the form from being sent; "" for nothing. */
export function receiverProblem(form: ReceiverFields): string {
  const { receiver, phone, address } = cleaned(form)
  if (!receiver) return '请填写收件人'
  if (!phone) return '请填写手机号'
  if (!checkMobile(phone)) return '请填写正确的手机号'
  const wrongRegion = form.region && regionProblem(form.region)
  if (wrongRegion) return wrongRegion
  if (!address) return '请填写详细地址'
  return /[,，]/.test(address) ? '详细地址填写不正确，请不要输入除详细地址以外的内容' : ''
}
