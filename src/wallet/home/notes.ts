import type { User } from '@/core/servers/session'

const fees = '3.银行卡提现服务费0.5元/次，单次最高限额5万元，提现最长1个工作日到账。'
const customers = '顾客提交支付订单，支付后利润显示在待结算状态中，发货7天后转为可用余额；可在Velmo平台直接消费或者提现。'

/** When money reaches the wallet, and what taking it out costs. */
export const walletNotes = ({ level }: Partial<Pick<User, 'level'>> = {}): string[] =>
  level === 2 ? ['1.经销商本人提交支付的订单，对应利润的收款和以前保持不变。', `2.团队掌柜提交支付的订单，利润在次日转为可用余额；${customers}`, fees]
    : level === 3 ? ['1.掌柜本人提交支付的订单，对应利润的收款和以前保持不变。', `2.${customers}`, fees]
      : []
