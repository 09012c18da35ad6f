/** The one door to `localStorage`. A browser that refuses it (private mode, full) costs memory, never a screen. */

export interface Stored<T> {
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
 * nobody is known it goes like the login's.
 */
export type Owner = 'phone' | 'login' | 'member'

/** Keys that go with the login. They are noted in the storage, too: a screen that wasn't opened since the start has declared none. */
const keysOfLogin = new Set<string>()
const noted = stored<string[]>('keysOfLogin', 'phone')

function note(key: string) {
  const known = noted.get() ?? []
  if (!known.includes(key)) noted.set([...known, key])
}

/** Removes whatever belongs to the login. Only its end does this. */
export function forgetLogin() {
  for (const key of [...keysOfLogin, ...(noted.get() ?? [])]) remove(key)
}

const memberId = () => stored<{ peopleId?: number }>('user', 'login').get()?.peopleId

/** A text kept as it is: tokens, dates and flags that are "1" or absent. Empty reads as nothing. */
export function storedText(key: string, owner: Owner): Stored<string> {
  if (owner !== 'phone') keysOfLogin.add(key)
  const place = () => {
    const id = owner === 'member' && memberId()
    return id ? `${key}.${id}` : key
  }
  return {
    get: () => read(place()) || undefined,
    set(value) {
      const at = place()
      if (keysOfLogin.has(at)) note(at)
      write(at, value)
    },
    remove: () => remove(place()),
  }
}

/** A record or list, kept as JSON; what is absent, empty or broken reads as nothing. */
export function stored<T>(key: string, owner: Owner): Stored<T> {
  const text = storedText(key, owner)
  return {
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
