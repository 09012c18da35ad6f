/** The one door to `localStorage`. A browser that refuses it (private mode, full) costs memory, never a screen. */

export interface Stored<T> {
  readonly key: string
  get(): T | undefined
  set(value: T): void
  remove(): void
}

function read(key: string): string | undefined {
  try {
    return localStorage.getItem(key) ?? undefined
  } catch {
    return undefined
  }
}

function write(key: string, text: string) {
  try {
    localStorage.setItem(key, text)
  } catch (error) {
    console.warn(`${key} could not be kept`, error)
  }
}

function remove(key: string) {
  try {
    localStorage.removeItem(key)
  } catch {
    // nothing was kept
  }
}

/**
 * Whose a value is. What is the `phone`'s stays; what is the `login`'s goes with it, so that it never greets another
 * member. The `member`'s is kept under their id: it outlives a login that ran out, and only they find it again. While
 * nobody is known it goes like the login's; it becomes theirs once they are. A `draft` is the member's, too, but goes when
 * they sign out by hand, or somebody else signs in.
 */
type Owner = 'phone' | 'login' | 'member' | 'draft'

/** Keys that go with the login. They are noted in the storage, too: a screen that wasn't opened since the start has declared none. */
const keysOfLogin = new Set<string>()
const noted = stored<string[]>('keysOfLogin', 'phone')
const notedDrafts = stored<string[]>('keysOfDrafts', 'phone')

function note(key: string, among = noted) {
  const known = among.get() ?? []
  if (!known.includes(key)) among.set([...known, key])
}

/** The member signs out by hand, or another one has signed in: then those of the `others` go. */
export function forgetDrafts(whose: 'own' | 'others') {
  const isGone = (key: string) => key.endsWith(`.${ownKey()}`) === (whose === 'own')
  const all = notedDrafts.get() ?? []
  all.filter(isGone).forEach(remove)
  notedDrafts.set(all.filter((key) => !isGone(key)))
}

/** Removes whatever belongs to the login, and returns it. Only its end does this. */
export function forgetLogin(): Map<string, string> {
  const found = new Map<string, string>()
  for (const key of [...keysOfLogin, ...(noted.get() ?? [])]) {
    const text = read(key)
    if (text !== undefined) found.set(key, text)
    remove(key)
  }
  return found
}
/** The same member is back: what their login had comes back with them, unless the new one has its own. */
export function bringBack(values: Map<string, string>) {
  for (const [key, text] of values) {
    if (read(key) !== undefined) continue
    note(key)
    write(key, text)
  }
}

interface Member {
  peopleId: number
  /** set on a sub-account, which is somebody else than the account it belongs to */
  subId?: string | null
}
/** Tells a member from all others; "" for nobody. */
export const memberKey = (member: Member | undefined) => (member ? [member.peopleId, member.subId].filter(Boolean).join('-') : '')
const ownKey = () => memberKey(stored<Member>('user', 'login').get())

/** What was kept before the phone knew who is signed in becomes theirs; a list joins their own. */
function adopt(key: string, own: string) {
  const early = read(key)
  if (early === undefined) return
  const [lists, known] = [early, read(own)].map((text) => (text?.startsWith('[') ? (JSON.parse(text) as unknown[]) : undefined))
  write(own, lists && known ? JSON.stringify([...known, ...lists]) : early)
  remove(key)
}

/** A text kept as it is: tokens, dates and flags that are "1" or absent. Empty reads as nothing. */
export function storedText(key: string, owner: Owner): Stored<string> {
  if (owner !== 'phone') keysOfLogin.add(key)
  const place = () => {
    const id = (owner === 'member' || owner === 'draft') && ownKey()
    if (!id) return key
    adopt(key, `${key}.${id}`)
    return `${key}.${id}`
  }
  return {
    key,
    get: () => read(place()) || undefined,
    set(value) {
      const at = place()
      if (keysOfLogin.has(at)) note(at)
      else if (owner === 'draft') note(at, notedDrafts)
      write(at, value)
    },
    remove: () => remove(place()),
  }
}

/** A record or list, kept as JSON; what is absent, empty or broken reads as nothing. */
export function stored<T>(key: string, owner: Owner): Stored<T> {
  const text = storedText(key, owner)
  return {
    key,
    get() {
      try {
        return (JSON.parse(text.get() ?? 'null') as T | null) ?? undefined
      } catch {
        return undefined
      }
    },
    set: (value) => text.set(JSON.stringify(value)),
    remove: text.remove,
  }
}
