import { expect, test } from '../journey'
import { box, chen, said, tap, wang } from './customers'

test('earlier receivers become lines beside what was typed, each once', async ({ open, sandbox }) => {
  const page = await open('/import?id=1001&goodsType=1', { as: 10000002 })
  await box(page).fill(chen)
  await tap(page, '历史地址')
  const rows = page.getByRole('checkbox')
  await rows.nth(0).tap()
  await rows.nth(1).tap()
  const name = (await rows.nth(1).innerText()).split('，')[0]!
  await tap(page, '导入')
  await expect(box(page)).toHaveValue(new RegExp(`^${chen}\\n.*，1\\n.*，${name}，1\\d{10}，1\\n$`))

  await tap(page, '历史地址')
  await rows.nth(2).tap()
  await page.getByRole('searchbox').fill(name)
  await tap(page, '搜索')
  await expect(rows.first()).toContainText(name)
  await rows.first().tap()
  await tap(page, '导入')
  await expect(page.getByText('待导入4条')).toBeVisible()
  expect(sandbox.received('GET /api/orderAddress/search').at(-1)?.query).toMatchObject({ keyword: name, pageNo: '1' })
})

test('the pieces of a prize are shared out exactly', async ({ open, phone, sandbox }) => {
  const page = await open('/reward?activityId=51&id=1008', { as: 10000002 })
  await said(page, '请在2025年06月22日18点前提交您的收货地址')
  await box(page).fill(`${chen}\n${wang}`)
  await phone.pressBack()
  await tap(page, '继续填写')
  await tap(page, '提交')
  await said(page, '收货地址件数不符，请重新设置')

  await box(page).fill(`${chen}\n${wang.replace(/1$/, '3')}`)
  sandbox.lose('POST /api/activity/addSalesCompetitionAddress')
  await tap(page, '提交')
  await tap(page, '确认')
  await said(page, '提交成功')
  await expect(page).toHaveURL(/homePage$/)

  await page.goto(page.url().replace(/#.*/, '#/reward?activityId=51&id=1008'))
  await expect(page.getByText('当前收货地址已提交')).toBeVisible()
  await expect(box(page)).toHaveValue(/陈桂芳，13800001234，2\n.*王建国，13900005678，3\n$/)
})

test('a delivery by the pallet is applied for, approved and ordered', async ({ open, sandbox }) => {
  const page = await open('/logisticsApply?id=1201&goodsType=1', { as: 10000003 })
  await box(page).fill(`${chen}\n${wang}`)
  await tap(page, '提交')
  await said(page, '物流申请只能填写一条订单信息')
  await box(page).fill(chen.replace(/2$/, '120'))
  sandbox.lose('POST /api/logisticsApply/save')
  await tap(page, '提交')
  await tap(page, '查看申请')
  await said(page, '申请中')
  expect(sandbox.received('POST /api/logisticsApply/save')).toHaveLength(1)

  sandbox.world.setNow('2025-06-18 11:00:00')
  await page.getByText('x 120').tap()
  await tap(page, '立即下单')
  await tap(page, '确认')
  await said(page, '下单成功')
  await tap(page, '确认')
  await expect(page).toHaveURL(/\/order$/)
  await page.goBack()
  await page.goBack()
  await said(page, '已下单')
})

test('an approved delivery that was never ordered can\'t be ordered any more', async ({ open }) => {
  const page = await open('/logisticsApplyList', { as: 10000002 })
  await page.getByText('x 100').tap()
  await said(page, '（已超过24小时，申请已失效）')
  await expect(page.getByRole('button', { name: '立即下单' })).toBeDisabled()
})
