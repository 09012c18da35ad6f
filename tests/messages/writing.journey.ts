import { expect, test } from '../journey'
import { Person } from '../person'

const photo = (name: string) => ({ name, mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgo=', 'base64') })

async function adds(me: Person, button: string | RegExp, ...names: string[]) {
  const chooser = me.page.waitForEvent('filechooser')
  await me.taps(button)
  await (await chooser).setFiles(names.map(photo))
}

test('an answer in a feedback thread outlives a poor network', async ({ open, sandbox }) => {
  const lin = new Person(await open('/informationCenter', { as: 10000002 }))
  await lin.taps('其他通知', '快递反馈有新回复')
  await lin.sees('处理中', '客服小郑')
  await lin.taps('回复', '确认')
  await lin.sees('请输入回复内容')
  await lin.types('请输入回复内容', '顾客今天收到了')
  await adds(lin, /^添加照片/, 'a.png', 'b.png', 'c.png')
  await lin.sees('查看第3张')

  await lin.page.context().setOffline(true)
  await lin.taps('确认', '确认')
  await lin.sees('网络不稳定，请稍候再试')
  await lin.page.context().setOffline(false)
  await expect(lin.page.getByPlaceholder('请输入回复内容')).toHaveValue('顾客今天收到了')
  // taken, but the reply gets lost on its way
  sandbox.lose('POST /api/trackingFeedback/commitProcess')
  await lin.taps('确认', '确认')
  await lin.sees('回复成功')
  await lin.card('林记鲜果').sees('顾客今天收到了', '查看回复照片第3张')
  const sent = sandbox.received('POST /api/trackingFeedback/commitProcess').map(({ body }) => JSON.parse(body) as object)
  expect(sent).toEqual([{
    feedbackId: expect.stringMatching(/^\d+$/), processContent: '顾客今天收到了',
    feedbackProcessImgs: Array(3).fill(expect.stringContaining('/trackingFeedbackProcessImage/')),
  }])
})

test('a suggestion needs a theme and words', async ({ open, sandbox }) => {
  const lin = new Person(await open('/complaints', { as: 10000002 }))
  await lin.taps('提交')
  await lin.sees('请选择主题')
  await lin.taps('主题', '建议', '提交')
  await lin.sees('请填写内容')
  await lin.types('内容', '希望可以按城市筛选')
  sandbox.lose('POST /api/advice/save')
  await lin.taps('提交', '确认')
  await lin.sees('没有收到答复，还不知道有没有提交成功')
  // whoever loads the page anew meanwhile is warned, too
  await lin.page.reload()
  await expect(lin.page.getByLabel('内容')).toHaveValue('希望可以按城市筛选')
  await lin.taps('提交')
  await lin.sees('刚才没有收到答复，可能已经提交成功。仍要再提交一次吗？')
  await lin.taps('确认')
  await lin.sees('提交成功，感谢您的反馈！')
  await expect(lin.page).toHaveURL(/homePage/)
  await lin.page.goBack()
  await expect(lin.page.getByLabel('内容')).toHaveValue('')
  expect(JSON.parse(sandbox.received('POST /api/advice/save')[0]!.body)).toEqual({ adviceType: 2, adviceContent: '希望可以按城市筛选' })
})

test('staff publish an announcement with pictures between its words, and find it so again', async ({ open, browser, sandbox }) => {
  const staff = new Person(await open('/announcement', { as: 10000001 }))
  await staff.taps('发布公告')
  await staff.types('公告标题', '  ')
  await staff.taps('发布')
  await staff.sees('请填写公告标题')
  await staff.types('公告标题', ' 新仓启用 ')
  await staff.types('公告内容', '周一起从"新仓"发货')
  await adds(staff, '添加图片', 'a.png')
  await staff.types('第1张图片的文字', '地址 < 5公里')
  await adds(staff, '添加图片', 'b.png')
  await staff.sees('第2张图片')
  // published, but the reply gets lost on its way: nobody reads it twice
  sandbox.lose('POST manage/api/announcement/save')
  await staff.taps('发布', '确认')
  await staff.sees('保存成功')
  await expect(staff.page).toHaveURL(/announcement$/)

  const [{ id } = { id: 0 }] = sandbox.stores.announcements.list.filter((one) => one.anncTitle === '新仓启用')
  const other = await browser.newPage({ hasTouch: true, isMobile: true, viewport: { width: 375, height: 812 } })
  const editor = new Person(await open(`/anncAdd?id=${id}`, { as: 10000001, on: other }))
  await expect(other.getByLabel('公告内容')).toHaveValue('周一起从"新仓"发货')
  await expect(other.getByLabel('第1张图片的文字')).toHaveValue('地址 < 5公里')
  await editor.taps('第2张图片', '删除', '保存', '确认')
  await editor.sees('保存成功')
  const [first, second] = sandbox.received('POST manage/api/announcement/save').map(({ body }) => JSON.parse(body) as { anncContent: string; receiver: string })
  expect(first!.anncContent.match(/<img/g)).toHaveLength(2)
  expect(second).toMatchObject({ id, receiver: '0', anncContent: first!.anncContent.replace(/<br><img[^>]*><br><p><\/p>$/, '') })

  const member = await browser.newPage({ hasTouch: true, isMobile: true, viewport: { width: 375, height: 812 } })
  await open('/anncAdd', { as: 10000002, on: member })
  await expect(member).toHaveURL(/homePage/)
})
