import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().tap()
const said = (page: Page, text: string) => expect(page.getByText(text, { exact: true }).filter({ visible: true })).toBeVisible()

/** What the picture shows. */
async function captcha(page: Page) {
  const address = await page.getByAltText('验证码图片').getAttribute('src')
  return /\d+(?=<\/text>)/.exec(decodeURIComponent(address!))![0]
}

test('a card is exchanged without an account, once; phone number and code find the delivery', async ({ open, page, sandbox }) => {
  await open('/tiHuoKa')
  await page.getByLabel('提货卡号').fill(' VM250618 ')
  // as phones write it
  await page.getByLabel('提货码').fill('th6k8q')
  await page.getByLabel('验证码').fill('0000')
  const first = await captcha(page)
  await tap(page, '申请提货')
  await said(page, '验证码不正确')
  await expect.poll(() => captcha(page)).not.toBe(first)
  await page.getByLabel('验证码').fill(await captcha(page))
  await tap(page, '申请提货')
  await said(page, '您有一份待提货商品')
  await tap(page, '立即提货')

  await page.getByLabel('收货人').fill('李建国')
  await page.getByLabel('手机号').fill('13800013826')
  await page.getByText('请选择', { exact: true }).tap()
  for (const name of ['浙江省', '杭州市', '西湖区']) await page.getByRole('menuitemradio', { name }).tap()
  await page.getByLabel('详细地址').fill('文三路100号')
  sandbox.lose('POST /exchange/order/save')
  // "提交" may stand where "西湖区" did
  await new Person(page).taps('提交')
  await said(page, '提货申请一旦提交无法修改')
  await tap(page, '确认')
  await said(page, '提货成功')
  expect(sandbox.received('POST /exchange/order/save')).toHaveLength(1)

  await tap(page, '继续提货')
  await expect(page.getByLabel('提货卡号')).toHaveValue('')
  await tap(page, '已提货，点击查询货物进展')
  await page.getByRole('searchbox').fill('13800013826')
  await tap(page, '搜索')
  await page.getByText('待发货').tap()
  // many know a phone number: where somebody lives is told for the code alone
  await said(page, '李** 138******26')
  await said(page, '浙江省杭州市西湖区******')
  await tap(page, '返回')
  await page.getByRole('searchbox').fill('th6k8q')
  await tap(page, '搜索')
  await page.getByText('待发货').tap()
  await said(page, '浙江省杭州市西湖区文三路100号')
})

test('a company follows all its gifts, down to a parcel\'s steps', async ({ open, page, sandbox }) => {
  await open('/tiHuoKa')
  await tap(page, '已提货，点击查询货物进展')
  await page.getByRole('searchbox').fill('13700002222')
  sandbox.refuse('GET /exchange/order/search', 'E001', '查询太频繁')
  await tap(page, '搜索')
  await said(page, '查询太频繁')
  await tap(page, '重试')
  await expect.poll(() => sandbox.received('GET /exchange/order/search').map(({ query }) => query.pageNo)).toEqual(['1', '1', '2'])
  await page.getByText('已发货').first().tap()
  await expect(page.getByText('快件已到达浦东新区，快递员正在派送')).toBeVisible()
  // down to the first of those that were asked for on one day
  await tap(page, '返回')
  await expect(async () => {
    await page.getByRole('article').last().scrollIntoViewIfNeeded()
    await expect(page.getByText('洛川红富士苹果')).toBeVisible({ timeout: 500 })
  }).toPass()
})
