import { effectScope, nextTick, reactive } from 'vue'
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { beforeEach, expect, test } from 'vitest'
import { useForm } from './form'
import { holdsEntries, inFront, type Place } from './places'

const empty = { title: '', price: '', note: '', code: '' }
/** The page is loaded anew: the history stays, and the form is built again, while its record is still on its way. */
function opens() {
  const route = { fullPath: '/course' } as RouteLocationNormalizedLoaded
  const place: Place = { id: 1, login: 0, position: 0, route, notes: {}, entries: new Set(), sending: 0 }
  inFront.value = place
  const course = reactive({ ...empty })
  const form = effectScope().run(() => useForm('course', course, { secret: ['code'] }))!
  return {
    course, form, place,
    async loads(found: Partial<typeof empty>) {
      Object.assign(course, found)
      form.begin()
      await nextTick()
    },
  }
}
beforeEach(() => {
  localStorage.clear()
  history.replaceState(null, '')
})

test('what was changed of a loaded record comes back after each time that the page is loaded anew', async () => {
  const first = opens()
  await first.loads({ title: '蜜桃', price: '50' })
  expect(first.form.isOpen()).toBe(false)
  first.course.note = '六月到货'
  first.course.price = '45'
  await nextTick()
  for (let i = 0; i < 2; i++) {
    const again = opens()
    await again.loads({ title: '湖景蜜桃', price: '50' })
    expect(again.course).toEqual({ title: '湖景蜜桃', price: '45', note: '六月到货', code: '' })
    expect(again.form.isOpen()).toBe(true)
  }
  // somebody else has changed the price meanwhile: nobody overwrites that unseen
  const last = opens()
  await last.loads({ title: '湖景蜜桃', price: '60' })
  expect(last.course.price).toBe('60')
})

test('a secret that was typed while the record was still on its way stays, and is gone once the page was loaded anew', async () => {
  const first = opens()
  first.course.code = 'peach'
  await nextTick()
  await first.loads({ title: '蜜桃' })
  expect(first.course.code).toBe('peach')
  expect(first.form.isOpen()).toBe(true)
  expect(JSON.stringify({ ...localStorage })).not.toContain('peach')
  const again = opens()
  await again.loads({ title: '蜜桃' })
  expect(again.course.code).toBe('')
})

test('what was sent is neither asked about nor there again', async () => {
  const { course, form } = opens()
  course.note = '六月到货'
  await nextTick()
  expect(form.isOpen()).toBe(true)
  form.sent()
  expect(form.isOpen()).toBe(false)
  expect(opens().course).toEqual(empty)
})

test('a dialog that was confirmed leaves open what is filled in behind it', async () => {
  const { course, form, place } = opens()
  course.note = '六月到货'
  const dialog = effectScope().run(() => useForm('price', reactive({ price: '' })))!
  await nextTick()
  dialog.partSent()
  expect(holdsEntries(place)).toBe(true)
  expect(opens().course.note).toBe('六月到货')
  form.sent()
  expect(holdsEntries(place)).toBe(false)
})

test('what another screen had given is there again, too, but only what the member has changed of it is asked about', async () => {
  const opens = (given: string) => {
    const route = { fullPath: '/address' } as RouteLocationNormalizedLoaded
    inFront.value = { id: 1, login: 0, position: 0, route, notes: {}, entries: new Set(), sending: 0 }
    const address = reactive({ name: given, street: given })
    const form = effectScope().run(() => useForm('address', address))!
    form.begin({ name: '', street: '' })
    return { address, form }
  }
  opens('文三路').address.street = '文一路'
  await nextTick()
  const { address, form } = opens('')
  expect(address).toEqual({ name: '文三路', street: '文一路' })
  expect(form.isOpen()).toBe(true)
  address.street = '文三路'
  expect(form.isOpen()).toBe(false)
  address.street = '文一路'
  await nextTick()
  // the server has another name by now
  const last = opens('')
  Object.assign(last.address, { name: '文二路', street: '文三路' })
  last.form.begin({ name: '', street: '' })
  expect(last.address).toEqual({ name: '文二路', street: '文一路' })
  last.address.street = '文三路'
  expect(last.form.isOpen()).toBe(false)
})

test('what was filled in before an update of the app is there again after it', async () => {
  opens().course.note = '六月到货'
  await nextTick()
  for (const [key, text] of Object.entries(localStorage)) localStorage.setItem(key, text.replace(/,"begun":\{[^}]*\}/, ''))
  expect(opens().course.note).toBe('六月到货')
})
