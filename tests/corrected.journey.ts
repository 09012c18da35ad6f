import type { Page, Route } from '@playwright/test'
import type { Sandbox } from '../sandbox/server'
import { expect, test } from './journey'
import { Person } from './person'

// What was sent has arrived, its answer hasn't, and nothing can be looked up for a while. The member goes on with the form,
// corrects it, and sends it again: they mustn't read that this was handed in while the server has what stood there before.
test.setTimeout(60_000)

/** the server's lookups are out of reach from the sending on, until the returned function is called */
async function loseSight(page: Page, sandbox: Sandbox, sent: string, lookups: RegExp, times = 1) {
  let isDown = true
  sandbox.lose(sent, times)
  await page.route((url) => lookups.test(url.pathname), (route) => (isDown && sandbox.received(sent).length ? route.abort() : route.continue()))
  return () => void (isDown = false)
}
/** what the last sending held, where the member reads that it worked */
async function truthful(page: Page, sandbox: Sandbox, sent: string, corrected: string, success: string) {
  const news = page.getByText(new RegExp(`${success}|已经.*成功`)).filter({ visible: true }).first()
  await expect(news).toBeVisible()
  if (/已经.*成功/.test(await news.innerText())) return
  expect(sandbox.received(sent).at(-1)!.body).toContain(corrected)
}

test('money that was won goes onto the corrected card', async ({ open, page, sandbox }) => {
  const sent = 'POST /api/lotteryActivity/receiveCashPrize'
  const me = new Person(await open('/activityCenter', { as: 10000002 }))
  await me.taps('中奖记录')
  await me.card('现金88元').taps('立即领取')
  await me.types('银行卡号', '6228480402564890018')
  await me.types('开户银行全称', '中国农业银行杭州文三路支行')
  await me.types('预留手机号', '13810000002')
  await me.taps('获取验证码')
  await me.sees('验证码发送成功')
  await me.types('验证码', '123456')
  const comeBack = await loseSight(page, sandbox, sent, /\/winning\/list/)
  await me.taps('提交')
  await me.sees(/还不知道提交有没有成功/)
  await me.taps('稍后再说')
  comeBack()
  await me.types('银行卡号', '6217001540000022119')
  await me.taps('提交')
  await truthful(page, sandbox, sent, '6217001540000022119', '提交成功')
})

test('a delivery by the pallet goes to the corrected address', async ({ open, page, sandbox }) => {
  const sent = 'POST /api/logisticsApply/save'
  const me = new Person(await open('/logisticsApply?id=1201&goodsType=1', { as: 10000003 }))
  const comeBack = await loseSight(page, sandbox, sent, /logisticsApply\/(list|get)/)
  await me.types('收件信息', '浙江省杭州市余杭区良渚街道玉鸟路8号，陈桂芳，13800001234，120')
  await me.taps('提交')
  await me.sees(/还不知道/)
  await me.taps('稍后再说')
  comeBack()
  await me.types('收件信息', '浙江省杭州市西湖区文三路99号，陈桂芳，13800001234，120')
  await me.taps('提交')
  await truthful(page, sandbox, sent, '文三路99号', '申请提交成功')
})

test('a pickup card’s box goes to the corrected address', async ({ open, page, sandbox }) => {
  const sent = 'POST /exchange/order/save'
  const me = new Person(await open('/tiHuoKa'))
  await page.getByLabel('提货卡号').fill('VM250618')
  await page.getByLabel('提货码').fill('TH6K8Q')
  const picture = await page.getByAltText('验证码图片').getAttribute('src')
  await page.getByLabel('验证码').fill(/\d+(?=<\/text>)/.exec(decodeURIComponent(picture!))![0])
  await me.taps('申请提货', '立即提货')
  await page.getByLabel('收货人').fill('李建国')
  await page.getByLabel('手机号').fill('13800013826')
  await page.getByText('请选择', { exact: true }).tap()
  for (const name of ['浙江省', '杭州市', '西湖区']) await page.getByRole('menuitemradio', { name }).tap()
  await page.getByLabel('详细地址').fill('文三路100号')
  const comeBack = await loseSight(page, sandbox, sent, /exchange\/order\/(?!save)/)
  await me.taps('提交', '确认')
  await me.sees(/还不知道/)
  await me.taps('稍后再说')
  comeBack()
  await page.getByLabel('详细地址').fill('学院路7号')
  await me.taps('提交', '确认')
  await truthful(page, sandbox, sent, '学院路7号', '提货成功')
})

test('a claim is for the corrected number of bad pieces', async ({ open, page, sandbox }) => {
  const sent = 'POST /api/afterSale/applyLpj'
  const me = new Person(await open('/order', { as: 10000005 }))
  await page.getByRole('tab', { name: '已发货' }).tap()
  await me.card('陈淑珍').taps('申请售后')
  await me.taps('理赔件售后(已收到货)', '全选', /^售后原因/, '坏果')
  await me.types('共收到', '10')
  await me.types('其中坏果', '2')
  await me.taps(/^希望处理结果/, '退款')
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加照片' }).tap()
  await (await chooser).setFiles({ name: 'a.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') })
  await page.waitForTimeout(1500)
  const comeBack = await loseSight(page, sandbox, sent, /afterSale\/(?!apply)|order\//)
  await me.taps('提交', '确认')
  await me.sees(/还不知道/)
  await me.taps('稍后再说')
  comeBack()
  await me.types('其中坏果', '8')
  await me.taps('提交', '确认')
  await truthful(page, sandbox, sent, '"afterSalePercent2":8', '提交成功')
})

test('an older invoice request names the corrected company', async ({ open, page, sandbox }) => {
  const sent = 'POST /api/invoice/apply'
  const me = new Person(await open('/applyInvoice?id=501', { as: 10000002 }))
  await me.types('开票单位', '杭州林记果品有限公司')
  await me.types('开票税号', '91330110MA2KJ8XW31')
  await me.types('收票地址', '杭州市良渚街道玉鸟路8号,林晓,13800000002')
  await me.taps('请选择开票商品', '确认')
  await me.types('数量', '3')
  const comeBack = await loseSight(page, sandbox, sent, /\/api\/invoice\/get$/, 2)
  await me.taps('提交', '确认')
  await me.sees('网络不稳定，请稍候再试')
  comeBack()
  await me.types('开票单位', '杭州另一家有限公司')
  await me.taps('提交', '确认')
  await truthful(page, sandbox, sent, '杭州另一家有限公司', '提交成功')
})

// What was so before a request that never arrives is no sign of it.
test('another district that never reached the server is not called saved', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/receiveAddress', { as: 10000002 }))
  await expect(page.getByLabel('收件人')).toHaveValue('林晓芸')
  await page.getByText('省/市/区').tap()
  await me.taps('上城区')
  await me.sees('浙江省/杭州市/上城区')
  sandbox.break('POST /api/user/bindReceiving')
  await me.taps('提交', '确认')
  await me.sees(/成功/)
  // it may have been sent again; what is called saved has to be
  if (await page.getByText('保存成功').isVisible()) expect(sandbox.stores.receiving.of(10000002)?.area).toBe('上城区')
})

test('the address of a free product that never reached the server is not called saved', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/userInfo', { as: 10000002 }))
  await me.sees('138****0002')
  // the days on which it is claimed
  await page.evaluate(async () => {
    const headers = { Authorization: localStorage.getItem('token')!, 'Content-Type': 'application/json' }
    await fetch('/servers/sandbox/now', { method: 'POST', headers, body: JSON.stringify({ now: '2025-07-06 10:00:00' }) })
    location.hash = '/upgradeWelfare'
  })
  await page.reload()
  await me.taps(/点击填写收件地址/)
  // their own address stands there already
  await expect(page.getByLabel('收件人')).toHaveValue('林晓芸')
  sandbox.break('POST /api/user/bindReceiving')
  await me.taps('提交', '确认')
  await me.sees(/成功/)
  if (await page.getByText('保存成功').isVisible()) expect(sandbox.stores.receiving.namedFor('6022506', 10000002)?.receiver).toBe('林晓芸')
})

test('a payout card keeps the corrected number, although the first sending breaks off only then', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/bankCard', { as: 10000002 }))
  let first: Route | undefined
  await page.route(/bank\/accountBank/, (route) => (first ? route.continue() : void (first = route)))
  const change = async (number: string) => {
    await me.taps('中国农业银行', '编辑')
    await expect(page.getByLabel('卡号')).toHaveValue(/^\d+$/)
    await me.types('卡号', number)
    await me.taps('提交', '确认')
  }
  await change('6228480402564890018')
  await expect.poll(() => first).toBeDefined()
  await me.taps('返回', '离开')
  await change('6228481234567890128')
  await me.sees('编辑成功')
  await first!.abort('connectionreset')
  await me.sees('离开前提交的内容没有收到答复，请核对')
  expect(sandbox.received('POST /api/bank/accountBank').map(({ body }) => (JSON.parse(body) as { payerAcctNo: string }).payerAcctNo)).toEqual(['6228481234567890128'])
})
