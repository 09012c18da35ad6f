import { expect, test } from '../journey'
import { said, tap } from './customers'

test('one customer is recognised from a chat, for the spec chosen on the goods page', async ({ open, sandbox }) => {
  const page = await open('/goodsDetail?id=2011&goodsType=2&specParentId=2001', { as: 10000003 })
  await page.getByRole('radio', { name: '10斤装' }).tap()
  await said(page, '选择规格（库存：166）')
  await tap(page, '导入订单')
  await expect(page.getByRole('radio', { name: '10斤装' })).toBeChecked()

  await page.getByRole('tab', { name: '智能识别' }).tap()
  await page.getByLabel('粘贴地址').fill('陈桂芳 138 0000 1234\n宁波余杭区良渚街道玉鸟路8号')
  await tap(page, '识别')
  await expect(page.getByLabel('收件人')).toHaveValue('陈桂芳')
  // a phone that is short of memory loads the page anew, while the next address is copied from the messenger
  await page.reload()
  await expect(page.getByLabel('收件人')).toHaveValue('陈桂芳')
  await expect(page.getByRole('radio', { name: '10斤装' })).toBeChecked()
  await page.getByLabel('收件人').fill('陈小芳')
  await tap(page, '导入')
  await tap(page, '使用建议地址')
  await tap(page, '导入')
  await said(page, '成功导入1条')
  expect(JSON.parse(sandbox.received('POST /api/order/save')[1]!.body)).toMatchObject({
    orders: [{ address: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '陈小芳', receiverPhone: '13800001234', goodsPieces: 1 }],
    goodsId: '2012', app: 'H5',
  })
  // customers' names and phones don't stay behind
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('13800001234')
  // nor is anything left to be asked about
  await tap(page, '继续导入')
  await tap(page, '返回')
  await expect(page).toHaveURL(/goodsDetail/)
})

test('a goods is shared with customers and its import page with members', async ({ open, phone, page }) => {
  await open('/import?id=3001&goodsType=1&goodsTypeNew=1', { as: 10000002 })
  await tap(page, '分享')
  await page.getByText('微信好友').tap()
  await expect.poll(() => phone.shared()).toMatchObject([{
    title: '林记鲜果分享给你每周鲜果 脆甜苹果香梨 4周装 199元',
    miniProgram: { path: '/pages/goodsInfo/goodsInfo?target=1&shareAgentId=10000002&id=3001' },
  }])
  await page.getByText('导单链接').tap()
  await expect.poll(() => phone.copied()).toHaveLength(1)

  const [link] = await phone.copied()
  const { pathname, search } = new URL(String(link))
  await page.goto(page.url().replace(/#.*/, `#${pathname}${search}`))
  await said(page, '第2次发货：2025-06-30 周一')
})

test('whoever waits for a goods asks once to be told', async ({ open, sandbox }) => {
  const page = await open('/import?id=1003&goodsType=1', { as: 10000003 })
  await tap(page, '补货提醒我')
  await said(page, '已设置补货提醒')
  expect(JSON.parse(sandbox.received('POST /api/goods/noticeAgent')[0]!.body)).toEqual({ goodsType: 1, noticeType: 2, goodsId: 1003 })
})
