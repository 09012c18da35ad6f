import { expect, test } from '../journey'
import { Person } from '../person'
import { box, chen, said, tap, wang } from './customers'

test('two customers pasted from a chat become two orders', async ({ open, sandbox }) => {
  const page = await open('/import?id=1001&goodsType=1', { as: 10000002 })
  await box(page).fill(`${chen}\n${wang}`)
  await expect(page.getByText('待导入2条')).toBeVisible()
  await tap(page, '校验地址')
  await said(page, '验证通过,已复制到粘贴板！')

  await tap(page, '导入')
  await said(page, '成功导入2条')
  await tap(page, '查看订单')
  for (const receiver of ['陈桂芳 13800001234', '王建国 13900005678'])
    await expect(page.getByRole('article').filter({ hasText: receiver }).filter({ hasText: '已对账' })).toBeVisible()

  const [request, ...more] = sandbox.received('POST /api/order/save')
  expect(more).toHaveLength(0)
  expect(JSON.parse(request!.body)).toEqual({
    orders: [
      { address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces: 2 },
      { address: '江苏省苏州市吴中区东山镇莫厘路21号', receiverName: '王建国', receiverPhone: '13900005678', goodsPieces: 1 },
    ],
    goodsId: '1001', goodsType: 1, type: 1, firstSendTime: '', app: 'APP',
  })
})

test('a wrong line waits until it is corrected, and a doubtful address is written as the server suggests', async ({ open, sandbox }) => {
  const page = await open('/import?id=1001&goodsType=1', { as: 10000003 })
  await box(page).fill(`${chen.replace('杭州市', '宁波市')}\n\n${wang.replace('13900005678', '1390000567')}`)
  await tap(page, '导入')
  await said(page, '第2条,手机号不正确!')
  const wrong = page.getByLabel('错误地址')
  await expect(wrong).toHaveValue(/王建国，1390000567，1/)
  await expect(box(page)).not.toHaveValue(/王建国/)

  await tap(page, '插入')
  await said(page, '第1条,手机号不正确!')
  // a tap below the line ends up behind it, not in a line of its own
  await wrong.tap({ position: { x: 20, y: 80 } })
  await page.keyboard.press('Backspace')
  await page.keyboard.press('Backspace')
  await page.keyboard.type('8，1')
  await tap(page, '插入')
  await expect(wrong).toBeHidden()

  await tap(page, '导入')
  await said(page, '第1条地址不正确，为您推荐建议地址')
  await tap(page, '使用建议地址')
  await expect(box(page)).toHaveValue(`${chen}\n${wang.replaceAll(',', '，')}\n`)
  await tap(page, '导入')
  await said(page, '成功导入2条')
  await tap(page, '继续导入')
  await expect(box(page)).toHaveValue('')
  expect(sandbox.received('POST /api/order/save')).toHaveLength(2)

  // a number of pieces is put right where it stands, by typing another one
  await box(page).fill(`\n${chen}\n\n${wang.replace(/\d+$/, '999')} |${chen}`)
  await tap(page, '导入')
  await said(page, '订单商品数量必须在0 ～ 300件之间! 第2条，王建国')
  await page.keyboard.type('3')
  await expect(box(page)).toHaveValue(`\n${chen}\n\n${wang.replace(/\d+$/, '3')} |${chen}`)
})

test('an import without an answer is looked up before anything is sent again, also after a new start of the app', async ({ open, phone, sandbox }) => {
  const page = await open('/', { as: 10000002 })
  const lin = new Person(page)
  const sent = () => sandbox.received('POST /api/order/save').map(({ body }) => (JSON.parse(body) as { orders: { receiverName: string }[] }).orders.map((one) => one.receiverName))
  const openPeaches = async () => {
    await lin.card('阳山水蜜桃').taps('导入订单')
    await lin.sees('批量导入')
  }
  await lin.taps('关闭')
  await openPeaches()
  await box(page).fill(`${chen}\n${wang}`)

  // the server has saved, but neither that nor the question gets through; nor does the list of what was there before
  sandbox.lose('POST /api/order/save')
  sandbox.break('GET /api/order/list', 2)
  await lin.taps('导入')
  await lin.sees('还不知道导入有没有成功')
  await lin.taps('稍后再说')
  await expect(box(page)).toHaveValue(`${chen}\n${wang}`)
  await lin.taps('返回', '离开')
  // on the bare tab the app starts anew with another network
  await page.evaluate(() => void Object.assign(window, { old: true }))
  await expect(async () => {
    await phone.connect('4g')
    await page.waitForFunction(() => !('old' in window), undefined, { timeout: 3000 })
  }).toPass()

  await openPeaches()
  await expect(box(page)).toHaveValue(`${chen}\n${wang.replaceAll(',', '，')}\n`)
  const li = chen.replace('陈桂芳', '李秀英')
  await box(page).fill(`${chen}\n${li}`)
  await lin.taps('导入')
  await lin.sees(/09:4[01] 已经导入成功，再导入一次吗？\s*陈桂芳 13800001234$/)
  await lin.taps('取消')
  await expect(box(page)).toHaveValue(`${li}\n`)
  await lin.taps('导入')
  await lin.sees('成功导入1条')
  await lin.taps('继续导入')
  expect(sent()).toEqual([['陈桂芳', '王建国'], ['李秀英']])

  // nothing was saved, which nobody knows before a minute has passed: the member decides
  sandbox.break('POST /api/order/save', 1, 504)
  await box(page).fill(wang.replace('王建国', '王国庆'))
  await lin.taps('导入')
  await expect(page.getByText('还不知道导入有没有成功')).toBeVisible({ timeout: 30_000 })
  await lin.taps('稍后再说', '导入')
  await lin.sees(/09:4[01] 的导入还没有收到答复，可能已经成功，再导入一次吗？/)
  await lin.taps('确认')
  await lin.sees('成功导入1条')
  expect(sent()).toHaveLength(4)
})

test('while a server may still be saving, nothing is sent again without a question', async ({ open, page, sandbox }) => {
  await page.clock.install()
  const lin = new Person(await open('/import?id=1001&goodsType=1', { as: 10000002 }))
  await box(page).fill(chen)
  const save = sandbox.late('POST /api/order/save')
  await lin.taps('导入')
  await lin.sees('正在核对导入结果')
  await page.clock.fastForward(16_000)
  await lin.sees('还不知道导入有没有成功')
  await lin.taps('稍后再说', '导入')
  await lin.sees(/的导入还没有收到答复，可能已经成功，再导入一次吗？/)
  await lin.taps('取消')
  save()
  await lin.taps('导入')
  await lin.sees(/已经导入成功，再导入一次吗？/)
  expect(sandbox.received('POST /api/order/save')).toHaveLength(1)
})

test('whoever has waited long for an import on a dead connection hears how it stands, and goes on with other customers', async ({ open, page, sandbox }) => {
  await page.clock.install()
  const lin = new Person(await open('/import?id=1001&goodsType=1', { as: 10000002 }))
  await page.route(/api\/order\/save/, () => {}, { times: 1 })
  await box(page).fill(chen)
  await lin.taps('导入')
  await page.waitForTimeout(500)
  await page.clock.fastForward(11_000)
  await lin.sees('正在核对导入结果')
  await page.clock.fastForward(16_000)
  await lin.sees('还不知道导入有没有成功')
  await lin.taps('稍后再说')
  await box(page).fill(wang)
  await lin.taps('导入')
  await lin.sees('成功导入1条')
  expect(sandbox.received('POST /api/order/save')).toHaveLength(1)
})

test('five hundred customers outlive the end of the Wi-Fi and are saved once', async ({ open, phone, sandbox }) => {
  const page = await open('/import?id=1017&goodsType=1', { as: 10000002 })
  const lines = Array.from({ length: 500 }, (_, i) => chen.replace('8号', `${i + 1}号`).replace('13800001234，2', `${13800001000 + i}，1`))
  await box(page).fill(lines.join('\n'))
  await expect(page.getByText('待导入500条')).toBeVisible()

  await phone.connect('none')
  await tap(page, '导入')
  await said(page, '网络不稳定，请稍候再试')
  await phone.connect('4g')
  await expect(box(page)).toHaveValue(lines.join('\n'))
  await tap(page, '导入')
  await said(page, '成功导入500条')
  expect(sandbox.received('POST /api/order/save')).toHaveLength(1)
})

test('coupons that did not arrive come with the next network', async ({ open, phone, sandbox }) => {
  sandbox.break('GET /api/goods/couponList')
  const page = await open('/import?id=1001&goodsType=1', { as: 10000004 })
  await expect(page.getByText('库存：')).toBeVisible()
  await phone.connect('none')
  await phone.connect('4g')
  await expect(page.getByText('满100减10')).toBeVisible()
})

test('weekly goods wait with their dates while the own address is filled in', async ({ open, sandbox }) => {
  const page = await open('/import?id=3001&goodsType=1&goodsTypeNew=1', { as: 10000003 })
  await page.getByText('周五').tap()
  await said(page, '第2次发货：2025-06-27 周五')
  await box(page).fill(chen)
  await tap(page, '我的地址')
  await page.getByLabel('收件人').fill('张秀兰')
  await page.getByLabel('手机号').fill('13810000003')
  await page.getByText('请选择省市区').tap()
  for (const name of ['浙江省', '杭州市', '西湖区']) await page.getByText(name, { exact: true }).filter({ visible: true }).last().tap()
  await page.getByLabel('详细地址').fill('文三路100号')
  await tap(page, '提交')
  await tap(page, '确认')

  await said(page, '第2次发货：2025-06-27 周五')
  await expect(box(page)).toHaveValue(`${chen}\n浙江省杭州市西湖区文三路100号，张秀兰，13810000003，1\n`)
  // a login that runs out meanwhile is renewed without a word
  sandbox.expireLogins()
  await tap(page, '导入')
  await said(page, '成功导入8条')
  expect(JSON.parse(sandbox.received('POST /api/order/save').at(-1)!.body)).toMatchObject({ firstSendTime: '2025-06-20' })
})

test('whoever goes back with customers that were not imported is asked first', async ({ open, phone, sandbox }) => {
  const page = await open('/homeGoods', { as: 10000002 })
  await page.evaluate(() => (location.hash = '/import?id=1001&goodsType=1'))
  await box(page).fill(chen)
  await phone.pressBack()
  await tap(page, '继续填写')
  await expect(box(page)).toHaveValue(chen)

  // not while the server takes its time: what has become of the orders is told wherever the member is
  const answer = sandbox.hold('POST /api/order/save')
  await tap(page, '导入')
  await expect.poll(() => sandbox.received('POST /api/order/save')).toHaveLength(1)
  await phone.pressBack()
  await expect(page).toHaveURL(/homeGoods|homePage/)
  answer()
  await said(page, '成功导入1条')
})

test('an import refused after its member has left stands there again, with the whole reason', async ({ open, phone, sandbox }) => {
  const page = await open('/homeGoods', { as: 10000002 })
  const openImport = () => page.evaluate(() => (location.hash = '/import?id=1001&goodsType=1'))
  await openImport()
  await box(page).fill(`${chen}\n${wang.replace('苏州市', '宁波市')}`)
  const answer = sandbox.hold('POST /api/order/save')
  await tap(page, '导入')
  await expect.poll(() => sandbox.received('POST /api/order/save')).toHaveLength(1)
  await phone.pressBack()
  await expect(page).toHaveURL(/homeGoods|homePage/)
  answer()
  await expect(page.getByText('收件信息留在该商品的导入页')).toBeVisible()

  await openImport()
  await expect(page.getByRole('dialog', { name: '上次导入' })).toContainText('导入没有成功：地址不正确，建议地址：江苏省苏州市吴中区')
  await tap(page, '确认')
  await expect(box(page)).toHaveValue(`${chen}\n`)
  await expect(page.getByLabel('错误地址')).toHaveValue(/宁波市.*王建国/)
  await tap(page, '导入')
  await expect(page.getByText('成功导入1条')).toBeVisible()
})

test('whoever has left hears that nobody knows what became of an import, also of a goods with several sizes', async ({ open, page, phone }) => {
  await open('/homeGoods', { as: 10000002 })
  const openImport = () => page.evaluate(() => (location.hash = '/import?id=2001&goodsType=2'))
  await openImport()
  await said(page, '选择规格（库存：166）')
  await box(page).fill(chen)
  let lose: (() => Promise<void>) | undefined
  await page.route(/order\/list/, (route) => route.abort())
  await page.route(/order\/save/, (route) => void (lose = () => route.abort()))
  await tap(page, '导入')
  await expect.poll(() => lose).toBeDefined()
  await phone.pressBack()
  await expect(page).toHaveURL(/homeGoods|homePage/)
  await lose!()
  await said(page, '没有收到答复，还不知道导入有没有成功。再试会先核对。')
  await openImport()
  await said(page, '上次导入没有收到答复。再次导入会先核对。')
  await expect(box(page)).toHaveValue(/陈桂芳/)
})

test('whoever pastes a customer again while the first import is on its way doesn\'t get them twice', async ({ open, phone, sandbox }) => {
  const page = await open('/homeGoods', { as: 10000002 })
  const openImport = () => page.evaluate(() => (location.hash = '/import?id=1001&goodsType=1'))
  await openImport()
  await box(page).fill(`${chen}\n${wang.replace('苏州市', '宁波市')}`)
  const answer = sandbox.hold('POST /api/order/save')
  await tap(page, '导入')
  await expect.poll(() => sandbox.received('POST /api/order/save')).toHaveLength(1)
  await phone.pressBack()
  await expect(page).toHaveURL(/homeGoods|homePage/)
  await openImport()
  await box(page).fill(chen)
  answer()
  await expect(page.getByLabel('错误地址')).toHaveValue(/王建国/)
  await expect(box(page)).toHaveValue(chen)
})

test('of two people in one pasted text the second stays in the box once the first is imported', async ({ open, page, sandbox }) => {
  await open('/import?id=1001&goodsType=1', { as: 10000002 })
  await box(page).fill('浙江省杭州市余杭区玉鸟路8号，陈桂芳，13800001234，2')
  await page.getByRole('tab', { name: '智能识别' }).tap()
  await page.getByLabel('粘贴地址').fill(`王丽娟 13912345678 上海市徐汇区漕溪北路88号B座1203 要三箱香梨\n李明 13900005678 北京市朝阳区望京街9号`)
  await tap(page, '识别')
  await tap(page, '导入')
  await said(page, '成功导入1条')
  await tap(page, '继续导入')
  await expect(page.getByLabel('粘贴地址')).toHaveValue('李明 13900005678 北京市朝阳区望京街9号')
  expect(JSON.parse(sandbox.received('POST /api/order/save')[0]!.body)).toMatchObject({ orders: [{ address: '上海市徐汇区漕溪北路88号B座1203要三箱香梨' }] })
})
