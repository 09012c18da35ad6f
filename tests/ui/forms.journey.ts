import { expect, test } from '../gallery'
import { Person } from '../person'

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

test('a tapped suggestion is picked although the field loses the focus, and only the newest search is shown', async ({ gallery }) => {
  const page = await gallery('TypeAhead')
  const field = page.getByLabel('关联商品', { exact: true }).and(page.getByRole('textbox'))
  const found = page.getByRole('option')
  await field.tap()
  await field.pressSequentially('葡萄', { delay: 20 })
  await expect(found).toHaveText(['巨峰葡萄', '阳光玫瑰葡萄'])
  // the answer to the tap alone offers everything and takes 600 ms: a timer that begins now ends after it
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 600)))
  await expect(found).toHaveCount(2)

  await found.last().tap()
  await expect(field).toHaveValue('阳光玫瑰葡萄')
  await expect(page.getByText('商品ID8')).toBeVisible()
  await expect(found).toHaveCount(0)
})

test('photos arrive in the order of the pick, the same one twice, and are carried to another place', async ({ gallery, sandbox }) => {
  const page = await gallery('MediaTiles', { as: 10000002 })
  const me = new Person(page)
  const card = page.locator('.card').last()
  const photo = (name: string) => ({ name: `${name}.jpg`, mimeType: 'image/jpeg', buffer: Buffer.from(name) })
  const shown = () => card.locator('img').evaluateAll((all) => all.map((one) => [one.getBoundingClientRect().left, one.getAttribute('src')!] as const)
    .sort(([a], [b]) => a - b).map(([, src]) => src.split('?')[0]!))
  async function add(first: boolean, ...names: string[]) {
    await card.getByRole('button', { name: '添加图片或视频' }).tap()
    if (first) await me.taps('图片')
    const chooser = page.waitForEvent('filechooser')
    await me.taps('从相册中选取')
    await (await chooser).setFiles(names.map(photo))
  }
  const release = sandbox.hold('POST upload/')
  await add(true, 'a', 'b')
  await expect(page.getByText('正在上传 1/2')).toBeVisible()
  release()
  await expect(card.locator('img')).toHaveCount(2)
  await add(false, 'a')
  await expect(card.locator('img')).toHaveCount(3)

  const before = await shown()
  const touch = await page.context().newCDPSession(page)
  const at = async (index: number) => {
    const { x, y, width, height } = (await card.locator('.tile').nth(index).boundingBox())!
    return [{ x: x + width / 2, y: y + height / 2 }]
  }
  const [from, to] = [await at(0), await at(2)]
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: from })
  await expect(card.locator('.carried')).toBeVisible()
  await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: to })
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  await expect.poll(shown).toEqual([before[1], before[2], before[0]])
})
