import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

const lin = 10000002
const bodies = (sandbox: { received(call: string): { body: string }[] }, call: string) => sandbox.received(call).map(({ body }) => JSON.parse(body))
/** one order chosen; the company of earlier invoices stands in the form */
async function openForm(me: Person) {
  await me.sees('提交人:')
  await me.page.getByRole('article').first().getByRole('checkbox').tap()
  await me.taps('申请开票')
  await expect(me.page.getByLabel('公司名称')).toHaveValue('杭州林记果品有限公司')
}
/** the phone was short of memory while the member looked something up in another app */
async function addRemarkWithReload(me: Person, page: Page) {
  await me.taps('更多内容')
  await me.types('备注', '六月货款')
  await page.reload()
  await expect(page.getByLabel('备注')).toHaveValue('六月货款')
  await me.taps('确认')
  await expect(page).toHaveURL(/writeBillInfo/)
}

test('the company is still there after its further details were loaded anew', async ({ open, page }) => {
  const me = new Person(await open('/billingOrder', { as: lin }))
  await openForm(me)
  await addRemarkWithReload(me, page)
  await expect(page.getByLabel('公司名称')).toHaveValue('杭州林记果品有限公司', { timeout: 5000 })
  await expect(page.getByLabel('公司税号')).toHaveValue('91330110MA2KJ8XW31')
  await expect(page.getByLabel('电子邮箱')).not.toHaveValue('')
})

test('another company never gets the address and the bank of the one before', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/billingOrder', { as: lin }))
  await openForm(me)
  await addRemarkWithReload(me, page)
  for (const [field, text] of Object.entries({ 公司名称: '苏州新鲜人公司', 公司税号: '91330110MA2KJ8XW99', 电子邮箱: 'fresh@suzhou.example' })) await me.types(field, text)
  await me.taps('提交')
  await me.sees('确认发票信息')
  await me.taps('确认')
  await me.sees('提交成功')
  expect(bodies(sandbox, 'POST /api/bill/save')).toEqual([expect.objectContaining({ companyName: '苏州新鲜人公司', companyAddress: '', companyMobile: '', bankName: '' })])
})

test('a refused invoice is asked for again in its own name, whatever form was left before', async ({ open, page, sandbox }) => {
  const [, refused] = sandbox.stores.invoices.of(lin)
  sandbox.stores.invoices.refuse(refused!, '邮箱有误')
  const me = new Person(await open('/billingOrder', { as: lin }))
  await openForm(me)
  await me.types('公司名称', '苏州北仓果品有限公司')
  await me.taps('返回')
  await page.evaluate(() => void (location.hash = '#/billingRecord'))
  await me.taps('重新开票')
  await expect(page.getByLabel('公司名称')).toHaveValue(refused!.companyName!, { timeout: 5000 })
})

test('a form is as it was left, whichever way: back from its further details, loaded anew, opened again; the next member finds nothing of it', async ({ open, page, sandbox }) => {
  sandbox.stores.invoices.file(lin, { companyName: '杭州林记果品有限公司', companyTaxNo: '91330110MA2KJ8XW31' })
  sandbox.stores.invoices.decide(lin, 2)
  const me = new Person(await open('/billingOrder', { as: lin }))
  await openForm(me)
  await me.taps('更多内容')
  await me.types('备注', '六月货款')
  await me.types('注册电话', '玉鸟路8号')
  await page.goBack()
  await me.taps('提交')
  await me.sees('联系电话有误，请重填')
  await me.types('注册电话', '0571-88960018')
  await me.taps('确认', '增值税专用发票')
  await me.types('收票人', '林小小')
  await page.reload()
  await expect(page.getByLabel('收票人')).toHaveValue('林小小')
  await me.taps('返回')
  await openForm(me)
  await me.taps('增值税专用发票')
  await expect(page.getByLabel('收票人')).toHaveValue('林小小')

  await page.evaluate((login) => Object.assign(localStorage, login, { user: '' }), sandbox.signIn(10000004))
  await page.reload()
  await me.sees('请选择申请开票订单')
  await page.evaluate(() => void (location.hash = '#/writeBillInfo?selectedAll=2'))
  await me.taps('更多内容')
  await expect(page.getByLabel('备注')).toHaveValue('')
})

test('the next invoice has nothing of one that arrived while the app was ended', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/billingOrder', { as: lin }))
  await openForm(me)
  await me.types('公司名称', '良渚')
  await me.taps('杭州良渚鲜果配送有限公司', '更多内容')
  await me.types('备注', '六月芒果')
  await me.taps('确认', '提交')
  const answer = sandbox.hold('POST /api/bill/save')
  await me.taps('确认')
  await expect.poll(() => bodies(sandbox, 'POST /api/bill/save').length).toBe(1)
  await page.goto('about:blank')
  answer()
  await open('/billingOrder')
  await openForm(me)
  await me.taps('更多内容')
  await expect(page.getByLabel('备注')).toHaveValue('')
})

test('what is filled in for the next invoice stays when the last one turns out to have arrived', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/billingOrder', { as: lin }))
  await openForm(me)
  await me.taps('提交')
  await me.sees('确认发票信息')
  sandbox.lose('POST /api/bill/save')
  await page.route(/bill\/list/, (route) => route.abort())
  await me.taps('确认', '稍后再说', '返回')
  // another order in place of the first
  await page.getByRole('article').first().getByRole('checkbox').tap()
  await page.getByRole('article').nth(1).getByRole('checkbox').tap()
  await me.taps('申请开票', '稍后再说', '更多内容')
  await me.types('备注', '六月芒果')
  await me.taps('确认', '提交')
  await page.unroute(/bill\/list/)
  await me.taps('确认')
  await me.sees('上次申请已经成功，请核对后再申请')
  await me.taps('提交', '确认')
  await me.sees('提交成功')
  expect(bodies(sandbox, 'POST /api/bill/save')).toEqual([expect.objectContaining({ entRemarks: '' }), expect.objectContaining({ entRemarks: '六月芒果' })])
})
