import type { FormRegion } from '@/address'
import type { PickupCard } from './api'

export interface PickupReceiver {
  name: string
  phone: string
  region: FormRegion
  address: string
}

/** The fields as they count: blanks around them don't. */
export const trimmed = <T extends object>(fields: T): T =>
  Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, typeof value === 'string' ? value.trim() : value])) as T

/** What keeps a card from being checked; "" for nothing. */
export function cardProblem({ cardNo, cardCode }: PickupCard, answer: string): string {
  const wrong = '提货卡号或提货码有误，请重新输入'
  if (!cardNo) return '请输入提货卡号'
  if (cardNo.length !== 8) return wrong
  if (!cardCode) return '请输入提货码'
  if (cardCode.length !== 6) return wrong
  return answer ? '' : '请输入验证码'
}

export function receiverProblem({ name, phone, region, address }: PickupReceiver): string {
  if (!name) return '请输入收货人'
  if (!phone) return '请输入手机号'
  if (phone.length !== 11) return '请输入正确手机号'
  if (!region.provinces) return '请选择省市区'
  return address ? '' : '请输入详细地址'
}
