import { onScopeDispose, reactive, watch, type UnwrapNestedRefs } from 'vue'
import { stored } from '../phone/stored'
import { note, noted } from './noted'
import { holdsEntries, inFront, position, usePlace, type Entry, type Place } from './places'

type Texts = Record<string, string>
interface Kept {
  name: string
  /** the visit during which it was filled in */
  at: string
  /** what was changed, and what had stood there before; as JSON */
  now: Texts
  before: Texts
}
const kept = stored<Kept[]>('filledIn', 'draft')
/** forms that were never opened again don't pile up */
const most = 20

const visits = new WeakMap<Place, string>()
/**
 * A mark in the history tells the screen that was loaded anew from the same one opened another time. It is noted once: iPhones
 * refuse whoever notes something at each key, and then open no screen either.
 */
function visitOf(place: Place) {
  if (place === inFront.value && place.position === position()) {
    const { visit = visits.get(place) ?? String(Math.random()) } = noted()
    if (visit !== noted().visit) note({ visit })
    visits.set(place, visit)
  }
  return `${visits.get(place)} ${place.route.fullPath}`
}

const textsOf = (fields: object): Texts => Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, JSON.stringify(value) ?? '']))

/**
 * A phone that is short of memory loads the page anew by itself, most often while the camera or the messenger is open. Keeps
 * what is filled in until then. Call what it returns once the form stands as it begins: it puts back what belongs there. Call it
 * again where the form begins anew without being left.
 *   outlivesReload('speech', { speech })() //          refs; a new form begins at once
 *   const again = outlivesReload('course', form) //    a reactive record, others with what was loaded
 *   watch(record, (found) => {
 *     Object.assign(form, found)
 *     entries.settle()
 *     again()
 *   })
 * Where somebody else has changed meanwhile what the member was at, that stands. Whoever leaves the form and opens it again
 * finds it empty, as they were told. Until then it lies on the phone: passwords, codes and the numbers of accounts and papers
 * are no part of it. Those that the form holds are named as `secret`: one that was typed is empty afterwards.
 */
export function outlivesReload<T extends object>(name: string, form: T, { secret = [], counts = () => true }: {
  secret?: (keyof T)[]
  /** whether leaving the screen now would lose it: not while its dialog is closed */
  counts?: () => boolean
} = {}) {
  const place = usePlace()
  const fields = reactive(form) as Record<string, unknown>
  const isThis = (one: Kept) => one.name === name && one.at === visitOf(place)
  // a form whose answer came after its member had left lies in a new place of the history
  watch(() => inFront.value === place && place.position, () => void visitOf(place))

  function keep(...mine: Kept[]) {
    const all = kept.get() ?? []
    const others = all.filter((one) => !isThis(one))
    if (mine.length || others.length < all.length) kept.set([...mine, ...others].slice(0, most))
  }

  let earlier = kept.get()?.find(isThis)
  let begun: Texts | undefined
  let isBack = false
  function begin(beginning: object = fields) {
    begun = textsOf(beginning)
    isBack = false
    keep()
  }
  // what has come back is asked about like anything that was typed
  const entry: Entry = { isShort: false, isOpen: () => isBack && counts(), settle: () => begun && begin() }
  place.entries.add(entry)
  onScopeDispose(() => {
    place.entries.delete(entry)
    keep()
  })

  watch(() => textsOf(fields), (now) => {
    if (!begun) return
    const before = begun
    const changed = Object.keys(now).filter((key) => now[key] !== before[key])
    isBack &&= changed.length > 0
    if (!changed.length || !holdsEntries(place)) return keep()
    const isSecret = (key: string) => secret.includes(key as keyof T)
    keep({
      name,
      at: visitOf(place),
      now: Object.fromEntries(changed.map((key) => [key, isSecret(key) ? '""' : now[key]!])),
      before: Object.fromEntries(changed.filter((key) => !isSecret(key)).map((key) => [key, before[key]!])),
    })
  }, { flush: 'post' })

  /** `beginning`: where something may have been typed into it on another screen */
  return (beginning?: UnwrapNestedRefs<T>) => {
    begin(beginning)
    const found = earlier
    earlier = undefined
    if (!found || Object.entries(found.before).some(([key, text]) => begun![key] !== text)) return
    isBack = true
    for (const [key, text] of Object.entries(found.now)) fields[key] = text ? JSON.parse(text) : undefined
  }
}
