import { getCenter } from '@/account'
import { storedText } from '@/core/phone/stored'
import { Failure, $http } from '@/core/servers/http'
import { applying, saveUser } from '@/core/servers/session'

/** the last code by which the messenger told who somebody is; it opens one door only */
const wxCode = storedText('wxCode', 'login')

/** what the messenger was given to bring back: a link with somebody else's code would give the applicant that person's name */
const wxState = storedText('wxState', 'login')
export function newState() {
  const state = [...crypto.getRandomValues(new Uint32Array(3))].join('')
  wxState.set(state)
  return state
}

/**
 * The messenger leads an applicant back who has let it tell their name and picture. The server fetches both with the code;
 * then the home page leads on to the form, which is as it was left.
 */
export async function takeMessengerCode(code: string, state: unknown) {
  if (applying.get() !== '1') return true
  if (code !== wxCode.get() && state === wxState.get()) await refresh(code)
  return { name: 'homePage', replace: true }
}

async function refresh(code: string) {
  wxCode.set(code)
  try {
    await $http.post('/wx/refreshInfo', { code }, { unanswered: '' })
    const user = await getCenter()
    if (user) saveUser(user)
  } catch (error) {
    // whoever has no name yet types it
    if (!(error instanceof Failure)) throw error
  }
}
