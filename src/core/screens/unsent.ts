import { watch } from 'vue'
import { Failure } from '../servers/http'
import { loginNumber } from '../servers/session'
import { forgetAsker } from './answers'
import { holdsEntries, inFront, letGo, places, position, type Place } from './places'
import { router } from './router'
import { isAsking, $tool } from './tool'

/**
 * Whoever has sent a form needn't wait for its answer: they go, and the form is held out of sight. It ends once it has done
 * its job, and so goes back or leads on. Where it was refused, they hear why, and go on with it if they like. Every button
 * that sends, `once(…)`, does so for its screen.
 */
export async function sendingFor<T>(work: () => Promise<T>): Promise<T> {
  const place = inFront.value
  if (!place) return work()
  place.sending++
  try {
    return await work()
  } catch (error) {
    if (place.isHeld && error instanceof Failure) {
      place.refusal = error.message
      error.message = ''
    }
    throw error
  } finally {
    place.sending--
    if (place.isHeld && !place.sending) void offer(place)
  }
}

async function offer(place: Place) {
  if (!holdsEntries(place)) {
    $tool.showMessage(place.refusal)
    return letGo(place)
  }
  const isHeld = () => places.value.includes(place)
  const isFree = () => place.login === loginNumber.value && !isAsking.value && !router.currentRoute.value.meta.signIn
  await new Promise<void>((resolve) => {
    const stop = watch(() => !isHeld() || isFree(), (isTime) => {
      if (!isTime) return
      resolve()
      // it may be time at once
      void Promise.resolve().then(() => stop())
    }, { immediate: true })
  })
  if (!isHeld()) return
  forgetAsker()
  const isGivenUp = await $tool.showConfirm(place.refusal || '填写的内容还在', { title: '没有提交成功', confirm: '放弃', cancel: '继续填写' })
  if (isGivenUp) return letGo(place)
  const { path, query } = place.route
  Object.assign(place, { isHeld: false, refusal: undefined, position: position() + 1 })
  await router.push({ path, query, force: true })
}
