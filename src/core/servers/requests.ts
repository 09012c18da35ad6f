import { shallowRef, watch } from 'vue'
import { followChanges, type Kind } from '../screens/changes'
import { listen } from '../screens/events'
import { useVisible } from '../screens/screen'
import { inFront } from '../screens/places'
import { failureOf, type Failure } from './http'
import { $tool } from '../screens/tool'
import { sameId, type Id } from '../values/record'

/** A function that also tells whether it is at work; templates may read `busy`. */
type Watched<A extends unknown[], R> = ((...args: A) => Promise<R | undefined>) & { readonly busy: boolean }

function watched<A extends unknown[], R>(run: (...args: A) => Promise<R | undefined>, busy: () => boolean) {
  return Object.defineProperty(run, 'busy', { get: busy }) as Watched<A, R>
}

/** Loads something. What still waits when the phone changes networks is asked for anew; the first answer counts. */
export async function loaded<T>(load: () => Promise<T>): Promise<T> {
  let end = () => {}
  const answer = new Promise<T>((resolve, reject) => {
    let newest: Promise<T>
    const ask = () => {
      const mine = (newest = load())
      mine.then(resolve, (error) => mine === newest && reject(error as Error))
    }
    end = listen('connected', ask)
    ask()
  })
  return answer.finally(end)
}

/**
 * For loading: only the newest call counts. One that was overtaken resolves to `undefined`, even if it failed. Rejects with a `Failure`.
 * `drop()` overtakes the running call without a new one.
 */
export function latest<A extends unknown[], R>(work: (...args: A) => Promise<R>) {
  let newest = 0
  const busy = shallowRef(false)
  const run = async (...args: A) => {
    const mine = ++newest
    busy.value = true
    try {
      const result = await loaded(() => work(...args))
      return mine === newest ? result : undefined
    } catch (error) {
      if (mine === newest) throw failureOf(error)
      return undefined
    } finally {
      if (mine === newest) busy.value = false
    }
  }
  return Object.assign(watched(run, () => busy.value), {
    drop() {
      newest++
      busy.value = false
    },
  })
}

interface Follows {
  /** of which kind it is: a change of it is followed, see `changes.ts` */
  of?: Kind | Kind[]
  /** which one; any of its kind unless given */
  id?: () => Id | undefined
}

/**
 * The one thing that a screen is about: it loads at once, and again by itself after a failure when the phone finds another
 * network or the member comes back. What is shown stays when a later load fails. `<RecordView :from>` shows it.
 */
export function useRecord<T>(get: () => Promise<T | undefined>, { of, id }: Follows = {}) {
  const record = shallowRef<T>()
  /** why there is nothing to show */
  const failure = shallowRef<Failure>()
  /** something has changed since, and could not be read again */
  const isOutdated = shallowRef(false)
  const visible = useVisible()
  let isDue = false
  const ask = latest(get)

  async function read(isAskedFor: boolean) {
    failure.value = undefined
    isDue = false
    try {
      const found = await ask()
      if (found !== undefined) record.value = found
      if (!ask.busy) isOutdated.value = false
      return found
    } catch (error) {
      isDue = true
      if (record.value === undefined) failure.value = error as Failure
      else if (isAskedFor) $tool.showFailure(error)
      else isOutdated.value = true
      return undefined
    }
  }
  /** resolves to what has just arrived, or to nothing */
  const load = () => read(true)
  /** after a change: what is shown stays, and nothing is said where this fails */
  const renew = () => read(false)
  const renewWhenSeen = () => {
    isDue = true
    if (visible.value) void renew()
  }

  listen('connected', () => void (isDue && visible.value && renew()))
  watch(visible, (on) => void (on && isDue && renew()))
  followChanges(of, (change) => (change.id === undefined || !id || sameId(change.id, id())) && renewWhenSeen())
  void load()
  return { record, failure, isOutdated, load, renew }
}
/** What `useRecord` returns. */
export type Loaded<T> = ReturnType<typeof useRecord<T>>

/**
 * One at a time: a call while another runs does nothing. The control is free again on every outcome.
 * `aside`: it is something small beside the form, such as a code or a photo, and what is filled in isn't sent with it.
 */
export function once<A extends unknown[], R>(work: (...args: A) => Promise<R>, { aside = false } = {}) {
  const busy = shallowRef(false)
  const run = async (...args: A) => {
    if (busy.value) return undefined
    const place = aside ? undefined : inFront.value
    if (place) place.sending++
    busy.value = true
    try {
      return await work(...args)
    } finally {
      busy.value = false
      if (place) place.sending--
    }
  }
  return watched(run, () => busy.value)
}
