import type { Page } from '@playwright/test'
import { expect, test } from '../journey'

/** Two boxes that reached their receiver yesterday; a shopkeeper sold them, 林记 paid. */
const sold = '250614100434'
const shopkeeper = 10000005
const photo = { name: '坏果.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') }

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
const said = (page: Page, text: string) => expect(page.getByText(text, { exact: true })).toBeVisible()

async function choose(page: Page, row: string, choice: string) {
  await page.getByText(new RegExp(`^${row}\\*?$`)).tap()
  await page.getByRole('button', { name: choice }).tap()
  await expect(page.getByRole('button', { name: '取消' })).toBeHidden()
}
async function add(page: Page, what: string, file: { name: string; mimeType: string; buffer: Buffer }) {
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: what }).tap()
  await (await chooser).setFiles(file)
}

test('two bad pieces of ten, with a photo: the list shows the claim, and so does that of the member above', async ({ open, phone, sandbox }) => {
  const page = await open('/order', { as: shopkeeper })
  await page.getByRole('tab', { name: '已发货' }).tap()
  const order = page.getByRole('article').filter({ hasText: '陈淑珍', visible: true }).first()
  await order.getByRole('button', { name: '申请售后' }).tap()
  await tap(page, '理赔件售后(已收到货)')
  // what was forgotten far above comes into sight
  await page.setViewportSize({ width: 320, height: 568 })
  await page.getByText('上传视频').scrollIntoViewIfNeeded()
  await expect(page.getByRole('heading', { name: '运单号' })).not.toBeInViewport()
  await tap(page, '提交')
  await said(page, '请选择运单号')
  await expect(page.getByRole('heading', { name: '运单号' })).toBeInViewport()
  await page.getByText('全选').tap()
  await choose(page, '售后原因', '坏果')
  await page.getByLabel('共收到').fill('10')
  await page.getByLabel('其中坏果').fill('2')
  await choose(page, '希望处理结果', '退款')
  await tap(page, '提交')
  await said(page, '请上传照片')
  await add(page, '添加照片', photo)
  await phone.connect('4g')
  await tap(page, '提交')
  await tap(page, '确认')
  await said(page, '提交成功')
  await expect(order).toContainText('售后中')
  await order.getByRole('button', { name: /^\d+$/ }).first().tap()
  await expect(page.getByText('共收到10个，其中需理赔2个')).toBeVisible()

  const [sent, ...more] = sandbox.received('POST /api/afterSale/applyLpj')
  expect(more).toHaveLength(0)
  expect(JSON.parse(sent!.body)).toEqual({
    orderNo: sold, trackingNos: [expect.any(String), expect.any(String)], afterSaleReasonLpj: '7', afterSaleChildType: '', afterSalePercent1: 10,
    afterSalePercent2: 2, afterSaleDesc: '', customerRequirement: '2', videoUrl: '', goodsSubDS: [],
    evidenceImageUrls: [expect.stringMatching(/afterSaleImage\/.*\.jpg$/)],
  })

  await page.evaluate((login) => Object.assign(localStorage, login), sandbox.signIn(10000002))
  await page.evaluate(() => void (location.hash = '#/afterSale'))
  await page.reload()
  await expect(page.getByRole('article').first()).toContainText('陈淑珍')
})

test('a video shows its progress; going back calls it off and keeps the form', async ({ open, sandbox, phone }) => {
  const page = await open('/order', { as: shopkeeper })
  await page.evaluate((orderNo) => void (location.hash = `/lpj?orderNo=${orderNo}`), sold)
  await add(page, '添加视频', { name: '开箱.txt', mimeType: 'text/plain', buffer: Buffer.from('x') })
  await said(page, '请上传视频文件')

  const video = { name: '开箱.mp4', mimeType: 'video/mp4', buffer: Buffer.alloc(4e6) }
  const arrive = sandbox.hold('POST upload/')
  await page.getByLabel('售后说明').fill('10')
  await add(page, '添加视频', video)
  await expect(page.getByText(/正在上传 \d+%/)).toBeVisible()
  await phone.pressBack()
  await expect(page.getByText(/正在上传/)).toBeHidden()
  arrive()
  await expect(page.getByLabel('售后说明')).toHaveValue('10')
  await expect(page.getByRole('button', { name: '播放视频' })).toBeHidden()

  await add(page, '添加视频', video)
  await expect(page.getByRole('button', { name: '播放视频' })).toBeVisible()
  await phone.pressBack()
  await said(page, '确认离开吗？')
  await tap(page, '继续填写')

  // a phone that is short of memory loads the page anew; who leaves has been told that nothing stays
  await page.reload()
  await expect(page.getByRole('button', { name: '播放视频' })).toBeVisible()
  await expect(page.getByLabel('售后说明')).toHaveValue('10')
  await phone.pressBack()
  await tap(page, '离开')
  // the address changes before the form is gone: the orders have to be loaded first
  await expect(page.getByRole('tab', { name: '已发货' })).toBeVisible()
  await page.evaluate((orderNo) => void (location.hash = `/lpj?orderNo=${orderNo}`), sold)
  await expect(page.getByLabel('售后说明')).toHaveValue('')
})

test('a parcel without news: a clear case; a lost answer is looked up, not sent again', async ({ open, sandbox }) => {
  const page = await open('/order', { as: shopkeeper })
  await page.evaluate((orderNo) => void (location.hash = `#/wtj?orderNo=${orderNo}`), sold)
  await page.getByRole('button', { name: /^7301/ }).last().tap()
  await choose(page, '售后原因', '物流停滞')
  await tap(page, '提交')
  await said(page, '请选择希望处理结果')
  await choose(page, '售后原因', '催促派送')

  sandbox.lose('POST /api/afterSale/applyWtj')
  sandbox.break('GET /api/afterSale/getOrder')
  await tap(page, '提交')
  await tap(page, '确认')
  await expect(page.getByText('还不知道提交有没有成功')).toBeVisible()
  await tap(page, '稍后再说')
  await tap(page, '提交')
  await tap(page, '确认')
  await said(page, '提交成功')
  await expect(page).toHaveURL(/\/order$/)
  expect(sandbox.received('POST /api/afterSale/applyWtj').map(({ body }) => JSON.parse(body))).toEqual([{
    orderNo: sold, trackingNos: [expect.any(String)], afterSaleReasonWtj: '5', customerRequirement: '', afterSaleDesc: '', evidenceImageUrls: [],
  }])
})

test('of mixed fruit only the spoilt part is claimed for; a refused claim keeps what was filled in', async ({ open, sandbox }) => {
  const page = await open('/lpj?orderNo=250611100402', { as: shopkeeper })
  await page.getByText('全选').tap()
  await tap(page, '提交')
  await said(page, '请补全需要售后商品信息')
  await page.getByRole('button', { name: '展开填写' }).last().tap()
  await page.getByLabel('共收到').fill('6')
  await page.getByLabel('其中需售后理赔').fill('1')
  await tap(page, '提交')
  await said(page, '库尔勒香梨请选择售后原因')
  await choose(page, '售后原因', '压伤破损')
  await choose(page, '希望处理结果', '补发')
  await add(page, '添加照片', photo)
  await tap(page, '提交')
  await tap(page, '确认')
  await expect(page.getByText('已超过理赔件的申请时效')).toBeVisible()
  await expect(page.getByLabel('共收到')).toHaveValue('6')
  expect(JSON.parse(sandbox.received('POST /api/afterSale/applyLpj')[0]!.body)).toMatchObject({
    afterSalePercent1: null, goodsSubDS: [{ subName: '库尔勒香梨', afterSaleReasonLpjse: '压伤破损', afterSalePercent1: '6', afterSalePercent2: '1' }],
  })
})

test('a parcel that left only today has no news yet: reason and wish are clear', async ({ open, sandbox }) => {
  const page = await open('/order', { as: 10000002 })
  await expect(page.getByRole('article').first()).toBeVisible()
  // by now, what was exported this morning has left
  sandbox.world.setNow('2025-06-18 23:00:00')
  await page.getByRole('tab', { name: '已发货' }).tap()
  await page.getByRole('button', { name: '申请售后' }).first().tap()
  await tap(page, '问题件售后(未收到货)')
  await page.getByText('全选').tap()
  await page.getByText('无物流信息').tap()
  await page.getByLabel('售后说明').fill('客户在等')
  await tap(page, '提交')
  await tap(page, '确认')
  await said(page, '提交成功')
  expect(JSON.parse(sandbox.received('POST /api/afterSale/applyWtj')[0]!.body)).toMatchObject({ afterSaleReasonWtj: 2, customerRequirement: 2 })
})

test('who would rather keep the invoice as it is gets back to the orders; a push that closes the question only puts it off', async ({ open, phone, sandbox }) => {
  sandbox.stores.invoices.add({ peopleId: 10000002, billType: 1, billStatus: 3, applyTime: '2025-06-17 10:00:00', taxamt: 80, orderNos: ['250614100436'] })
  const page = await open('/order', { as: 10000003 })
  await expect(page.getByRole('article').first()).toBeVisible()
  await page.evaluate(() => void (location.hash = '#/lpj?orderNo=250614100436'))
  await said(page, '如发生售后退款,将影响该订单的发票金额')
  await phone.push({ title: '查单', urlType: 1, linkUrl: '/check' })
  await page.getByRole('button', { name: '查单' }).tap()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveURL(/\/check$/)
  await tap(page, '返回')
  await said(page, '如发生售后退款,将影响该订单的发票金额')
  await tap(page, '取消')
  await expect(page).toHaveURL(/\/order$/)
})

test('a claim that was begun is asked about before it goes, an untouched one isn’t', async ({ open, phone }) => {
  const page = await open('/order', { as: shopkeeper })
  const openClaim = () => page.evaluate((orderNo) => void (location.hash = `#/lpj?orderNo=${orderNo}`), sold)
  await openClaim()
  await expect(page.getByText('全选')).toBeVisible()
  await phone.pressBack()
  await expect(page).toHaveURL(/\/order$/)
  await openClaim()
  await page.getByText('全选').tap()
  await phone.pressBack()
  await said(page, '确认离开吗？')
  await tap(page, '继续填写')
  await expect(page.getByRole('checkbox', { name: '全选' })).toBeChecked()
})

test('in a browser, going back from a choice keeps the claim with what was written', async ({ open }) => {
  const page = await open('/order', { as: shopkeeper, device: 'browser' })
  await expect(page.getByRole('tab', { name: '已发货' })).toBeVisible()
  await page.evaluate((orderNo) => void (location.hash = `#/lpj?orderNo=${orderNo}`), sold)
  await page.getByPlaceholder('请填写售后说明').fill('四个桃子烂了')
  await page.getByText(/^售后原因\*?$/).tap()
  await expect(page.getByRole('button', { name: '坏果' })).toBeInViewport()
  await page.goBack()
  await expect(page.getByRole('button', { name: '坏果' })).toBeHidden()
  await expect(page).toHaveURL(/lpj/)
  await expect(page.getByPlaceholder('请填写售后说明')).toHaveValue('四个桃子烂了')
})
