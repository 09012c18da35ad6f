import { expect, test } from 'vitest'
import { teamFigures } from './days'

const quiet = { day: '2020-09-27', income: 0, refundFee: 0, balance: 0, settleCompleted: false, balanceYesterday: 0, arrearsPaid: 0 }

test.each([
  [{}, ' |  | 小计 0.00 bad'],
  [{ income: 12.3, balance: 12.3, settleCompleted: true }, '订单收入 +12.30 ok> |  | 小计 +12.30 ok>'],
  [{ income: -0.21 }, '订单收入 -0.21 bad> |  | 小计 0.00 bad'],
  [{ refundFee: 3.5, balance: -19, balanceYesterday: -15.5 }, ' | 订单退款 -3.50 bad> | 小计 -19.00 bad | 昨日结余 -15.50 bad'],
  [{ balance: 8, balanceYesterday: 8, arrearsPaid: 2 }, ' |  | 小计 +8.00 ok | 昨日结余 8.00 bad | 支付欠款 +2.00 ok>'],
  [{ balanceYesterday: null }, ' |  | 小计 0.00 bad | 昨日结余  bad'],
  // a sign alone would look like an amount cut off
  [{ balance: null }, ' |  | 小计 -- dim'],
])('a day of %j shows %s', (day, shown) => {
  const figures = teamFigures({ ...quiet, ...day }).map((one) => (one ? `${one.name} ${one.text} ${one.tone}${one.opens ? '>' : ''}` : ''))
  expect(figures.join(' | ')).toBe(shown)
})
