import { expect, test } from '../gallery'

test('a chart scrolls to the rows that are out of sight, and goes on telling the one that was touched', async ({ gallery }) => {
  const page = await gallery('Chart')
  const bars = page.getByRole('img', { name: '图表' }).first()
  await expect(page.locator('.wait').first()).toBeHidden()
  const { width, height } = (await bars.boundingBox())!
  const touch = (x: number) => bars.tap({ position: { x, y: height / 2 } })

  await touch(width - 15)
  await expect(page.locator('output')).toHaveText('河南省 96')
  await bars.evaluate((canvas) => canvas.closest('.box')!.scrollTo({ left: 9999 }))
  await expect(page.locator('output')).toHaveText('河南省 96')
  await touch(width - 15)
  await expect(page.locator('output')).toHaveText('内蒙古自治区 4')
  await bars.evaluate((canvas) => canvas.closest('.box')!.scrollTo({ left: 0 }))
  await expect(page.locator('output')).toBeHidden()
})
