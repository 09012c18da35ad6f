import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

const newcomer = 10000003
const onTrial = 10000006
const staff = 10000001

/** pulls the row with these words to the left, as a finger does */
async function pullAside(page: Page, words: string) {
  const { x, y } = (await page.getByText(words).filter({ visible: true }).first().boundingBox())!
  const touch = await page.context().newCDPSession(page)
  const at = (left: number) => [{ x: x + 100 - left, y: y + 10 }]
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) })
  for (const left of [20, 60, 110, 160]) await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(left) })
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

test('a course is studied to its end, and its points open the next one', async ({ open, phone, sandbox }) => {
  const page = await open('/home/ucenter', { as: newcomer })
  await page.clock.install()
  const me = new Person(page)
  await me.taps('关闭', /Velmo学院/, '关闭', '打怪升级之路', '第二课：三步学会批量导入订单')
  await me.sees('积分不足，请从我的打怪升级之路第一课开始学习')
  await me.taps('第一课：认识Velmo，从下第一单开始')
  await expect(page.frameLocator('iframe').getByText('做水果生意，先要懂水果').first()).toBeVisible()
  await me.sees('2024-07-11 10:00:00')

  await page.clock.runFor(10_000)
  await me.taps('点击完成学习')
  await me.sees(/^0分(1\d|20)秒后可点击学习完成课程$/)
  expect(sandbox.received('POST content/bc/user/finishTextCourse')).toEqual([])
  await page.clock.runFor(20_000)
  sandbox.lose('POST content/bc/user/finishTextCourse')
  sandbox.break('GET content/bc/user/userInfo') // the new points aren't told at once
  await me.taps('点击完成学习')
  await me.sees('课程成功学习，获得奖励5积分', '已学习')

  await phone.pressBack()
  await me.card('第一课：认识Velmo').sees('已学习')
  await me.taps('第二课：三步学会批量导入订单')
  await me.sees(/^观看人数：\d+$/)
  await phone.pressBack()
  await me.card('第二课：三步学会批量导入订单').sees('学习中')
  await phone.pressBack()
  await me.card('第一课：认识Velmo').sees('已学习')

  const [sent, ...more] = sandbox.received('POST content/bc/user/finishTextCourse')
  expect(more).toEqual([])
  expect(sent!.headers.client).toBe('vlmawx')
  const { seconds, ...rest } = JSON.parse(sent!.body) as { seconds: number }
  expect(rest).toEqual({ client: 'vlmawx', bcCourseId: '101' })
  expect(seconds).toBeGreaterThanOrEqual(31)
  expect(seconds).toBeLessThan(50)
})

test('points add up, and the ranking says whose are most', async ({ open }) => {
  const me = new Person(await open('/classificationView', { as: 10000104 }))
  await me.taps('关闭', '积分记录')
  await me.sees('累计获取积分15')
  await me.taps('排行榜', '总排行')
  await me.sees(/吴姐鲜果（我）/)
})

test('what a member studied counts when they leave, and a film goes on where they were', async ({ open, phone, sandbox }) => {
  sandbox.stores.courses.study(newcomer, 501).seconds = 40
  const page = await open('/courseList?id=5', { as: newcomer })
  const me = new Person(page)
  await me.taps('坏果理赔的沟通话术')
  const film = page.locator('video')
  await film.evaluate((video: HTMLVideoElement) => {
    video.muted = true
    return video.play()
  })
  await expect.poll(() => film.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(41)
  await phone.pressBack()
  await me.card('坏果理赔的沟通话术').sees('学习中')
  await expect.poll(() => sandbox.stores.courses.study(newcomer, 501).seconds).toBeGreaterThan(40)
  expect(sandbox.stores.courses.study(newcomer, 501).seconds).toBeLessThan(60)
})

test('a film that broke off can be started again, and a late yes still marks the course as finished', async ({ open, phone, sandbox }) => {
  sandbox.stores.courses.study(newcomer, 501).seconds = 90
  const page = await open('/courseList?id=5', { as: newcomer })
  await page.route('**/lessons/*', (request) => request.abort())
  const me = new Person(page)
  await me.taps('坏果理赔的沟通话术')
  await me.sees('视频加载失败')
  await page.unroute('**/lessons/*')
  await me.taps('重试')
  await expect.poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.duration)).toBe(90)

  const answer = sandbox.hold('POST content/bc/user/finishTextCourse')
  await me.taps('点击完成学习')
  await expect.poll(() => sandbox.received('POST content/bc/user/finishTextCourse').length).toBe(1)
  await phone.pressBack()
  await me.card('坏果理赔的沟通话术').sees('学习中')
  answer()
  await me.card('坏果理赔的沟通话术').sees('已学习')
})

test('a course opens for those it is for, a missing one leaves the list, and a lost answer is no refusal', async ({ open, phone, sandbox }) => {
  const answer = sandbox.hold('GET /api/peopleApply/isPromoteApply')
  const old = sandbox.stores.courses.get(104)
  old.isOnline = true
  const me = new Person(await open('/courseList?id=1', { as: onTrial }))
  await me.taps('试用期快速上手指南')
  answer()
  await me.sees(/^学习人数：\d+$/)
  await phone.pressBack()

  await me.taps('进阶之路')
  await expect(me.page.getByText('无权限').filter({ visible: true })).toHaveCount(1)
  await me.taps('经销商如何带好第一支团队')
  await me.sees('该课程仅经销商可学习')
  old.isOnline = false
  sandbox.break('GET content/bc/course/detail')
  await me.taps('旧版对账流程讲解', '重试')
  await me.sees('课程已下架')
  await phone.pressBack()
  await me.sees('水果分级标准公开课')
  await expect(me.page.getByText('旧版对账流程讲解')).toBeHidden()
})

test('a course is found by a word of its title, kept, and let go again', async ({ open, phone, sandbox }) => {
  sandbox.break('GET content/bc/user/userInfo')
  const me = new Person(await open('/classificationView', { as: newcomer }))
  await me.taps('重试', '关闭')
  await me.page.getByPlaceholder('请输入课程名称').tap()
  await me.sees('搜索结果')
  await me.types('请输入课程名称', 'velmo')
  await me.taps(/^第一课：认识/, '第一课：认识Velmo，从下第一单开始', '收藏')
  await me.sees('收藏成功')
  await phone.pressBack()
  await me.card('第一课：认识Velmo').sees('学习中')
  await phone.pressBack()

  await me.taps('我的课程', '收藏课程')
  await pullAside(me.page, '第一课：认识Velmo')
  // a tap on the row only puts its buttons away
  await me.taps('第一课：认识Velmo，从下第一单开始')
  await pullAside(me.page, '第一课：认识Velmo')
  await me.taps('置顶', '确认')
  await me.sees('已置顶')
  expect(sandbox.stores.courses.study(newcomer, 101)).toMatchObject({ isCollected: true, isOnTop: true })
  await pullAside(me.page, '第一课：认识Velmo')
  await me.taps('取消收藏', '确认')
  await me.sees('已取消收藏', '暂无收藏课程哦')
  expect(sandbox.stores.courses.study(newcomer, 101).isCollected).toBe(false)
})

test('a word is marked in the text, and words about it wait for the platform', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/courseView?id=101', { as: newcomer }))
  await me.taps('搜索')
  await me.types('搜索关键词', 'abc')
  await me.taps('搜索')
  await me.sees('搜索关键词只能输入中文')
  await me.types('搜索关键词', '产地')
  await me.taps('搜索')
  await expect(me.page.frameLocator('iframe').locator('mark').first()).toHaveText('产地')

  sandbox.refuse('POST content/bc/comment', '1009', '评论过于频繁')
  await me.taps('请发表您的评论...')
  await me.types('输入评论内容', '明天就试试')
  await me.taps('发布')
  await me.sees('评论过于频繁')
  await me.taps('发布')
  await me.sees('评论已提交，精选后展示')
  expect(sandbox.stores.courses.comments[0]).toMatchObject({ comment: '明天就试试', isChosen: false })

  // it arrives, but nobody can tell: sent again without thinking, it would come twice
  sandbox.lose('POST content/bc/comment')
  await me.taps('请发表您的评论...')
  await me.types('输入评论内容', '第二天成了两单')
  await me.taps('发布')
  await me.sees(/评论可能已提交/)
  await page.reload()
  await me.taps('请发表您的评论...', '发布', '不再发布')
  await expect(page.getByPlaceholder('输入评论内容')).toBeHidden()
  expect(sandbox.stores.courses.comments.filter(({ comment }) => comment === '第二天成了两单')).toHaveLength(1)
})

test('staff publish a course and take it away again', async ({ open, sandbox }) => {
  const page = await open('/course?typeId=101', { as: staff })
  const me = new Person(page)
  await me.taps('发布课程')
  await me.types('课程名称', '夏季备货清单')
  await me.taps('发布')
  await me.sees('请上传封面图片')
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加照片' }).tap()
  await (await chooser).setFiles({ name: '封面.png', mimeType: 'image/png', buffer: Buffer.from('photo') })
  await me.types('课程链接', 'https://school.example/summer')
  await me.taps('请选择课程类别', '进阶', '确认')
  await me.taps('请选择培训对象', '所有用户', '确认', '发布', '确认')
  await me.sees('发布成功', '夏季备货清单')
  const [sent] = sandbox.received('POST manage//api/course/save')
  expect(JSON.parse(sent!.body)).toEqual({
    id: '', courseTitle: '夏季备货清单', courseUrl: 'https://school.example/summer', coursePassword: '', coursePicPath: expect.stringContaining('courseImage/'),
    topFlag: 0, receiver: '0', typeId: '112',
  })

  await pullAside(page, '夏季备货清单')
  await new Person(page, page.locator('.van-swipe-cell', { hasText: '夏季备货清单' })).taps('删除')
  // it arrives, the answer doesn't
  sandbox.lose('POST /api/course/delete')
  await me.taps('确认')
  await me.sees('删除成功！', '全部(3)')
  expect(sandbox.stores.courseLibrary.rows.map(({ courseTitle }) => courseTitle)).not.toContain('夏季备货清单')
})

test('a goods gets a course, and keeps it when only the tick is taken away', async ({ open, sandbox }) => {
  sandbox.stores.goods.all().find(({ id }) => id === 1001)!.courseId = 301
  const me = new Person(await open('/publish?id=1001', { as: staff }))
  await me.taps(/^课程/)
  await me.page.getByRole('checkbox', { name: '丹东草莓：产地与口感' }).tap()
  await me.sees('商品名称(ID:1001)', '丹东草莓：产地与口感')
  await me.taps(/^课程/)
  await me.page.getByRole('checkbox', { name: '丹东草莓：产地与口感', checked: true }).tap()
  await me.sees('请选择课程！')
  await me.taps('返回')
  await me.sees('商品名称(ID:1001)', '丹东草莓：产地与口感')
})
