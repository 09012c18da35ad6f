import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

/** turns the wheels of the open date picker */
async function pickDay(page: Page, ...parts: string[]) {
  const picker = page.locator('.van-popup:visible .van-picker')
  for (const [i, part] of parts.entries()) {
    const option = picker.locator('.van-picker-column').nth(i).getByText(part, { exact: true })
    await option.evaluate((one: HTMLElement) => one.click())
  }
  await picker.getByText('确认').tap()
}

test('a distributor compares a year of sales, and sees who sold one of the goods', async ({ open, sandbox }) => {
  sandbox.world.setNow('2024-05-10 09:00:00')
  const page = await open('/home/ucenter', { as: 10000304 })
  const me = new Person(page)
  await me.taps('关闭', '营销参谋', '自定义')
  await me.sees('2023/05/11', '2024/05/10')
  await page.getByLabel('开始日期').tap()
  await pickDay(page, '2023', '01', '01')
  await me.sees('2023/01/01', '2024/01/01')
  const asked = { dateType: '3', dateFrom: '2023/01/01', dateTo: '2024/01/01', goodsRankType: '2' }
  for (const call of ['content/material/marketingStaff/salesDataOverTime', '/api/marketingStaff/platform/goodsRanking'])
    await expect.poll(() => sandbox.received(`GET ${call}`).at(-1)?.query).toMatchObject(asked)
  const uses = sandbox.received('POST /api/buriedPoint').map(({ body }) => (JSON.parse(body) as { buriedPointName: string }).buriedPointName)
  expect(uses).toEqual(expect.arrayContaining(['营销参谋-入口', '营销参谋-主页']))

  // the list begins with the goods and the period, and goes on without the goods
  await page.getByText(/^团队销售：/).first().tap()
  await expect(page.getByRole('article').first()).toBeVisible()
  const list = () => sandbox.received('GET content/material/marketingStaff/listNew').at(-1)!.query
  const { keyword, goodsId } = list()
  expect(list()).toMatchObject({ tableType: '0', searchObject: '2', dateFrom: '2023/01/01', dateTo: '2024/01/01', 'goodsIdList[0]': goodsId })
  await me.taps(`移除${keyword}`)
  await expect.poll(list).toMatchObject({ keyword: '', goodsId: '', dateFrom: '2023/01/01' })
  expect(list()).not.toHaveProperty('goodsIdList[0]')
})

test('a shopkeeper looks after a customer who has gone quiet', async ({ open, sandbox }) => {
  for (const one of sandbox.stores.contacts.customersOf(10000405)) one.labels.splice(1)
  const page = await open('/newWorkbench', { as: 10000405 })
  const me = new Person(page)
  const quiet = await me.reads('#超30日未下单')
  await me.taps('超30日未下单')
  await me.sees('超过30日未下单的顾客')
  await expect(page.getByRole('article')).toHaveCount(quiet)
  const name = await page.getByRole('article').first().locator('b').first().innerText()
  await me.taps(name, '收货地址')
  const id = sandbox.received('GET content/material/marketingStaff/info')[0]!.query.id!
  const record = sandbox.stores.contacts.get(10000405, id)
  const { phone, province, labels: [...before] } = record
  await me.taps('省市区')
  await page.getByRole('tab', { name: province }).tap()
  await me.taps('广东省', '东莞市', '保存')
  await me.sees('保存成功')
  expect(JSON.parse(sandbox.received('POST /api/consumerInfo/updateAddress')[0]!.body)).toMatchObject({ id, ciPhone: phone, ciProvince: '广东省', ciCity: '东莞市', ciArea: '' })

  // a long tag is short on its button, and whole wherever it counts
  const release = sandbox.hold('GET content/material/marketingStaff/info')
  await me.taps('编辑标签', '对芒果过敏，只要硬一点的水果', '保存')
  await expect.poll(() => record.labels).toEqual([...before, '对芒果过敏，只要硬一点的水果'])
  await me.sees('对芒果过敏，只要硬一点的水果')
  // the next change builds on it, though the record hasn't been read again yet
  await me.taps('编辑标签', '添加标签')
  await page.getByPlaceholder('请输入标签名').last().fill('爱吃梨')
  await me.taps('保存')
  await expect.poll(() => record.labels).toEqual([...before, '对芒果过敏，只要硬一点的水果', '爱吃梨'])
  release()
  await me.taps('收货地址')
  await me.sees('广东省 东莞市')
  await me.taps('关闭', '返回')
  await expect(page.getByRole('article').first()).toContainText('爱吃梨')
})

test('nothing is saved over a record that could not be read', async ({ open, sandbox }) => {
  const customer = sandbox.stores.contacts.customersOf(10000304).find((one) => one.labels.length === 4)!
  customer.labels.push('从前的第五个')
  sandbox.break('GET content/material/marketingStaff/info')
  const me = new Person(await open(`/customerDetailInfo?id=${customer.id}`, { as: 10000304 }))
  await me.sees('重试')
  await me.taps('编辑标签')
  await expect(me.page.getByLabel('标签5', { exact: true })).toHaveValue('从前的第五个')
})

test('people are found by goods and by name, and only what was searched for counts', async ({ open, sandbox }) => {
  const page = await open('/customerList', { as: 10000304 })
  const me = new Person(page)
  const list = () => sandbox.received('GET content/material/marketingStaff/listNew').at(-1)!.query
  await me.types('搜索商品名称', '桃')
  await me.sees('阳山水蜜桃 单果250克以上 12枚')
  await page.getByPlaceholder('搜索商品名称').press('Enter')
  await me.sees('请点击下方匹配的商品，选中后再进行搜索')
  await page.getByRole('checkbox', { name: /阳山水蜜桃/ }).first().tap()
  await page.getByPlaceholder('搜索商品名称').press('Enter')
  await me.sees(/^移除阳山水蜜桃/)
  await expect.poll(list).toMatchObject({ keyword: '桃', 'goodsIdList[0]': '1001' })

  // what was typed and never searched for filters nothing
  const [person, other] = sandbox.stores.contacts.customersOf(10000304)
  await me.taps(/^搜索类型/, '顾客')
  await me.types('搜索收件人、手机号', person!.nickname)
  // the suggestion, above the list in which they may stand, too
  await page.getByRole('button', { name: person!.nickname, exact: true }).first().tap()
  await expect.poll(list).toMatchObject({ keyword: person!.nickname, specialId: String(person!.id), phone: person!.phone })
  await me.types('搜索收件人、手机号', other!.nickname)
  await me.taps('返回')
  await expect(page.getByPlaceholder('搜索收件人、手机号')).toHaveValue(person!.nickname)
  await me.taps('消费金额')
  await expect.poll(list).toMatchObject({ keyword: person!.nickname, specialId: String(person!.id), sortField: '3', sortType: '2' })
})

test('saved tags are saved, also where the person can\'t be read again', async ({ open, sandbox }) => {
  const [customer] = sandbox.stores.contacts.customersOf(10000304)
  const page = await open(`/customerDetailInfo?id=${customer!.id}`, { as: 10000304 })
  const me = new Person(page)
  await me.taps('编辑标签')
  await page.getByRole('textbox', { name: '标签1' }).fill('爱吃梨')
  sandbox.break('GET content/material/marketingStaff/info')
  await me.taps('保存')
  await me.sees('保存成功', '没有更新成功', '爱吃梨')
})
