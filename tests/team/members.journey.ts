import { expect, test } from '../journey'
import { Person } from '../person'

test('a distributor hides a shopkeeper, narrows the list down and takes an intern off the platform', async ({ open, sandbox }) => {
  const me = new Person(await open('/home/ucenter', { as: 10000002 }))
  await me.taps('关闭', '我的团队')
  const row = me.page.getByRole('article').first()
  const id = (await row.getByText(/^ID:/).innerText()).slice(3)
  await row.getByText('设置不可见').click()
  await me.taps('确认')
  await me.sees('设置成功')
  await expect(row.getByText('设置可见', { exact: true })).toBeVisible()
  expect(sandbox.received('POST /api/user/disableLower').map(({ body }) => JSON.parse(body))).toEqual([{ peopleId: id }])

  await me.taps('实习掌柜', '胡春梅')
  await me.taps('退出平台', '确认')
  await me.sees('退出申请已提交')
  // a lost answer is looked up, not asked for twice
  sandbox.lose('POST /api/user/quitPlatform/revoke')
  await me.taps('胡春梅', '撤销退出', '确认')
  await me.sees('撤销退出成功', '实习掌柜')
  for (const call of ['quitPlatform', 'quitPlatform/revoke'])
    expect(sandbox.received(`POST /api/user/${call}`).map(({ body }) => JSON.parse(body))).toEqual([{ peopleId: '10000122' }])

  // a city that answers late has no place under another province
  const release = sandbox.hold('GET /region/cityList')
  await me.taps('筛选', '地址（省）', '安徽省', '浙江省', '地址（市）')
  release()
  await me.taps('杭州市', '搜索')
  await me.sees('胡春梅')
  expect(sandbox.received('GET /api/user/myYearCardLowerList').at(-1)!.query).toMatchObject({ province: '浙江省', city: '杭州市', area: '' })
})

test('whoever goes back before the answer finds the intern as they are now; the inactive stay on the list after "搜索"', async ({ open, sandbox }) => {
  const me = new Person(await open('/team', { as: 10000002 }))
  await me.taps('实习掌柜', '胡春梅')
  const release = sandbox.hold('POST /api/user/quitPlatform')
  await me.taps('退出平台', '确认')
  await expect.poll(() => sandbox.received('POST /api/user/quitPlatform').length).toBe(1)
  await me.page.goBack()
  await me.sees('实习掌柜')
  const reloaded = me.page.waitForResponse(/myYearCardLowerList/)
  release()
  await reloaded
  await me.taps('胡春梅')
  await me.sees('撤销退出')
  await me.page.goBack()

  await me.taps('筛选')
  await me.page.getByRole('button', { name: '未活跃' }).click()
  await me.page.locator('.drawer').getByText('搜索', { exact: true }).click()
  await me.sees('胡春梅')
  expect(sandbox.received('GET /api/user/myYearCardLowerList').at(-1)!.query).toMatchObject({ filterActMin: '0', activeDaysFrom: '', activeDaysTo: '' })
})

test('a member without a referrer finds one and binds them for good', async ({ open, sandbox }) => {
  sandbox.stores.people.get(10000003).referrerId = null
  const me = new Person(await open('/team', { as: 10000003 }))
  await me.taps('推荐我的')
  const field = me.page.getByPlaceholder('请输入推荐人ID')
  await field.fill('99')
  await field.press('Enter')
  await me.sees('未查询到用户')
  await field.fill('10000004')
  await field.press('Enter')
  await me.taps('绑定', '确认')
  await me.sees('绑定成功', '周记水果')
  await expect(field).toBeHidden()
  expect(sandbox.stores.people.get(10000003).referrerId).toBe(10000004)
})
