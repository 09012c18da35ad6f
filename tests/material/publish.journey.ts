import type { Page } from '@playwright/test'
import { expect, test } from '../journey'
import { Person } from '../person'

const staff = 10000001
const bodies = (got: { body: string }[]) => got.map(({ body }) => JSON.parse(body) as Record<string, unknown>)

async function pickPhotos(page: Page, me: Person, ...names: string[]) {
  const isFirst = !(await page.getByLabel('查看第1张', { exact: true }).count())
  await me.taps('添加图片或视频', ...(isFirst ? ['图片'] : []))
  const chooser = page.waitForEvent('filechooser')
  await me.taps('从相册中选取')
  await (await chooser).setFiles(names.map((name) => ({ name, mimeType: 'image/jpeg', buffer: Buffer.from(name) })))
}
async function addPhotos(page: Page, me: Person, ...names: string[]) {
  await pickPhotos(page, me, ...names)
  await me.sees(`查看第${names.length}张`)
}

test('a first material is looked through, sent all the same, and rejected with a reason', async ({ open, page, sandbox, browser }) => {
  const lin = new Person(await open('/materialLibrary', { as: 10000002 }))
  await lin.taps('上传素材', '同意')
  await lin.types('这一刻的想法…', '全网最低价的葡萄，今早到仓')
  await lin.taps('提交')
  await lin.sees('图片或视频不能为空')
  await addPhotos(page, lin, 'a.jpg', 'b.jpg')

  await lin.taps(/^关联商品/)
  await lin.types('请输入关联商品关键词', '玫瑰')
  await page.getByRole('checkbox', { name: '阳光玫瑰葡萄' }).tap()
  await lin.taps('返回')
  await lin.sees('关闭后编辑操作将不会保留')
  await lin.taps('取消', '提交')
  await lin.sees('(ID:703)')
  await lin.taps(/^素材标签/, '确认')

  await lin.taps('提交')
  await lin.sees('检测结果：未通过', '素材内容:建议修改,标签：广告法,敏感词：全网最低价')
  await lin.taps('返回修改')
  expect(sandbox.received('POST content/material/mainPart/save')).toHaveLength(0)
  // it arrives, the answer doesn't
  sandbox.lose('POST content/material/mainPart/save')
  await lin.taps('提交', '忽略，继续提交')
  await lin.sees('提交成功')
  await expect(page).toHaveURL(/myMaterialLibrary/)
  await lin.taps('审核中·2')
  await lin.card('全网最低价的葡萄').sees('审核中')
  expect(bodies(sandbox.received('POST content/material/mainPart/save'))).toMatchObject([{
    client: 'vlmawx', publishType: '1', publishTime: '', inspectFlag: '0', draftDelFlag: '0', labelList: [311], detailGroupList: [703], materialGroupId: null,
    fileList: [{ materialType: 0 }, { materialType: 0 }],
  }])

  const desk = await browser.newPage()
  const fang = new Person(await open('/materialAudit', { as: staff, on: desk }))
  await fang.taps('阳光玫瑰葡萄')
  await fang.sees('待审核(2)')
  await fang.card('全网最低价的葡萄').taps('审核')
  await fang.taps('审核拒绝', '审核')
  await fang.sees('拒绝原因不能为空')
  await fang.types('拒绝原因', '图片模糊')
  await fang.taps('审核', '忽略，继续提交')
  await fang.sees('提交成功', '待审核(1)')
  await expect(desk.getByText('全网最低价的葡萄')).toHaveCount(0)
  expect(bodies(sandbox.received('POST content/material/mainPart/approve'))).toMatchObject([{ materialStatus: '2', approveRemarks: '图片模糊', detailGroupList: [703] }])

  await lin.taps('未通过·1')
  await lin.card('全网最低价的葡萄').sees('拒绝原因：图片模糊')
})

test('what is left unfinished becomes a draft, and a draft never a second material', async ({ open, page, phone, sandbox }) => {
  sandbox.stores.materials.signed.add(10000002)
  const lin = new Person(await open('/myMaterialLibrary', { as: 10000002 }))
  await lin.taps('上传素材')
  await lin.types('这一刻的想法…', '明早第一筐桃子')
  sandbox.refuse('POST content/material/mainPart/save', 'E001', '服务繁忙')
  await phone.pressBack()
  await lin.sees('服务繁忙')
  await expect(page.getByPlaceholder('这一刻的想法…')).toHaveValue('明早第一筐桃子')
  await phone.pressBack()
  await lin.sees('素材已存为草稿')
  expect(bodies(sandbox.received('POST content/material/mainPart/save')).at(-1)).toMatchObject({ content: '明早第一筐桃子', draftDelFlag: '1' })

  await lin.taps('草稿箱·2')
  await lin.card('周末水果清单').taps('重新编辑')
  await expect(page.getByRole('heading', { name: '编辑素材' })).toBeVisible()
  await lin.types('这一刻的想法…', '周末水果清单：桃子、葡萄')
  // a phone that is short of memory loads the page anew
  await page.reload()
  await expect(page.getByPlaceholder('这一刻的想法…')).toHaveValue('周末水果清单：桃子、葡萄')
  // while it is on its way a push is looked at
  const release = sandbox.hold('POST content/material/mainPart/update')
  await lin.taps('提交')
  await expect.poll(() => sandbox.received('POST content/material/mainPart/update').length).toBe(1)
  await phone.push({ title: '端午活动', urlType: 1, linkUrl: '/myCollection' })
  await lin.taps('端午活动')
  await expect(page).toHaveURL(/myCollection/)
  release()
  await lin.sees('提交成功')
  await phone.pressBack()
  await expect(page).toHaveURL(/myMaterialLibrary/)
  await lin.sees('草稿箱·1', '审核中·2')
  const [updated] = bodies(sandbox.received('POST content/material/mainPart/update'))
  expect(updated).toMatchObject({ id: expect.any(Number) as unknown, content: '周末水果清单：桃子、葡萄', detailGroupList: [709], labelList: [311] })
  expect(sandbox.received('POST content/material/mainPart/save')).toHaveLength(2)
})

test('drafts that are only pictures so far are kept one after the other, without a question', async ({ open, page, phone, sandbox }) => {
  sandbox.stores.materials.signed.add(10000002)
  const lin = new Person(await open('/myMaterialLibrary', { as: 10000002 }))
  for (const count of [2, 3]) {
    await lin.taps('上传素材')
    await addPhotos(page, lin, `${count}.jpg`)
    await phone.pressBack()
    await lin.sees(`草稿箱·${count}`)
  }
})

test('picked photos outlive a lost network, a push and a login that ended', async ({ open, page, phone, sandbox }) => {
  sandbox.stores.materials.signed.add(10000002)
  const lin = new Person(await open('/myMaterialLibrary', { as: 10000002 }))
  await lin.taps('上传素材')
  await phone.connect('none')
  await pickPhotos(page, lin, 'a.jpg', 'b.jpg')
  await lin.sees('2个文件没有传上去')
  await phone.connect('4g')
  await lin.taps('重新上传')
  await lin.sees('查看第2张')

  const release = sandbox.hold('POST upload/')
  await pickPhotos(page, lin, 'c.jpg', 'd.jpg')
  await lin.sees('正在上传 1/2')
  await phone.push({ title: '端午活动', urlType: 1, linkUrl: '/myCollection' })
  await lin.taps('端午活动')
  await expect(page).toHaveURL(/myCollection/)
  // this leaves the screen in front, not the photos
  await phone.pressBack()
  await lin.sees('正在上传 1/2')
  release()
  await lin.sees('查看第4张')

  sandbox.expireLogins(true)
  await pickPhotos(page, lin, 'e.jpg')
  await lin.taps('手机号登录')
  await lin.types('请输入手机号', '13810000002')
  await lin.taps('获取验证码')
  await lin.sees('验证码发送成功')
  await lin.types('请输入验证码', '123456')
  await page.getByRole('checkbox').tap()
  await lin.taps('登录')
  await lin.sees('1个文件没有传上去')
  await lin.taps('重新上传')
  await lin.sees('查看第5张')
})

test('closing the question goes on writing, and the own library stands once in the history', async ({ open, page, phone, sandbox }) => {
  sandbox.stores.materials.signed.add(10000002)
  const lin = new Person(await open('/myMaterialLibrary', { as: 10000002 }))
  const words = page.getByPlaceholder('这一刻的想法…')
  await lin.taps('上传素材')
  await lin.types('这一刻的想法…', '明早第一筐桃子')
  await lin.taps('取消')
  const sheet = new Person(page, page.locator('sandbox-phone'))
  await sheet.sees('不保存，直接退出')
  await sheet.taps('取消')
  await expect(page.getByText('不保存，直接退出')).toHaveCount(0)
  await expect(words).toHaveValue('明早第一筐桃子')
  // it arrives, the answer doesn't
  sandbox.lose('POST content/material/mainPart/save')
  await lin.taps('取消')
  await sheet.taps('保存草稿')
  await lin.sees('素材已存为草稿', '草稿箱·2')

  await lin.taps('草稿箱·2')
  await lin.card('周末水果清单').taps('重新编辑')
  await lin.types('这一刻的想法…', '周末水果清单：桃子、葡萄')
  await phone.pressBack()
  await lin.taps('继续填写')
  await expect(words).toHaveValue('周末水果清单：桃子、葡萄')
  await lin.taps('提交')
  await lin.sees('提交成功', '草稿箱·1')
  await expect(page).toHaveURL(/myMaterialLibrary$/)
  await lin.taps('返回')
  await expect(page).toHaveURL(/homePage/)
})

test('an official account plans a pinned material; a published one is corrected without touching its time', async ({ open, page, sandbox }) => {
  const fang = new Person(await open('/waistcoatMaterial', { as: staff }))
  await fang.taps('上传素材')
  await fang.types('这一刻的想法…', '明天主推')
  await addPhotos(page, fang, 'a.jpg')
  await fang.taps(/^素材标签/, '确认', '是否置顶', '定时发布', '提交')
  await fang.sees('发布时间不能为空')
  await fang.taps('发布时间', '取消', '提交')
  await fang.sees('发布时间不能为空')
  await fang.taps('发布时间', '2026', '确认', '提交')
  await fang.sees('提交成功')
  expect(bodies(sandbox.received('POST content/material/mainPart/save'))).toMatchObject([
    { topFlag: '1', publishType: '2', publishTime: expect.stringMatching(/^2026-06-18 \d\d:\d\d:\d\d$/) as unknown, detailGroupList: [] },
  ])

  await page.goto(page.url().replace(/#.*/, '#/materialAudit'))
  await fang.taps('阳光玫瑰葡萄', '已审核')
  await fang.card('孩子一口气吃了半串').taps('重新编辑')
  await fang.taps('定时发布')
  await fang.types('这一刻的想法…', '孩子吃了半串，皮都不吐。')
  await fang.taps('提交')
  await fang.card('孩子吃了半串').sees('重新编辑')
  expect(bodies(sandbox.received('POST content/material/mainPart/updateApprove'))).toMatchObject([{ materialStatus: '3', publishType: '1', content: '孩子吃了半串，皮都不吐。' }])
})
