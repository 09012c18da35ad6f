import { expect, test } from '../journey'
import { box, chen } from '../import/customers'
import { Person } from '../person'

async function fillIn(me: Person, id: number) {
  await me.taps('手机号登录')
  await me.types('请输入手机号', `138${id}`)
  await me.taps('获取验证码')
  await me.sees('验证码发送成功')
  await me.types('请输入验证码', '123456')
  await me.page.getByRole('checkbox').tap()
}
async function signIn(me: Person, id: number) {
  await fillIn(me, id)
  await me.taps('登录')
  await me.sees('登录成功')
}

test('who has to sign in again finds the orders they were pasting, and nobody else does', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/', { as: 10000002 }))
  await me.taps('关闭')
  const paste = async (isAgain = false) => {
    await me.card('阳山水蜜桃').taps('导入订单')
    const known = page.waitForResponse(/order\/list/)
    await box(page).fill(chen)
    await me.sees('待导入1条')
    await known
    sandbox.expireLogins(true)
    await me.taps('导入')
    if (isAgain) await me.taps('确认')
    await me.sees('手机号登录')
    expect(await page.evaluate(() => Object.keys(localStorage).filter((key) => ['token', 'user'].includes(key)))).toEqual([])
  }
  await paste()
  await signIn(me, 10000002)
  await expect(page).toHaveURL(/import\?.*id=1001/)
  await expect(box(page)).toHaveValue(/陈桂芳/)
  await me.taps('导入')
  await me.sees('成功导入1条')
  await me.taps('继续导入')
  await page.goBack()
  await me.sees('今日爆品')

  await paste(true)
  await signIn(me, 10000004)
  await expect(page).toHaveURL(/homePage$/)
  await me.card('阳山水蜜桃').taps('导入订单')
  await expect(box(page)).toHaveValue('')
})

test('a link that needs a login opens once there is one, also after the page was loaded anew on the way', async ({ open, page }) => {
  const me = new Person(await open('/rank?type=2&from=poster'))
  await me.taps('手机号登录')
  await expect(page).toHaveURL(/loginByTel$/)
  await page.reload()
  await me.taps('返回')
  await expect(page).toHaveURL(/login$/)
  await signIn(me, 10000003)
  await expect(page).toHaveURL(/rank\?type=2&from=poster$/)
})

test('a link to what goes by the member asks visitors to sign in, lets them turn back, and shows it to members', async ({ open, page }) => {
  const me = new Person(await open('/'))
  const follow = () => page.evaluate(() => void (location.hash = '/team'))
  await me.sees('今日爆品')
  await follow()
  await me.sees('手机号登录')
  await page.goBack()
  await me.sees('今日爆品')
  await follow()
  await signIn(me, 10000002)
  await expect(page).toHaveURL(/team$/)
  await me.sees('下属掌柜')
})

test('who goes back while the login is answered is signed in all the same, and where they wanted to be', async ({ open, page, sandbox }) => {
  const me = new Person(await open('/balanceWallet'))
  await fillIn(me, 10000002)
  const answer = sandbox.hold('POST /wx/loginByPhone')
  await me.taps('登录')
  await expect.poll(() => sandbox.received('POST /wx/loginByPhone').length).toBe(1)
  await me.taps('返回')
  await expect(page).toHaveURL(/login$/)
  answer()
  await me.sees('可用余额')
})
