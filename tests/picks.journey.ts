import { expect, test } from './journey'
import { Person } from './person'

for (const reloaded of [false, true])
  test(`the card picked to open a wallet with arrives, ${reloaded ? 'after the page was loaded anew in the picker' : 'in one go'}`, async ({ open, page, sandbox }) => {
    sandbox.stores.cards.add(10000027, '6214830510001232', { defaultReceiveFlag: 1 })
    sandbox.stores.cards.add(10000027, '6217001540005679')
    const me = new Person(await open('/addTonly', { as: 10000027 }))
    await me.taps(/招商银行\(1232\)/)
    await me.sees('中国建设银行')
    await page.waitForTimeout(600)
    if (reloaded) await page.reload()
    await page.getByRole('radio', { name: '中国建设银行' }).tap()
    await expect(page.getByRole('button', { name: '银行卡号' })).toContainText('中国建设银行(5679)')
  })

const staff = 10000001

for (const reloaded of [false, true]) {
  const when = reloaded ? 'after the page was loaded anew in the picker' : 'in one go'
  test(`regions picked for a freight template arrive, ${when}`, async ({ open, page }) => {
    const me = new Person(await open('/template', { as: staff }))
    await me.taps('新增运费模版')
    await me.types('模版名称', '八元起')
    await me.taps('不可到地区')
    await me.sees('浙江省')
    await page.waitForTimeout(600)
    if (reloaded) await page.reload()
    await me.taps('浙江省', '确定')
    await expect(page.getByLabel('模版名称')).toHaveValue('八元起')
    await expect(page.getByRole('button', { name: '不可到地区' })).toContainText('浙江省')
  })

  test(`provinces picked for a logistics template arrive, ${when}`, async ({ open, page }) => {
    const me = new Person(await open('/logistictemplateAddView?id=41', { as: staff }))
    await me.taps('指定区域2')
    await me.sees('广东省')
    await page.waitForTimeout(600)
    if (reloaded) await page.reload()
    await me.taps('广东省', '确定')
    await expect(page.getByRole('button', { name: '指定区域2' })).toContainText('广东省')
  })
}
