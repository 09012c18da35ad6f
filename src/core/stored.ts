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

/** A record or list, kept as JSON; what is absent, empty or broken reads as nothing. */
export function stored<T>(key: string): Stored<T> {
  return {
    get() {
      try {
        return (JSON.parse(read(key) || 'null') as T | null) ?? undefined
      } catch {
        return undefined
      }
    },
    set: (value) => write(key, JSON.stringify(value)),
    remove: () => remove(key),
  }
}

/** A text kept as it is: tokens, dates and flags that are "1" or absent. Empty reads as nothing. */
export function storedText(key: string): Stored<string> {
  return {
    get: () => read(key) || undefined,
    set: (value) => write(key, value),
    remove: () => remove(key),
  }
}
