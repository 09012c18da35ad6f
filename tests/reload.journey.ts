import { expect, test } from './journey'
import { Person } from './person'

// a phone that is short of memory loads the page anew, most often while the camera or the messenger is open
const picture = { name: 'card.png', mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgo=', 'base64') }
async function photographs(me: Person) {
  const chooser = me.page.waitForEvent('filechooser')
  await me.taps(/^添加照片/)
  await (await chooser).setFiles(picture)
  await me.sees('查看第1张')
}

test('a reason and a proof that were begun before the page was loaded anew are there for their applicant, and for nobody else', async ({ open, page, phone, sandbox }) => {
  Object.assign(sandbox.stores.applications.of(10000006)!.trial, { friendPromoteImageUrl: ['https://pictures.velmora.example/friendPromote/a.png'], auditStatus: 1 })
  const lin = new Person(await open('/message', { as: 10000002 }))
  await lin.card('许婷').taps('拒绝')
  await lin.types('拒绝理由', '截图不清晰')
  await phone.pressBack()
  await lin.card('施雨').taps('审核')
  await photographs(lin)

  await page.reload()
  const reason = page.getByLabel('拒绝理由').filter({ visible: true })
  await lin.card('何晓燕').taps('拒绝')
  await expect(reason).toHaveValue('')
  await lin.taps('取消')
  await lin.card('许婷').taps('拒绝')
  await expect(reason).toHaveValue('截图不清晰')
  await lin.taps('取消')
  await lin.card('施雨').taps('审核')
  await lin.sees('查看第1张')
})

test('whoever opens a form another time finds it empty, also where the app was ended with it half filled in', async ({ open, page, phone }) => {
  const lin = new Person(await open('/informationCenter', { as: 10000002 }))
  const answer = page.getByPlaceholder('请输入回复内容')
  const goTo = async () => lin.taps('其他通知', '快递反馈有新回复', '回复')
  await goTo()
  await lin.types('请输入回复内容', '顾客今天收到了')
  await photographs(lin)
  await page.reload()
  await lin.taps('回复')
  await expect(answer).toHaveValue('顾客今天收到了')
  await lin.sees('查看第1张')

  // the way back and forward: what was given up stays given up
  await phone.pressBack()
  await phone.pressBack()
  await lin.taps('离开')
  await lin.sees('其他通知')
  await page.goForward()
  await lin.taps('回复')
  await expect(answer).toHaveValue('')

  await lin.types('请输入回复内容', '顾客今天收到了')
  await page.goto('about:blank')
  await open('/informationCenter')
  await goTo()
  await expect(answer).toHaveValue('')
})

test('a request for an invoice keeps its orders and its words, but no account number lies on the phone', async ({ open, page, sandbox }) => {
  const lin = new Person(await open('/billingOrder', { as: 10000002 }))
  await page.getByRole('article').filter({ visible: true }).first().getByRole('checkbox').tap()
  await lin.taps('申请开票')
  await expect(page.getByLabel('公司名称')).toHaveValue('杭州林记果品有限公司')
  await lin.types('电子邮箱', 'lin@fruit.example')
  await lin.taps(/^更多内容/)
  await lin.types('备注', '六月第一批')
  await lin.types('开户账号', '190451010400')
  await page.reload()
  await expect(page.getByLabel('备注')).toHaveValue('六月第一批')
  await lin.types('开户账号', '190451010400')
  await lin.taps('确认')
  await expect(page.getByLabel('电子邮箱')).toHaveValue('lin@fruit.example')
  await page.reload()
  expect(await page.evaluate(() => JSON.stringify([{ ...localStorage }, history.state]))).not.toContain('190451010400')
  await lin.sees('请重新填写开户账号')
  await lin.taps(/^更多内容/)
  await lin.types('开户账号', '190451010400')
  await lin.taps('确认', '提交', '确认')
  await lin.sees('提交成功')
  expect(JSON.parse(sandbox.received('POST /api/bill/save')[0]!.body)).toMatchObject({
    companyName: '杭州林记果品有限公司', receiveEmail: 'lin@fruit.example', entRemarks: '六月第一批', bankAccount: '190451010400', orderList: [{}],
  })
})
