import { onScopeDispose, reactive, watch, type UnwrapNestedRefs } from 'vue'
import { stored } from '../phone/stored'
import { addEntry, useEntries } from './entries'
import { note, noted } from './noted'
import { inFront, position, usePlace, type Place } from './places'

type Texts = Record<string, string>
interface Kept {
  name: string
  /** the visit during which it was filled in */
  at: string
  /** what was changed, and what had stood there before; as JSON */
  now: Texts
  before: Texts
  /** what the form began with: another screen may have given it, and no longer know it; an earlier release didn't keep it */
  begun?: Texts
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

/** What is kept of one form during this visit of its screen. */
function keptForm(name: string, place: Place) {
  const isThis = (one: Kept) => one.name === name && one.at === visitOf(place)
  // a form whose answer came after its member had left lies in a new place of the history
  watch(() => inFront.value === place && place.position, () => void visitOf(place))
  return {
    get: () => kept.get()?.find(isThis),
    set(form?: Omit<Kept, 'name' | 'at'>) {
      const all = kept.get() ?? []
      const others = all.filter((one) => !isThis(one))
      if (form || others.length < all.length) kept.set([...(form ? [{ name, at: visitOf(place), ...form }] : []), ...others].slice(0, most))
    },
  }
}

const textsOf = (fields: object): Texts => Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, JSON.stringify(value) ?? '']))

/**
 * What a member fills in: asked about before it goes, and there again after the page was loaded anew, as phones do by
 * themselves that are short of memory.
 *   const form = useForm('speech', { speech })     refs, or a reactive record
 *   watch(record, (found) => {
 *     Object.assign(course, found)
 *     form.begin()                                 at once: what was loaded is no entry, and what the member had changed comes back
 *   })
 * Where somebody else has changed meanwhile what the member was at, that stands. Whoever leaves the form and opens it again
 * finds it empty, as they were told. Until then it lies on the phone: passwords, codes and the numbers of accounts and papers
 * are named as `secret`, and have to be typed again.
 */
export function useForm<T extends object>(name: string, state: T, { secret = [], counts = () => true }: {
  secret?: (keyof T)[]
  /** whether leaving the screen now would lose something: not while its dialog is closed, or where only a tab was changed */
  counts?: () => boolean
} = {}) {
  const place = usePlace()
  const fields = reactive(state) as Record<string, unknown>
  const kept = keptForm(name, place)
  /** what stood there before the member changed it, and what an empty form holds: other screens may have typed into it */
  let begun = textsOf(fields)
  let empty = begun
  /** what was changed since the page was loaded; secrets are known here only */
  let typed: Texts = {}
  const changed = (from = begun) => Object.entries(textsOf(fields)).filter(([key, text]) => text !== from[key])

  function begin(beginning: Partial<UnwrapNestedRefs<T>> = {}) {
    const found = kept.get()
    const mine = { ...found?.now, ...typed }
    const there = textsOf(fields)
    // what the member has changed by now, and nothing loaded has replaced, is no part of it
    begun = Object.fromEntries(Object.entries(there).map(([key, text]) => [key, text === mine[key] ? begun[key]! : text]))
    empty = { ...begun, ...textsOf(beginning) }
    if (!found || Object.entries(found.before).some(([key, text]) => empty[key] !== text)) return
    for (const [key, text] of Object.entries(mine)) {
      const isMissing = there[key] === empty[key]
      if (isMissing) begun[key] = found.begun?.[key] ?? begun[key]!
      // what the member hasn't changed stands as it was loaded now
      if (text !== there[key] && (isMissing || text !== found.begun?.[key])) fields[key] = text ? JSON.parse(text) : undefined
    }
  }
  function settle() {
    empty = begun = textsOf(fields)
    typed = {}
    kept.set()
  }

  addEntry({ isShort: false, isOpen: () => counts() && changed().length > 0, settle })
  onScopeDispose(() => kept.set())
  watch(() => textsOf(fields), () => {
    const isSecret = (key: string) => secret.includes(key as keyof T)
    const all = changed(empty)
    const open = (texts: Texts) => Object.fromEntries(all.filter(([key]) => !isSecret(key)).map(([key]) => [key, texts[key]!]))
    typed = Object.fromEntries(all)
    kept.set(all.length ? {
      now: Object.fromEntries(all.map(([key, text]) => [key, isSecret(key) ? '""' : text])),
      before: open(empty),
      begun: open(begun),
    } : undefined)
  }, { flush: 'post' })
  begin()

  const { settle: sent, isOpen } = useEntries()
  return {
    /** What stands there now was loaded: the form begins with it. `beginning`: where something was typed into it on another screen. */
    begin,
    /** It was sent, and stays open. */
    sent,
    /** The same for one that is only a part of its screen, such as a dialog: what is filled in beside it isn't sent yet. */
    partSent: settle,
    isOpen,
  }
}
