import { expect, test } from 'vitest'
import { createSandbox, type Sandbox } from '.'
import { fileClaim } from '../world/aftersale'
import { placePayment, settle, sum } from '../world/money'
import { applyRefund, saveOrders } from '../world/orders'

type Row = Record<string, unknown>
type Reply = Row & Record<'list' | 'revenueList' | 'flowList' | 'orderList', Row[]> & Record<'profitSharingRevenueTotal' | 'retailRevenueTotal', Row>

/** Reads what a member's screens ask for. */
function reader(sandbox: Sandbox, peopleId: number) {
  const { token } = sandbox.signIn(peopleId)
  const call = async (path: string, body?: object) => {
    const reply = await sandbox.app.request(`http://sandbox/servers/${path}`, {
      method: body ? 'POST' : 'GET', headers: { Authorization: token, 'Content-Type': 'application/json' }, body: body && JSON.stringify(body),
    })
    return ((await reply.json()) as { data: Reply }).data
  }
  const read = (path: string) => call(`main/api/${path}`)
  /** every page of a list */
  async function all(path: string, rowsOf = (reply: Reply) => reply as unknown as Row[]) {
    const rows: Row[] = []
    for (let number = 1; rows.length === 100 * (number - 1); number++) rows.push(...rowsOf(await read(`${path}${path.includes('?') ? '&' : '?'}pageNo=${number}&pageSize=100`)))
    return rows
  }
  return { read, all, turnTo: (day: string) => call('sandbox/now', { now: `${day} 10:07:00` }) }
}
const total = (rows: Row[], key: string) => sum(...rows.map((one) => Number(one[key] ?? 0)))

/** Buys three times: with coupon and Velstar, one of which comes back whole, and for one there is a claim later. */
function buy({ world, stores }: Sandbox, peopleId: number) {
  const known = new Set(stores.orders.all())
  const line = (goodsPieces: number) => ({ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces })
  saveOrders(world, peopleId, { goodsId: 1001, orders: [line(1), line(1), line(2)] })
  const made = stores.orders.all().filter((one) => !known.has(one))
  for (const one of made) one.checked = true
  settle(world, placePayment(world, peopleId, { orderNos: made.map((one) => one.orderNo), useCoupon: true }, 'wallet').outTradeNo)
  applyRefund(world, peopleId, made[0]!.orderNo, 1)
  return () => void fileClaim(world, peopleId, 2, {
    orderNo: made[1]!.orderNo, trackingNos: [made[1]!.parcels[0]!.trackingNo], afterSaleReasonLpj: 7, customerRequirement: '2', afterSalePercent1: 12, afterSalePercent2: 3,
  })
}

test.each([10000002, 10000004])('on no day do two screens tell %i different sums', async (peopleId) => {
  const sandbox = createSandbox()
  const { read, all, turnTo } = reader(sandbox, peopleId)
  const claim = buy(sandbox, peopleId)

  // a page of the statements has twenty days
  for (const [from, day] of [['2025-06-01', '2025-06-18'], ['2025-06-02', '2025-06-21'], ['2025-06-13', '2025-07-02']] as const) {
    if (day > '2025-06-18') await turnTo(day)
    if (day === '2025-06-21') claim()
    const differ: Record<string, number[]> = {}
    const agree = (what: string, ...sums: unknown[]) => {
      const told = sums.map((one) => sum(Number(one)))
      if (new Set(told).size > 1) differ[`${day} ${what}`] = told
    }

    const wallet = await read('yst/queryBalanceNew')
    const moves = await all('yst/queryInExpDetailNew', ({ list }) => list)
    const signed = moves.map((one) => ([0, 1, 6].includes(Number(one.detailType)) ? -1 : 1) * Number(one.amount))
    const [newest, before] = await Promise.all(moves.slice(0, 2).map(({ id }) => read(`yst/queryInExpDetail/details?id=${id}`)))
    agree('balance', wallet.allAmount, sum(...signed), newest?.balance ?? 0, sum(Number(before?.balance ?? 0), signed[0] ?? 0))
    agree('not settled', wallet.unSettleAmount, total(await all('yst/queryUnSettleDetail', ({ list }) => list), 'amount'))

    agree('month', (await read('myBill')).totalProfits, (await read('myBill/myRevenue')).totalProfits)
    const days = `timeFrom=${from}&timeTo=${day}`
    const bill = await read(`myBill?${days}`)
    agree('bill', bill.totalProfits, sum(Number(bill.profitSharingRevenueTotal.subTotal), Number(bill.retailRevenueTotal.subTotal), Number(bill.discount)))
    for (const [trade, sums] of [['profitSharing', bill.profitSharingRevenueTotal], ['retail', bill.retailRevenueTotal]] as const) {
      const { revenueList } = await read(`myBill/${trade}/revenueList?${days}`)
      agree(`${trade} income`, sums.income, total(revenueList, 'income'), total(await all(`myBill/${trade}/incomeDetail?${days}`), 'receivable'))
      agree(`${trade} refund`, sums.refund, total(revenueList, 'refundFee'), total(await all(`myBill/${trade}/refundDetail?${days}`), 'refundFee'))
      agree(`${trade} trades`, sums.subTotal, total(await all(`myBill/${trade}/tradeDetail?${days}`), 'amount'))
    }
    // whoever earned by it reads in the claim what their loss was made of
    for (const { afterSaleAgentId: id, refundFee } of (await all(`myBill/profitSharing/refundDetail?${days}`)).filter((one) => one.afterSaleAgentId).slice(0, 5)) {
      const { goodsAmountRefund, goodsAmountReceivable } = await read(`afterSale/getLpj?id=${id}`)
      expect(Number(goodsAmountRefund) - Number(goodsAmountReceivable), `claim ${id}`).toBeCloseTo(Number(refundFee), 1)
    }
    const rewards = await Promise.all([1, 2].map((discountType) => all(`myBill/discount/incomeDetail?${days}&discountType=${discountType}`)))
    agree('rewards', bill.discount, (await read(`myBill/discount/revenueList?${days}`)).total, total(rewards.flat(), 'receivable'))

    const ever = 'dateType=2&dateStr=2024-01-01至2025-12-31'
    const stars = await read('stars/home')
    const [flow, saved] = [await read(`stars/flow?${ever}`), await read(`stars/flow?${ever}&flowTypeList=0`)]
    agree('Velstar', stars.balance, Number(flow.income) - Number(flow.spend), total(await all(`stars/flow?${ever}`, ({ flowList }) => flowList), 'changeNum'))
    agree('saved by Velstar', stars.saveMoney, saved.spend, -total(saved.flowList, 'changeNum'))

    const tutoring = await read('subsidy/subsidyIncome')
    const since = 'timeFrom=2024-01-01&timeTo=2025-12-31'
    agree('tutoring', tutoring.totalFee, total(await all(`subsidy/orderList?${since}`, ({ orderList }) => orderList), 'subsidyFee'),
      Number(tutoring.accountFee) + Number(tutoring.accountSettledFee) + Number(tutoring.withdrawFee))

    for (const { id, taxamt } of await all('bill/list')) agree(`invoice ${id}`, taxamt, total(await all(`bill/orderList?billId=${id}`), 'taxamt'))
    expect((await all('bill/orderList')).filter((one) => !(Number(one.taxamt) > 0)), day).toEqual([])
    for (const { couponName, usageTime } of await all('coupon/list?status=2'))
      expect(sandbox.stores.orders.all().some(({ payment }) => payment?.couponName === couponName && payment?.time.startsWith(String(usageTime))), `${couponName}`).toBe(true)
    expect(differ).toEqual({})
  }
})
