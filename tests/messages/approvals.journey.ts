import { expect, test } from '../journey'
import { Person } from '../person'

test('a distributor refuses somebody on trial; what has changed meanwhile is looked at again first', async ({ open, sandbox }) => {
  const { of, before } = sandbox.stores.applications
  const trial = of(10000006)!
  Object.assign(trial.trial, { friendPromoteImageUrl: ['https://pictures.velmora.example/friendPromote/a.png'], auditStatus: 1 })
  const lin = new Person(await open('/infomation', { as: 10000002 }))
  const waiting = before(10000002).length
  await lin.card('我的通知').sees(String(waiting))
  await lin.taps('我的通知')

  await lin.card('何晓燕').taps('拒绝')
  await lin.taps('提交')
  await lin.sees('请填写拒绝理由')
  await lin.types('拒绝理由', '截图不清晰')
  await lin.taps('提交')
  await lin.sees('一旦拒绝，该试用客户只能通过338或残疾人入驻，确认拒绝吗？')
  // whoever thinks again hasn't written in vain
  await lin.taps('取消', '取消')
  await lin.card('何晓燕').taps('拒绝')
  await expect(lin.page.getByLabel('拒绝理由')).toHaveValue('截图不清晰')
  await lin.taps('提交')
  const { updateDate } = trial
  await lin.taps('确认')
  await lin.sees('已拒绝该申请')
  await expect(lin.page.getByRole('article').filter({ hasText: '何晓燕' })).toHaveCount(0)
  expect(JSON.parse(sandbox.received('POST /api/peopleApply/refuse')[0]!.body)).toEqual({ id: trial.id, refuseReason: '截图不清晰', refuseType: 1, updateDate })

  of(10000011)!.updateDate = '2025-06-18 09:50:00'
  await lin.card('许婷').taps('同意')
  await lin.taps('确认')
  await lin.sees('您审核的数据有更新，请查看最新版本后重新审核')
  await lin.taps('查看')
  await expect(lin.page.getByRole('article')).toHaveCount(1)
  sandbox.lose('POST /api/peopleApply/agree')
  await lin.card('许婷').taps('同意')
  await lin.taps('确认')
  await lin.sees('已同意')
  await lin.taps('返回')
  await lin.card('我的通知').sees(String(waiting - 2))
})

test('staff say whether an applicant is disabled; a search is still there after a look at details', async ({ open, sandbox }) => {
  const { of, file } = sandbox.stores.applications
  file(of(10000015)!)
  const staff = new Person(await open('/message', { as: 10000001 }))
  await staff.card('唐慧').taps('同意')
  await staff.sees('是否为残疾人')
  await staff.taps('否', '确认')
  await staff.sees('确认同意吗？')
  await staff.taps('确认')
  await staff.sees('已同意该申请')
  expect(JSON.parse(sandbox.received('POST /api/peopleApply/agree')[0]!.body)).toMatchObject({ id: 'E10000015', disabledFlag: 0 })

  await staff.types('请输入搜索关键词', '江南果事')
  await staff.taps('搜索')
  await expect(staff.page.getByRole('article')).toHaveCount(1)
  await staff.taps(/江南果事向您申请/)
  await expect(staff.page).toHaveURL(/upgradeDetail\?peopleApplyId=PB10000106/)
  await staff.taps('返回')
  await expect(staff.page.getByPlaceholder('请输入搜索关键词')).toHaveValue('江南果事')
  await expect(staff.page.getByRole('article')).toHaveCount(1)
})

test('a shopkeeper goes on to the platform with vouchers, which are there when they are looked at again', async ({ open }) => {
  const lin = new Person(await open('/message', { as: 10000002 }))
  await lin.card('施雨').taps('审核')
  await lin.taps('提交')
  await lin.sees('请上传审核凭证')
  const chooser = lin.page.waitForEvent('filechooser')
  await lin.taps(/^添加照片/)
  await (await chooser).setFiles({ name: 'card.png', mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgo=', 'base64') })
  await lin.sees('查看第1张')
  await lin.taps('提交')
  await lin.sees('提交成功')
  await lin.card('施雨').sees('平台审核中', '查看审核凭证第1张')
  await lin.card('施雨').taps('重新审核')
  await lin.sees('查看第1张')
})
