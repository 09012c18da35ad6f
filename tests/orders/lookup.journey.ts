import type { Page } from '@playwright/test'
import type { Sandbox } from '../../sandbox/server'
import { expect, test } from '../journey'

const phone = '13800000001'
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().tap()
const prompt = '请输入收件人手机号查询'

async function search(page: Page, number: string, asked = prompt) {
  await page.getByRole('button', { name: /^请输入收件人手机号|^\d+$/ }).first().tap()
  await page.getByPlaceholder(asked).fill(number)
  await tap(page, '搜索')
}
/** lists begun; each goes on until a page is empty */
const lookups = (sandbox: Sandbox) => sandbox.received('GET /order/listCu').filter(({ query }) => !query.lastId)
const codes = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem('phoneArr') ?? '[]') as { phone: string; code: string }[])

test('a buyer without an account finds the order by phone and sees where the parcel is; the phone is proved once', async ({ open, sandbox }) => {
  const page = await open('/query?peopleId=10000002')
  await search(page, '1380000000')
  await expect(page.getByText('请输入正确的手机号')).toBeVisible()
  await page.getByPlaceholder(prompt).fill('138 0000 0001')
  await tap(page, '搜索')
  await expect(page.getByText('验证码已发送至138****0001')).toBeVisible()
  await page.getByLabel('验证码').fill('654321')
  await expect(page.getByText('验证码不正确或已失效')).toBeVisible()
  await page.getByLabel('验证码').fill('12345')
  await tap(page, '确认')
  await expect(page.getByText('请输入正确的验证码')).toBeVisible()
  await page.getByLabel('验证码').fill('123456')

  const orders = page.getByRole('article')
  await expect(orders).toHaveCount(3)
  await orders.filter({ hasText: '已发货' }).first().tap()
  await tap(page, '展示完整信息')
  await expect(page.getByText(/^包裹1：/)).toBeVisible()
  await page.getByRole('button', { name: /快件已签收/ }).first().tap()
  await expect(page.getByText('已揽收')).toBeVisible()

  // the way back leads to what was found, and asking again to no second code
  await page.getByRole('button', { name: '返回' }).tap()
  await expect(page.getByText('包裹1')).toBeHidden()
  await page.goBack()
  await expect(orders).toHaveCount(3)
  await tap(page, '查询')
  await expect.poll(() => lookups(sandbox).length).toBe(3)
  await page.getByRole('tab', { name: '运单列表' }).tap()
  await orders.getByRole('button', { name: /单号:/ }).first().tap()
  await expect(page.getByText('已揽收')).toBeVisible()
  expect(sandbox.received('GET /sms/selectOrder')).toHaveLength(1)
  expect(await codes(page)).toEqual([{ phone, code: '123456' }])

  // whoever clears the history leaves nothing on a borrowed phone
  await page.getByRole('button', { name: phone }).first().tap()
  await page.getByRole('button', { name: '清空搜索历史' }).tap()
  await tap(page, '确认')
  await expect(page.getByText('暂无搜索记录')).toBeVisible()
  expect(await codes(page)).toEqual([])
})

test('a code that no longer holds is asked for anew and replaced; another phone never sees the orders of the first', async ({ open, sandbox }) => {
  const page = await open('/query?peopleId=10000002')
  await page.evaluate((phone) => localStorage.setItem('phoneArr', JSON.stringify([{ phone: '13900000002', code: '1' }, { phone, code: '999999' }])), phone)
  sandbox.refuse('GET /sms/selectOrder', 'E001', '发送太频繁，请稍后再试')
  await search(page, phone)
  await expect(page.getByText('发送太频繁，请稍后再试')).toBeVisible()
  await expect(page.getByText('验证码已发送至')).toBeHidden()
  await tap(page, '获取验证码')
  await page.getByText('验证码已发送至138****0001').waitFor()
  await page.getByLabel('验证码').fill('123456')
  await expect(page.getByRole('article')).toHaveCount(3)
  expect(await codes(page)).toEqual([{ phone, code: '123456' }, { phone: '13900000002', code: '1' }])

  await search(page, '13700000003')
  await expect(page.getByText('验证码已发送至137****0003')).toBeVisible()
  await expect(page.getByLabel('验证码')).toHaveValue('')
  await tap(page, '关闭')
  await tap(page, '返回')
  await expect(page.getByText(prompt)).toBeVisible()
  await expect(page.getByRole('article')).toHaveCount(0)
})

test('by the platform\'s link a waybill number will do; the old page asks for no code at all', async ({ open, sandbox }) => {
  const page = await open('/query?peopleId=90000000')
  const reply = await sandbox.app.request(`/servers/main/trackingImport/search?keyword=${phone}`)
  const { data: waybills } = (await reply.json()) as { data: { trackingNo: string }[] }
  await search(page, waybills[0]!.trackingNo, '请输入收件人手机号/运单号查询')
  await expect(page.getByText('验证码发送成功')).toBeVisible()
  await page.getByLabel('验证码').fill('123456')
  await expect(page.getByRole('article')).toHaveCount(1)

  await open('/newQuery?peopleId=10000002')
  await search(page, phone)
  await expect(page.getByRole('article')).toHaveCount(3)
  expect(lookups(sandbox).map(({ query }) => query.smsCode)).toEqual(['123456', undefined])
})

test('a member copies and shares the address at which buyers ask; a broken one asks the server nothing', async ({ open, phone, sandbox, browser }) => {
  const page = await open('/check', { as: 10000002 })
  const link = 'https://m.velmora.example/query?peopleId=10000002'
  await expect(page.getByText(link)).toBeVisible()
  await tap(page, '复制链接')
  await expect(page.getByText('复制成功')).toBeVisible()
  await page.getByRole('button', { name: '分享', exact: true }).tap()
  await page.getByRole('button', { name: '微信好友' }).tap()
  await expect.poll(async () => (await phone.shared())[0]).toMatchObject({ type: 'web', title: 'Velmora订单查询', href: link })

  // a buyer's own order tells where they live
  const [order] = sandbox.stores.orders.all()
  const buyer = await open(`/queryOrderDetail?orderNo=${order!.orderNo}&peopleId=10000002`, { device: 'messenger', on: await browser.newPage() })
  await expect.poll(() => buyer.evaluate(() => window.phone.messengerCard()?.link)).toBe(link)

  await open('/query?peopleId=1000x')
  await expect(page.getByText('参数异常')).toBeVisible()
  await search(page, '13800000001')
  expect(sandbox.received().filter(({ path }) => /listCu|selectOrder/.test(path))).toEqual([])
})

test('all that a member has ordered for a buyer is found, whatever the length of the server’s pages; whom they looked for stays out of the address', async ({ open, sandbox }) => {
  const all = sandbox.stores.orders.all().filter((one) => one.chain[0] === 10000002).slice(0, 30)
  for (const order of all) order.receiverPhone = '13900000009'
  const page = await open('/orderSearch?peopleId=10000002', { as: 10000002 })
  await page.getByRole('searchbox').fill('13900000009')
  await tap(page, '搜索')
  await expect(page.getByRole('article').first()).toBeVisible()
  expect(page.url()).not.toContain('13900000009')
  await page.reload()
  await expect(page.getByRole('article').first()).toBeVisible()
  const area = page.locator('.area:visible')
  await expect.poll(async () => {
    await area.evaluate((one) => one.scrollTo(0, one.scrollHeight))
    return page.getByText(all.at(-1)!.commitTime).count()
  }).toBeGreaterThan(0)
})
