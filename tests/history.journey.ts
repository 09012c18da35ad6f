import { expect, test } from './journey'
import { box, chen } from './import/customers'

test('a push opens a goods over another one; going back finds each screen as it was filled in, and leaving one ends it', async ({ open, page, phone }) => {
  const heading = (name: string) => page.locator('header').getByRole('heading', { name })
  const follow = async (linkUrl: string) => {
    await phone.push({ title: linkUrl, urlType: 1, linkUrl })
    await page.getByRole('button', { name: linkUrl }).tap()
  }
  await open('/', { as: 10000002 })
  await follow('/changePhone')
  await page.getByPlaceholder('请输入手机号').fill('13800005678')
  await follow('/import?id=1001&goodsType=1')
  await expect(page.getByText('阳山水蜜桃').first()).toBeVisible()
  await box(page).fill(chen)

  await follow('/import?id=1006&goodsType=1')
  await expect(page.getByText('阳山水蜜桃')).toHaveCount(0)
  await expect(box(page)).toHaveValue('')
  await phone.pressBack()
  await expect(page.getByText('阳山水蜜桃').first()).toBeVisible()
  await expect(box(page)).toHaveValue(/陈桂芳，13800001234/)

  await phone.pressBack()
  await expect(heading('更换手机号')).toBeVisible()
  await expect(page.getByPlaceholder('请输入手机号')).toHaveValue('13800005678')
  await follow('/import?id=1001&goodsType=1')
  await expect(page.getByText('阳山水蜜桃').first()).toBeVisible()
  await expect(box(page)).toHaveValue('')
})
