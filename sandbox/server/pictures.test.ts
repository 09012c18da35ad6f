import { expect, test } from 'vitest'
import { createSandbox } from '.'
import { uploads } from '../world/uploads'

test('an uploaded file is read back under its key; any other address is a picture that a page may capture', async () => {
  const { app, world, received } = createSandbox()
  uploads(world).set('peopleImage/2025/3/2/me.jpg', { bytes: new Uint8Array([1, 2, 3]), type: 'image/jpeg' })
  const ask = (path: string) => app.request(`http://sandbox/servers/pictures/${path}`)

  const mine = await ask('peopleImage/2025/3/2/me.jpg?imageMogr2/thumbnail/!20p')
  expect([mine.headers.get('Content-Type'), (await mine.arrayBuffer()).byteLength]).toEqual(['image/jpeg', 3])

  for (const [path, shape] of [
    ['nobody/knows/this.png', 'width="600" height="600"'],
    ['material/草莓园-750x320.png!50p', 'width="600" height="256"'],
    [`qr/${encodeURIComponent('pages/goodsInfo?id=1&sId=2')}.png`, 'width="430" height="430"'],
    ['banner/樱桃/<b>&/今早现摘.png', '&lt;b>&amp;'],
  ] as const) {
    const picture = await ask(path)
    expect(picture.headers.get('Access-Control-Allow-Origin')).toBe('*')
    expect(await picture.text()).toContain(shape)
  }
  expect(received()).toEqual([])
})
