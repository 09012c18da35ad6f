import { expect, test } from '../journey'
import { Person } from '../person'

test('two turns of the wheel: the answer to one is lost, the other wins money, which goes onto a card', async ({ open, sandbox }) => {
  sandbox.stores.activities.find(({ id }) => id === 53)!.free = 0
  sandbox.stores.winnings.grant(10000002, 53, 2)
  sandbox.stores.winnings.next('谢谢参与', '现金88元')
  const lin = new Person(await open('/activityCenter', { as: 10000002 }))
  await lin.card('夏至幸运大转盘').taps('查看活动')
  await lin.sees('恭喜您完成了任务', '剩余2次')
  await lin.taps('立即抽奖')

  sandbox.lose('POST /api/lotteryActivity/lottery')
  await lin.taps('抽奖')
  await lin.sees(/可能已经抽过奖/, '剩余1次')
  await lin.taps('抽奖')
  await lin.sees('恭喜你本次抽中', /价值88元的/)
  const draws = sandbox.received('POST /api/lotteryActivity/lottery')
  expect(draws.map(({ query, body }) => [query.activityId, body])).toEqual([['53', ''], ['53', '']])

  await lin.taps('领取奖励')
  await lin.card('现金88元').taps('立即领取')
  await lin.types('银行卡号', '6228 4804 0256 4890 018')
  await lin.types('开户银行全称', '中国农业银行杭州文三路支行')
  await lin.types('预留手机号', '138 1000 0002')
  await lin.taps('提交')
  await lin.sees('请输入验证码')
  await lin.taps('获取验证码')
  await lin.sees('验证码发送成功')
  await lin.types('验证码', '123456')
  sandbox.lose('POST /api/lotteryActivity/receiveCashPrize')
  await lin.taps('提交')
  await lin.sees('提交成功')
  await lin.card('现金88元').sees('待发放', '查看信息')
  const [claim, ...more] = sandbox.received('POST /api/lotteryActivity/receiveCashPrize')
  expect(more).toEqual([])
  expect(JSON.parse(claim!.body)).toMatchObject({ winningRecordId: expect.anything(), bankPhone: '13810000002', bankCardNo: '6228480402564890018', realName: '林晓芸' })

  await lin.taps('返回')
  await lin.taps('抽奖')
  await lin.sees('暂无抽奖次数')
})

test('who leaves while the wheel turns is told what it gave, and stays where they are', async ({ open, sandbox }) => {
  sandbox.stores.winnings.next('水蜜桃1箱')
  const lin = new Person(await open('/activityCenter', { as: 10000002 }))
  await lin.card('夏至幸运大转盘').taps('查看活动')
  const answer = sandbox.hold('POST /api/lotteryActivity/lottery')
  await lin.taps('抽奖', '返回')
  await lin.sees('当前活动')
  answer()
  await lin.sees(/恭喜你本次抽中水蜜桃1箱/, '当前活动')
})

test('a prize is sent to an earlier customer; the address can be changed, and order import gets nothing of it', async ({ open, page, sandbox }) => {
  const lin = new Person(await open('/winningRecord?activityId=57', { as: 10000002 }))
  await lin.card('粽子礼盒').taps('立即领取')
  await lin.taps('历史地址')
  await page.getByRole('checkbox').nth(1).tap()
  await lin.taps('导入')
  await lin.sees('已输入1条')
  await lin.taps('提交')
  await lin.sees('领取成功！')
  await lin.card('粽子礼盒').sees('待发货')
  const { orders: [order, ...others], winningRecordId } = JSON.parse(sandbox.received('POST /api/lotteryActivity/receive')[0]!.body)
  expect(others).toEqual([])
  expect(order.goodsPieces).toBe(1)

  await lin.card('粽子礼盒').taps('修改地址')
  await expect(page.getByLabel('收件信息')).toHaveValue(new RegExp(order.receiverName))
  await lin.types('收件信息', '浙江省杭州市西湖区文三路1号，林晓芸，138 1000 0002')
  await lin.taps('提交')
  await lin.sees('请补全收货地址！')
  await lin.types('错误地址', '浙江省杭州市西湖区文三路1号，林晓芸，138 1000 0002，1')
  await lin.taps('插入', '提交')
  await lin.sees('修改成功！')
  expect(JSON.parse(sandbox.received('POST /api/lotteryActivity/updateReceiving')[0]!.body)).toEqual({
    winningRecordId, orders: [{ address: '浙江省杭州市西湖区文三路1号', receiverName: '林晓芸', receiverPhone: '13810000002', goodsPieces: 1 }],
  })

  await open('/import?id=1001&goodsType=1', { as: 10000002 })
  await expect(page.getByLabel('收件信息')).toHaveValue('')
})

test('who has no address of their own gives one on the way, and the prize goes there', async ({ open, sandbox }) => {
  const { add } = sandbox.stores.winnings
  const { id } = add(10000003, 57, { prizeName: '荣誉奖杯', prizeType: 5, prizePrice: 0, prizeImageUrl: '' })
  const zhang = new Person(await open(`/deliveryAddress?winningRecordId=${id}&prizeType=5`, { as: 10000003 }))
  await zhang.types('真实姓名', '张秀兰')
  await zhang.taps('我的地址')
  await zhang.types('收件人', '张三')
  await zhang.types('手机号', '138 0013 8000')
  await zhang.types('详细地址', '文三路1号')
  await zhang.taps(/^省\/市\/区/, '浙江省', '杭州市', '西湖区', '提交', '确认')
  await zhang.sees('已输入1条')
  await zhang.taps('提交')
  await zhang.sees('领取成功！')
  expect(JSON.parse(sandbox.received('POST /api/lotteryActivity/receive')[0]!.body)).toEqual({
    winningRecordId: String(id), realName: '张秀兰', orders: [{ address: '浙江省杭州市西湖区文三路1号', receiverName: '张三', receiverPhone: '13800138000', goodsPieces: 1 }],
  })
})

test('what a friend has won leads to the friend, and the friend to whose link it was', async ({ open, browser }) => {
  const lin = new Person(await open('/activityCenter', { as: 10000002 }))
  await lin.taps('好友奖品')
  await lin.card('张秀兰').taps('联系好友')
  await lin.sees('请及时联系你的好友～', '手机号：13810000003')
  await lin.taps('返回')
  await lin.sees('张秀兰')

  const zhang = new Person(await open('/winningRecord?activityId=57', { as: 10000003, on: await browser.newPage({ hasTouch: true, isMobile: true, viewport: { width: 375, height: 812 } }) }))
  await zhang.taps('立即领取')
  await zhang.sees('帮您领取奖励~', '林记鲜果', '手机号：13810000002')
})

test('the wheel of the month: a prize outside the wheel still shows, a blank leaves it held, and its winner speaks', async ({ open, sandbox }) => {
  sandbox.stores.monthlyDraw.next(7, 0, 1)
  const xiulan = new Person(await open('/luckyWheels?id=601&fromId=10000002', { as: 10000003 }))
  await xiulan.taps('抽奖')
  await xiulan.sees('恭喜您，获得神秘礼物')
  await xiulan.taps('关闭', '抽奖')
  await xiulan.sees('未中奖，继续加油哦！')
  await xiulan.taps('关闭')
  await xiulan.sees('恭喜您获得神秘礼物', '点击设置收货地址')
  expect(JSON.parse(sandbox.received('POST /api/activity/lottery')[0]!.body)).toEqual({ activityId: '601', category: 1.1, fromId: '10000002' })

  await xiulan.taps('抽奖', '发表获奖感言')
  await xiulan.types('获奖感言', '桃子很甜，谢谢！')
  await xiulan.taps('提交', '确认')
  await xiulan.sees('设置收货地址')
  expect(sandbox.stores.monthlyDraw.all().at(-1)).toMatchObject({ prizeRank: 1, speech: '桃子很甜，谢谢！' })
})

test('the calendar opens with today’s plan and shows the day tapped last, whichever answer comes first', async ({ open, page, sandbox }) => {
  await open('/calendarAct', { as: 10000002 })
  await expect(page.getByText('6月18日主推时间')).toBeVisible()
  const day = (name: string) => page.getByRole('button', { name: new RegExp(`^${name}(?!\\d)`) })
  const answer = sandbox.hold('GET /api/activityDaily')
  const planned = await page.getByRole('button', { pressed: false }).filter({ has: page.locator('small') }).first().innerText()
  await day(planned.split('\n')[0]!).tap()
  await page.getByRole('button', { name: '今日' }).tap()
  answer()
  await expect(page.getByText('6月18日主推时间')).toBeVisible()

  await page.getByRole('button', { name: '下一月' }).tap()
  await expect(page.getByText('2025年7月')).toBeVisible()
  await expect(page.getByText('主推时间')).toBeHidden()
  expect(sandbox.received('GET /api/activityDaily/calendar').at(-1)!.query).toMatchObject({ beginDay: '2025-7-1', endDay: '2025-7-31' })
})
