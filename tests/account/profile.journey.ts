import { expect, test } from '../journey'
import { Person } from '../person'

test('a change that the server did not take is never shown as done', async ({ open, sandbox, page }) => {
  await open('/userInfo', { as: 10000002 })
  const number = page.locator('.van-cell', { hasText: '微信号' })
  await expect(number).toContainText('linji_fruit')

  sandbox.refuse('POST /api/user/updateWeixinNo', 'E001', '该微信号已被使用')
  await number.tap()
  await page.getByPlaceholder('请输入微信号').fill('linji_2025')
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('该微信号已被使用')).toBeVisible()
  await expect(number).toContainText('linji_fruit')
  await expect(page.getByText('修改成功')).toBeHidden()
  // what was typed is there again
  await number.tap()
  await expect(page.getByPlaceholder('请输入微信号')).toHaveValue('linji_2025')
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('修改成功')).toBeVisible()
  await expect(number).toContainText('linji_2025')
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

  await page.evaluate(() => void (location.hash = '/home/ucenter'))
  for (const text of ['周记水果', 'ID:10000004', '5待处理']) await expect(page.getByText(text).first()).toBeVisible()
  await expect(page.getByText('林记鲜果')).toHaveCount(0)
})

test('nothing is claimed before the record is there, and a late one doesn\'t undo what was changed meanwhile', async ({ open, sandbox, page }) => {
  const answer = sandbox.hold('GET /api/user/getCenter')
  await open('/userInfo', { as: 10000002 })
  const card = page.locator('.van-cell', { hasText: '银行卡' })
  await expect(page.getByLabel('加载中')).toBeVisible()
  await expect(card).toBeHidden()
  answer()
  await expect(card).toContainText('已绑定')

  const late = sandbox.hold('GET /api/user/getCenter')
  await page.reload()
  const name = page.locator('.van-cell', { hasText: '昵称' })
  await name.tap()
  await page.getByPlaceholder('请输入昵称').fill('林记水果铺')
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('修改成功')).toBeVisible()
  const record = page.waitForResponse(/getCenter/)
  late()
  await (await record).finished()
  await expect(name).toContainText('林记水果铺')
  expect(sandbox.received('POST /api/user/update')[0]!.body).toContain('"headImageUrl":"http')

  await page.locator('.van-cell', { hasText: '微信号' }).tap()
  await page.getByPlaceholder('请输入微信号').fill('        ')
  await page.getByRole('button', { name: '确认' }).last().tap()
  await expect(page.getByText('请输入微信号')).toBeVisible()
  expect(sandbox.received('POST /api/user/updateWeixinNo')).toHaveLength(0)
})

test('an Alipay account is bound by the code that Alipay sends back, and only soon after it was asked for', async ({ open, phone, sandbox, page }) => {
  await open('/userInfo', { as: 10000002 })
  const row = page.locator('.van-cell', { hasText: '支付宝账号' })
  await expect(row).toContainText('未绑定')
  await phone.openedBy('velmora://alipay?code=stray')
  await row.tap()
  await expect.poll(() => phone.opened()).toHaveLength(1)
  await phone.resume()
  await page.evaluate(() => {
    // the phone's own clock, on which the sandbox's day stands
    Date.now = () => performance.timeOrigin + performance.now() + 11 * 60_000
  })
  await phone.openedBy('velmora://alipay?code=hours-later')
  await row.tap()
  await expect.poll(() => phone.opened()).toHaveLength(2)
  expect((await phone.opened())[0]).toMatch(/^alipays:\/\/platformapi\/startapp\?appId=20000067&url=https%3A%2F%2F.+publicAppAuthorize/)
  await phone.resume()
  await expect(row).toContainText('未绑定')
  await phone.openedBy('velmora://alipay?code=permitted')
  await expect(row).toContainText('已绑定')
  expect(sandbox.received('POST /api/app/alipay/binding').map(({ query }) => query.appAuthCode)).toEqual(['permitted'])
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

test('an account that asks to belong to the own is accepted, also where the answer is lost', async ({ open, page, sandbox }) => {
  await open('/account', { as: 10000002 })
  const row = page.locator('.card', { hasText: '小林' })
  await row.getByRole('button', { name: '同意' }).tap()
  await expect(page.getByText('确认要同意账号小林的申请吗？')).toBeVisible()
  sandbox.lose('POST /api/user/agreeSub')
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('已同意小林的申请')).toBeVisible()
  await expect(row.getByRole('button')).toHaveText(['删除'])
})

test('signing out works with a login that has run out, and on a phone without pushes', async ({ open, sandbox, page }) => {
  await open('/userInfo', { as: 10000002 })
  await expect(page.getByText('138****0002')).toBeVisible()
  await page.evaluate(() => void (window.bridge!.pushClientId = () => Promise.reject(new Error('no service'))))
  sandbox.expireLogins()
  await page.getByText('退出登录').tap()
  await expect(page).toHaveURL(/homePage$/)
  expect(await page.evaluate(() => localStorage.token as string | undefined)).toBeUndefined()
})

test('a new avatar doesn\'t take back a name whose answer was lost, and isn\'t sent before that name is known', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/userInfo', { as: 10000002 }))
  await me.sees('138****0002')
  sandbox.lose('POST /api/user/update')
  sandbox.break('GET /api/user/getCenter', 2)
  await me.taps('昵称')
  await me.types('请输入昵称', '林记水果铺')
  await me.taps('确认')
  await me.sees('网络不稳定，请稍候再试')
  const pick = async () => {
    const chooser = page.waitForEvent('filechooser')
    await me.taps('头像')
    await (await chooser).setFiles({ name: 'me.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('me') })
  }
  const asked = page.waitForResponse(/getCenter/)
  await pick()
  await asked
  expect(sandbox.received('POST /api/user/update')).toHaveLength(1)
  await pick()
  await me.sees('修改成功', '林记水果铺')
  expect(sandbox.stores.people.get(10000002).nickName).toBe('林记水果铺')
})

test('who returns to the profile finds it where it was, and a wallet whose contract was signed outside open', async ({ open, page, phone, sandbox }) => {
  await page.setViewportSize({ width: 320, height: 568 })
  const me = new Person(await open('/userInfo', { as: 10000002 }))
  const row = page.locator('.van-cell', { hasText: '隐私设置' })
  await row.scrollIntoViewIfNeeded()
  await row.tap()
  await expect(page).toHaveURL(/setPrivacy/)
  await me.taps('返回')
  await expect(row).toBeInViewport()

  const asked = sandbox.received('GET /api/user/profitSharing/permissionsAll').length
  await phone.leave()
  await phone.resume()
  await expect.poll(() => sandbox.received('GET /api/user/profitSharing/permissionsAll').length).toBeGreaterThan(asked)
})
