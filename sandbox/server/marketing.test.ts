import { expect, test } from 'vitest'
import { createSandbox } from '.'
import { sum } from '../world/money'
import { commitOrder, orders, saveOrders } from '../world/orders'
import { subAccounts } from '../world/people/subAccounts'

test('a distributor finds the same sales in both places, those of shopkeepers who pay alone among them', async () => {
  const sandbox = createSandbox()
  const { token } = sandbox.signIn(10000002)
  const ask = async (path: string) => {
    const reply = await sandbox.app.request(`http://sandbox/servers/${path}`, { headers: { Authorization: token } })
    return ((await reply.json()) as { data: never }).data
  }
  const { totalSales } = await ask('main/api/marketingStaff') as { totalSales: number }
  let teamSales = 0
  for (const year of [2022, 2023, 2024, 2025])
    teamSales += (await ask(`content/material/marketingStaff/salesDataOverTime?dateType=3&dateFrom=${year}/01/01&dateTo=${year}/12/31`) as { teamSales: number }).teamSales
  expect(teamSales).toBeCloseTo(totalSales)
  const { data } = await ask('content/material/marketingStaff/listNew?searchObject=2&tableType=0&dateFrom=2025/06/17&dateTo=2025/06/18') as { data: { nickname: string }[] }
  expect(data.map((one) => one.nickname)).toContain('周记水果')
})

test('whoever has left the platform, or helps no longer, still stands behind what they sold for the team', async () => {
  const { app, world, stores, signIn } = createSandbox()
  const ask = async (path: string, peopleId = 10000002, body?: string) => {
    const headers = { Authorization: signIn(peopleId).token, 'Content-Type': 'application/json' }
    return ((await (await app.request(`http://sandbox/servers/${path}`, body ? { method: 'POST', headers, body } : { headers })).json()) as { data: never }).data
  }
  const [helper, leaver] = [10000030, 10000005]
  subAccounts(world).accept(10000002, helper)
  saveOrders(world, helper, { goodsId: 1001, orders: [{ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces: 2 }] })
  const { orderNo } = orders(world).all()[0]!
  commitOrder(world, helper, orderNo)
  stores.exits.takeOff(leaver, 10000002)
  // somebody else holds the phone: the distributor pays
  await ask('sandbox/now', 10000003, JSON.stringify({ now: '2025-06-20 10:00:00' }))
  const owed = async () => (await ask(`main/order/getNew?orderNo=${orderNo}&peopleId=10000002`) as { goodsAmountReceivable: number }).goodsAmountReceivable
  const before = await owed()
  subAccounts(world).remove(10000002, helper)
  expect([await owed(), stores.people.get(leaver).level]).toEqual([before, null])

  const days = 'dateFrom=2025/06/01&dateTo=2025/06/20'
  const { teamSales, sales } = await ask(`content/material/marketingStaff/salesDataOverTime?dateType=3&${days}`) as Record<string, number>
  const { data } = await ask(`content/material/marketingStaff/listNew?searchObject=2&tableType=0&pageSize=200&${days}`) as { data: { sales: number }[] }
  expect(sum(...data.map((one) => one.sales))).toBe(sum(teamSales!, -sales!))
})
