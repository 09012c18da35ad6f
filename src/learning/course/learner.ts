import { Failure } from '@/core/http'
import { router } from '@/core/router'
import { onShown } from '@/core/screen'
import { loginNumber } from '@/core/session'
import { stored } from '@/core/stored'
import { $tool } from '@/core/tool'
import { isOnTrial } from '@/team'
import { fetchLearner, type Learner } from './api'

const userInfo = stored<Learner>('userInfo', 'login')

/** Something about the member. Whoever asks while it is on its way waits for it; another login asks anew. */
function known<T>(ask: () => Promise<T>, kept: () => T | undefined = () => undefined) {
  let login = -1
  let newest: Promise<T> | undefined
  function load() {
    login = loginNumber.value
    const mine = ask()
    newest = mine
    mine.catch(() => newest === mine && (newest = undefined))
    return mine
  }
  async function read() {
    if (newest && login === loginNumber.value) return newest
    return kept() ?? load()
  }
  return { load, read }
}

const profile = known(async () => {
  const learner = await fetchLearner()
  userInfo.set(learner)
  return learner
}, userInfo.get)
const trial = known(isOnTrial)

/** Points and level as the server has them now. */
export const loadLearner = profile.load
/** The same as last heard: points change only with a finished course, which loads them again. */
export const readLearner = profile.read
/** Whether a customer is still on trial; nobody who can't be asked about is. */
export const readTrial = () => trial.read().catch(() => false)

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
