import { expect, test } from './journey'

test('the own receiving address: typed with blanks, the region picked in three taps, sent clean', async ({ open, sandbox }) => {
  const page = await open('/receiveAddress', { as: 10000003 })
  await page.getByLabel('收件人').fill('张三')
  await page.getByLabel('手机号').fill('138 0013 8000')
  await page.getByLabel('详细地址').fill('文三路 1 号')
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page.getByText('请选择省市区').last()).toBeVisible()

  await page.getByText('省/市/区').tap()
  for (const name of ['浙江省', '杭州市', '西湖区']) await page.getByRole('menuitemradio', { name }).tap()
  await expect(page.getByText('浙江省/杭州市/西湖区')).toBeVisible()

  sandbox.refuse('POST /api/user/bindReceiving', 'E002', '该地区暂不配送')
  for (const said of ['该地区暂不配送', '保存成功']) {
    await page.getByRole('button', { name: '提交' }).tap()
    await page.getByRole('button', { name: '确认' }).tap()
    await expect(page.getByText(said)).toBeVisible()
  }
  await expect(page).toHaveURL(/#\/userInfo$/)

  const sent = sandbox.received('POST /api/user/bindReceiving').at(-1)!
  expect(JSON.parse(sent.body)).toEqual({
    id: '', receiver: '张三', phone: '13800138000', province: '浙江省', city: '杭州市', area: '西湖区', address: '文三路1号', activityId: '',
  })
  expect(sent.headers.accesstoken).toBeTruthy()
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
  await page.getByRole('button', { name: '确定' }).tap()
  await expect(page).toHaveURL(/homePage$/)
  expect(await page.evaluate(() => localStorage.cityEmp)).toBe('1')
})
