import { yuanText } from '@/core/values/money'
import type { Deposit } from './api'

/** yuan of orders that earn a deposit back */
export const target = 388

const states = ['', '已缴纳', '退还中', '已退还', '退还失败']
export const stateOf = ({ status = 0 }: Deposit) => states[status] ?? ''

export function stateNote({ status = 0 }: Deposit) {
  if (status === 3) return '优质掌柜，已享“0元入驻”'
  return states[status] ? '如果您想直接退回保证金，可申请退出掌柜身份' : ''
}

const passed = [
  '',
  '恭喜您已完成考核，点击申请退还保证金吧~申请后保证金将在3个工作日内原路退还，请注意查收到账通知~',
  '恭喜您已完成考核，保证金退还中，请注意查收到账通知~',
  '恭喜您已完成考核，保证金已退还成功，请注意查收到账通知~',
  '保证金退还失败，可前往我的-机器人客服咨询保证金退还失败问题，客服将协助您继续处理',
]

/** How the check goes; "" where there is nothing to say. */
export function checkNote({ status = 0, checkStatus, pendingSettleAmount }: Deposit) {
  if (checkStatus === 1) return passed[status] ?? ''
  if (checkStatus === 2) return '感谢您的参与！您的保证金权益考核失败。'
  if (checkStatus !== 0) return ''
  return Number(pendingSettleAmount) > 0
    ? `您有${yuanText(pendingSettleAmount)}结算中，订单【已发货】10天后将自动累计，请耐心等待`
    : '暂无结算订单，快去逛逛商品下单或销售吧'
}

export const mayAskBack = ({ status, checkStatus }: Deposit) => status === 1 && checkStatus === 1
