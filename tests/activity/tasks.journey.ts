import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

async function addPhotos(page: Page, button: string, ...names: string[]) {
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: button }).tap()
  await (await chooser).setFiles(names.map((name) => ({ name: `${name}.png`, mimeType: 'image/png', buffer: Buffer.from(name) })))
  await expect(page.getByText('正在上传')).toHaveCount(0)
}

test('a member certifies, then hands in a task with the pictures they kept, and finds it under review', async ({ open, sandbox, page }) => {
  const member = sandbox.stores.people.get(10000004)
  await open('/taskCenter', { as: 10000004 })
  await expect(page.getByText('提示：初次使用【任务中心】模块，需要认证身份信息！')).toBeVisible()
  const { realName, idNo } = member.identity!
  await page.getByLabel('姓名').fill(`${realName}儿`)
  await page.getByLabel('手机号').fill('13800000004')
  await page.getByLabel('身份证号').fill(idNo)
  await page.getByText('请选择银行').tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await page.getByLabel('银行卡号').fill('6217005540000022115')
  await page.getByLabel('开户网点').fill('文一路支行')
  await addPhotos(page, '人像面', 'front')
  await addPhotos(page, '国徽面', 'back')
  await page.getByRole('checkbox').tap()
  const submit = page.getByRole('button', { name: '提交认证' })
  await submit.tap()
  await expect(page.getByText('请保证身份证照片和填写信息一致')).toBeVisible()
  await page.getByLabel('姓名').fill(realName)
  await submit.tap()
  await page.getByRole('button', { name: '立即进入' }).tap()
  // the card's bank, not the one picked from the list
  expect(sandbox.stores.promotionTasks.accounts.get(10000004)).toMatchObject({ bankName: '中国建设银行', bankBranchName: '文一路支行' })

  await page.getByRole('tab', { name: '上月任务' }).tap()
  await page.getByRole('button', { name: '做任务' }).first().tap()
  await page.getByLabel('这一刻的想法').fill('水蜜桃很甜')
  await addPhotos(page, '添加照片', 'one', 'two', 'three')
  await page.getByRole('button', { name: '删除第2个' }).tap()
  await page.getByRole('button', { name: '提交' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('审核中')).toBeVisible()
  const [sent] = sandbox.received('POST /api/promotion/taskSave').map(({ body }) => JSON.parse(body))
  expect(sent.taskText).toBe('水蜜桃很甜')
  expect(sent.taskUrlIdList).toEqual([3, 5])

  await page.getByRole('button', { name: '撤 回' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('撤回成功')).toBeVisible()
  await expect(page.getByText('审核中')).toHaveCount(0)
})

test('the gear that a member looks at stays; who turns back from certifying gets out of a task', async ({ open, sandbox, page, browser }) => {
  sandbox.world.setNow('2024-08-20 10:00:00')
  await open('/taskCenter', { as: 10000002 })
  const own = page.getByRole('button', { pressed: true })
  await expect(own).toContainText('任务奖励90')
  await page.getByRole('button', { name: '做任务' }).first().tap()
  await expect(page.getByText('上传方式')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('button', { name: '做任务' }).first()).toBeEnabled()
  // the strip that is scrolled tells the gear
  await expect.poll(() => own.evaluate((gear) => gear.parentElement!.scrollLeft)).toBeGreaterThan(300)
  await expect(own).toContainText('任务奖励90')

  const other = await open('/', { as: 10000004, on: await browser.newPage() })
  await other.goto(other.url().replace(/#.*/, '#/taskDetail?month=2024-08&taskId=2024-08-1-0'))
  await expect(other.getByRole('button', { name: '提交认证' })).toBeVisible()
  await other.goBack()
  await expect(other.getByRole('button', { name: '去认证' })).toBeVisible()
})

test('a refused ledger is corrected and handed in; what was bought stands in a voucher', async ({ open, sandbox, page }) => {
  await open('/parameter', { as: 10000002 })
  await page.getByRole('article').filter({ hasText: '已拒绝' }).getByRole('button', { name: '编辑' }).tap()
  await page.getByLabel('第3条描述').fill('2025年3月30日，在公园门口试吃')
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page.getByText('第3条图片不能为空')).toBeVisible()
  await addPhotos(page, '添加照片', 'park')
  sandbox.lose('POST /api/standingBook/saveProcess')
  await page.getByRole('button', { name: '提交' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByRole('article').filter({ hasText: '待审核' })).toContainText('在公园门口试吃')
  expect(sandbox.received('POST /api/standingBook/saveProcess')).toHaveLength(1)

  await page.goto(page.url().replace(/#.*/, '#/stockView'))
  await expect(page.getByText('合计')).toBeVisible()
  expect(sandbox.received('GET /api/store/purchase/list').map(({ query }) => [query.dateFrom, query.dateTo])).toEqual([['2025-06-18', '2025-06-18']])
})

test('after a lost answer a task shows what the server has; words written since are handed in once that is taken back', async ({ open, page, sandbox, phone }) => {
  sandbox.world.setNow('2024-08-20 10:00:00')
  const me = new Person(await open('/taskCenter', { as: 10000002 }))
  await me.taps('上月任务(3)')
  const essay = page.getByRole('article').filter({ hasText: '写一段试吃心得' })
  await essay.getByRole('button', { name: '做任务' }).tap()
  await me.types('这一刻的想法', '第一稿')
  sandbox.lose('POST /api/promotion/taskSave')
  let isDown = true
  await page.route((url) => url.pathname.endsWith('/taskDetails'), (route) => (isDown ? route.abort() : route.continue()))
  await me.taps('提交', '确认')
  await me.sees(/还不知道提交有没有成功/)
  isDown = false
  await me.taps('稍后再说')
  await me.sees('审核中')
  await me.types('这一刻的想法', '第二稿')
  await phone.pressBack()
  await me.taps('继续填写')
  sandbox.lose('POST /api/promotion/taskRevoke')
  await me.taps('撤回', '确认', '提交', '确认')
  await expect(essay).toContainText('审核中')
  expect(sandbox.received('POST /api/promotion/taskSave').map(({ body }) => JSON.parse(body).taskText)).toEqual(['第一稿', '第二稿'])
  await me.sees('上月任务(2)')
})

test('who leaves while a ledger is being sent finds it under review; what is only written is asked about', async ({ open, page, phone }) => {
  const me = new Person(await open('/parameter', { as: 10000002 }))
  const cycle = page.getByRole('article').filter({ hasText: '2025年第1季度' })
  await cycle.getByRole('button', { name: '编辑' }).tap()
  await me.types('第1条描述', '在公园门口请邻居试吃水蜜桃')
  await phone.pressBack()
  await me.taps('继续填写')
  let arrive = () => {}
  const way = new Promise<void>((end) => (arrive = end))
  await page.route((url) => url.pathname.endsWith('/saveProcess'), (route) => way.then(() => route.continue()))
  const sent = page.waitForRequest(/saveProcess/)
  await me.taps('提交', '确认')
  await sent
  await phone.pressBack()
  await me.taps('离开')
  await expect(cycle).toContainText('已拒绝')
  arrive()
  await expect(cycle).toContainText('待审核')
  await expect(cycle).toContainText('在公园门口请邻居试吃水蜜桃')
})
