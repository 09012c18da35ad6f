import { checkMobile } from '@/core/values/text'
import type { ImportOrderItem } from '../lines/lines'

/** One customer's form. */
export interface Recipient {
  newReceiverName: string
  newReceiverPhone: string
  /** province, city and district in one */
  newProvinces: string
  newAddress: string
  /** code of the last level, where the region picker opens */
  allArea: string
  /** pieces, as typed */
  newOrderNum: string
}

export const emptyRecipient = (): Recipient =>
  ({ newReceiverName: '', newReceiverPhone: '', newProvinces: '', newAddress: '', allArea: '', newOrderNum: '' })

/** What keeps the form from being sent; "" for nothing. */
export function recipientProblem(form: Recipient): string {
  if (!form.newReceiverName) return '请输入收件人'
  if (!form.newReceiverPhone) return '请输入手机号'
  if (!checkMobile(form.newReceiverPhone)) return '手机号不正确!'
  if (!form.newProvinces) return '请选择省市区'
  if (!form.newAddress) return '请输入详细地址'
  if (!form.newOrderNum) return '请输入订单件数'
  if (!/^\+?[1-9]\d*$/.test(form.newOrderNum)) return '订单件数应为正整数'
  if (form.newOrderNum.startsWith('+')) return '订单件数不正确!'
  return Number(form.newOrderNum) > 300 ? '订单件数必须在0 ～ 300件之间!' : ''
}

export const recipientItem = (form: Recipient): ImportOrderItem => ({
  address: form.newProvinces + form.newAddress,
  receiverName: form.newReceiverName,
  receiverPhone: form.newReceiverPhone,
  goodsPieces: Number(form.newOrderNum),
})
