import type { Page } from '@playwright/test'
import { encode } from 'uqr'
import { expect, test } from '../gallery'

test.describe.configure({ mode: 'default' })

/** Keeps the pictures that the app hands to the phone. */
const keepPictures = (page: Page) =>
  page.evaluate(() => {
    const write = window.bridge!.writePicture
    window.bridge!.writePicture = (data) => {
      document.body.append(Object.assign(new Image(), { className: 'made', src: data, hidden: true }))
      return write(data)
    }
  })

/**
 * Colours of the newest picture where a part of the first poster stands: a grid of so many points a side over the
 * middle of that part.
 */
const coloursOf = (page: Page, part: string, { points, middle = 1 }: { points: number; middle?: number }) =>
  page.evaluate(async ({ part, points, middle }) => {
    const image = [...document.querySelectorAll<HTMLImageElement>('.made')].at(-1)!
    await image.decode()
    const { naturalWidth: width, naturalHeight: height } = image
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    const pen = canvas.getContext('2d', { willReadFrequently: true })!
    pen.drawImage(image, 0, 0)

    const poster = document.querySelector('.posters article')!
    const whole = poster.getBoundingClientRect()
    const box = poster.querySelector(part)!.getBoundingClientRect()
    const at = (i: number) => 0.5 + ((i + 0.5) / points - 0.5) * middle
    return Array.from({ length: points }, (_, row) =>
      Array.from({ length: points }, (_, column) => {
        const x = ((box.x + at(column) * box.width - whole.x) / whole.width) * width
        const y = ((box.y + at(row) * box.height - whole.y) / whole.height) * height
        const [red = 0, green = 0, blue = 0] = pen.getImageData(x, y, 1, 1).data
        return { red, green, blue }
      }))
  }, { part, points, middle })

interface Colour { red: number; green: number; blue: number }
const isDark = ({ green }: Colour) => green < 128

test('a goods is shared by card, by link, and by a poster with avatar, goods, price and a code that leads to it', async ({ gallery, phone }) => {
  const page = await gallery('SharePopupGoods', { as: 10000002 })
  await page.getByText('分享商品').tap()
  await page.getByText('微信好友').tap()
  await expect(page.getByText('分享到"微信"成功！')).toBeVisible()
  expect(await phone.shared()).toMatchObject([{
    type: 'miniProgram',
    title: '林记鲜果带你体验从枝头到舌尖的美味',
    miniProgram: { path: '/pages/goodsInfo/goodsInfo?shareAgentId=10000002&target=1&id=1001' },
  }])

  await page.getByText('复制链接').tap()
  await expect(page.getByText('复制成功，链接有限期30天')).toBeVisible()
  const [link = ''] = await phone.copied()
  expect(link).toMatch(/^https:.*\/shop\.html\?t=/)
  expect(Buffer.from(link.split('t=')[1]!, 'base64url').toString())
    .toBe('/pages/goodsInfo/goodsInfo?shareAgentId=10000002&target=1&id=1001')

  // as when the browser has kept the avatar from a screen that doesn't capture it
  await page.route('**/avatar/**', (route) => route.abort(), { times: 1 })
  await page.getByText('分享商品').tap()
  await page.getByText('生成海报').tap()
  await keepPictures(page)
  await page.getByText('保存图片').first().tap()
  await expect(page.getByText('图片保存成功')).toBeVisible()

  const code = encode('pages/goodsInfo/goodsInfo?id=1001&sId=10000002&target=1', { border: 0, ecc: 'M' })
  const modules = await coloursOf(page, '.code', { points: code.size, middle: 0.64 })
  expect(modules.map((row) => row.map(isDark))).toEqual(code.data)
  const shows = async (part: string, colour: (of: Colour) => boolean) =>
    expect((await coloursOf(page, part, { points: 40 })).flat().some(colour)).toBe(true)
  await shows('.face', isDark)
  await shows('.goods', ({ red, blue }) => red - blue > 150)
  await shows('footer p', ({ red, green }) => red > 200 && green < 60)
})

test('of several posters one action runs at a time, all are saved one after another, and there is always a way out', async ({ gallery, phone }) => {
  const page = await gallery('SharePoster')
  await page.route('**/avatar/**', (route) => route.abort())
  await page.getByText('商品海报').tap()
  await page.getByText('朋友圈').dblclick()
  await expect(page.getByText('分享到"微信"成功！')).toBeVisible({ timeout: 20_000 })
  await page.getByText('全部保存').tap()
  await expect.poll(async () => (await phone.saved()).length, { timeout: 20_000 }).toBe(2)
  expect(await phone.shared()).toMatchObject([{ type: 'image', extra: { scene: 'WXSceneTimeline' } }])

  await phone.pressBack()
  await expect(page.getByText('分享海报')).toBeHidden()
  await expect(page).toHaveURL(/gallery/)
  await page.getByText('没有海报').tap()
  await page.getByText('暂无海报').waitFor()
  await page.touchscreen.tap(180, 200)
  await expect(page.getByText('分享海报')).toBeHidden()
})
