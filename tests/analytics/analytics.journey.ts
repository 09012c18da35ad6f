import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

/** The figures of the table in sight, by name. */
const figures = async (page: Page) => {
  const rows = await page.locator('.rows .row').allInnerTexts()
  return new Map(rows.map((row) => row.split('\n').filter(Boolean)).map(([name = '', value]) => [name, Number(value)]))
}
const total = (rows: Map<string, number>) => [...rows.values()].reduce((all, one) => all + one, 0)

test('a distributor\'s place in the ranking is the sum of their regions, which add up to their days', async ({ open, sandbox }) => {
  sandbox.world.setNow('2026-12-26 10:00:00')
  const page = await open('/cubeCenter', { as: 10000001 })
  const me = new Person(page)
  await me.taps('用户分析', '销售量')
  await me.sees('经销商分析', '经销商昵称')
  await me.taps('本月经销商销售量排名')
  await me.sees('按销售量统计')
  const [, id = '', , pieces] = (await page.getByRole('row').nth(1).innerText()).split(/\s+/)
  expect(Number(pieces)).toBeGreaterThan(20)

  // among the rows found first a second search goes on
  await me.types('请输入经销商ID或昵称', id)
  await me.taps('搜索')
  await expect(page.getByRole('row')).toHaveCount(2)
  await me.types('请输入经销商ID或昵称', '没有这个人')
  await me.taps('搜索')
  await me.sees('暂无数据')
  await me.types('请输入经销商ID或昵称', '')
  await me.taps('搜索', id)

  await me.sees('销售分析', '地区', `ID ${id}`, '2026-12-01至2026-12-26')
  expect(total(await figures(page))).toBe(Number(pieces))
  const { query } = sandbox.received('GET /api/bi/sale/region')[0]!
  expect(query).toMatchObject({ item: '1', dateFrom: '2026-12-01', dateTo: '2026-12-26', peopleId: id, rAreas: '' })

  await me.taps('筛选')
  await expect(page.getByRole('button', { name: '当月' })).toHaveAttribute('aria-pressed', 'true')
  await me.taps('按时间', '按月', '确定')
  await me.sees('月份')
  expect((await figures(page)).get('2026-12')).toBe(Number(pieces))
  expect(sandbox.received('GET /api/bi/sale/time').at(-1)!.query).toMatchObject({ period: '2', dateFrom: '2025-12-01', dateTo: '2026-12-31', peopleId: id })
})

test('nothing of one filter stands under another, whichever answer is late or missing', async ({ open, sandbox }) => {
  const page = await open('/salesAnalysis', { as: 10000304 })
  const me = new Person(page)
  await me.sees('2025-06-18'.slice(5))
  await me.taps('筛选')
  const late = sandbox.hold('GET /api/bi/sale/region')
  await me.taps('按地区')
  await me.taps('当月')
  await me.sees('浙江省')
  await expect.poll(async () => total(await figures(page))).toBeGreaterThan(100)
  const month = await figures(page)
  late()
  await me.taps('统计范围（省）')
  expect(await figures(page)).toEqual(month)

  sandbox.refuse('GET /api/bi/sale/region', 'E001', '统计繁忙，请稍后再试')
  await me.taps('近30天', '确定')
  await me.sees('统计繁忙，请稍后再试')
  await expect(page.getByText('暂无数据')).toBeHidden()
  await expect(page.getByRole('img', { name: '图表' })).toBeHidden()
  await me.taps('重试')
  await expect.poll(async () => total(await figures(page))).toBeGreaterThan(total(month))
})

test('months are picked as far back as a span may reach, and a refused pick changes nothing', async ({ open, sandbox }) => {
  const me = new Person(await open('/salesAnalysis', { as: 10000304 }))
  const spans = () => sandbox.received('GET /api/bi/sale/time').map(({ query }) => `${query.dateFrom} ${query.dateTo}`)
  await me.taps('筛选', '按月', /^起始时间/, '2021', '确认')
  await me.sees('查询时间段不能超过36个月')
  await me.taps(/^起始时间/, '2023', '确认')
  await me.sees('2023-06')
  // the month in which the span begins may be its end, too
  await me.taps(/^结束时间/, '2023', '确认')
  await expect.poll(spans).toEqual(['2025-05-18 2025-06-18', '2024-06-01 2025-06-30', '2023-06-01 2025-06-30', '2023-06-01 2023-06-30'])
  await me.taps('重置')
  await expect.poll(() => spans().at(-1)).toBe('2025-05-18 2025-06-18')
})

test('members are followed from the whole country down to the districts and back', async ({ open, sandbox }) => {
  const page = await open('/agentAmount', { as: 10000001 })
  const me = new Person(page)
  await me.taps('筛选', '按地区', '确定')
  await me.sees('全国')
  const [[, all], ...provinces] = [...(await figures(page))] as [[string, number], ...[string, number][]]
  expect(all).toBe(total(new Map(provinces)))
  expect(sandbox.received('GET /api/bi/people/region').at(-1)!.query).toMatchObject({ item: '1', dateFrom: '', dateTo: '2025-06-18' })

  const inProvince = provinces.find(([name]) => name === '浙江省')![1]
  await page.locator('.rows').getByText('浙江省').tap()
  await me.sees('杭州市', '返回上一级')
  expect(total(await figures(page))).toBe(inProvince)
  const inCity = (await figures(page)).get('杭州市')
  await page.locator('.rows').getByText('杭州市').tap()
  await me.sees('余杭区')
  expect(total(await figures(page))).toBe(inCity)
  await me.taps('返回上一级')
  await me.sees('宁波市')
  await me.taps('返回上一级')
  await me.sees('全国')
})

test('a member who isn\'t known yet is told so, instead of that there is nothing', async ({ open, sandbox }) => {
  sandbox.break('GET /api/user/getCenter', 4)
  const me = new Person(await open('/cubeCenter', { as: 10000001 }))
  await me.sees('重试')
  await me.goesOn('供应商分析', '重试')
})

test('a ranking of thousands is drawn as far as it is looked at', async ({ open, page }) => {
  const data = Array.from({ length: 2000 }, (_, i) => ({ xCode: `2${String(i).padStart(7, '0')}`, xValue: `顾客${i + 1}`, yValue: 5000 - i }))
  await page.route('**/api/bi/people/sale/people?**', (route) => route.fulfill({ json: { code: '200', data }, headers: { 'Access-Control-Allow-Origin': '*' } }))
  await open('/achieveStats?status=1&staticTime=5', { as: 10000002 })
  await expect(page.getByText('顾客20', { exact: true })).toBeVisible()
  expect(await page.getByRole('row').count()).toBeLessThan(200)
  const last = page.getByText('顾客400', { exact: true })
  await expect(async () => {
    await page.mouse.move(180, 500)
    await page.mouse.wheel(0, 4000)
    await expect(last).toBeAttached({ timeout: 200 })
  }).toPass()
})
