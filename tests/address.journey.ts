import { expect, test } from './journey'

test('the own receiving address: typed with blanks, the region picked in three taps, sent clean', async ({ open, sandbox }) => {
  const page = await open('/userInfo', { as: 10000003 })
  await page.getByText('收货地址').tap()
  await page.getByLabel('收件人').fill('张三')
  await page.getByLabel('手机号').fill('138 0013 8000')
  await page.getByLabel('详细地址').fill('文三路 1 号')
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page.getByText('请选择省市区').last()).toBeVisible()

  await page.getByText('省/市/区').tap()
  for (const name of ['浙江省', '杭州市', '西湖区']) await page.getByRole('menuitemradio', { name }).tap()
  await expect(page.getByText('浙江省/杭州市/西湖区')).toBeVisible()

  sandbox.refuse('POST /api/user/bindReceiving', 'E002', '该地区暂不配送')
  sandbox.expireLogins()
  for (const said of ['该地区暂不配送', '保存成功']) {
    await page.getByRole('button', { name: '提交' }).tap()
    await page.getByRole('button', { name: '确认' }).tap()
    await expect(page.getByText(said)).toBeVisible()
  }
  await expect(page.getByText('已设置')).toBeVisible()

  const sent = sandbox.received('POST /api/user/bindReceiving').at(-1)!
  expect(JSON.parse(sent.body)).toEqual({
    id: '', receiver: '张三', phone: '13800138000', province: '浙江省', city: '杭州市', area: '西湖区', address: '文三路1号', activityId: '',
  })
  expect(sent.headers.accesstoken).toBeTruthy()
})

test('who is faster than the network still changes the saved address, and does not get a second one', async ({ open, page, sandbox }) => {
  const answer = sandbox.hold('GET /api/user/getReceiving')
  await open('/receiveAddress', { as: 10000002 })
  await page.getByLabel('收件人').fill('林晓')
  await page.getByLabel('手机号').fill('13810000002')
  await page.getByLabel('详细地址').fill('文三路1号')
  await page.getByText('省/市/区').tap()
  for (const name of ['浙江省', '杭州市', '西湖区']) await page.getByRole('menuitemradio', { name }).tap()
  await page.getByRole('button', { name: '提交' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  sandbox.lose('POST /api/user/bindReceiving')
  answer()
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(JSON.parse(sandbox.received('POST /api/user/bindReceiving')[0]!.body)).toMatchObject({ id: 1, receiver: '林晓', area: '西湖区' })
})

test('a form that was opened without a network fills itself once there is one, and can be sent', async ({ open, page, phone, sandbox }) => {
  await open('/home/ucenter', { as: 10000002 })
  await expect(page.getByText('林记鲜果').first()).toBeVisible()
  await page.evaluate(() => void (location.hash = '#/receiveAddress'))
  await expect(page.getByLabel('收件人')).toHaveValue('林晓芸')
  await phone.pressBack()
  await phone.connect('none')
  await page.evaluate(() => void (location.hash = '#/receiveAddress'))
  await page.getByLabel('手机号').fill('13810000003')
  await phone.connect('4g')
  await expect(page.getByLabel('收件人')).toHaveValue('林晓芸')
  await expect(page.getByLabel('手机号')).toHaveValue('13810000003')
  await page.getByRole('button', { name: '提交' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(sandbox.received('POST /api/user/bindReceiving')).toHaveLength(1)
})

test('an invitation asks for the identity; once it is proven, the home page shows', async ({ open, page, sandbox }) => {
  await open('/home/ucenter', { as: 10000021 })
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.getByRole('button', { name: '邀请入驻' }).first().tap()
  await expect(page.getByText('请完成身份认证')).toBeVisible()
  await page.getByRole('button', { name: '立即认证' }).tap()

  await page.getByLabel('真实姓名').fill('田 甜')
  const proofs = [['1101011990030712', '身份证号不正确'], ['33019919860314002x', '该证件号码已被其他账号认证'], ['33019919900307123X', '认证成功']]
  for (const [number, said] of proofs) {
    await page.getByLabel('证件号码').fill(number!)
    await page.getByRole('button', { name: '完成认证' }).tap()
    await expect(page.getByText(said!)).toBeVisible()
  }
  await expect(page).toHaveURL(/homePage$/)
  expect(JSON.parse(sandbox.received('POST /api/user/idAuth').at(-1)!.body))
    .toEqual({ realName: '田甜', idType: '1', idTypeName: '身份证', idNo: '33019919900307123X' })
})

test('what is typed of oneself outlives loading the page anew, but for the number of the identity card', async ({ open, page }) => {
  await open('/perfectInfo', { as: 10000002 })
  await page.getByLabel('真实姓名').fill('陈小满')
  await page.getByLabel('证件号码').fill('33019919900307123X')
  await page.getByLabel('详细地址').fill('幸福小区3栋501室')
  await page.reload()
  await expect(page.getByLabel('真实姓名')).toHaveValue('陈小满')
  await expect(page.getByLabel('详细地址')).toHaveValue('幸福小区3栋501室')
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('33019919900307123X')
})

test('who still has to accept the user agreement checks name and home on the way', async ({ open, page, sandbox }) => {
  await open('/verifyinfoTedai', { as: 10000018 })
  await expect(page.getByLabel('真实姓名')).toHaveValue('彭娟')
  await page.getByText('省/市/区').tap()
  for (const name of ['广东省', '东莞市']) await page.getByRole('menuitemradio', { name }).tap()
  await page.getByLabel('详细地址').fill('幸福小区3栋501室')

  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page.getByText('请阅读并同意协议内容')).toBeVisible()
  await page.getByRole('checkbox').tap()
  await page.getByRole('button', { name: '提交' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page).toHaveURL(/homePage$/)
  expect(JSON.parse(sandbox.received('POST /api/user/updateAgreement')[0]!.body)).toMatchObject({
    realName: '彭娟', idType: '1', provinces: '广东省/东莞市', area: '', areaCode: '', cityCode: '441900', address: '幸福小区3栋501室',
  })
})

test('a shipping region chosen earlier opens as it was, and one more district joins it', async ({ open, page }) => {
  await page.addInitScript(() => {
    localStorage.provinceStr = '西湖区,余杭区,浙江省,杭州市,广东省'
    localStorage.provinceCode = '330106,330110,440000'
  })
  await open('/provinceView', { as: 10000002 })
  await expect(page.getByText('已选中 3 项')).toBeVisible()
  for (const [name, state] of [['广东省', 'true'], ['西湖区', 'true'], ['余杭区', 'true'], ['滨江区', 'false']] as const)
    await expect(page.getByRole('checkbox', { name })).toHaveAttribute('aria-checked', state)

  await page.getByRole('checkbox', { name: '滨江区' }).tap()
  await expect(page.getByText('已选中 4 项')).toBeVisible()
  // the phone was short of memory
  await page.reload()
  await expect(page.getByText('已选中 4 项')).toBeVisible()
  await expect(page.getByRole('checkbox', { name: '滨江区' })).toHaveAttribute('aria-checked', 'true')
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL(/homePage$/)
  expect(await page.evaluate(() => localStorage.cityEmp)).toBe('1')
})

test('the card that receives payouts: chosen from the own cards, certified with both sides of the identity card', async ({ open, page, sandbox }) => {
  sandbox.break('GET /api/bank/getUserInfo')
  await open('/certification', { as: 10000002 })
  await page.getByRole('button', { name: '重试' }).tap()
  await expect(page.getByText('中国农业银行(7028)')).toBeVisible()
  sandbox.break('GET /api/bank/cardList')
  await page.getByText('收款账户').tap()
  await page.getByRole('button', { name: '重试' }).tap()
  await page.getByRole('radio', { name: '招商银行' }).tap()
  await expect(page.getByText('招商银行(8836)')).toBeVisible()

  const send = () => page.getByRole('button', { name: '提交认证' }).tap()
  for (const side of ['身份证正面', '身份证反面']) {
    await send()
    await expect(page.getByText(`请上传${side}照`)).toBeVisible()
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: side }).tap()
    await (await chooser).setFiles({ name: `${side}.jpg`, mimeType: 'image/jpeg', buffer: Buffer.from(side) })
  }
  sandbox.refuse('POST /api/standingBook/auth', 'E001', '照片不清晰')
  await send()
  await expect(page.getByText('照片不清晰')).toBeVisible()
  await send()
  await page.getByRole('button', { name: '立即完善' }).tap()
  await expect(page).toHaveURL(/\/parameter$/)
})

test('an address whose answer was lost is sent again by itself, and looked up where the first one had arrived', async ({ open, page, sandbox }) => {
  await open('/receiveAddress', { as: 10000002 })
  await expect(page.getByLabel('收件人')).not.toHaveValue('')
  await page.getByLabel('详细地址').fill('文三路9号')
  sandbox.lose('POST /api/user/bindReceiving')
  await page.getByRole('button', { name: '提交' }).tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('保存成功')).toBeVisible()
  const tokens = sandbox.received('POST /api/user/bindReceiving').map(({ headers }) => headers.accesstoken)
  expect(tokens).toEqual([tokens[0], tokens[0]])
})
