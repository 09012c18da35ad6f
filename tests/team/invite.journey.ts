import { expect, test } from '../journey'
import { Person } from '../person'

test('a distributor makes posters that recruit, and saves one', async ({ open, sandbox }) => {
  const me = new Person(await open('/qrc', { as: 10000002 }))
  await me.sees('推荐中的掌柜')
  await me.taps('推荐通道去邀约')
  await me.sees('【只需4步入驻掌柜】', '掌柜入驻长期有效')
  await me.page.getByRole('button', { name: '保存图片' }).first().click()
  await me.sees('图片保存成功')
  expect(sandbox.received('GET /wx/createQrcode')[0]!.query).toMatchObject({ type: '1', peopleId: '10000002', presetEntryType: '10' })
})

test('pictures vouch for the newcomer they were picked for, and for nobody else', async ({ open, sandbox }) => {
  const { of, file } = sandbox.stores.applications
  file(of(10000014)!)
  const me = new Person(await open('/myRecommendation?index=0', { as: 10000002 }))
  const picture = { name: 'card.png', mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgo=', 'base64') }
  await me.card('施雨').taps('去审核')
  await me.taps('提交')
  await me.sees('请上传审核凭证')
  const chooser = me.page.waitForEvent('filechooser')
  await me.taps(/^添加照片/)
  await (await chooser).setFiles(picture)
  await me.sees('查看第1张')
  await me.taps('关闭')

  await me.card('蒋文').taps('去审核')
  await expect(me.page.getByLabel('查看第1张').filter({ visible: true })).toHaveCount(0)
  await me.taps('关闭')
  await me.card('施雨').taps('去审核')
  await me.taps('提交')
  await me.sees('提交成功', '平台审核中')
  const sent = sandbox.received('POST /api/peopleApply/yearCard/audit').map(({ body }) => JSON.parse(body) as { id: string; yearCardTransferImgList: string[] })
  expect(sent).toEqual([{ id: 'E10000038', yearCardTransferImgList: [expect.stringContaining('yearCardTransferImage/')] }])
})

test('vouchers for an applicant outlast a look at a push', async ({ open, phone, sandbox, page }) => {
  const { of, file } = sandbox.stores.applications
  file(of(10000014)!)
  const me = new Person(await open('/myRecommendation?index=0', { as: 10000002 }))
  await me.card('施雨').taps('去审核')
  const chooser = page.waitForEvent('filechooser')
  await me.taps(/^添加照片/)
  await (await chooser).setFiles({ name: 'card.png', mimeType: 'image/png', buffer: Buffer.from('card') })
  await me.sees('查看第1张')
  await phone.push({ title: '排行榜更新', urlType: 1, linkUrl: '/rank' })
  await me.taps('排行榜更新')
  await expect(page).toHaveURL(/rank/)
  await phone.pressBack()
  await me.card('施雨').taps('去审核')
  await me.sees('查看第1张')
  await me.taps('关闭')
  await phone.pressBack()
  await me.sees('确认离开吗？')
})

test('an old notice or a banner that leads where a member may not go says why', async ({ open, browser }) => {
  for (const [as, path, words] of [
    [10000006, '/myBusinRecruit?presetEntryType=8', '试用会员暂不能邀约掌柜'],
    [10000013, '/myBusinRecruit?presetEntryType=8', '成为掌柜后才能邀约'],
    [10000003, '/promoteImage', '您不在试用期'],
  ] as const) {
    const page = await open(path, { as, on: await browser.newPage() })
    await expect(page.getByText(words)).toBeVisible()
  }
})
