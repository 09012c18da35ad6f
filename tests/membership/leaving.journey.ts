import { expect, test } from '../journey'
import { Person } from '../person'

const json = (sent: { body: string }[]) => sent.map(({ body }) => JSON.parse(body) as unknown)

test('a shopkeeper leaves with the fees going to another card, and thinks better of it', async ({ open, sandbox }) => {
  const { cards } = sandbox.stores
  cards.receive(cards.of(10000004)[0]!, true)
  sandbox.break('GET /api/user/type')
  const me = new Person(await open('/team', { as: 10000004 }))
  await me.taps('我的供货商', '申请退出', '确认')

  // how the fees go back isn't known yet; the tap asks again
  await me.sees('没有时间经营')
  await expect(me.page.getByText('收款账户')).toHaveCount(0)
  await me.taps('提交')
  await me.sees('请选择退出原因', '中国工商银行(1701)')
  await me.taps('没有时间经营')
  await me.types('联系方式', '138 0013 8000')
  await me.taps('中国工商银行(1701)')
  await me.page.getByRole('radio', { name: '中国建设银行' }).tap()
  await me.sees('中国建设银行(2115)')

  sandbox.lose('POST /api/user/refundApply')
  await me.taps('提交')
  await me.sees('您确定要离开Velmo江湖吗？')
  await me.taps('确认')
  await me.sees(/^江湖路远，一路保重/, '撤销退出')
  expect(json(sandbox.received('POST /api/user/refundApply'))).toEqual([{
    id: '', refundReason: '2', refundReasonDesc: '没有时间经营', refundType: '2', telephone: '13800138000',
    accountName: '周建平', accountNo: '6217005540000022115', accountBank: '中国建设银行', accountBankNo: '',
  }])
  await me.taps('确认', '撤销退出', '确认')
  await me.sees('申请退出')
  expect(sandbox.received('POST /api/user/revokeRefundApply')).toHaveLength(1)

  // the next application begins anew
  await me.taps('申请退出', '确认')
  await expect(me.page.getByLabel('联系方式')).toHaveValue('')
  await me.sees('中国工商银行(1701)')
})

test('an application that lacks an account is completed', async ({ open, page, sandbox }) => {
  sandbox.stores.cards.add(10000003, '6214834510001234')
  // nobody needs a usual account to pick one
  sandbox.break('GET /api/bank/defaultAcc', 99)
  const me = new Person(await open('/applyReback?id=7', { as: 10000003 }))
  await me.taps('身边的人不需要')
  await expect(page.getByRole('radio', { name: '没有时间经营' })).toBeChecked()
  await me.taps('提交')
  await me.sees('请选择收款账户')
  await me.taps('收款账户')
  await page.getByRole('radio', { name: '招商银行' }).tap()
  await me.sees('招商银行(1234)')
  await me.taps('提交', '确认')
  await me.sees('申请成功', '首页')
  expect(json(sandbox.received('POST /api/user/refundApply'))).toMatchObject([{ id: '7', refundReasonDesc: '没有时间经营', accountNo: '6214834510001234' }])
})

test('each transfer goes to the card that was picked for it, as it was last changed', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/transferDetail?transferId=9001&id=5', { as: 10000004 }))
  await me.sees('待提交收款账户')
  await me.taps('提交')
  await me.sees('请选择收款账户')
  await me.taps('收款账户')
  await page.getByRole('radio', { name: '中国工商银行' }).tap()
  await me.taps('中国工商银行(1701)', '编辑中国工商银行(1701)')
  await me.types('卡号', '6214 8375 1000 8836')
  await page.getByLabel('卡号').blur()
  await me.taps('提交', '确认')
  await me.sees('编辑成功')
  await expect(page.getByRole('radio', { name: '招商银行' })).toBeChecked()
  expect(page.url()).not.toContain('8836')
  await page.getByRole('button', { name: '返回' }).tap()
  await me.sees('招商银行(8836)')

  await page.goto(page.url().replace('9001', '9002'))
  await me.sees('请选择收款账户')
  await page.goto(page.url().replace('9002', '9001'))
  await me.taps('提交', '确认')
  await me.sees('提交成功', '处理中', '6214**********8836')
  await expect(page.getByRole('button', { name: '提交' })).toHaveCount(0)
  expect(json(sandbox.received('POST /api/bank/commitBankInfo'))).toEqual([
    { id: '9001', transferAccountNo: '6214837510008836', transferAccountName: '周建平', transferAccountBank: '招商银行' },
  ])
})

test('two shopkeepers who sell earn a deposit back', async ({ open, sandbox }) => {
  const { people } = sandbox.stores
  for (const id of [10000003, 10000005]) Object.assign(people.get(id), { referrerId: 10000007, applyTime: people.get(10000007).applyTime })
  const me = new Person(await open('/myEarnestMoney', { as: 10000007 }))
  await me.sees('已缴纳', '推荐两位掌柜且销售首单（2/2）')
  await me.taps('申请退还保证金', '我再想想', '申请退还保证金', '确认申请')
  await me.sees('申请成功', '退还中', '恭喜您已完成考核，保证金退还中，请注意查收到账通知~')
  expect(sandbox.received('POST /api/peopleDeposit/refund')).toHaveLength(1)
})

test('a stray step back keeps what an exit says, and asks nothing where nothing was picked', async ({ open, phone, page }) => {
  const me = new Person(await open('/team', { as: 10000004 }))
  await me.taps('我的供货商', '申请退出', '确认')
  await me.sees('没有时间经营')
  await phone.pressBack()
  await me.sees('申请退出')
  await me.taps('申请退出', '确认', '没有时间经营')
  await phone.pressBack()
  await me.sees('确认离开吗？')
  await me.taps('继续填写')
  await phone.push({ title: '排行榜更新', urlType: 1, linkUrl: '/rank' })
  await me.taps('排行榜更新')
  await expect(page).toHaveURL(/rank/)
  await phone.pressBack()
  await expect(page.getByRole('radio', { name: '没有时间经营' })).toBeChecked()
})
