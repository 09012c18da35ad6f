import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { holdReload, reloadApp } from './reload'

const reload = vi.fn()
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(location, 'reload').mockImplementation(reload)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('the page is loaded anew once the last thing that would be lost is safe', () => {
  const typed = ref('浙江省杭州市')
  const screen = effectScope()
  screen.run(() => holdReload(() => typed.value !== ''))
  const sent = holdReload()

  reloadApp()
  typed.value = ''
  vi.runAllTimers()
  expect(reload).not.toHaveBeenCalled()
  typed.value = '江苏省'
  sent()
  vi.runAllTimers()
  expect(reload).not.toHaveBeenCalled()
  screen.stop()
  vi.runAllTimers()
  expect(reload).toHaveBeenCalledOnce()
})
