import { getActivePinia, type Store } from 'pinia'
import { shallowRef } from 'vue'
import { stored, storedText } from './stored'

/** The signed-in member, as the personal-centre call gave it last. The account feature says what its fields mean. */
export interface User {
  peopleId: number
  nickName: string
  headImageUrl: string
  phone: string
  /** 1 platform, 2 distributor, 3 customer or shopkeeper */
  level: 1 | 2 | 3
  parentId: number
  [field: string]: unknown
}

export const token = storedText('token')
export const refreshToken = storedText('refreshToken')
/** push client id */
export const cid = storedText('cid')
/** "1" while a membership application is being completed: a refused token then doesn't end the login */
export const isGetuserInfo = storedText('isGetuserInfo')

const user = stored<User>('user')
export const readUser = () => user.get()
export const saveUser = (record: User) => user.set(record)

/** Rises with the end of each login; replies and screens of an earlier one are worthless. */
export const loginNumber = shallowRef(0)

const keysOfLogin = [
  'token', 'refreshToken', 'cid', 'user', 'isGetuserInfo',
  'submitData', 'myUserDetail', 'checkedMembership', 'checkedMembershipNew',
]

/**
 * Ends the login on this phone: tokens, record, every hand-over between screens; the kept screens go with the
 * next navigation, and replies still on their way are dropped. Nothing of one member is seen by the next.
 */
export function endSession() {
  for (const key of keysOfLogin) storedText(key).remove()
  const pinia = getActivePinia() as unknown as { _s: Map<string, Store> } | undefined
  for (const store of pinia?._s.values() ?? []) store.$reset()
  loginNumber.value++
}
