import { onScopeDispose, watch } from 'vue'
import { stored } from '../phone/stored'
import { holdsEntries, usePlace, type Entry } from './places'

/** tells this page from the one before it was loaded anew */
const page = Math.random()

interface Kept<T> {
  page: number
  /** the screen, by its place in the history */
  at: string
  /** what was changed, and what had stood there before, as text */
  filledIn: Partial<T>
  before: Partial<Texts<T>>
}
type Texts<T> = Record<keyof T, string>
const textsOf = <T extends object>(form: T) =>
  Object.fromEntries(Object.entries(form).map(([key, value]) => [key, JSON.stringify(value) ?? ''])) as Texts<T>

/**
 * A phone that is short of memory loads the page anew by itself, most often while the camera is open. For long forms: keeps
 * what is filled in until then. Call what it returns once the form stands as it begins; it gives what has to be put back.
 *   const form = reactive(newForm())
 *   const again = outlivesReload('course', () => form)
 *   Object.assign(form, again()) //                    a new form begins at once
 *   watch(record, (found) => {
 *     Object.assign(form, found)
 *     entries.settle()
 *     Object.assign(form, again()) //                  others with what was loaded
 *   })
 * Where somebody else has changed meanwhile what the member was at, that stands. Whoever leaves the form and opens it again
 * finds it empty, as they were told. Until then it lies on the phone: passwords, codes and the numbers of accounts and papers
 * are no part of it. Those that the form holds are named as `secret`: one that was typed is empty afterwards.
 */
export function outlivesReload<T extends object>(name: string, filledIn: () => T, secret: (keyof T)[] = []) {
  const place = usePlace()
  const at = `${place.position} ${place.route.fullPath}`
  const kept = stored<Kept<T>>(`filledIn.${name}`, 'draft')

  let earlier = kept.get()
  if (earlier?.at !== at || earlier.page === page) earlier = undefined
  let begun: Texts<T> | undefined
  let isBack = false

  function begin(form = filledIn()) {
    begun = textsOf(form)
    isBack = false
    kept.remove()
  }
  // what has come back is asked about like anything that was typed
  const entry: Entry = { isShort: false, isOpen: () => isBack, settle: () => begun && begin() }
  place.entries.add(entry)
  onScopeDispose(() => {
    place.entries.delete(entry)
    kept.remove()
  })

  watch(filledIn, (now) => {
    if (!begun) return
    const before = begun
    const texts = textsOf(now)
    const changed = (Object.keys(texts) as (keyof T)[]).filter((key) => texts[key] !== before[key])
    isBack &&= changed.length > 0
    if (!changed.length || !holdsEntries(place)) return kept.remove()
    const known = changed.filter((key) => !secret.includes(key))
    kept.set({
      page, at,
      filledIn: Object.fromEntries(changed.map((key) => [key, known.includes(key) ? now[key] : ''])) as Partial<T>,
      before: Object.fromEntries(known.map((key) => [key, before[key]])) as Partial<Texts<T>>,
    })
  }, { deep: true, flush: 'post' })

  return (beginning?: T): Partial<T> | undefined => {
    begin(beginning)
    const found = earlier
    earlier = undefined
    isBack = Boolean(found) && Object.entries(found!.before).every(([key, text]) => begun![key as keyof T] === text)
    return isBack ? found!.filledIn : undefined
  }
}
