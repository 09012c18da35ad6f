import { watch } from 'vue'
import { Failure } from '../servers/http'
import { loginNumber } from '../servers/session'
import { forgetAsker, front } from './answers'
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
    if (place.isHeld && error instanceof Failure) place.refusal = error
    throw error
  } finally {
    place.sending--
    if (place.isHeld && !place.sending) void offer(place)
  }
}

/** What is true of a form that has come back: nobody may take a lost answer for a no. */
function fateOf({ refusal }: Place) {
  if (!refusal) return '还没有提交'
  return refusal.code === '401' || (refusal.message && !refusal.noReply) ? '没有提交成功' : '还不知道有没有提交成功'
}

async function offer(place: Place) {
  const said = () => place.refusal?.message || place.said
  if (!holdsEntries(place)) {
    letGo(place)
    return $tool.showMessage(said())
  }
  const isHeld = () => places.value.includes(place)
  const isFree = () => place.login === loginNumber.value && !isAsking.value && !router.currentRoute.value.meta.signIn
  for (;;) {
    await until(() => !isHeld() || isFree())
    // whoever has just answered another question may be about to go
    await new Promise((resolve) => setTimeout(resolve, 300))
    if (!isHeld()) return
    if (!isFree()) continue
    forgetAsker()
    const screen = front.value
    const isGivenUp = await $tool.showConfirm(said() || '填写的内容还在', { title: fateOf(place), confirm: '放弃', cancel: '继续填写' })
    if (isGivenUp) return letGo(place)
    // another screen or another question has closed it without an answer
    if (screen === front.value && !isAsking.value) break
  }
  const { notes: state, route: { path, query } } = place
  Object.assign(place, { isHeld: false, refusal: undefined, said: undefined, position: position() + 1 })
  await router.push({ path, query, state, force: true })
}

const until = (isTime: () => boolean) => new Promise<void>((resolve) => {
  const stop = watch(isTime, (is) => {
    if (!is) return
    resolve()
    // it may be time at once
    void Promise.resolve().then(() => stop())
  }, { immediate: true })
})
