import { expect, test } from '../gallery'

test.describe.configure({ mode: 'default' })

test('a picker opens on what is chosen, a refused date leaves the old one, and a preview is the same form', async ({ gallery }) => {
  let page = await gallery('FormRow')
  const ratio = page.getByRole('button', { name: 'Velstar抵扣比例' })
  await ratio.tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(ratio).toContainText('45%')
  await ratio.tap()
  await page.getByRole('dialog').getByText('100%').tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(ratio).toContainText('100%')

  await page.getByLabel('零售价').fill('a1.2.999')
  await page.getByRole('button', { name: '预览' }).tap()
  await expect(page.getByText('1.29')).toBeVisible()
  await expect(page.getByRole('textbox')).toHaveCount(0)

  page = await gallery('DateRange')
  await page.getByRole('button', { name: '起始时间' }).last().tap()
  await page.getByRole('dialog').getByText('2026').tap()
  await page.getByRole('button', { name: '确认' }).tap()
  await expect(page.getByText('开始月份不能晚于结束月份')).toBeVisible()
  await expect(page.getByText('2025-01', { exact: true })).toBeVisible()
})

test('a code is sent once, wrong digits stay to be mended, and the right ones go through by themselves', async ({ gallery }) => {
  const page = await gallery('CodeSheet')
  const digits = page.getByRole('dialog').getByLabel('验证码')
  await page.getByRole('button', { name: '支付' }).tap()
  await expect(page.getByText('秒后可重发')).toBeVisible()
  await digits.fill('620419')
  await expect(page.getByText('验证码错误')).toBeVisible()
  await page.getByRole('button', { name: '关闭' }).tap()
  await page.getByRole('button', { name: '支付' }).tap()
  await digits.fill('620418')
  await expect(page.getByText('支付成功')).toBeVisible()
  await expect(digits).toBeHidden()
  await expect(page.getByText('已发1次')).toBeVisible()
})

test("a server's markup can't act, its links can be tapped, and going back only closes a sheet", async ({ gallery }) => {
  const page = await gallery('RichText')
  page.on('dialog', () => expect('a script ran').toBe(''))
  await page.getByRole('link', { name: '查询订单' }).tap()
  await expect(page.getByText('https://m.velmora.example/#/query')).toBeVisible()
  await expect(page.locator('script:text("alert"), [onerror], [onclick]')).toHaveCount(0)

  await page.getByRole('button', { name: '规则说明' }).tap()
  await expect(page.getByRole('dialog')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).dispatchEvent('click')
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(page).toHaveURL(/RichText/)
})
