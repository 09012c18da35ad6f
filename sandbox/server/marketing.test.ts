import { expect, test } from 'vitest'
import { createSandbox } from '.'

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
