import { onScopeDispose, watch } from 'vue'
import { stored } from '../phone/stored'
import { useEntries } from './entries'
import { usePlace } from './places'

/** tells this page from the one before it was loaded anew */
const page = Date.now()

/**
 * A phone that is short of memory loads the page anew by itself, most often while the camera is open. For long forms: returns
 * what was filled in until then. Whoever leaves the form and opens it again finds it empty, as they were told.
 *   const form = reactive(newForm())
 *   Object.assign(form, outlivesReload('advice', () => form))
 * It lies on the phone until then: passwords, codes and the numbers of accounts and papers are no part of it.
 */
export function outlivesReload<T>(name: string, filledIn: () => T): T | undefined {
  const { position, route } = usePlace()
  const at = `${position} ${route.fullPath}`
  const kept = stored<{ page: number; at: string; filledIn: T }>(`filledIn.${name}`, 'draft')
  const keep = (now: T) => kept.set({ page, at, filledIn: now })
  const found = kept.get()
  const earlier = found?.at === at && found.page !== page ? found.filledIn : undefined

  // it is asked about like anything that was typed
  let isBack = false
  useEntries(() => isBack)
  if (earlier) {
    isBack = true
    keep(earlier)
  }

  watch(filledIn, keep, { deep: true })
  onScopeDispose(kept.remove)
  return earlier
}
