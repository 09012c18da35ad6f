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
