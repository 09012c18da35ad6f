import type { Page } from '@playwright/test'
import type { Sandbox } from '../../sandbox/server'
import { expect, test } from '../journey'
import { Person } from '../person'

const lin = 10000002
const save = 'POST /api/bill/save'
const bodies = (sandbox: Sandbox, call: string) => sandbox.received(call).map(({ body }) => JSON.parse(body))
const tickBox = (page: Page, i: number) => page.getByRole('article').filter({ visible: true }).nth(i).getByRole('checkbox')
async function photo(me: Person, i: number) {
  const chooser = me.page.waitForEvent('filechooser')
  await me.page.getByRole('button', { name: '添加照片' }).nth(i).tap()
  await (await chooser).setFiles({ name: 'licence.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('a licence') })
}

test('two orders become one electronic invoice, though the answer is lost; a company typed half is never mixed with another', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/informationCenter', { as: lin }))
  await me.taps('用户通知', '5月发票可以开了', '申请开票')
  await me.sees('水果拼箱 苹果加香梨 ...')
  const [first, second] = sandbox.stores.orders.all().filter((one) => one.sendTime.startsWith('2025-06-11') && one.payment?.peopleId === lin && one.id % 7)
  first!.payment!.amount = 100000.01
  const search = async () => {
    await me.types(/请输入手机号/, ' ')
    await me.taps('搜索')
  }
  await search()
  await me.sees('开票金额:¥100000.01')
  await tickBox(page, 0).tap()
  await me.taps('申请开票')
  await me.sees('申请订单总金额不能大于10万元')
  await me.taps('取消')

  first!.payment!.amount = 12.345
  second!.payment!.amount = 1.13
  await search()
  await me.sees('开票金额:¥12.345')

  // what all come to isn't known: nothing is chosen
  sandbox.break('POST /api/bill/getOrderNumAndAmount')
  await me.taps('全选')
  await expect(page.getByRole('checkbox', { name: '全选' })).not.toBeChecked()
  await me.taps('申请开票')
  await me.sees('请选择申请开票订单')

  await tickBox(page, 0).tap()
  await tickBox(page, 1).tap()
  await me.sees('￥13.47')
  await me.taps('申请开票')
  await expect(page.getByLabel('公司名称')).toHaveValue('杭州林记果品有限公司')
  await me.sees('￥13.475')
  await me.taps('增值税专用发票')
  await me.sees('请您到“我的发票-增票资质”中开通与维护增票信息')

  await me.types('公司名称', '良渚')
  await expect(page.getByLabel('公司税号')).toHaveValue('')
  await me.taps('杭州良渚鲜果配送有限公司', '更多内容')
  await me.types('备注', '六月货款')
  await me.taps('确认', '提交')
  await me.sees('确认发票信息', '91330110MA2B07KH5T', '六月货款')
  sandbox.lose(save)
  await me.taps('确认')
  await me.sees('提交成功')
  expect(bodies(sandbox, save)).toEqual([expect.objectContaining({
    billType: 1, taxamt: 13.475, selectedAll: '', companyName: '杭州良渚鲜果配送有限公司', companyTaxNo: '91330110MA2B07KH5T', entRemarks: '六月货款',
    receiveEmail: `${lin}@mail.test`, orderList: [first, second].map((one) => expect.objectContaining({ orderNo: one!.orderNo, refundAmount: null, checked: true })),
  })])

  await me.taps('开票记录')
  await me.card('￥13.475').sees('待开票')
  await me.taps('返回')
  await me.sees('0个订单，')
  await expect(page.getByText('¥12.345')).toHaveCount(0)
})

test('a company files its qualification, and with it gets an invoice on paper for all that carries tax', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/bill', { as: lin }))
  sandbox.break('GET /api/bill/qualificationInfo', 2)
  await me.taps('增票资质')
  await me.goesOn('营业执照', '重试')
  for (const [field, text] of Object.entries({
    公司名称: '杭州林记果品有限公司', 公司税号: '91330110MA2KJ8XW31', 注册地址: '玉鸟路8号', 注册电话: '0571-88960018', 开户银行: '农业银行', 开户账号: '190451010400',
  })) await me.types(field, text)
  await photo(me, 0)
  await me.sees('查看第1张')
  await me.taps('提交')
  await me.sees('请上传一般纳税人证明')
  await photo(me, 0)
  await expect(page.getByLabel('查看第1张')).toHaveCount(2)
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).tap()
  await me.taps('提交', '确认')
  await me.sees('提交成功', '待审核')

  sandbox.stores.invoices.decide(lin, 2)
  await me.taps('申请开票', '全选')
  await tickBox(page, 0).tap()
  await expect(page.getByRole('button', { name: '申请开票' })).toBeEnabled()
  const all = await me.reads('共￥#')
  await me.taps('申请开票', '确认', '增值税专用发票')
  await me.sees('免税商品无法开具增值税专用发票，已将部分订单过滤')
  await me.taps('确认')
  await me.types('收票人', '林晓')
  await me.taps('提交')
  expect(await me.reads('发票金额￥#')).toBeLessThan(all)
  await me.taps('确认')
  // what was said of the qualification may still be there
  await expect.poll(() => bodies(sandbox, save)).toHaveLength(1)
  await me.sees('提交成功')
  const [application] = bodies(sandbox, save)
  expect(application).toMatchObject({ billType: 2, selectedAll: 2, orderList: [], receiveName: '林晓', companyName: '杭州林记果品有限公司' })
  expect(application.orderNos).toMatch(/^\d+$/)
})

test('an invoice stays of the kind that was confirmed, however late it is known who may have one on paper', async ({ open, page, sandbox }) => {
  sandbox.stores.invoices.file(lin, { companyName: '杭州林记果品有限公司', companyTaxNo: '91330110MA2KJ8XW31' })
  sandbox.stores.invoices.decide(lin, 2)
  const answers = [1, 2].map(() => sandbox.hold('GET /api/bill/qualificationInfo'))
  const me = new Person(await open('/billingOrder', { as: lin }))
  await me.sees('提交人:')
  await tickBox(page, 0).tap()
  await me.taps('申请开票')
  await expect(page.getByLabel('公司名称')).toHaveValue('杭州林记果品有限公司')
  await me.taps('增值税专用发票', '电子普通发票', '提交')
  await me.sees('确认发票信息')
  answers.forEach((answer) => answer())
  await expect(page.locator('.chip.shut')).toHaveCount(0)
  await me.taps('确认')
  await me.sees('提交成功')
  expect(bodies(sandbox, save)).toEqual([expect.objectContaining({ billType: 1 })])
})

test('whoever goes back while an application is sent hears of it, and can’t choose its orders again; what was typed for another stays', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/billingOrder', { as: lin }))
  const number = () => page.getByRole('article').filter({ visible: true }).first().innerText()
  await me.sees('提交人:')
  const before = await number()
  await tickBox(page, 0).tap()
  await me.taps('申请开票')
  await me.types('电子邮箱', 'lin@fruit.test')
  await me.taps('返回')
  await expect(tickBox(page, 0)).toBeChecked()
  await me.taps('申请开票')
  await expect(page.getByLabel('电子邮箱')).toHaveValue('lin@fruit.test')
  await expect(page.getByLabel('公司名称')).toHaveValue('杭州林记果品有限公司')

  await me.taps('提交')
  const answer = sandbox.hold(save)
  await me.taps('确认')
  await expect.poll(() => sandbox.received(save).length).toBe(1)
  // the sheet closes first
  await page.goBack()
  await expect(page.getByText('确认发票信息')).toBeHidden()
  await page.goBack()
  await me.sees('开票订单')
  // the next one is begun meanwhile
  await tickBox(page, 1).tap()
  await me.taps('申请开票')
  await expect(page.getByLabel('公司名称')).toHaveValue('杭州林记果品有限公司')
  await me.types('电子邮箱', 'next@fruit.test')
  answer()
  await me.sees('提交成功')
  await expect(page.getByLabel('电子邮箱')).toHaveValue('next@fruit.test')
  await me.taps('返回')
  await expect.poll(number).not.toBe(before)
  await me.sees('0个订单，')
})

test('a refused invoice is asked for again over the same orders; an issued one is made void', async ({ open, page, sandbox }) => {
  const [issued, refused] = sandbox.stores.invoices.of(lin)
  sandbox.stores.invoices.refuse(refused!, '税号与公司名称不符')
  // an invoice may be asked for while its orders are young enough
  const me = new Person(await open(`/elecBillingDetail?id=${refused!.id}`, { as: lin }))
  await me.sees('驳回原因：税号与公司名称不符', '已驳回')
  await me.taps('重新开票')
  await expect(page.getByLabel('公司名称')).toHaveValue(refused!.companyName!)
  await me.goesOn('确认发票信息', '提交', '确认')
  await me.taps('确认')
  await me.sees('提交成功')
  expect(bodies(sandbox, save)[0].orderList).toHaveLength(refused!.orderNos.length)

  await page.goto('about:blank')
  await open(`/elecBillingDetail?id=${issued!.id}`)
  await me.taps('申请作废', '确认')
  await me.sees('申请成功')
  expect(bodies(sandbox, save).at(-1)).toEqual({ id: issued!.id, amountType: 2 })

  await page.goto('about:blank')
  await open(`/elecBillingDetail?id=${issued!.id}`)
  await me.sees('待作废')
  await me.taps(`包含${issued!.orderNos.length}个订单`)
  await me.sees('提交人:')
  expect(sandbox.received('GET /api/bill/orderList')[0]!.query).toMatchObject({ billId: String(issued!.id), pageNo: '1' })
})

test('the records say why an invoice was refused and lead to the next try; an issued one is taken back where it stands', async ({ open, page, sandbox }) => {
  const [issued, refused] = sandbox.stores.invoices.of(lin)
  sandbox.stores.invoices.refuse(refused!, '税号与公司名称不符')
  const me = new Person(await open('/billingRecord', { as: lin }))
  await me.card('驳回原因：税号与公司名称不符').taps('重新开票')
  await expect(page.getByLabel('公司名称')).toHaveValue(refused!.companyName!)
  await me.taps('返回')
  const card = me.card(`￥${issued!.taxamt}`)
  await card.sees('查看发票')
  sandbox.lose(save)
  await card.taps('申请作废')
  await me.taps('确认')
  await card.sees('待作废')
  expect(bodies(sandbox, save)).toEqual([{ id: issued!.id, amountType: 2 }])
})

test('what is written into a request outlives a failed send and a visit elsewhere', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/applyInvoice?id=501', { as: lin }))
  await me.types('开票单位', '杭州林记果品有限公司')
  await me.types('开票税号', '91330110MA2KJ8XW31')
  await me.types('收票地址', '杭州市良渚街道玉鸟路8号,林晓,13800000002')
  await me.taps('请选择开票商品', '确认')
  await me.types('数量', '3')
  await me.types('开户行账号', '190451010400')
  await page.reload()
  await expect(page.getByLabel('数量')).toHaveValue('3')
  // the one thing that isn't kept on the phone says so, as it may be left out
  await me.sees('账号不会留在手机上，请重新填写')
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('190451010400')
  await me.types('开户行账号', '190451010400')
  const total = await me.reads('合计：#元')
  expect(total).toBeGreaterThan(0)

  sandbox.refuse('POST /api/invoice/apply', 'E001', '系统繁忙')
  await me.taps('提交', '确认')
  await me.sees('系统繁忙')
  await expect(page.getByLabel('开票单位')).toHaveValue('杭州林记果品有限公司')
  // it may be sent again while it is looked at, and so doesn't tell by that whether it has arrived
  sandbox.lose('POST /api/invoice/apply')
  await me.taps('提交', '确认')
  await me.sees('提交成功', '待审核')
  expect(bodies(sandbox, 'POST /api/invoice/apply').at(-1)).toMatchObject({
    id: 501, receiverAddress: '杭州市良渚街道玉鸟路8号', receiverName: '林晓', receiverPhone: '13800000002', bankAccount: '190451010400', goods: [{ goodsPieces: '3' }],
  })

  // goods of no list have a price of their own, typed as people write it
  await page.goto('about:blank')
  await open('/applyInvoice?id=504')
  await me.types('单价', '')
  await page.getByLabel('单价').pressSequentially('1,284')
  await me.sees('合计：25680.00元')
})

async function fillQualification(me: Person) {
  for (const [field, text] of Object.entries({
    公司名称: '杭州林记果品有限公司', 公司税号: '91330110MA2KJ8XW31', 注册地址: '玉鸟路8号', 注册电话: '0571-88960018', 开户银行: '农业银行', 开户账号: '190451010400',
  })) await me.types(field, text)
  await photo(me, 0)
  await me.sees('查看第1张')
  await photo(me, 0)
  await expect(me.page.getByLabel('查看第2张').or(me.page.getByLabel('查看第1张').nth(1))).toBeVisible()
  await me.page.getByRole('checkbox', { name: '我已阅读并同意' }).tap()
}

test('a qualification without an answer is looked up by what has changed: no account number stays on the phone, and nothing is filed twice', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/bill', { as: lin }))
  await me.taps('增票资质')
  await fillQualification(me)
  await me.taps('提交')
  const answer = sandbox.hold('POST /api/bill/qualificationSave')
  await me.taps('确认')
  await expect.poll(() => sandbox.received('POST /api/bill/qualificationSave').length).toBe(1)
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('190451010400')
  // what was sent while the member looked elsewhere doesn't stand there filled
  await page.evaluate(() => void (location.hash = '#/needKnow'))
  await me.sees('每次申请开票')
  answer()
  await me.sees('提交成功')
  await page.goBack()
  await me.sees('待审核')
})

test('an invoice that never arrived isn’t taken for the one before it, also where the server leaves out times', async ({ open, page, sandbox }) => {
  const young = sandbox.stores.orders.all().filter((one) => one.sendTime.startsWith('2025-06-11') && one.payment?.peopleId === lin && one.id % 7)
  for (const one of young.slice(0, 2)) one.payment!.amount = 50
  sandbox.sparse()
  const me = new Person(await open('/bill', { as: lin }))
  async function file() {
    await me.taps('申请开票')
    await me.sees('开票金额:')
    await tickBox(page, 0).tap()
    await me.taps('申请开票')
    await me.sees('￥50')
    await expect(page.getByLabel('公司名称')).toHaveValue('杭州林记果品有限公司')
    await me.taps('提交')
    await me.sees('确认发票信息')
  }
  await file()
  await me.taps('确认')
  await me.sees('提交成功')
  await page.reload()
  await me.sees('提交成功')
  await me.taps('我的发票')
  await file()
  sandbox.break(save, 1, 504)
  await me.taps('确认')
  await me.taps('稍后再说')
  expect(sandbox.stores.invoices.of(lin).filter((one) => one.taxamt === 50)).toHaveLength(1)
  await expect(page).toHaveURL(/writeBillInfo/)
})
