import { createCipheriv, createHash } from 'node:crypto'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { decrypt } from '../phone/aes'
import { $tool, shownLayer } from '../screens/tool'
import { objectKey, upload } from './uploader'

const encrypt = (text: string) => {
  const key = createHash('sha1').update('kvtm_5273').digest().subarray(0, 16)
  const cipher = createCipheriv('aes-128-ecb', key, null)
  return cipher.update(text, 'utf8', 'hex') + cipher.final('hex')
}

/** Files called "lost" that arrive all the same */
let found = 0
/** The object store: takes a form with the token "open", unless the file is called "lost". */
class Store {
  upload = {}
  status = 0
  responseText = ''
  onload = () => {}
  open() {}
  abort() {}
  send(form: FormData) {
    const file = form.get('file') as File
    this.status = form.get('token') === 'open' && (!file.name.startsWith('lost') || found-- > 0) ? 200 : 400
    this.responseText = JSON.stringify({ key: `${form.get('key')}`.replace(/\w+\./, `${file.name}.`) })
    setTimeout(() => this.onload())
  }
}

beforeEach(() => {
  vi.stubGlobal('XMLHttpRequest', Store)
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify({ code: '200', data: { token: encrypt('open') } })))
})
afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  found = 0
})

const picked = (name: string, size = 3) => ({ path: '', name, size, blob: new File(['x'.repeat(size)], name) })

test.each([
  { again: false, names: ['a.jpg', 'b.jpg'] },
  { again: true, names: ['a.jpg', 'lost.jpg', 'b.jpg'] },
])('files arrive in the order of the pick; one that was lost is sent again if wanted, one that is too large never ($again)', async ({ again, names }) => {
  const question = vi.spyOn($tool, 'showConfirm').mockImplementation(async () => {
    found = 1
    return again
  })
  const pick = [picked('a.jpg'), picked('lost.jpg'), picked('big.jpg', 2000), picked('b.jpg')]
  const heard: unknown[] = []
  const namesOf = (all: { url: string }[]) => all.map(({ url }) => /\w+\.jpg/.exec(url)?.[0])
  const arrived = await upload('goodsImage', pick, { maxSize: 1000, soFar: (all) => heard.push(namesOf(all)) })
  expect(question).toHaveBeenCalledOnce()
  expect(namesOf(arrived)).toEqual(names)
  expect([heard[0], heard.at(-1)], 'none waits for the next').toEqual([['a.jpg'], names])
  expect(arrived[0]!.url).toMatch(/^http:\/\/image\.test\/goodsImage\/\d{4}\//)
  expect(shownLayer()).toBeUndefined()
})

test('an object key carries the date without leading zeros and keeps the extension', () => {
  expect(objectKey('goodsImage', 'IMG.01.PNG', new Date(2025, 0, 5))).toMatch(/^goodsImage\/2025\/1\/5\/[0-9a-z]{9,11}\.PNG$/)
})

test('what is not encrypted for this pass phrase opens as an empty text', () => {
  expect(decrypt(encrypt('密文'), 'kvtm_5273')).toBe('密文')
  for (const text of ['', 'no hex', 'abcd', encrypt('x').replace(/^./, 'f')]) expect(decrypt(text, 'kvtm_5273')).toBe('')
})
