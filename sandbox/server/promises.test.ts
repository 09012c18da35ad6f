import { expect, test } from 'vitest'
import { createSandbox } from '.'

const distributor = 10000002
const line = (goodsPieces: number) => ({ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces })

/** Calls as a member's phone does; a refusal comes back as its words. */
function play() {
  const sandbox = createSandbox()
  const as = (peopleId: number) => {
    const Authorization = peopleId ? sandbox.signIn(peopleId).token : ''
    return async <T>(call: string, body: object = {}, further: Record<string, string> = {}) => {
      const [method = '', path = ''] = call.split(' ')
      const reply = await sandbox.app.request(`http://sandbox/servers/${path}`, {
        method, headers: { Authorization, 'Content-Type': 'application/json', ...further }, body: method === 'POST' ? JSON.stringify(body) : null,
      })
      const { code, data, msg } = (await reply.json()) as { code: string | number; data: T; msg: string }
      return Number(code) === 200 ? data : msg as T
    }
  }
  const member = as(distributor)
  async function pay(orderNo: string) {
    const quote = await member<Record<string, unknown>>('POST main/api/order/prePlace', { orderNos: [orderNo], useCoupon: true })
    const { outTradeNo } = await member<{ outTradeNo: string }>('POST main/api/order/place', { ...quote, orderNos: [orderNo], useCoupon: true, tradeType: 2 })
    return () => member<string | null>('POST sandbox/paid', { outTradeNo })
  }
  return { sandbox, as, member, pay, turnTo: (day: string) => member('POST sandbox/now', { now: `${day} 10:00:00` }) }
}

const gift = (day: string, peopleId: number) => async ({ as, turnTo }: ReturnType<typeof play>) => {
  await turnTo(day)
  const call = as(peopleId)
  const AccessToken = await call<string>('GET main/api/user/createToken')
  const place = { receiver: '陈桂芳', phone: '13800001234', province: '浙江省', city: '杭州市', area: '余杭区', address: '玉鸟路8号' }
  return call('POST main/api/user/bindReceiving', { ...place, activityId: '6022506' }, { AccessToken })
}
test.each<[what: string, refused: string | null, call: (played: ReturnType<typeof play>) => Promise<unknown>]>([
  ['a draw for members, by a visitor', '该活动仅限特定身份参与', ({ as }) => as(10000013)('POST main/api/lotteryActivity/lottery?activityId=53')],
  ['a lesson that takes more points', '积分不足，请先学习前面的课程', ({ as }) => as(10000003)('POST content/bc/user/finishTextCourse', { bcCourseId: 102, seconds: 999 })],
  ['money that was cancelled', '奖品已取消', ({ member, sandbox }) => {
    const won = sandbox.stores.winnings.all().find(({ auditStatus, prizeType }) => auditStatus === 2 && prizeType === 4)!
    return member('POST main/api/lotteryActivity/receiveCashPrize', { winningRecordId: won.id })
  }],
  ['the gift of a month', null, gift('2025-07-09', distributor)],
  ['the gift, a day late', '不在领取时间内', gift('2025-07-10', distributor)],
  ['the gift, with too few orders', '您上月的订单量未达标，不能领取', gift('2025-07-09', 10000008)],
])('%s', async (_what, refused, call) => {
  expect(await call(play())).toBe(refused)
})

test('a coupon takes something off once, however many payments were begun with it', async () => {
  const { sandbox: { stores }, member, pay } = play()
  await member('POST main/api/order/save', { goodsId: 1001, orders: [line(3), line(4)] })
  const made = stores.orders.all().slice(0, 2)
  for (const one of made) one.checked = true
  const [first, second] = [await pay(made[0]!.orderNo), await pay(made[1]!.orderNo)]
  expect(await first()).toBeNull()
  expect(await second()).toBe('优惠券已使用，款项将原路退回')
  expect(made.map(({ stage }) => stage)).toEqual(['paid', 'open'])
})
