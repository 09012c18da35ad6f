import type { Locator, Page } from '@playwright/test'
import type { Sandbox } from '../../sandbox/server'
import { expect, test } from '../journey'
import { Person } from '../person'

test('a shopkeeper notes down a customer whose number is known already', async ({ open, sandbox }) => {
  sandbox.stores.contacts.add(10000405, { nickname: '老林', phone: '13800138000' })
  const page = await open('/consumerPortrayal', { as: 10000405 })
  const me = new Person(page)
  await me.taps('顾客列表', '新建顾客')
  await me.types('微信昵称', '小林')
  await me.types('手机号', '138 0013 8000')
  await me.taps('提交')
  await me.sees('请选择省市区')
  await me.taps(/^省\/市\/区/, '广东省', '东莞市')
  await me.taps('提交', '确认')
  await me.sees('该手机号已有顾客信息，确认继续保存吗？')
  await me.taps('确认')
  await me.sees('提交成功')

  const saves = sandbox.received('POST /api/consumer/info/save').map(({ body }) => JSON.parse(body) as object)
  expect(saves).toHaveLength(2)
  expect(saves[0]).toMatchObject({ confirm: false, ciPhone: '138 0013 8000', ciIcon: '', ciOccupationType: '8', ciCityCode: '441900', ciArea: '', ciAreaCode: '' })
  expect(saves[1]).toEqual({ ...saves[0], confirm: true })

  await me.types(/请输入手机号/, '小林')
  await me.taps('搜索', '小林')
  await me.sees('顾客信息详情', '广东省东莞市')
  // changed from the detail, it is fresh in the list, too
  await me.taps('编辑')
  await expect(page.getByLabel('微信昵称')).toHaveValue('小林')
  await me.types('微信昵称', '林小姐')
  await me.taps('提交', '确认')
  await me.sees('顾客信息详情', '林小姐')
  await me.taps('返回')
  await me.sees('共1条记录', '林小姐')
})

test('whoever leaves before the server has a question hears that nothing was saved', async ({ open, phone, sandbox }) => {
  sandbox.stores.contacts.add(10000405, { nickname: '老林', phone: '13800138000' })
  const me = new Person(await open('/consumerList', { as: 10000405 }))
  await me.taps('新建顾客')
  await me.types('微信昵称', '小林')
  await me.types('手机号', '138 0013 8000')
  await me.taps(/^省\/市\/区/, '广东省', '东莞市', '提交')
  const answer = sandbox.hold('POST /api/consumer/info/save')
  await me.taps('确认')
  await expect.poll(() => sandbox.received('POST /api/consumer/info/save').length).toBe(1)
  await phone.pressBack()
  await me.taps('离开')
  await me.sees('新建顾客')
  answer()
  await me.sees('没有提交成功：该手机号已有顾客信息，确认继续保存吗？')
})

test('a new customer outlives a step back and a lost answer, and is there once', async ({ open, phone, sandbox }) => {
  const me = new Person(await open('/consumerList', { as: 10000405 }))
  const known = await me.reads('共#条记录')
  await me.taps('新建顾客')
  // the occupation that each begins with is nothing that was filled in
  await me.sees('其他')
  await phone.pressBack()
  await me.taps('新建顾客')
  await me.types('微信昵称', '   ')
  await me.types('手机号', '13700001111')
  await me.taps(/^省\/市\/区/, '广东省', '东莞市', '提交')
  await me.sees('请输入昵称')
  await me.types('微信昵称', '小林')
  await phone.pressBack()
  await me.taps('继续填写', '提交')
  sandbox.lose('POST /api/consumer/info/save')
  await me.taps('确认')
  await me.sees('提交成功', `共${known + 1}条记录`)
  expect(sandbox.stores.contacts.seenBy(10000405, 1).filter((one) => one.phone === '13700001111')).toHaveLength(1)

  // another one of that name is somebody else
  await me.taps('新建顾客')
  await me.types('微信昵称', '小林')
  await me.types('手机号', '13700002222')
  await me.taps(/^省\/市\/区/, '广东省', '东莞市', '提交', '确认')
  await me.sees(`共${known + 2}条记录`)

  await me.types(/请输入手机号/, '没有的人')
  await me.taps('搜索')
  await me.sees('暂无顾客')
  await me.types(/请输入手机号/, '')
  await me.sees(`共${known + 2}条记录`)
})

/** a swipe to the left, which shows the buttons behind a row */
async function swipe(row: Locator) {
  const at = (clientX: number) => [{ identifier: 1, clientX, clientY: 300 }]
  await row.dispatchEvent('touchstart', { touches: at(300) })
  await row.dispatchEvent('touchmove', { touches: at(120) })
  await row.dispatchEvent('touchend', { touches: [] })
}

/** Scrolls down to the end and reads every row, also one that stands there twice. Only rows in sight are in the page. */
async function readsAll(page: Page): Promise<string[]> {
  const area = page.locator('.area').last()
  await expect(async () => {
    await area.evaluate((one) => one.scrollBy(0, 1e6))
    await expect(page.getByText('-- 已全部加载 --')).toBeVisible({ timeout: 200 })
  }).toPass({ intervals: [50], timeout: 15_000 })
  // heights are guessed before a row has been seen: only the second way down finds each at its place
  let rows = new Map<number, string>()
  for (let way = 0; way < 2; way++) {
    rows = new Map()
    for (let top = 0, isEnd = false; !isEnd; top += 300) {
      isEnd = await area.evaluate((one, to) => {
        one.scrollTop = to
        return to + one.clientHeight >= one.scrollHeight
      }, top)
      await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))))
      // in one step: rows out of sight are taken away meanwhile
      const seen = await area.evaluate((whole) => [...whole.querySelectorAll('article')].map((one): [number, string] =>
        [Math.round(one.getBoundingClientRect().top + whole.scrollTop), one.querySelector('b')!.innerText]))
      for (const [at, name] of seen) rows.set(at, name)
    }
  }
  return [...rows.values()]
}
const namesOf = (sandbox: Sandbox, peopleId: number) => sandbox.stores.contacts.seenBy(peopleId, 1).filter((one) => one.recorded).map(({ nickname }) => nickname)

test('a deleted record takes no other one along, and none comes twice', async ({ open, sandbox }) => {
  const page = await open('/consumerList', { as: 10000304 })
  const me = new Person(page)
  const all = await me.reads('共#条记录')
  expect(all).toBeGreaterThan(40)
  await me.taps('筛选', '顾客', '搜索')
  await expect.poll(() => me.reads('共#条记录')).toBeLessThan(all)
  const total = await me.reads('共#条记录')

  const row = page.locator('.van-swipe-cell').first()
  const first = await row.locator('b').innerText()
  await swipe(row)
  // a tap on the row only puts its buttons away
  await row.getByText('消费统计').tap()
  await expect(row.getByText('删除')).not.toBeInViewport()
  await swipe(row)
  await row.getByText('删除').tap()
  await me.sees('确认要删除此顾客吗？')
  // it arrives, the answer doesn't
  sandbox.lose('POST /api/consumer/info/delete')
  await me.taps('确认')
  await me.sees('删除成功', `共${total - 1}条记录`)
  const gone = Number((JSON.parse(sandbox.received('POST /api/consumer/info/delete')[0]!.body) as { id: number }).id)
  expect(sandbox.stores.contacts.get(10000304, gone)).toMatchObject({ nickname: first, recorded: false })
  expect((await readsAll(page)).sort()).toEqual(namesOf(sandbox, 10000304).sort())
})

test('whoever comes to the top while the list is read moves nobody into it twice', async ({ open, sandbox }) => {
  const page = await open('/consumerList', { as: 10000304 })
  const me = new Person(page)
  // those who have never ordered come first
  await me.taps('筛选', '顾客', '最后下单，从晚到早', '搜索')
  await expect.poll(() => sandbox.received('GET /api/consumer/info/list').at(-1)!.query).toMatchObject({ ciTypes: '2', lastOrder: '1' })
  await expect(page.getByRole('article').first()).toBeVisible()
  const names = namesOf(sandbox, 10000304)
  sandbox.stores.contacts.add(10000304, { nickname: '小林', phone: '13900009999' })
  expect((await readsAll(page)).sort()).toEqual(names.sort())
})

test('a customer\'s purchases lead to their order, and the filter is there on the way back', async ({ open, phone, sandbox }) => {
  const [customer] = sandbox.stores.contacts.customersOf(10000304)
  const page = await open(`/consumerStatement?id=${customer!.id}`, { as: 10000304 })
  const me = new Person(page)
  await me.taps('筛选')
  const goods = page.getByRole('button', { name: /\(\d+\)$/ }).filter({ hasNotText: '退款' }).first()
  const pieces = Number(/\((\d+)\)/.exec(await goods.innerText())![1])
  await goods.tap()
  await expect(page.getByText(`${pieces} 件商品`)).toBeVisible()
  await me.sees(new RegExp(`笔.*${pieces}件`))
  await phone.pressBack()
  await page.getByRole('article').first().locator('img').tap()
  await me.sees('订单详情')
  await me.taps('返回')
  await me.sees(`${pieces} 件商品`)
})

test('dates that were chosen before the sums have come show at the filter', async ({ open, page, phone, sandbox }) => {
  const [customer] = sandbox.stores.contacts.customersOf(10000304)
  sandbox.break('GET /api/consumer/info/consumerStaticsNote')
  const me = new Person(await open(`/consumerStatement?id=${customer!.id}`, { as: 10000304 }))
  await me.taps('筛选', '起始时间', '确认')
  await me.sees(/^\d+笔/)
  await phone.pressBack()
  await expect(page.getByRole('button', { name: '筛选', pressed: true })).toBeVisible()
})

test('a record saved untouched arrives as it came, but for the time of day of a birthday', async ({ open, page, sandbox }) => {
  const { id, profile } = sandbox.stores.contacts.seenBy(10000304, 1).find((one) => one.recorded)!
  Object.assign(profile, { birthday: '1990-02-03', ageType: 4, addresses: [{ name: '小林', phone: '13800138000', province: '广东省', city: '东莞市', area: '', address: '莞太路1号', type: '1' }] })
  const reply = page.waitForResponse((one) => one.url().includes('consumer/info/get?'))
  const me = new Person(await open(`/editConsumer?id=${id}`, { as: 10000304 }))
  const { data: came } = await (await reply).json() as { data: object }
  await me.taps('提交', '确认')
  await me.sees('提交成功')
  expect(sandbox.received('POST /api/consumer/info/save').map(({ body }) => JSON.parse(body) as object)).toEqual([{ ...came, ciBirthday: '1990-02-03', confirm: false }])
})
