import { shallowRef, watch } from 'vue'
import { stored } from '../phone/stored'
import { useRecord } from '../servers/requests'

/**
 * Pictures and short texts above other things: last time's are there at once, as they would push the rest down under a finger.
 * Undefined only until the first ones have arrived on this phone, or not: their place is kept.
 */
export function lastShown<T>(name: string, load: () => Promise<T[]>) {
  const kept = stored<T[]>(name, 'member')
  const shown = shallowRef(kept.get())
  const { record, failure } = useRecord(load)
  watch(record, (found) => found && kept.set(shown.value = found))
  watch(failure, (why) => why && (shown.value ??= []))
  return shown
}
