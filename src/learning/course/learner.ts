import { Failure } from '@/core/servers/http'
import { router } from '@/core/screens/router'
import { onShown } from '@/core/screens/screen'
import { stored, type Stored } from '@/core/phone/stored'
import { $tool } from '@/core/screens/tool'
import { isOnTrial } from '@/team'
import { fetchLearner, type Learner } from './api'

/** Something about the member. Whoever asks while it is on its way waits for it; else what was last heard counts. */
function known<T>(ask: () => Promise<T>, last: Stored<T>) {
  let coming: Promise<T> | undefined
  function load() {
    const mine = ask().then((found) => {
      if (coming === mine) last.set(found)
      return found
    })
    const end = () => void (coming === mine && (coming = undefined))
    mine.then(end, end)
    coming = mine
    return mine
  }
  const read = async () => (await coming?.catch(() => undefined)) ?? last.get() ?? load()
  return { load, read, forget: last.remove }
}

const profile = known(fetchLearner, stored<Learner>('userInfo', 'login'))
const trial = known(isOnTrial, stored<boolean>('isOnTrial', 'login'))

/** Points and level as the server has them now. */
export const loadLearner = profile.load
/** The same as last heard. */
export const readLearner = profile.read
/** The points have changed: those of before count no more, even if nobody tells the new ones now. */
export function renewLearner() {
  profile.forget()
  profile.load().catch(() => undefined)
}

/** Whether a customer is still on trial; nobody of whom the server won't tell is. */
export const readTrial = () => trial.read().catch((failure: Failure) => {
  if (failure.code) return false
  throw failure
})
/** Asks again whether they are on trial, before a tap needs it. */
export const renewTrial = () => void trial.load().catch(() => undefined)

/** The server doesn't know the member as a learner: says so, and leads to the personal centre. Others may be tried again. */
export async function leaveIfRefused(failure: unknown) {
  $tool.showFailure(failure)
  if (failure instanceof Failure && failure.code) await router.replace({ name: 'ucenter' })
}

/** For screens with courses: what a tap will need is there before it, and fresh when the member comes back. */
export function useLearner() {
  onShown(() => {
    renewTrial()
    readLearner().catch((failure: Failure) => (failure.code ? leaveIfRefused(failure) : undefined))
  })
}
