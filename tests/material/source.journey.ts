import { expect, test } from '../journey'
import { Person } from '../person'

const staff = 10000001
const bodies = (got: { body: string }[]) => got.map(({ body }) => JSON.parse(body) as Record<string, unknown>)

test('staff fill the library; an edit is saved only with what was there, and only links that open are taken', async ({ open, page, phone, sandbox }) => {
  const fang = new Person(await open('/material', { as: staff }))
  await fang.taps('新建商品')
  await fang.types('商品名称', '湖景蜜桃')
  await fang.taps('商品类别', '确认', '提交')
  await fang.sees('请选择图片')
  const chooser = page.waitForEvent('filechooser')
  await fang.taps(/^添加照片/)
  await (await chooser).setFiles({ name: 'peach.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('a peach') })
  await fang.sees('查看第1张')
  await fang.taps('提交', '确认')
  await fang.sees('提交成功', '全部(23)')
  expect(bodies(sandbox.received('POST /api/source/saveGoods'))).toMatchObject([{ id: '', goodsName: '湖景蜜桃', goodsCategoryId: '1', topFlag: '0' }])

  await fang.taps('湖景蜜桃')
  await fang.taps('设计素材')
  await fang.sees('暂无素材')
  await fang.taps('发布素材')
  await fang.types('素材名称', '开箱')
  await fang.types('素材链接', 'javascript:alert("http")')
  await fang.taps('素材标签', '到货开箱', '关闭', '提交')
  await fang.sees('请填写正确的素材链接')
  await fang.types('素材链接', 'https://album.velmora.example/new')
  await fang.taps('提交')
  await fang.sees('请选择素材标签')
  await fang.taps('素材标签', '到货开箱', '海报', '确认')
  await fang.sees('到货开箱，海报')
  await fang.taps('提交', '确认')
  await fang.sees('开箱')
  await expect(page.getByRole('tab', { name: '设计素材' })).toHaveAttribute('aria-selected', 'true')
  await fang.taps('开箱')
  await expect.poll(() => phone.opened()).toEqual(['https://album.velmora.example/new'])
  await phone.resume()

  // without its record an edit would lose what it belongs to
  const { id } = sandbox.stores.sources.links.all().find(({ sourceTitle }) => sourceTitle === '开箱')!
  sandbox.break('GET /api/source/get')
  await page.goto(page.url().replace(/#.*/, `#/publishMaterial?id=${id}&goodsCategoryId=1&goodsName=湖景蜜桃`))
  await fang.taps('重试', '是否置顶', '提交', '确认')
  // the message of the save before may still be there
  await expect.poll(() => sandbox.received('POST /api/source/save').length).toBe(2)
  expect(bodies(sandbox.received('POST /api/source/save')).at(-1)).toMatchObject({ id: String(id), sourceGoodsId: 623, tagIds: [11, 20], tagNames: '到货开箱，海报', topFlag: '1' })

  const { x, y } = (await page.getByRole('article').filter({ hasText: '开箱' }).boundingBox())!
  const touch = await page.context().newCDPSession(page)
  for (const [type, by] of [['touchStart', 0], ['touchMove', 60], ['touchMove', 200], ['touchEnd']] as const)
    await touch.send('Input.dispatchTouchEvent', { type, touchPoints: by === undefined ? [] : [{ x: x + 260 - by, y: y + 20 }] })
  await fang.taps('删除', '确认')
  await fang.sees('删除成功！', '暂无素材')
})

test('members only read the library; a goods form takes its material from there', async ({ open, page, sandbox, browser }) => {
  const lin = new Person(await open('/material', { as: 10000002 }))
  await lin.taps('请输入关键词搜索')
  await lin.types('请输入搜索关键词', '西瓜')
  await lin.taps('搜索')
  await lin.sees('全部(1)')
  await lin.taps('大兴麒麟西瓜', '检测报告/证书')
  await lin.sees('六月农残检测报告')
  await expect(page.getByRole('button', { name: '发布素材' })).toHaveCount(0)
  expect(sandbox.received('GET /api/source/list').at(-1)!.query).toMatchObject({ sourceGoodsId: '602', keywords: '', goodsCategoryId: '3', labelType: '3' })
  await page.goto(page.url().replace(/#.*/, '#/addgoods'))
  await expect(page).not.toHaveURL(/addgoods/)

  const desk = await browser.newPage()
  const fang = new Person(await open('/publish', { as: staff, on: desk }))
  const long = desk.getByRole('checkbox', { name: '选择秭归夏橙产地直发十斤家庭分...' })
  await fang.taps('素材')
  await long.tap()
  await expect(desk).toHaveURL(/publish/)
  await fang.taps('秭归夏橙产地直发十斤家庭分...')
  await expect(long).toBeChecked()
  await long.tap()
  await fang.sees('请选择素材！')
})
