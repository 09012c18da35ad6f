import { expect, test } from '../journey'
import { Person } from '../person'

test('the message tab tells what is new; a notice leads to the thing itself and counts as read', async ({ open, sandbox }) => {
  const lin = new Person(await open('/infomation', { as: 10000002 }))
  await lin.sees('夏至礼盒6月20日截止预订', /提交了掌柜入驻申请，请在2025-06-21前完成审核/, '30/30')
  const { notifications } = sandbox.stores.messages.unread(10000002)
  const card = lin.card('我的消息')
  await card.sees(String(notifications))

  await lin.taps('我的消息', '订单通知')
  await lin.card('订单已发货').taps('订单已发货')
  await expect(lin.page).toHaveURL(/orderDetailView\?orderNo=/)
  expect(JSON.parse(sandbox.received('POST /api/notification/removeUnread')[0]!.body)).toMatchObject({ dataSources: 'ums' })
  await lin.page.goBack()
  await expect(lin.page.getByRole('tab', { name: '订单通知' })).toHaveAttribute('aria-selected', 'true')

  // one that can't be marked as read opens all the same
  sandbox.break('POST /api/notification/removeUnread')
  await lin.taps('其他通知', '桃子怎么放得久')
  await expect(lin.page).toHaveURL(/iframe\?src=.*peach/)
  await lin.page.goBack()

  await lin.taps('清除未读', '确认')
  await lin.sees('清除成功')
  await lin.taps('全部')
  await expect(lin.page.getByLabel('未读').filter({ visible: true })).toHaveCount(0)
  await lin.taps('返回')
  await expect(card.page.getByText(String(notifications), { exact: true })).toHaveCount(0)
})
