import type { User } from '@/core/servers/session'
import type { BankCard } from '../api'
import { hasQuickPay } from './cards'

export type CardAction = '开通快捷支付' | '删除' | '解绑' | '编辑'

/** What a member may do with a card. */
export function cardActions(level: User['level'], card: BankCard): CardAction[] {
  if (level !== 2 && level !== 3) return []
  if (hasQuickPay(card)) return ['解绑', '编辑']
  return level === 2 ? ['开通快捷支付', '删除', '编辑'] : ['删除', '编辑']
}
