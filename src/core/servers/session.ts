import { getActivePinia, type Store } from 'pinia'
import { shallowRef } from 'vue'
import { forgetLogin, stored, storedText } from '../phone/stored'

/** The platform's root account, on top of the member tree. */
export const rootAccount = 10000000

/** The signed-in member, as the personal-centre call gave it last. A flag that is absent is false. */
export interface User {
  peopleId: number
  /** set on a sub-account */
  subId?: string | null
  nickName: string
  headImageUrl: string
  /** "" while none is bound */
  phone: string
  /** account number in the messenger */
  weixinNo?: string | null
  /** who they are in the messenger; customer service knows them by it */
  openId?: string
  /** 1 platform staff, 2 distributor, 3 shopkeeper; null without a membership */
  level: 1 | 2 | 3 | null
  /** whose member they are */
  parentId: number | null
  /** who brought them in */
  referenceId?: string | null
  /** when they joined */
  applyTime?: string | null
  /** end of the year card; set for interns */
  memberDeadline?: string | null
  /** may pay orders */
  payFlag?: number | null

  /** the application for membership: 5 under review, 2 may go on, 0 or null none */
  applyStatus?: number | null
  applyId?: string | null
  parentIdApply?: number | null
  /** how they came: 1 ordinary entry, 8 year card */
  presetEntryType?: number | null
  toApply?: boolean
  toPayApply?: boolean
  toConfirmAgreement?: boolean
  toPay?: boolean
  toInfo?: boolean

  /** still to be done: bind a phone, accept the platform statement, sign the user agreement or the fund entrustment */
  toBind?: boolean
  toPromise?: boolean
  toAgreement?: boolean
  toFundTrusteeship?: boolean

  /** a receiving address is set */
  bindReceiving?: boolean
  /** a bank card is bound */
  bandAccount?: boolean
  /** what they use is reported */
  buriedPointFlag?: boolean
  /** carries the badge of a fruit consultant */
  fruitConsultant?: boolean
  /** Velstar points */
  starBalance?: number | null
  pioneerOfficer?: boolean
  pioneerOfficerStatus?: number | null
}

export const token = storedText('token', 'login')
export const refreshToken = storedText('refreshToken', 'login')
/** push client id */
export const cid = storedText('cid', 'login')
/** "1" while a membership application is being completed: a refused token then doesn't end the login */
export const isGetuserInfo = storedText('isGetuserInfo', 'login')

const user = stored<User>('user', 'login')
export const readUser = () => user.get()
export const saveUser = (record: User) => user.set(record)

/** Rises with the end of each login; replies and screens of an earlier one are worthless. */
export const loginNumber = shallowRef(0)

/**
 * Ends the login on this phone: tokens, record, every hand-over between screens; the kept screens go with the
 * next navigation, and replies still on their way are dropped. Nothing of one member is seen by the next.
 */
export function endSession() {
  forgetLogin()
  const pinia = getActivePinia() as unknown as { _s: Map<string, Store> } | undefined
  for (const store of pinia?._s.values() ?? []) store.$reset()
  loginNumber.value++
}
