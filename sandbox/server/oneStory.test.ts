import { beforeAll, expect, test } from 'vitest'
import { createSandbox, type Sandbox } from '.'

// What several screens tell is asked for in all of their ways: each fact has one answer, and each number its rows.

type Row = Record<string, string | number | null>
type Query = Record<string, string | number>

const [distributor, newcomer, leader] = [10000002, 10000007, 10000304]
const days = ['2025-06-18', '2025-06-22', '2025-07-19']
let sandbox: Sandbox
beforeAll(() => void (sandbox = createSandbox()))

async function send(peopleId: number, path: string, query: Query = {}, body?: object) {
  const search = new URLSearchParams(Object.entries(query).map(([key, value]) => [key, String(value)]))
  const reply = await sandbox.app.request(`http://sandbox/servers/${path}?${search}`, {
    method: body ? 'POST' : 'GET', headers: { Authorization: sandbox.signIn(peopleId).token, 'Content-Type': 'application/json' }, body: body && JSON.stringify(body),
  })
  return ((await reply.json()) as { data: unknown }).data
}
/** All pages of a list. */
async function all(peopleId: number, path: string, query: Query = {}, inside = ''): Promise<Row[]> {
  const rows: Row[] = []
  for (let pageNo = 1; ; pageNo++) {
    const data = await send(peopleId, path, { ...query, pageNo, pageSize: 20 })
    const page = (inside ? (data as Record<string, Row[]>)[inside] : data) as Row[]
    rows.push(...page)
    if (page.length < 20) return rows
  }
}
const minute = (time: unknown) => String(time ?? '').slice(0, 16)

test.each(days)('on %s each number has its rows, and each person one story', async (day) => {
  await send(distributor, 'sandbox/now', {}, { now: `${day} 09:41:00` })
  for (const me of [distributor, newcomer, leader]) {
    const get = (path: string, query?: Query) => send(me, path, query) as Promise<Row>
    const list = (path: string, query?: Query, inside?: string) => all(me, path, query, inside)
    const staff = (searchObject: 1 | 2, tableType: number) => list('content/material/marketingStaff/listNew', { searchObject, tableType }, 'data')

    const told = await get('content/material/marketingStaff/userData')
    const [customers, shopkeepers] = [await staff(1, 0), await staff(2, 0)]
    const counts = {
      agentNum: shopkeepers, nA30Num: await staff(2, 2), agentNONum: await staff(2, 3), upcomingUpgradeNum: await staff(2, 4),
      customerNum: customers, customerOT30Num: await staff(1, 6), customerNOT30Num: await staff(1, 7), nC30Num: await staff(1, 8),
    }
    expect(Object.fromEntries(Object.keys(counts).map((key) => [key, told[key]])), `${me}`).toEqual(Object.fromEntries(Object.entries(counts).map(([key, rows]) => [key, rows.length])))
    expect(await get('main/api/marketingStaff')).toMatchObject({ customerNum: customers.length, agentNum: shopkeepers.length })
    expect((await get('main/api/consumer/info/list', { pageNo: 1, pageSize: 1 })).count).toBe(customers.length + shopkeepers.length)

    const team = [...await list('main/api/user/myLowerList'), ...await list('main/api/user/myYearCardLowerList')]
    expect(team.map((one) => Number(one.peopleId) + 5e7).sort()).toEqual(shopkeepers.map((one) => Number(one.id)).sort())
    // some of them: asking for everybody takes long
    for (const one of team.filter((_, i) => i % 8 === 0)) {
      const id = Number(one.peopleId) + 5e7
      const record = await get('main/api/consumer/info/get', { id })
      const { firstOrderTime } = await get('main/api/consumerInfo/memberConsumptionData', { id })
      const summary = await get('content/material/marketingStaff/salesSummary/lower', { id })
      const about = `${one.nickName} of ${me}`
      expect([Number(one.sales), minute(firstOrderTime), minute(summary.lastOrderTime)], about).toEqual([summary.goodsPieces, minute(record.firstOrderTime), minute(record.lastOrderTime)])
      expect([record.ciProvince, record.ciCity], about).toEqual([one.province, one.city])
      if (firstOrderTime) expect(firstOrderTime > one.applyTime!, about).toBe(true)
    }

    const activities = [...await list('main/api/lotteryActivity/list', { status: 1 }), ...await list('main/api/lotteryActivity/list', { status: 2 })]
    for (const { id, dimension } of activities.filter((one) => one.activityType === '6')) {
      const { taskList } = (await get('main/api/lotteryActivity/getDetails', { activityId: id! }) ?? {}) as unknown as { taskList?: { id: number; examineTarget: number; taskDetailMap: Row }[] }
      for (const { id: taskId, examineTarget, taskDetailMap: { sale, attractInvestment } } of taskList ?? []) {
        const { myRanking } = (await get('main/api/lotteryActivity/rankingList', { activityId: id!, taskId, rankType: examineTarget === 2 ? 1 : 0 })) as unknown as { myRanking: Row }
        expect(sale ?? attractInvestment, `contest ${id} of ${me}`).toBe(myRanking.goodsPieces)
      }
      if (!taskList || Number(dimension) !== 2) continue
      const recruits = await list('main/api/lotteryActivity/findApplyList', { activityId: id! }, 'applyList')
      expect(recruits.length, `recruits of ${id}`).toBe(taskList[0]!.taskDetailMap.attractInvestment)
    }
  }
})

test('what is over stays as it was', async () => {
  const at = async (day: string) => {
    await send(distributor, 'sandbox/now', {}, { now: `${day} 20:00:00` })
    const results = []
    for (const activityId of [50, 51, 54]) results.push(((await send(distributor, 'main/api/lotteryActivity/getDetails', { activityId })) as { taskList: { taskDetailMap: Row }[] }).taskList.map(({ taskDetailMap }) => taskDetailMap.sale ?? taskDetailMap.attractInvestment))
    for (const activityId of [53]) results.push(((await send(distributor, 'main/api/lotteryActivity/goodsList', { activityId })) as Row).concurrentValue)
    return results
  }
  const soon = await at('2025-07-19')
  expect(await at('2025-09-20')).toEqual(soon)
})

test.each([[2012, { goodsType: 2, goodsCategorySpecId: 2001 }], [1001, { goodsType: 1, goodsCategorySpecId: null }]])('goods %i can be ordered again: a size among its others', async (id, told) => {
  expect(await send(distributor, 'main/api/goods/getGoodsDetail', { id })).toMatchObject({ ...told, goodsId: id })
})

const month = { dateFrom: '2025-05-18', dateTo: '2025-06-18' }
const earned = { timeFrom: '2025-06-01', timeTo: '2025-06-18' }
// what is chosen, in which filter, and the number beside it
test.each<[path: string, query: Query, choices: string, id: string, number: string, sum: string]>([
  ['afterSale/getNote', { ...month, agentStatus: 4 }, 'commitFromPeoples', 'commitFromPeopleId', 'afterSaleCount', 'afterSaleCountTotal'],
  ['order/getRefundNote', { refundStatus: 4 }, 'goods', 'goodsId', 'goodsPieces', 'goodsPieces'],
  ['myBill/discount/income/note', { ...earned, discountType: 1 }, 'goodsInfoList', 'goodsId', 'goodsPieces', 'goodsPieces'],
])('%s: each choice finds what it says, and leaves the others to choose from', async (path, query, choices, id, number, sum) => {
  const note = async (more: Query = {}) => (await send(distributor, `main/api/${path}`, { ...query, ...more })) as Row & Record<string, Row[]>
  await send(distributor, 'sandbox/now', {}, { now: '2025-06-18 09:41:00' })
  const offered = (await note())[choices]!
  expect(offered.length).toBeGreaterThan(1)
  for (const one of offered) {
    const found = await note({ [id]: one[id]! })
    expect([found[sum], found[choices]]).toEqual([one[number], offered])
  }
})

test('money is still to be passed on only where somebody waits for it, whatever days were chosen', async () => {
  await send(distributor, 'sandbox/now', {}, { now: '2025-06-18 09:41:00' })
  for (const [path, list, query, number] of [['afterSale/getNote', 'afterSale/list', { ...month, agentStatus: 4 }, 'refundStatusLower1Count'], ['order/getRefundNote', 'order/refundList', { refundStatus: 4 }, 'refundStatusLower1Pieces']] as const) {
    const rows = await all(distributor, `main/api/${list}`, { ...query, refundStatusLower: 0 })
    expect(rows.filter((one) => !String(one.refundStatus).includes('下家未退款'))).toEqual([])
    const count = async (more: Query) => ((await send(distributor, `main/api/${path}`, { ...query, ...more })) as Row)[number]
    expect(await count({ refundStatusLower: 1, refundSuccessTimeLowerFrom: '2025-06-10', refundSuccessTimeLowerTo: '2025-06-12' })).toBe(await count({}))
    expect(await count({})).toBeGreaterThan(0)
  }
})

test.each([10000001, 10000002, 10000003])('what %i reads as paid back among the orders stands among the refunds, too', async (me) => {
  await send(distributor, 'sandbox/now', {}, { now: '2025-06-18 09:41:00' })
  const refunds = (await all(me, 'main/api/order/refundList', { refundStatus: 4 })).map(({ orderNo }) => orderNo)
  const paidBack = (await all(me, 'main/api/order/list', month)).filter(({ orderStatus }) => /退款$/.test(String(orderStatus)))
  expect(paidBack.length).toBeGreaterThan(0)
  expect(paidBack.map(({ orderNo }) => orderNo).filter((one) => !refunds.includes(one))).toEqual([])
})

test('staff, members and those whom they invite read the same stock, also of a box with something sold out', async () => {
  const own = createSandbox()
  own.stores.goods.get(1001).stock = 0
  const get = async (path: string) => ((await (await own.app.request(`http://sandbox/servers/main/api/${path}`, { headers: { Authorization: own.signIn(10000001).token } })).json()) as { data: unknown }).data
  const { rows } = (await get('goods/managerList?saleFlag=1&pageSize=20')) as { rows: Row[] }
  const { bagList, composeList } = (await get('cheerful/goods/list')) as Record<string, Row[]>
  expect(bagList!.find(({ id }) => Number(id) === 4001)).toMatchObject({ stock: '0' })
  for (const { id, stock } of [...rows, ...bagList!, ...composeList!]) expect(Number(stock), `${id}`).toBe(Number(((await get(`goods/getGoodsDetail?id=${id}`)) as Row).stock))
})

test('a distributor finds the same sales in both workbenches, those of shopkeepers who pay alone among them', async () => {
  await send(distributor, 'sandbox/now', {}, { now: '2025-06-18 09:41:00' })
  const { totalSales } = (await send(distributor, 'main/api/marketingStaff')) as Record<string, number>
  let inYears = 0
  for (const year of [2021, 2022, 2023, 2024, 2025])
    inYears += ((await send(distributor, 'content/material/marketingStaff/salesDataOverTime', { dateType: 3, dateFrom: `${year}/01/01`, dateTo: `${year}/12/31` })) as { teamSales: number }).teamSales
  expect(inYears).toBeCloseTo(totalSales!)
})
