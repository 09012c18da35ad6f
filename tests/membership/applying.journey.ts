import type { Sandbox } from '../../sandbox/server'
import { expect, test } from '../journey'
import { Person } from '../person'

const sent = (sandbox: Sandbox, call: string) => sandbox.received(`POST ${call}`).map(({ body }) => JSON.parse(body || '{}') as Record<string, unknown>)
const pixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAIAAACQd1PeAAAADElEQVR4nGN4pqgJAAMhATGWyjygAAAAAElFTkSuQmCC'
const screenshot = { name: 'shot.png', mimeType: 'image/png', buffer: Buffer.from(pixel, 'base64') }
const draft = (me: Person) => me.page.evaluate(() => Object.entries(localStorage).filter(([key]) => key.startsWith('submitData')).join())
async function addsPhotos(me: Person, count = 1) {
  const chooser = me.page.waitForEvent('filechooser')
  await me.taps(/^添加照片/)
  await (await chooser).setFiles(Array(count).fill(screenshot))
  await me.sees(`查看第${count}张`)
}
async function provesPhone(me: Person) {
  await me.taps('获取验证码')
  await me.sees('验证码发送成功', /^5\d秒$/)
  await me.types('验证码', '123456')
}
async function livesInHangzhou(me: Person) {
  await me.taps('请选择省市区', '浙江省', '杭州市', '西湖区')
  await me.types('详细地址', '文三路1号')
}

test('a newcomer fills in the form, reads the agreement, pays, and is in', async ({ open, sandbox, phone }) => {
  const me = new Person(await open('/', { as: 10000013, device: 'messenger' }))
  await me.sees('欢迎加入Velmora, 请填写资料', '线上')
  await me.types('手机号', '138 0013 8000')
  await provesPhone(me)
  await livesInHangzhou(me)
  await me.taps('在线支付')
  await me.sees('请勾选我已阅读并同意协议')
  await me.taps('我已阅读并同意', '《Velmora用户协议》')
  await expect(me.page).toHaveURL(/userAgree$/)
  await me.page.goBack()

  // a login that runs out meanwhile costs nothing
  sandbox.expireLogins()
  await me.taps('在线支付', '确认')
  await me.sees('￥338', '入驻服务费')
  expect(sent(sandbox, '/api/peopleApply/place')[0]).toMatchObject({
    id: 'E10000013', phone: '13800138000', province: '浙江省', city: '杭州市', area: '西湖区', value: '330106', entrySource: '0', tradeType: 1,
  })

  // a payment that was given up is placed anew from the form, which is still there after the page was loaded anew, but for the
  // code, whatever the server knows
  await phone.set({ payment: 'cancelled' })
  await me.taps('确认支付', '确认', '确认支付')
  await me.sees('上次支付没有完成，请重新提交', '线上')
  sandbox.stores.people.get(10000013).phone = '13810000013'
  await me.page.reload()
  await me.sees('线上')
  await expect(me.page.getByLabel('手机号')).toHaveValue('13800138000')
  await expect(me.page.getByLabel('详细地址')).toHaveValue('文三路1号')
  await expect(me.page.getByLabel('验证码')).toHaveValue('')
  expect(await draft(me)).toContain('文三路1号')
  expect(await draft(me)).not.toContain('123456')
  await provesPhone(me)
  await me.taps('我已阅读并同意', '在线支付', '确认')
  await phone.set({ payment: 'paid' })
  await me.taps('确认支付', '确认')
  await expect(me.page).toHaveURL(/identityAnth/)
  expect(await draft(me)).toBe('')
  expect(sandbox.stores.people.get(10000013).level).toBe(3)

  await me.sees('支付成功', /已付￥338/)

  // nothing on the way back asks for the fee again, also on a phone that is too busy to be through with the dialog
  await me.page.evaluate(() => {
    const { postMessage } = MessagePort.prototype
    MessagePort.prototype.postMessage = function (message: unknown) {
      setTimeout(() => postMessage.call(this, message), 500)
    }
  })
  await me.taps('知道了')
  await me.page.goBack()
  await expect(me.page).toHaveURL(/homePage$/)
  // whoever is in sees members' prices
  await me.sees(/掌柜价/)
})

test('an application survives a login that ended for good', async ({ open, sandbox }) => {
  const me = new Person(await open('/', { as: 10000013 }))
  await livesInHangzhou(me)
  await provesPhone(me)
  await me.taps('我已阅读并同意')
  sandbox.expireLogins(true)
  await me.taps('在线支付', '确认')
  await expect(me.page).toHaveURL(/login/i)
  // the phone forgets the page while its owner reads the SMS
  await me.page.reload()
  await me.goesOn('手机验证码登录', '手机号登录')
  await me.types('请输入手机号', '13810000013')
  await me.taps('获取验证码')
  await me.types(/验证码/, '123456')
  await me.page.getByRole('checkbox').last().tap()
  await me.taps('登录')
  await expect(me.page).toHaveURL(/applySubmit/)
  await expect(me.page.getByLabel('详细地址')).toHaveValue('文三路1号')
  await me.sees('浙江省/杭州市/西湖区')
})

test('the messenger is asked once for the name of somebody who has none', async ({ open, sandbox, phone }) => {
  Object.assign(sandbox.stores.people.get(10000013), { nickName: '', headImageUrl: '' })
  const me = new Person(await open('/', { as: 10000013, device: 'messenger' }))
  await me.sees('欢迎加入Velmora, 请填写资料')
  await expect.poll(() => phone.opened()).toEqual([expect.stringMatching(/appid=wx0+&redirect_uri=https%3A.+%2Fhome%2Fucenter&/)])
  const [, state] = /&state=(\w+)#/.exec((await phone.opened())[0]!)!
  await phone.pressBack()
  await me.types('详细地址', '文三路1号')

  // a link with somebody else's code gives the applicant no other name
  const home = `${me.page.url().replace(/#.*/, '')}home/ucenter`
  await me.page.goto(`${home}?code=stranger&state=STATE`)
  await me.sees('线上')
  await expect(me.page.getByLabel('昵称')).toHaveValue('')

  // it leads back with a code, and the form goes on with the name
  const back = `${home}?code=0a1b&state=${state}`
  for (const address of [back, back]) {
    await me.page.goto(address)
    await me.sees('线上')
    await expect(me.page.getByLabel('昵称')).toHaveValue('晨光果园')
    await expect(me.page.getByLabel('详细地址')).toHaveValue('文三路1号')
    expect(await phone.opened()).toEqual([])
  }
  expect(sent(sandbox, '/wx/refreshInfo')).toEqual([{ code: '0a1b' }])
})

test('a year card: its answer gets lost, the referrer vouches, the platform agrees, the shop opens', async ({ open, sandbox, browser }) => {
  const me = new Person(await open('/', { as: 10000014 }))
  await me.sees('完善资料')
  await provesPhone(me)
  await me.types('真实姓名', '蒋 文')
  await me.taps('请选择证件类型', '确认')
  await me.types('证件号码', '33019919900307123x')
  await livesInHangzhou(me)
  await me.taps('我已阅读并同意')
  sandbox.lose('POST /api/peopleApply/yearCard/save')
  await me.taps('提交', '确认')
  await me.sees('激活中~', '林记鲜果')
  expect(sent(sandbox, '/api/peopleApply/yearCard/save')).toMatchObject([{ peopleId: 10000014, realName: '蒋文', idType: '1', referenceId: '10000002' }])

  const referrer = new Person(await open('/myRecommendation?index=0', { as: 10000002, on: await browser.newPage({ hasTouch: true }) }))
  await referrer.card('蒋文').taps('去审核')
  await addsPhotos(referrer)
  await referrer.taps('提交')
  await referrer.sees('提交成功', '平台审核中')
  expect(sent(sandbox, '/api/peopleApply/yearCard/audit')).toMatchObject([{ id: 'E10000014' }])

  sandbox.stores.applications.pass(10000014)
  // nothing is offered before it is known how far the application is
  sandbox.break('GET /api/peopleApply/yearCard/status')
  await me.page.goto(me.page.url().replace(/#.*/, '#/'))
  await me.page.reload()
  await me.goesOn('激活成功！', '重试')
  sandbox.lose('POST /api/peopleApply/yearCard/open')
  await me.taps('开启赚钱')
  await expect(me.page).toHaveURL(/homePage$/)
  expect(sandbox.received('POST /api/peopleApply/yearCard/open')).toHaveLength(1)
  expect(sandbox.stores.people.get(10000014).level).toBe(3)
})

test('whom a member invites by the channel for disabled people meets its form, and no fee', async ({ open, sandbox }) => {
  const { applications, people } = sandbox.stores
  const guest = people.newcomer('13700137001')
  applications.invite(guest.peopleId, people.get(10000002), 5)
  const me = new Person(await open('/', { as: guest.peopleId }))
  await me.sees('残疾人入驻申请')
})

test('who is free of the fee shows why; the distributor refuses, and the reason survives a failure', async ({ open, sandbox, browser }) => {
  const answerFirst = sandbox.hold('POST /api/user/getCenterReplenish')
  const me = new Person(await open('/applySubmit', { as: 10000013 }))
  await me.types('昵称', '小冯')
  await me.taps('残疾人绿色通道 >')
  const name = me.page.getByLabel('昵称').filter({ visible: true })
  await expect(name).toHaveValue('小冯')
  // changed on one form, changed on all, even if the other one still waits for its record
  await me.types('昵称', '冯冯')
  await me.sees('10000013')
  await Promise.all([me.page.waitForResponse(/getCenterReplenish/), answerFirst()])
  await me.page.goBack()
  await expect(name).toHaveValue('冯冯')
  await me.types('昵称', '小冯')
  await me.taps('残疾人绿色通道 >')
  await provesPhone(me)
  await me.types('真实姓名', '冯丽')
  await me.taps('请选择证件类型', '确认')
  await me.types('证件号码', '330199199003071248')
  await livesInHangzhou(me)
  await me.taps('提交')
  await me.sees('请上传残疾人证')
  await addsPhotos(me)
  // the phone forgets the page while its owner reads the SMS
  await me.page.reload()
  await me.sees('查看第1张')
  // nor does the number of their papers lie on the phone
  expect(await draft(me)).not.toContain('330199199003071248')
  await provesPhone(me)
  await me.taps('我已阅读并同意', '提交')
  await me.sees('请输入证件号码')
  await me.types('证件号码', '330199199003071248')
  await me.taps('提交')
  await me.sees('您的申请正在审核中')
  expect(sent(sandbox, '/api/peopleApply/addImage')).toMatchObject([{ nickName: '小冯', transferImageUrl: expect.stringContaining('/transferImage/') }])

  const boss = new Person(await open('/push?applyId=E10000013', { as: 10000002, on: await browser.newPage({ hasTouch: true }) }))
  await boss.sees('冯丽', '330199199003071248')
  await boss.taps('提交')
  await boss.sees('请勾选阅读并同意协议')
  // the cashier knows where to come back to
  await boss.taps('我已阅读并同意', '在线支付', '确认')
  await expect(boss.page).toHaveURL(/servicepay\?.*from=push&applyId=E10000013/)
  await boss.page.goBack()
  await boss.taps('拒绝')
  await boss.types('请填写拒绝理由', '照片不清晰')
  sandbox.refuse('POST /api/peopleApply/refuse', 'E001', '系统繁忙')
  await boss.taps('提交')
  await boss.sees('系统繁忙')
  await boss.taps('提交')
  await boss.sees('已拒绝该申请')
  expect(sent(sandbox, '/api/peopleApply/refuse')).toEqual(Array(2).fill({ id: 'E10000013', refuseReason: '照片不清晰' }))
})

test('screenshots join those sent earlier, which have to be there first', async ({ open, sandbox }) => {
  const { trial } = sandbox.stores.applications.of(10000006)!
  const earlier = 'https://pictures.velmora.example/friendPromote/2025/6/1/a.png'
  Object.assign(trial, { friendPromoteImageUrl: [earlier], auditStatus: 3, refuseReason: '截图不完整' })
  sandbox.break('GET /api/peopleApply/queryForPromote')
  const me = new Person(await open('/promoteImage', { as: 10000006 }))
  await me.taps('重试')
  await me.sees('驳回理由：截图不完整', '所有推广图片以最后一次提交为准')
  const chooser = me.page.waitForEvent('filechooser')
  await me.page.getByLabel('添加照片').first().tap()
  await (await chooser).setFiles([screenshot, screenshot])
  await me.sees('查看第3张')
  await me.taps('提交')
  await expect.poll(() => sent(sandbox, '/api/peopleApply/uploadFilesForPromote')).toMatchObject([{
    friendPromoteImageUrl: [expect.stringContaining('a.png'), expect.stringContaining('/friendPromote/'), expect.stringContaining('/friendPromote/')],
    buildGroupImageUrl: [],
  }])
})

test('iPhones load the cashier anew: whoever gives up paying there finds the screenshots where they were', async ({ open, page, phone }) => {
  const me = new Person(await open('/promoteImage', { as: 10000006, device: 'messenger' }))
  await addsPhotos(me, 2)
  const goesToPay = async () => {
    await page.evaluate(() => Object.defineProperty(navigator, 'userAgent', { value: 'iPhone MicroMessenger' }))
    await me.taps(/^您也可以选择在线支付跳过试用/, '确认')
    await me.sees('支付剩余时间')
  }
  await goesToPay()
  await me.taps('返回')
  await me.sees('查看第2张')
  await goesToPay()
  await phone.set({ payment: 'cancelled' })
  await me.taps('确认支付', '确认')
  await me.sees('支付没有完成')
  await me.taps('确认支付')
  await me.sees('查看第2张')
})

test('a shopkeeper asks the platform to become a distributor, with three screenshots', async ({ open, sandbox }) => {
  sandbox.stores.people.get(10000015).weixinNo = ''
  const me = new Person(await open('/', { as: 10000015 }))
  await me.sees('江苏省/苏州市/姑苏区')
  await addsPhotos(me, 2)
  await me.taps('提交')
  await me.sees('请上传不少于3张的帮助推荐入驻掌柜截图')
  await addsPhotos(me, 3)
  await me.taps('提交')
  await me.sees('请输入微信号')
  await me.types('微信号', 'tanghui88')
  await me.taps('提交')
  await me.sees('提交资料后，平台审核前您将无法下单')
  await me.taps('确认')
  await expect(me.page).toHaveURL(/myUpgradeProgress$/)
  expect(sent(sandbox, '/api/peopleApply/save')).toMatchObject([{ weixinNo: 'tanghui88', idTypeName: '身份证', provinces: '江苏省/苏州市/姑苏区' }])
  await expect.poll(() => sandbox.stores.people.get(10000015).weixinNo).toBe('tanghui88')
})

test('a fee is asked for only where it can be paid; a picture may take its place', async ({ open, sandbox }) => {
  const me = new Person(await open('/membershipPayment?applyId=E10000013', { as: 10000013, device: 'browser' }))
  await me.sees('冯丽(ID:10000013)', '未提交')
  await me.page.evaluate(() => Object.defineProperty(navigator, 'userAgent', { value: 'Desk', configurable: true }))
  await me.taps('在线支付')
  await me.sees('当前客户端不支持支付功能：Desk')
  await me.taps('提交')
  await me.sees('请上传资料截图')
  await addsPhotos(me)
  await me.taps('提交', '确认')
  await me.sees('提交成功')
  expect(sent(sandbox, '/api/files/uploadBase64')).toMatchObject([{ fileType: 5, mediaId: expect.stringContaining('data:image/') }])
  expect(sent(sandbox, '/api/peopleApply/addImage')).toMatchObject([{ id: 'E10000013', transferImageUrl: expect.stringContaining('http') }])
})

test.describe('a server that says no more than it must', () => {
  for (const [way, path, as, taps, call, leadsTo] of [
    ['a trial', '/applySubmitBypromote', 10000013, ['申请试用', '确认'], '/api/peopleApply/promote', /homePage$/],
    ["a member's shop", '/enjoyApplysubmit', 10000012, ['提交'], '/api/peopleApply/giftBagPromote', /identityAnth\?toCenter=1$/],
  ] as const)
    test(`takes newcomers in by ${way}`, async ({ open, sandbox }) => {
      sandbox.sparse()
      const me = new Person(await open(path, { as }))
      await me.sees('线上')
      await provesPhone(me)
      if (as === 10000013) {
        await me.types('真实姓名', '冯丽')
        await me.taps('请选择证件类型', '确认')
        await me.types('证件号码', '330199199003071248')
      }
      await livesInHangzhou(me)
      await me.taps('线下', '我已阅读并同意')
      await me.taps(...taps)
      await expect(me.page).toHaveURL(leadsTo)
      expect(sent(sandbox, call)).toMatchObject([{ id: `E${as}`, city: '杭州市', entrySource: '1' }])
      expect(sandbox.stores.people.get(as).level).toBe(3)
    })
})

test('whoever has joined finds the tab behind as members do', async ({ open, page, phone }) => {
  const me = new Person(await open('/home/ucenter', { as: 10000012 }))
  await me.taps('关闭')
  await me.sees('ID:10000012')
  await page.evaluate(() => void (location.hash = '/enjoyApplysubmit'))
  await provesPhone(me)
  await livesInHangzhou(me)
  await me.taps('线下', '我已阅读并同意', '提交')
  await me.sees('完成身份认证，获取分享权限~')
  await phone.pressBack()
  await me.sees('正式掌柜')
})

test('a choice that was put off is made by confirming what the wheel shows', async ({ open }) => {
  const page = await open('/applySubmitByhandicapped', { as: 10000013 })
  const paper = page.getByRole('button', { name: /^证件类型/ })
  for (const answer of ['取消', '确认']) {
    await paper.tap()
    await page.getByRole('button', { name: answer, exact: true }).tap()
  }
  await expect(paper).toContainText('身份证')
})
