import { expect, test } from '../journey'
import { Person } from '../person'

test('a distributor wakes up a customer who has gone quiet', async ({ open, phone, sandbox }) => {
  const page = await open('/workbench', { as: 10000304 })
  const me = new Person(page)
  expect(await me.reads('#个沉睡的顾客')).toBeGreaterThan(5)
  await me.taps('去激活')
  await me.sees('顾客列表')
  await expect(page.getByRole('article').nth(3)).toContainText('沉睡顾客')

  // rows that were read again take marks, too
  const area = page.locator('.area').last()
  const at = (clientY: number) => ({ touches: [{ identifier: 1, clientX: 150, clientY }] })
  await area.dispatchEvent('touchstart', at(300))
  for (const y of [330, 450, 600]) await area.dispatchEvent('touchmove', at(y))
  await area.dispatchEvent('touchend', { touches: [] })
  await expect.poll(() => sandbox.received('GET /api/consumerInfo/list')).toHaveLength(2)
  await expect(page.locator('.mark')).toHaveCount(0)
  await page.getByRole('article').first().getByRole('button', { name: '重点关注' }).tap()
  await me.sees('关注成功', '已关注')
  const { id = '' } = sandbox.received('GET /api/consumerInfo/focus')[0]!.query
  const record = sandbox.stores.contacts.get(10000304, id)
  expect(record.focus).toBe(true)

  // what the server refuses stays as it was, and isn't sent with the next change
  Object.assign(record, { labels: ['送礼多', '要早到'], province: '浙江省', city: '杭州市', area: '余杭区' })
  const { phone: number, address } = record
  await me.taps(record.nickname)
  await me.sees('顾客详情', '浙江省 杭州市 余杭区')
  sandbox.refuse('POST /api/consumerInfo/updateRemarks', 'E001', '备注暂时不能修改')
  await me.taps('删除送礼多')
  await me.sees('备注暂时不能修改', '删除送礼多')
  await me.taps('标签 (选填)')
  await me.types('请输入备注', '端午送过粽子')
  // what was begun is there again
  await me.taps('取消', '添加新备注', '确定')
  await me.sees('新增备注成功', '删除端午送过粽子')
  expect(record.labels).toEqual(['送礼多', '要早到', '端午送过粽子'])

  await me.taps('修改地址')
  await page.getByRole('tab', { name: '浙江省' }).tap()
  await me.taps('广东省', '东莞市')
  await me.sees('广东省 东莞市')
  expect(record).toMatchObject({ province: '广东省', city: '东莞市', area: '', address, phone: number })
  await me.taps('去提升复购')
  await me.sees('手机号已复制，快去联系用户吧')
  expect((await phone.copied()).at(-1)).toBe(number)

  await me.taps('返回')
  await me.sees('取消关注')
  expect(sandbox.received('GET /api/consumerInfo/list')).toHaveLength(2)
})

test('a shopkeeper sees only customers, whatever the link says; a figure that is missing is no 0', async ({ open, sandbox }) => {
  sandbox.break('GET /api/consumerInfo/potentialConsumer')
  const me = new Person(await open('/workbench?selctInd=1', { as: 10000405 }))
  await me.sees('累计已服务顾客', '--个沉睡的顾客')
  await expect(me.page.getByText('下属掌柜')).toBeHidden()
  expect(sandbox.received('GET /api/consumerInfo/myTeam')).toEqual([])
})
