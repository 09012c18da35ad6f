import { expect, test } from '../journey'

test('a change that the server did not take is never shown as done', async ({ open, sandbox, page }) => {
  await open('/userInfo', { as: 10000002 })
  const number = page.locator('.van-cell', { hasText: '微信号' })
  await expect(number).toContainText('linji_fruit')
  sandbox.expireLogins()

  const change = async () => {
    await number.tap()
    await page.getByPlaceholder('请输入微信号').fill('linji_2025')
    await page.getByRole('button', { name: '确认' }).tap()
  }
  await change()
  await expect.poll(() => sandbox.received('GET /api/app/apple/getToken').length).toBe(1)
  await expect(number).toContainText('linji_fruit')
  await expect(page.getByText('修改成功')).toBeHidden()
  await change()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(number).toContainText('linji_2025')
  expect(sandbox.received('GET /api/app/apple/getToken')).toHaveLength(1)
  expect(sandbox.received('POST /api/user/updateWeixinNo').map((one) => one.body)).toEqual(['weixinNo=linji_2025', 'weixinNo=linji_2025'])
})

test('who signs out leaves nothing behind for the next', async ({ open, sandbox, page }) => {
  await open('/home/ucenter', { as: 10000002 })
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.getByAltText('头像').tap()
  await page.getByText('退出登录').tap()
  await expect(page.getByText('退出登录成功')).toBeVisible()
  const left = await page.evaluate(() => ['token', 'refreshToken', 'user'].filter((key) => localStorage.getItem(key)))
  expect(left).toEqual([])
  expect(sandbox.received('POST /api/app/loginOut')[0]?.query).toEqual({ cid: 'push-client-1' })

  await page.getByText('我的', { exact: true }).tap()
  await page.getByText('手机号登录').tap()
  await page.getByPlaceholder('请输入手机号').fill('13810000004')
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await expect(page.getByText(/^5\d秒$/)).toBeVisible()
  await page.getByPlaceholder('请输入验证码').fill('123456')
  await page.getByRole('checkbox').tap()
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await expect(page).toHaveURL(/homePage$/)

  await page.getByText('我的', { exact: true }).tap()
  for (const text of ['周记水果', 'ID:10000004', '5待处理']) await expect(page.getByText(text).first()).toBeVisible()
  await expect(page.getByText('林记鲜果')).toHaveCount(0)
})

test('a new phone number replaces the old one on the profile', async ({ open, sandbox, page }) => {
  await open('/userInfo', { as: 10000002 })
  await page.getByText('138****0002').tap()
  await page.getByPlaceholder('请输入手机号').fill('138 1000 0002')
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await expect(page.getByText('该手机号与当前绑定手机号相同')).toBeVisible()
  await page.getByPlaceholder('请输入手机号').fill('139 0000 1234')
  await page.getByRole('button', { name: '获取验证码' }).tap()
  await page.getByPlaceholder('请输入验证码').fill('123 456')
  await page.getByRole('button', { name: '提交' }).tap()
  await expect(page.getByText('139****1234')).toBeVisible()
  expect(JSON.parse(sandbox.received('POST /api/user/bindPhone')[0]!.body)).toEqual({ phone: '13900001234', verificationCode: '123456' })
})

test('an account that asks to belong to the own is accepted', async ({ open, page }) => {
  await open('/account', { as: 10000002 })
  const row = page.locator('article', { hasText: '小林' })
  await row.getByRole('button', { name: '同意' }).tap()
  await expect(page.getByText('确认要同意账号小林的申请吗？')).toBeVisible()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('已同意小林的申请')).toBeVisible()
  await expect(row.getByRole('button')).toHaveText(['删除'])
})
