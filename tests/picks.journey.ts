import type { Sandbox } from '../sandbox/server'
import { expect, test } from './journey'
import { Person } from './person'

const staff = 10000001
interface Way {
  at: string
  as: number
  begin?: (sandbox: Sandbox) => void
  /** on the way to the picker */
  open: (me: Person) => Promise<void>
  pick: (me: Person) => Promise<void>
  arrives: (me: Person) => Promise<void>
}
const radio = (me: Person, name: string) => me.page.getByRole('radio', { name })
const card = (label: string, name: string): Pick<Way, 'pick' | 'arrives'> => ({ pick: (me) => radio(me, name).tap(), arrives: (me) => me.sees(label) })

const ways: Record<string, Way> = {
  'the card to open a wallet with': {
    at: '/addTonly', as: 10000027,
    begin({ stores: { cards } }) {
      cards.add(10000027, '6214830510001232', { defaultReceiveFlag: 1 })
      cards.add(10000027, '6217001540005679')
    },
    async open(me) {
      await me.types('银行预留手机号', '13800009999')
      await me.taps(/招商银行\(1232\)/)
    },
    pick: (me) => radio(me, '中国建设银行').tap(),
    async arrives(me) {
      await me.sees('中国建设银行(5679)')
      await expect(me.page.getByLabel('银行预留手机号')).toHaveValue('13800009999')
    },
  },
  'the card for a withdrawal': {
    at: '/tonlyWithdrawal', as: 10000004, open: (me) => me.taps('提现至'), ...card('中国建设银行储蓄卡(2115)', '中国建设银行'),
  },
  'the card for a transfer': {
    at: '/transferDetail?transferId=9001&id=5', as: 10000004, open: (me) => me.taps('收款账户'), ...card('中国建设银行(2115)', '中国建设银行'),
  },
  'the card for a refund': {
    at: '/applyReback', as: 10000004, open: (me) => me.taps('收款账户'), ...card('中国建设银行(2115)', '中国建设银行'),
  },
  'a card for a refund that is added first': {
    at: '/applyReback', as: 10000004,
    async open(me) {
      await me.taps('收款账户', '+添加个人银行卡')
      await me.sees('卡号')
    },
    async pick(me) {
      await me.types('姓名', '周建平')
      await me.types('卡号', '6214 8375 1000 8836')
      await me.page.getByLabel('卡号').blur()
      await me.sees('招商银行')
      await me.taps('提交', '确认')
    },
    arrives: (me) => me.sees('招商银行(8836)'),
  },
  'earlier customers': {
    at: '/import?id=1001&goodsType=1', as: 10000002,
    open: (me) => me.taps('历史地址'),
    async pick(me) {
      await me.page.getByRole('checkbox').first().tap()
      await me.taps('导入')
    },
    arrives: (me) => me.sees('待导入1条'),
  },
  'regions for a freight template': {
    at: '/template', as: staff,
    async open(me) {
      await me.taps('新增运费模版')
      await me.types('模版名称', '八元起')
      await me.taps('不可到地区')
    },
    pick: (me) => me.taps('浙江省', '确定'),
    async arrives({ page }) {
      await expect(page.getByLabel('模版名称')).toHaveValue('八元起')
      await expect(page.getByRole('button', { name: '不可到地区' })).toContainText('浙江省')
    },
  },
  'provinces for a logistics template': {
    at: '/logistictemplateAddView?id=41', as: staff, open: (me) => me.taps('指定区域2'), pick: (me) => me.taps('广东省', '确定'),
    arrives: ({ page }) => expect(page.getByRole('button', { name: '指定区域2' })).toContainText('广东省'),
  },
}

for (const [what, { at, as, begin, open: toPicker, pick, arrives }] of Object.entries(ways))
  for (const reloaded of [false, true])
    test(`${what}: picked, it arrives ${reloaded ? 'after the page was loaded anew in the picker' : 'in one go'}`, async ({ open, page, sandbox }) => {
      begin?.(sandbox)
      const me = new Person(await open(at, { as }))
      await toPicker(me)
      await page.waitForTimeout(600)
      if (reloaded) await page.reload()
      await pick(me)
      await arrives(me)
    })

test('who goes back from the cards without a tap goes on with the one that was chosen, also after the page was loaded anew there', async ({ open, page }) => {
  const me = new Person(await open('/applyReback', { as: 10000004 }))
  await me.taps('收款账户')
  await radio(me, '中国建设银行').tap()
  await me.taps('中国建设银行(2115)')
  await page.waitForTimeout(600)
  await page.reload()
  await expect(radio(me, '中国建设银行')).toBeChecked()
  await me.taps('返回')
  await me.sees('中国建设银行(2115)')
})

test('money goes to the card that was picked, also where the form itself was loaded anew since', async ({ open, page }) => {
  const me = new Person(await open('/tonlyWithdrawal', { as: 10000004 }))
  await me.taps('提现至')
  await radio(me, '中国建设银行').tap()
  await me.sees('中国建设银行储蓄卡(2115)')
  await page.reload()
  await me.sees('中国建设银行储蓄卡(2115)')
})
