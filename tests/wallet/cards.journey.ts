import { expect, test } from '../journey'
import { Person } from '../person'

const json = (got: { body: string }[]) => got.map(({ body }) => JSON.parse(body) as unknown)

test('a distributor opens quick pay on a card, and unbinds it with the pay password', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/userInfo', { as: 10000008 }))
  await me.taps('银行卡', '+添加银行卡', '快捷支付银行卡')

  await me.types('银行卡号', '6217 0055 4000 0022 115')
  await me.taps('获取验证码')
  await me.sees('验证码发送成功', '中国建设银行')
  // the card's number had only just been typed
  expect(json(sandbox.received('POST /api/bank/readyBindCard'))).toEqual([expect.objectContaining({ bankCardType: '储蓄卡' })])
  await me.types('验证码', '123456')
  await page.getByLabel('支付密码').fill('123456')
  await me.types('确认密码', '123465')
  await page.getByRole('checkbox', { name: '我已阅读并同意' }).tap()
  await me.taps('提交绑定')
  await me.sees('两次输入不一致，请重新设置')
  await page.getByLabel('支付密码').fill('123456')
  await me.types('确认密码', '123456')

  // a code belongs to the phone it was sent to
  await me.types('手机号', '13810000009')
  await me.taps('提交绑定')
  await me.sees('验证码已失效，请重新获取验证码')
  await me.types('手机号', '13810000008')
  await me.taps('获取验证码')
  await expect(page.getByText('59秒')).toBeVisible()
  sandbox.lose('POST /api/bank/bindCard')
  await me.taps('提交绑定', '确认')
  await me.sees('签约成功', '快捷支付')
  expect(sandbox.received('POST /api/agreement/sign').map(({ body }) => body)).toEqual(['agreementType=8'])
  expect(json(sandbox.received('POST /api/bank/bindCard'))).toEqual([
    expect.objectContaining({ payerAcctNo: '6217005540000022115', payerPhone: '13810000008', aurhMsg: '123456', pass: '123456', defaultReceiveFlag: '1' }),
  ])

  await me.taps('中国建设银行 默认收款账户', '解绑')
  await me.taps(...'333333')
  await me.sees('支付密码不正确，您还可以输入4次')
  await me.taps(...'1234', '删除', ...'456')
  await me.sees('解绑成功', '+添加银行卡')
  await expect(page.getByText('中国建设银行')).toHaveCount(0)
  await me.taps('返回')
  await me.sees('退出登录')
})

test('a forgotten pay password is set anew, and nobody walks back through it', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/userInfo', { as: 10000002 }))
  await me.taps('银行卡', '招商银行', '解绑', '忘记密码?')
  const { realName, idNo } = sandbox.stores.people.get(10000002).identity!
  await expect(page.getByLabel('姓名')).toHaveAttribute('placeholder', `**${realName.at(-1)}(请输入完整姓名)`)
  await me.types('姓名', realName)
  await me.types('身份证', idNo)
  await me.taps('验证')
  await me.sees('138****0002')
  await me.taps('获取验证码')
  await me.sees('验证码发送成功')
  await me.types('验证码', '123456')
  await me.taps('验证')
  await me.sees('请设置新密码，用于支付验证')
  await me.taps('返回')
  await me.sees('确认放弃密码设置吗?')
  await me.taps('继续设置', ...'902817', ...'902816')
  await me.sees('两次输入不一致，请重新设置')

  // whether it was set can't be looked up: one tap, and another code is on its way
  sandbox.lose('POST /api/bank/resetPass')
  await me.taps(...'902817', ...'902817', '重新获取')
  await expect.poll(() => sandbox.received('POST /api/bank/resetPass').length).toBe(4)
  await me.sees('验证码发送成功')
  await me.types('验证码', '123456')
  await me.taps('验证')
  await me.sees('请设置新密码，用于支付验证')

  const answer = sandbox.hold('POST /api/bank/resetPass')
  await me.taps(...'902817', ...'902817')
  // keys count for nothing while the password is on its way
  await expect.poll(() => sandbox.received('POST /api/bank/resetPass').length).toBe(6)
  await me.taps('删除', '7')
  answer()
  await me.sees('设置新密码成功', '+添加银行卡')
  expect(json(sandbox.received('POST /api/bank/resetPass')).slice(3)).toEqual([
    { type: 1, phone: '13810000002' },
    { type: 2, phone: '13810000002', aurhMsg: '123456' },
    { type: 3, phone: '13810000002', aurhMsg: '123456', pass: '902817' },
  ])
  await me.taps('返回')
  await me.sees('退出登录')
})

test('a card is added and changed: its bank belongs to the number that stands there', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/userInfo', { as: 10000006 }))
  await me.taps('银行卡')
  await me.sees('暂无银行卡')
  await me.taps('+添加银行卡')
  await me.types('姓名', '何晓燕')
  // a whole number needn't be left first
  await me.types('卡号', '6222 0212 3456 7890 128')
  await expect(page.getByRole('button', { name: '提交' })).toBeEnabled()
  await me.types('卡号', '6222 0292 0204 1701')
  await page.getByLabel('卡号').blur()
  await me.sees('中国工商银行')
  await me.types('卡号', '6214 8375 1000 8836')
  await expect(page.getByText('中国工商银行')).toHaveCount(0)
  await expect(page.getByRole('button', { name: '提交' })).toBeDisabled()
  await page.getByLabel('卡号').blur()
  await me.sees('招商银行')
  // one stray step back doesn't throw it away
  await me.taps('返回', '继续填写')
  // the answer gets lost: the card is looked up
  sandbox.lose('POST /api/bank/bindPersonalCard')
  await me.taps('提交', '确认')
  await me.sees('添加成功', '8836')
  expect(json(sandbox.received('POST /api/bank/bindPersonalCard'))).toEqual([
    { payerAcctName: '何晓燕', payerAcctNo: '6214837510008836', bankCardType: '储蓄卡', bankId: 308, accountBank: '招商银行', accountBankNo: '', defaultReceiveFlag: '1' },
  ])

  await me.taps('8836', '编辑')
  await me.types('卡号', '6228 4823 2000 4417 028')
  sandbox.refuse('GET /api/bank/getCardInfo', 'E001', '银行系统维护中')
  await page.getByLabel('卡号').blur()
  await me.sees('银行系统维护中')
  await expect(page.getByRole('button', { name: '提交' })).toBeDisabled()
  await me.taps('还不知道是哪家银行，点击重试')
  await me.sees('中国农业银行')
  // its own number needs no asking; no card number travels in an address
  await me.types('卡号', '6214 8375 1000 8836')
  await me.sees('招商银行')
  expect(page.url()).not.toContain('8836')
  await page.reload()
  await expect(page.getByLabel('卡号')).toHaveValue('6214837510008836')
  await page.getByRole('switch').tap()
  await me.taps('提交', '确认')
  await me.sees('编辑成功', '+添加银行卡')
  expect(json(sandbox.received('POST /api/bank/accountBank'))).toEqual([
    { id: expect.any(Number) as unknown, payerAcctName: '何晓燕', payerAcctNo: '6214837510008836', accountBank: '招商银行', accountBankNo: '', defaultReceiveFlag: '0' },
  ])
  await me.taps('8836', '删除', '确认')
  await me.sees('删除成功', '暂无银行卡')
})

test('a card whose bank has no name is changed without another number, and its bank stays', async ({ open, page, sandbox }) => {
  sandbox.stores.cards.add(10000003, '6214837510008836', { bankName: '', accountBank: '杭州联合银行', wallet: true })
  const me = new Person(await open('/bankCard', { as: 10000003 }))
  await me.taps('8836', '编辑')
  await me.sees('杭州联合银行')
  await page.getByRole('switch').tap()
  await me.taps('提交', '确认')
  await me.sees('编辑成功', '+添加银行卡')
  expect(json(sandbox.received('POST /api/bank/accountBank'))).toEqual([expect.objectContaining({ payerAcctNo: '6214837510008836', accountBank: '杭州联合银行' })])
})

test('a card read from a photo is saved once for a refund, even if it can\'t be read back', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/selectCard?id=7', { as: 10000003 }))
  await me.taps('+添加个人银行卡')
  await me.types('姓名', '张秀兰')
  await me.taps('拍照识别')
  const chooser = page.waitForEvent('filechooser')
  await me.taps('从相册中选取')
  const dot = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
  await (await chooser).setFiles({ name: '卡.png', mimeType: 'image/png', buffer: Buffer.from(dot, 'base64') })
  await me.sees('中国农业银行')
  sandbox.break('GET /api/bank/cardList')
  await me.taps('提交', '确认')
  // anywhere on the card, not only on its small mark
  await page.getByRole('heading', { name: '中国农业银行' }).tap({ force: true })
  await expect(page).toHaveURL(/applyReback\?id=7$/)
  expect(sandbox.received('POST /api/bank/bindPersonalCard')).toHaveLength(1)
  expect(await page.evaluate(() => localStorage.rebackStatus)).toBe('2')
})
