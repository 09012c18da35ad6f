import { shallowRef } from 'vue'
import { changeHands, emptyHands, type Hands } from '../screens/handover'
import { bringBack, forgetDrafts, forgetLogin, memberKey, stored, storedText } from '../phone/stored'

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
export const applying = storedText('isGetuserInfo', 'login')

const user = stored<User>('user', 'login')
/** One record for all: whatever shows it follows when it is asked for anew. */
const known = shallowRef(user.get())
/** The signed-in member; nothing for a visitor, and until the first answer after a login. */
export const readUser = () => known.value
export function saveUser(record: User) {
  user.set(record)
  if (memberKey(known.value) !== memberKey(record)) forgetDrafts('others')
  known.value = record
}

// another tab has signed in somebody else, in whose name this one would send what the former member has filled in
addEventListener('storage', ({ key }) => {
  const [now, before] = [user.get(), known.value].map(memberKey)
  if (key === user.key && now && before && now !== before) location.reload()
})

/** Rises with the end of each login; replies and screens of an earlier one are worthless. */
export const loginNumber = shallowRef(0)

/** What a login leaves behind that ended without its member's doing: they find it again, and nobody else. */
interface Asleep {
  /** its number: the screens that wait have it, too */
  login: number
  /** whose it was; nobody's for a visitor */
  member: string
  stored: Map<string, string>
  hands: Hands
}
export const asleep = shallowRef<Asleep>()

function begin() {
  known.value = undefined
  loginNumber.value++
}

/**
 * Ends the login on this phone: tokens, record, every hand-over between screens; the kept screens go with the
 * next navigation, and replies still on their way are dropped. Nothing of one member is seen by the next.
 */
export function endSession() {
  forgetDrafts('own')
  forgetLogin()
  emptyHands()
  asleep.value = undefined
  begin()
}

/**
 * The login has run out, or a visitor has to sign in. Until somebody does, the app is a visitor's, and what was there
 * sleeps: screens, hand-overs, stored values. What a visitor leaves takes no member's place.
 */
export function suspendSession() {
  const member = memberKey(known.value)
  const own = forgetLogin()
  for (const { key } of [token, refreshToken, cid, user]) own.delete(key)
  const left = { login: loginNumber.value, member, stored: own, hands: changeHands() }
  if (member || !asleep.value?.member) asleep.value = left
  begin()
}

/** Somebody has signed in with these tokens. What sleeps goes on sleeping until it is known who. */
export function beginSession(given: { token: string; refreshToken: string }) {
  forgetLogin()
  emptyHands()
  begin()
  token.set(given.token)
  if (given.refreshToken) refreshToken.set(given.refreshToken)
}

/** Whoever is signed in now gets back what was left. */
export function wakeSession() {
  if (!asleep.value) return
  const { stored, hands } = asleep.value
  asleep.value = undefined
  bringBack(stored)
  changeHands(hands)
}
