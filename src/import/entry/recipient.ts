import { checkMobile } from '@/core/text'
import type { FormOrderItem } from './api'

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
  newOrderNum: string | number
}

export const emptyRecipient = (): Recipient =>
  ({ newReceiverName: '', newReceiverPhone: '', newProvinces: '', newAddress: '', allArea: '', newOrderNum: '' })

/** What keeps the form from being sent; "" for nothing. */
export function recipientProblem(form: Recipient): string {
  const pieces = String(form.newOrderNum)
  if (!form.newReceiverName) return '请输入收件人'
  if (!form.newReceiverPhone) return '请输入手机号'
  if (!checkMobile(form.newReceiverPhone.replace(/[\s\u202a-\u202f]/g, ''))) return '手机号不正确!'
  if (!form.newProvinces) return '请选择省市区'
  if (!form.newAddress) return '请输入详细地址'
  if (!pieces) return '请输入订单件数'
  if (!/^\+?[1-9]\d*$/.test(pieces)) return '订单件数应为正整数'
  if (pieces.startsWith('+')) return '订单件数不正确!'
  return Number(pieces) > 300 ? '订单件数必须在0 ～ 300件之间!' : ''
}

export const recipientItem = (form: Recipient): FormOrderItem => ({
  address: form.newProvinces + form.newAddress,
  receiverName: form.newReceiverName,
  receiverPhone: form.newReceiverPhone.replace(/\s/g, ''),
  goodsPieces: form.newOrderNum,
})
