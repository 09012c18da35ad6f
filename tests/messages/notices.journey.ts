import { expect, test } from '../journey'
import { Person } from '../person'

test('the message tab tells what is new; a notice leads to the thing itself and counts as read', async ({ open, sandbox }) => {
  const lin = new Person(await open('/infomation', { as: 10000002 }))
  await lin.sees('夏至礼盒6月20日截止预订', /提交了掌柜入驻申请，请在2025-06-21前完成审核/, '30/30')
  const { notifications } = sandbox.stores.messages.unread(10000002)
  const card = lin.card('我的消息')
  await card.sees(String(notifications))

  await lin.taps('我的消息', '订单通知')
  // nobody waits for the mark
  const marked = sandbox.hold('POST /api/notification/removeUnread')
  await lin.card('订单已发货').taps('订单已发货')
  await expect(lin.page).toHaveURL(/orderDetailView\?orderNo=/)
  marked()
  expect(JSON.parse(sandbox.received('POST /api/notification/removeUnread')[0]!.body)).toMatchObject({ dataSources: 'ums' })
  await lin.page.goBack()
  await expect(lin.page.getByRole('tab', { name: '订单通知' })).toHaveAttribute('aria-selected', 'true')

  // one that can't be marked as read opens all the same
  sandbox.break('POST /api/notification/removeUnread')
  await lin.taps('其他通知', '桃子怎么放得久')
  await expect(lin.page).toHaveURL(/iframe\?src=.*peach/)
  await expect(lin.page.getByRole('heading', { name: '桃子怎么放得久', level: 1 })).toBeVisible()
  await expect(lin.page.frameLocator('iframe').getByText('两三天会变软')).toBeVisible()
  await lin.page.goBack()

  await lin.taps('清除未读', '确认')
  await lin.sees('清除成功')
  await lin.taps('全部')
  await expect(lin.page.getByLabel('未读').filter({ visible: true })).toHaveCount(0)
  await lin.taps('返回')
  await expect(card.page.getByText(String(notifications), { exact: true })).toHaveCount(0)
})

test('messages that are open behind a refund know of it', async ({ open, phone, sandbox }) => {
  const lin = new Person(await open('/infomation', { as: 10000002 }))
  await lin.card('我的消息').sees('退款申请待处理')
  const order = sandbox.stores.orders.all().find(({ chain, stage }) => chain[0] === 10000002 && stage === 'paid')!
  await phone.push({ title: '订单有变化', urlType: 1, linkUrl: `/orderDetailView?orderNo=${order.orderNo}&peopleId=10000002` })
  await lin.taps('订单有变化', '申请退款', '不想要了', '确认')
  await lin.sees('已退款')
  await lin.page.goBack()
  await lin.card('我的消息').sees('退款成功')
})

test('an announcement is found by a word, read as its page, and deleted by staff alone', async ({ open, browser, sandbox }) => {
  const lin = new Person(await open('/announcement', { as: 10000002 }))
  await lin.types('请输入搜索关键词', '发货')
  await lin.taps('搜索')
  await expect(lin.page.getByRole('article')).toHaveCount(2)
  await expect(lin.page.locator('mark').first()).toHaveText('发货')
  await expect(lin.page.getByText('发布公告')).toHaveCount(0)
  await lin.page.getByRole('article').last().tap()
  await expect(lin.page.frameLocator('iframe').getByText('照常发货')).toBeVisible()
  await lin.taps('返回')
  await expect(lin.page.getByRole('article')).toHaveCount(2)

  const staff = new Person(await open('/announcement', { as: 10000001, on: await browser.newPage({ hasTouch: true, isMobile: true, viewport: { width: 375, height: 812 } }) }))
  await staff.sees('发布公告', '平台规则更新')
  const row = staff.page.getByRole('article').filter({ hasText: '平台规则更新' })
  await row.dispatchEvent('touchstart', { touches: [{ identifier: 1, clientX: 300, clientY: 300 }] })
  await row.dispatchEvent('touchmove', { touches: [{ identifier: 1, clientX: 260, clientY: 300 }] })
  await row.dispatchEvent('touchmove', { touches: [{ identifier: 1, clientX: 120, clientY: 300 }] })
  await row.dispatchEvent('touchend', { changedTouches: [{ identifier: 1, clientX: 120, clientY: 300 }] })
  await staff.taps('删除', '确认')
  await staff.sees('删除成功')
  await expect(row).toHaveCount(0)
  expect(JSON.parse(sandbox.received('POST /api/announcement/delete')[0]!.body)).toEqual({ id: 305, anncTitle: '平台规则更新' })
  await lin.page.evaluate(() => void (location.hash = '/anncView?id=305'))
  await lin.sees('公告已删除')
})
