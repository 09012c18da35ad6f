import { expect, test } from '../journey'
import { Person } from '../person'

const member = 10000002

test('a friend helps with a wrong answer, lost answers neither repeat nor skip a question, and a passed paper earns a card and a draw', async ({ open, browser, sandbox }) => {
  const me = new Person(await open('/answers?id=55', { as: member }))
  await me.page.clock.install()
  const { questions } = sandbox.stores.quiz
  const choose = async (letters: string) => {
    for (const letter of letters.split(',').reverse()) await me.page.getByText(new RegExp(`^\\s*${letter}\\.`)).tap()
  }
  await me.sees('你的最快纪录是--分--秒')
  // the page loads anew before the paper has come
  const begin = sandbox.hold('GET /api/lotteryActivity/startAnswer')
  await me.taps('开始答题')
  await expect.poll(() => sandbox.received('GET /api/lotteryActivity/startAnswer')).toHaveLength(1)
  await me.page.reload({ waitUntil: 'commit' })
  begin()
  await me.sees('第1题', '（共10小题，60分钟，满分100分）')
  await me.taps('提交')
  await me.sees('请选择答案~')
  // the page loads anew: still the same paper
  await me.page.reload()
  await me.sees('第1题')
  await choose('B')
  // a wrong one, too, can be asked about after its answer was lost
  sandbox.lose('POST /api/lotteryActivity/commitAnswer')
  await me.taps('提交')
  await me.sees('网络不稳定，请稍候再试')
  await me.taps('提交')
  await me.sees('您的答案错误～')
  await me.taps('求助好友')
  await expect(me.page.getByAltText('海报')).toBeVisible()

  const link = new URL(sandbox.received('GET /api/annualBill/qrcode').at(-1)!.query.url!)
  expect(Object.fromEntries(link.searchParams)).toMatchObject({ activityId: '55', sharePeopleId: String(member) })
  const friend = new Person(await open(link.pathname + link.search, { on: await browser.newPage({ hasTouch: true }) }))
  await friend.taps(/B\.冷冻保存/, '帮Ta答题')
  await friend.sees('您的答案不正确，再想想吧~')
  await friend.taps(/A\.常温阴凉处/, '帮Ta答题')
  await friend.sees('回答正确！', '感谢您帮我答题~')

  await me.page.touchscreen.tap(12, 780)
  await me.sees('求助好友中...')
  await me.page.clock.fastForward('01:01')
  await me.sees('第2题', '您的好友帮您完成了上一道试题~')

  for (const [i, { right }] of questions.entries()) {
    if (!i) continue
    await me.sees(`第${i + 1}题`)
    await choose(right)
    if (i === 3) sandbox.lose('POST /api/lotteryActivity/commitAnswer')
    if (i === 4) {
      sandbox.break('POST /api/lotteryActivity/commitAnswer')
      await me.taps('提交')
      await me.sees('网络不稳定，请稍候再试')
    }
    await me.taps('提交')
  }
  await me.sees('恭喜您通关', '得分：', '100', '解锁桃子卡！')

  expect(sandbox.received('GET /api/lotteryActivity/startAnswer')).toHaveLength(1)
  expect(sandbox.received('GET /api/lotteryActivity/forHelp')).toHaveLength(1)
  const sent = sandbox.received('POST /api/lotteryActivity/commitAnswer').map(({ body }) => JSON.parse(body) as { questionNo: string; answers: string })
  expect(sent.map(({ questionNo, answers }) => `${questionNo}${answers}`)).toEqual(['1B', '1B', '2A,C', '3A', '4A', '5A', '5A', '6A,B', '7B', '8B', '9A', '10A'])

  await me.taps('继续答题')
  await me.sees('Velmo水果成就: 已解锁1/12', /^目前排名浙江省第/)
  // a step forward doesn't show the result again
  await me.page.goForward()
  await me.taps(/^立即抽奖/)
  await me.sees('剩余1次')
})

test('a paper is passed, too, where the reply to its last answer was lost', async ({ open, sandbox }) => {
  const { quiz } = sandbox.stores
  const { id, lotteryAnswerRecordId } = quiz.start(member, 55)
  quiz.questions.slice(0, -1).forEach(({ right }, i) => quiz.answer(member, lotteryAnswerRecordId, Number(id) + i, right))
  const me = new Person(await open('/answers?id=55', { as: member }))
  await me.taps('继续答题 >', /A\./)
  sandbox.lose('POST /api/lotteryActivity/commitAnswer')
  await me.taps('提交')
  await me.sees('恭喜您通关', '100')
})

test('a friend can be asked again while the first poster is still on its way; who opens something else over the verdict stays there', async ({ open, phone, sandbox }) => {
  const me = new Person(await open('/answers?id=55', { as: member }))
  await me.taps('开始答题', /B\./, '提交')
  sandbox.break('GET /api/lotteryActivity/forHelp')
  const sendCode = sandbox.hold('GET /api/annualBill/qrcode')
  await me.taps('求助好友')
  await me.sees('请求出错了，请稍候再试')
  await me.taps('求助好友')
  await expect(me.page.getByAltText('海报')).toBeVisible()
  sendCode()
  await phone.pressBack()
  await me.sees('求助好友中...')
  await phone.pressBack()

  await me.taps('继续答题 >', /B\./, '提交')
  await me.sees('您的答案错误～')
  await me.page.evaluate(() => void (location.hash = '#/calendarAct'))
  await me.taps('上一月')
  await me.sees('2025年5月')
})

test('players without a phone bind one first; no answer is no refusal; a paper ends after an hour', async ({ open, sandbox }) => {
  sandbox.stores.people.get(member).phone = ''
  sandbox.break('GET /api/lotteryActivity/validate')
  const me = new Person(await open('/answers?id=55&sharePeopleId=10000003', { as: member }))
  await me.taps('重试')
  await me.sees('手机号授权')
  await me.types('手机号', '138 1000')
  await me.taps('获取验证码')
  await me.sees('请输入正确手机号')
  await me.types('手机号', '+86 138 1000 0002')
  await me.taps('获取验证码')
  await me.sees('验证码发送成功')
  await me.types('验证码', '123456')
  await me.taps('验证')
  await me.sees('Velmo水果成就: 已解锁0/12')
  expect(sandbox.received('GET /api/lotteryActivity/validate').map(({ query }) => query.sharePeopleId)).toContain('10000003')
  expect(JSON.parse(sandbox.received('POST /api/lotteryActivity/bindPhone')[0]!.body)).toEqual({ phone: '13810000002', verificationCode: '123456' })
  await me.taps('开始答题')
  await me.sees('第1题')

  // an hour later the paper is over, and can only be looked at
  sandbox.world.setNow('2025-06-18 10:50:00')
  await me.taps(/A\./, '提交')
  await me.sees('本场考试已结束～')
  await me.taps('查看试卷')
  await me.sees('1.水蜜桃签收后怎样保存最好？')
})

test('who shares the quiz learns the answer at which a paper failed', async ({ open, phone, sandbox }) => {
  const { quiz } = sandbox.stores
  const { id, lotteryAnswerRecordId } = quiz.start(member, 55)
  quiz.answer(member, lotteryAnswerRecordId, id, 'A')
  quiz.answer(member, lotteryAnswerRecordId, Number(id) + 1, 'A')

  const me = new Person(await open('/answers?id=55', { as: member }))
  await me.taps('答题记录')
  await me.sees('第1卷', '错题：哪些水果适合放进冰箱冷藏？')
  await me.taps('分享活动，查看答案')
  await expect(me.page.getByAltText('海报')).toBeVisible()
  await phone.pressBack()
  await me.sees('答案：樱桃、蓝莓')
  await me.taps('查看试卷')
  await me.sees('1.水蜜桃签收后怎样保存最好？')
  // what was right is ticked; a wrong choice doesn't tell the right one
  await expect(me.page.getByLabel('答对')).toHaveCount(1)
  await me.taps('分享试卷')
  await expect(me.page.getByAltText('海报').filter({ visible: true })).toHaveCount(1)
})

test('a link begins no paper by itself, and one that is under way can be gone on with', async ({ open, phone, sandbox }) => {
  const me = new Person(await open('/answers?id=55', { as: member }))
  await me.taps('开始答题', /A\./, '提交')
  await me.sees('第2题')
  await phone.pressBack()
  await me.sees('继续答题 >')
  await me.page.evaluate(() => void (location.hash = '#/answering?activityId=55&type=1'))
  await me.sees('现在开始答题吗？')
  await me.taps('取消', '继续答题 >')
  await me.sees('第2题')
  expect(sandbox.received('GET /api/lotteryActivity/startAnswer')).toHaveLength(1)
  // nor does one thank somebody who has answered nothing
  await me.page.evaluate(() => void (location.hash = '#/helpAnswerCustoms?activityId=55'))
  await me.sees('继续答题 >')
  await expect(me.page.getByText('回答正确！')).toHaveCount(0)
})
