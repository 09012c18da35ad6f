import { expect, test } from '../journey'
import { Person } from '../person'

for (const { what, path, share, sees } of [
  { what: 'a quiz', path: '/answers?id=55', share: ['分享'], sees: '开始答题' },
  { what: 'a draw', path: '/luckyDraw?id=53', share: ['分享活动'], sees: '剩余3次' },
  { what: 'a draw on a grid', path: '/luckyGridDraw?id=52', share: ['分享活动'], sees: '剩余1次' },
  { what: 'a sales incentive', path: '/salesIncentive?id=51', share: ['关闭', '分享'], sees: /^您已销售/ },
])
  test(`whoever scans the poster of ${what} signs in and is there, with the one who invited them`, async ({ open, browser, sandbox }) => {
    const host = new Person(await open(path, { as: 10000002 }))
    await host.taps(...share)
    await expect(host.page.getByAltText('海报')).toBeVisible()
    const link = new URL(sandbox.received('GET /api/annualBill/qrcode').at(-1)!.query.url!)

    const guest = new Person(await open(link.pathname + link.search, { on: await browser.newPage({ hasTouch: true, isMobile: true, viewport: { width: 375, height: 812 } }) }))
    await guest.taps('手机号登录')
    await guest.types('请输入手机号', '13810000004')
    await guest.taps('获取验证码')
    await guest.sees('验证码发送成功')
    await guest.types('请输入验证码', '123456')
    await guest.page.getByRole('checkbox').tap()
    await guest.taps('登录')
    await guest.sees(sees)
    const { searchParams } = new URL(guest.page.url().replace('#/', ''))
    expect(Object.fromEntries(searchParams)).toEqual(Object.fromEntries(link.searchParams))
    if (what === 'a quiz') expect(sandbox.stores.winnings.sharerOf(10000004, 55)).toBe(10000002)
  })
