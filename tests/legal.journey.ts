import { expect, test } from './journey'

test('three signatures are due: each is given once, and read again afterwards', async ({ open, sandbox, page }) => {
  sandbox.stores.people.get(10000019).steps = { toPromise: true, toAgreement: true, toFundTrusteeship: true }
  await open('/', { as: 10000019 })
  await page.getByRole('button', { name: '签订承诺书' }).tap()
  await page.getByRole('button', { name: '签订', exact: true }).tap()

  const userAgreement = page.getByRole('button', { name: '签订用户协议' })
  await userAgreement.tap()
  await expect(page.getByText('确认签订用户协议吗？')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).tap()
  expect(sandbox.received('POST /api/agreement/sign')).toHaveLength(0)
  await userAgreement.tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page).not.toHaveURL(/signedUserAgree/)

  // the next start looks again, if the home page hasn't yet
  await page.reload()
  sandbox.refuse('POST /api/agreement/sign', 'E004', '系统繁忙')
  const entrustment = page.getByRole('button', { name: '签订委托管理交易资金授权书' })
  await entrustment.tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await entrustment.tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page).toHaveURL(/homePage$/)

  expect(sandbox.received('POST /api/user/signPromise').map(({ body }) => JSON.parse(body))).toEqual([{ partBId: 10000019 }])
  expect(sandbox.received('POST /api/agreement/sign').map(({ body }) => body)).toEqual(['agreementType=11', 'agreementType=12', 'agreementType=12'])

  await page.goto(page.url().replace('homePage', 'relatedAgree').replace('/home/', '/'))
  const signed = page.getByText(/《(Velmora用户承诺书|Velmora用户协议|委托管理交易资金授权书)》/)
  await expect(signed).toHaveText(['《Velmora用户承诺书》', '《Velmora用户协议》', '《委托管理交易资金授权书》'])
  await signed.nth(1).tap()
  await expect(page.getByRole('heading', { name: '第13条 通知' })).toBeVisible()
})

test('whoever opens the wallet reads what it asks for, with no network, and finds the form as it was', async ({ open, page, context }) => {
  await open('/addTonly', { as: 10000028 })
  const phone = page.getByPlaceholder('请输入手机号')
  await phone.fill('13800000028')
  await page.getByRole('link', { name: '《个人信息授权协议》' }).tap()
  await expect(page.getByText('授权期限')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).tap()
  await context.setOffline(true)
  await page.getByRole('link', { name: '《Velmo小店帮卖功能技术服务条款》' }).tap()
  await expect(page.getByRole('heading', { name: '六、其他' })).toBeVisible()
  await page.getByRole('button', { name: '返回' }).tap()
  await expect(phone).toHaveValue('13800000028')
})

test('an agreement is signed only once its text is there', async ({ open, page }) => {
  const texts = /assets\/texts-/
  await page.route(texts, (route) => route.abort())
  await open('/signedUserAgree', { as: 10000002 })
  const sign = page.getByRole('button', { name: '签订用户协议' })
  await expect(sign).toBeDisabled()
  await page.unroute(texts)
  await expect(page.getByRole('heading', { name: '第13条 通知' })).toBeAttached()
  await expect(sign).toBeEnabled()
})
