import { computed, shallowRef, watch } from 'vue'
import { stored } from '../phone/stored'
import { useRecord } from '../servers/requests'

/**
 * What comes late and would move what lies below it: as it was last time, it is there at once. What it is set to is there
 * the next time, for the same member alone. Undefined until it was known once on this phone. A picture as wide as the screen
 * says its shape, too: `aspect-ratio: auto 5 / 2`.
 */
export function lastShown<T>(name: string) {
  // in a record: a bare list that comes before the member is known would join their last one
  const kept = stored<{ shown: T }>(name, 'member')
  const shown = shallowRef(kept.get()?.shown)
  watch(shown, (now) => now !== undefined && kept.set({ shown: now }), { flush: 'sync' })
  return shown
}

/** Pictures and short texts above other things. Undefined only until the first ones have arrived, or not: their place is kept. */
export function lastBanners<T>(name: string, load: () => Promise<T[]>) {
  const shown = lastShown<T[]>(name)
  const { record, failure } = useRecord(load)
  watch(record, (found) => (shown.value = found))
  /** and stays so while they are asked for again: their place doesn't come and go */
  const isMissed = shallowRef(false)
  watch(failure, (why) => (isMissed.value ||= Boolean(why)))
  return computed(() => shown.value ?? (isMissed.value ? [] : undefined))
}
