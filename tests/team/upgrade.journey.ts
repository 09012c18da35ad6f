import { expect, test } from '../journey'
import { Person } from '../person'

const ready = 10000104
const intern = 10000005
const distributor = 10000002

/** ticks what the bank says is right, of several the last one first; all but the first `wrong` questions */
async function answer(me: Person, questions: { questionContent: string; questionOption: { key: string; value: string }[]; rightAnswer: string }[], wrong = 0) {
  for (const { questionContent, questionOption, rightAnswer } of questions.slice(wrong)) {
    const group = me.page.getByRole('group', { name: questionContent })
    for (const key of [...rightAnswer].reverse())
      await group.getByText(questionOption.find((one) => one.key === key)!.value, { exact: true }).click()
  }
}

test('the exam is sat once, handed in once though the answer is lost, and no step back starts another', async ({ open, phone, sandbox }) => {
  // whoever passes applies by it, unless something is missing
  const member = sandbox.stores.people.get(ready)
  const { identity } = member
  member.identity = null
  const me = new Person(await open('/home/ucenter', { as: ready }))
  await me.taps('关闭', '我的考核', '参加考核', '确认')
  await me.sees('剩余时间', /^(20:00|19:5\d)$/)
  const [paper] = sandbox.stores.promotion.papers.slice(-1)
  await answer(me, paper!.questions)

  // one stray step doesn't throw the paper away, nor does a page that loads anew
  await phone.pressBack()
  await me.sees('答案还没有提交，确认离开考试吗？')
  await me.taps('取消')
  await me.page.reload()
  await me.sees('剩余时间')

  sandbox.lose('POST /api/assessment/commit')
  await me.taps('提交', '确认')
  await me.sees('成绩单', '100', '20/20', '通过')
  await me.taps('返回')
  await me.sees('恭喜您！考试分数100分！已通过考试，等待晋升审核通过', '未提交')
  await me.taps('重新提交')
  await me.sees('请先完成身份认证，再提交申请')
  member.identity = identity
  sandbox.lose('POST /api/peopleApply/saveAuto')
  await me.taps('重新提交')
  await me.sees('提交成功', '申请晋升：已提交')
  await phone.pressBack()
  await me.sees('我的考核')

  expect(sandbox.received('POST /api/assessment/startExam').map(({ query }) => query)).toEqual([{ version: '1' }])
  const [sent, ...more] = sandbox.received('POST /api/assessment/commit')
  expect(more).toEqual([])
  const answers = paper!.questions.map(({ rightAnswer }) => rightAnswer)
  expect(answers).toContain('AC')
  expect(JSON.parse(sent!.body)).toEqual({ examId: paper!.examId, examAnswersCommit: answers, version: 1 })
})

test('when the time is up the paper goes in by itself, over an open question; a new one takes the place of its result', async ({ open, phone, sandbox }) => {
  const page = await open('/myUpgradeProgress', { as: ready })
  await page.clock.install()
  const me = new Person(page)
  await me.taps('参加考核', '确认')
  await me.sees('剩余时间')
  await answer(me, sandbox.stores.promotion.papers.at(-1)!.questions, 3)
  await me.taps('提交')
  await me.sees('确认提交吗？')
  // the try that the clock makes is refused: the answers stay, and can be sent again
  sandbox.refuse('POST /api/assessment/commit', 'E009', '系统繁忙')
  await page.clock.fastForward('20:01')
  await me.sees('系统繁忙', '00:00')
  await expect(page.getByText('确认提交吗？')).toBeHidden()
  await me.taps('提交', '确认')
  await me.sees('成绩单', '85', '17/20', '未通过', '错题解析')
  expect(sandbox.received('POST /api/assessment/commit')).toHaveLength(2)

  await me.taps('重新考试', '确认')
  await me.sees('剩余时间')
  await phone.pressBack()
  await me.sees('2/3（每天）', '85')
  expect(sandbox.received('POST /api/assessment/startExam')).toHaveLength(2)

  // an exam that may have begun isn't begun again by itself
  sandbox.lose('POST /api/assessment/startExam')
  await me.taps('参加考核', '确认')
  await me.sees(/^没有收到答复，考试可能已经开始/, '3/3（每天）', '(继续复习，明日再接再励哦~)')
  await expect(page.getByRole('button', { name: '参加考核' })).toBeDisabled()
  expect(sandbox.received('POST /api/assessment/startExam')).toHaveLength(3)
})

test('a paper that the member never gave up costs no second attempt, and goes in though its time ended while the app was closed', async ({ open, phone, sandbox }) => {
  const page = await open('/myUpgradeProgress', { as: ready })
  const me = new Person(page)
  const release = sandbox.hold('POST /api/assessment/startExam')
  await me.taps('参加考核', '确认')
  await expect.poll(() => sandbox.received('POST /api/assessment/startExam')).toHaveLength(1)
  await phone.pressBack()
  await me.sees('考试次数')
  release()
  await expect.poll(() => page.evaluate(() => Object.keys(localStorage).some((key) => key.startsWith('runningExam')))).toBe(true)
  await me.taps('参加考核', '确认')
  await me.sees('上次的考试还没有结束，请继续作答', '剩余时间')
  await answer(me, sandbox.stores.promotion.papers.at(-1)!.questions)

  sandbox.world.setNow('2025-06-18 10:01:25')
  await page.reload()
  await me.sees('成绩单', '20/20')
  expect(sandbox.received('POST /api/assessment/startExam')).toHaveLength(1)
  expect(sandbox.received('POST /api/assessment/commit')).toHaveLength(1)
})

test('a link to the exam uses up no attempt by itself', async ({ open, sandbox }) => {
  const me = new Person(await open('/onlineTest?version=1', { as: ready }))
  await me.sees('确认开始考试吗？')
  await me.taps('取消')
  await me.sees('0/3（每天）')
  expect(sandbox.received('POST /api/assessment/startExam')).toEqual([])
})

test('an intern sends three proofs, and may change them while they are looked at', async ({ open, phone, sandbox }) => {
  sandbox.stores.people.get(intern).memberDeadline = '2025-07-18 23:59:59'
  const page = await open('/home/ucenter', { as: intern })
  const me = new Person(page)
  const add = async (name: string) => {
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name }).tap()
    await (await chooser).setFiles({ name: '截图.png', mimeType: 'image/png', buffer: Buffer.from('photo') })
    await expect(page.getByRole('button', { name: name.replace('添加', '查看') })).toBeVisible()
  }
  await me.taps('关闭', '我的考核')
  await me.sees('您的实习期剩余31天，请及时提交转正申请~')
  await add('添加建群图片')
  // a look at something else costs no picture
  await phone.push({ title: '排行榜更新', urlType: 1, linkUrl: '/rank' })
  await me.taps('排行榜更新')
  await expect(page).toHaveURL(/rank/)
  await phone.pressBack()
  await me.sees('查看建群图片')
  await me.taps('提交申请')
  await me.sees('请上传微信图片')
  await add('添加微信图片')
  await add('添加群内发布Velmo产品图片')
  await me.taps('提交申请')
  await me.sees('提交成功', '我的考核')
  await me.taps('我的考核')
  await me.sees('您的转正申请已提交，正在审核中~', '确认更改')

  const [sent, ...more] = sandbox.received('POST /api/assessment/yearCard/data/save')
  expect(more).toEqual([])
  expect(JSON.parse(sent!.body)).toEqual({
    groupImage: expect.stringContaining('promotionTaskImage1/'), weiXinImage: expect.stringContaining('promotionTaskImage2/'),
    goodsImage: expect.stringContaining('promotionTaskImage3/'),
  })
  expect(sandbox.received('POST /api/files/savePath').map(({ body }) => (JSON.parse(body) as { fileType: string }).fileType)).toEqual(['100', '101', '102'])
})

test('a distributor looks through the team by stage, finds somebody, and comes back to the same rows', async ({ open, phone, sandbox }) => {
  const me = new Person(await open('/teamUpgrade', { as: distributor }))
  await me.sees('未达标(42)')
  await me.taps('任务进度', '掌柜本人订单件数')
  const { own } = sandbox.stores.promotion.standings([10000003])[0]!
  await me.card('张秀兰').sees(new RegExp(`^掌柜本人：最近45天发货订单件数${own.pieces}件`))
  await expect(async () => {
    await me.page.mouse.move(180, 500)
    await me.page.mouse.wheel(0, 3000)
    expect(sandbox.received('GET /api/assessment/teamUpgrade/list').at(-1)!.query).toMatchObject({ sort: '2', pageNo: '3' })
  }).toPass()
  const pages = sandbox.received('GET /api/assessment/teamUpgrade/list').map(({ query }) => query).filter(({ sort }) => sort === '2')
  expect(pages[0]!.lastId).toBe('')
  expect(new Set(pages.map(({ lastId }) => lastId)).size).toBe(3)

  await me.taps('已达标(5)', '吴姐鲜果')
  await me.sees('任务一', '未参加')
  const asked = sandbox.received('GET /api/assessment/teamUpgrade/list').length
  await phone.pressBack()
  await me.sees('老高水果')
  expect(sandbox.received('GET /api/assessment/teamUpgrade/list')).toHaveLength(asked)

  await me.taps('请输入VelmoID/手机号/掌柜名称')
  await me.types('请输入ID/手机号/昵称', ' 周记 ')
  await me.taps('搜索')
  await me.sees('周记水果')
  // pages go by their last row: the one after it is empty
  await expect.poll(() => sandbox.received('GET /api/assessment/teamUpgrade/list').at(-1)!.query.lastId).toBe('T10000004')
  await me.taps('周记水果')
  await me.sees('ID: 10000004', '推荐入驻掌柜名单（1人）')
  await phone.pressBack()
  await me.sees('周记水果')
  await phone.pressBack()
  await me.sees('未达标(42)')
  await me.taps('请输入VelmoID/手机号/掌柜名称')
  await me.sees('历史搜索', /^周记$/)
})

test('within the index, the road is loaded at each showing, and going back leads home', async ({ open, phone, sandbox }) => {
  const me = new Person(await open('/assess', { as: ready }))
  await me.taps('参加考核', '确认')
  await me.sees('剩余时间')
  await answer(me, sandbox.stores.promotion.papers.at(-1)!.questions)
  await me.taps('提交', '确认', '返回')
  await me.sees('团队升级', /^恭喜您！考试分数/)
  await phone.pressBack()
  await expect(me.page).toHaveURL(/homePage$/)
})
