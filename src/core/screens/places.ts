import { hasInjectionContext, inject, provide, shallowReactive, shallowRef, type InjectionKey } from 'vue'
import type { HistoryState, RouteLocationNormalizedLoaded } from 'vue-router'
import { noted, ownNotes } from './noted'
import { router } from './router'
import { isSending } from '../servers/sending'
import { asleep, loginNumber } from '../servers/session'

/**
 * Each entry of the history is a screen of its own, also where the same route lies behind it. Opening builds it, leaving
 * it backwards ends it. Whoever goes back finds it as it was left if its route says `keepAlive` or the member has filled in
 * something; any other screen is built anew, and so shows what is true now.
 */
export interface Place {
  readonly id: number
  /** during which login it was opened */
  login: number
  /** where it lies in the history */
  position: number
  /** what leads here; it stands still while another screen is in front */
  route: RouteLocationNormalizedLoaded
  /** what stands with it in the history, such as whom it is for; see `noted.ts` */
  notes: HistoryState
  /** what the screen calls itself, where that depends on what it shows: `useTitle` */
  title?: string
  /** the whole of a title that is shown cut, for whoever hears it */
  wholeTitle?: string | undefined
  /** what the member can fill in there: see `entries.ts` */
  readonly entries: Set<Entry>
  /** what is filled in stays by itself, as a draft */
  hasDraft?: boolean
  /** what was refused after the member has left waits for them in its own way */
  keepsRefused?: boolean
  /** it was left with something filled in */
  isFilledIn?: boolean
  /** how many of its buttons are at work: see `once` */
  sending: number
}

/** One thing that a member can fill in. */
export interface Entry {
  /** it was changed, and not sent since */
  isOpen(): boolean
  /** nobody minds typing it again, where it is the only one: a phone number, an amount */
  isShort: boolean
  /** what stands there now is what the server has */
  settle(): void
}

/** Whether something was filled in that would be missed: it is asked about before it goes, and stays while others are in front. */
export function holdsEntries({ entries }: Place) {
  const open = [...entries].filter((entry) => entry.isOpen())
  return open.length > 1 || open.some(({ isShort }) => !isShort)
}

/** What is filled in on a screen is on its way to the server. */
export const isOnItsWay = ({ sending }: Place) => sending > 0 && isSending()

/** An old phone hasn't the memory for more screens behind the one in front; the earliest are built anew. */
const mostBehind = 10

/** The screens in memory, and the one in front. */
export const places = shallowRef<Place[]>([])
export const inFront = shallowRef<Place>()

export const position = () => noted().position ?? 0

const rootOf = ({ route }: Pick<Place, 'route'>) => route.matched[0]?.path
/** The frame of the tabs exists once, wherever in the history it lies. */
export const hasTabs = ({ route }: Pick<Place, 'route'>) => route.matched.length > 1

const typedInto = new WeakSet<EventTarget>()
addEventListener('input', ({ target }) => target && typedInto.add(target), true)
// hidden screens are no part of the document
const holdsTypedWords = () =>
  [...document.querySelectorAll<HTMLInputElement>('main input, main textarea')].some(
    (field) => typedInto.has(field) && field.value && !field.closest('.van-popup'),
  )

// sheets close with the change of screen, and with them what was filled in there
router.beforeResolve(() => {
  const left = inFront.value
  if (left) left.isFilledIn = holdsTypedWords() || holdsEntries(left)
})

let count = 0
router.afterEach((route, _from, failure) => {
  const left = inFront.value
  if (failure) return
  const at = position()
  const staysBehind = (place: Place) =>
    hasTabs(place) || (place.position < at && (place !== left || place.route.meta.keepAlive || place.isFilledIn))

  const ofLogin = places.value.filter(({ login }) => login === loginNumber.value)
  const known = ofLogin.find((place) => rootOf(place) === rootOf({ route }) && (hasTabs(place) || place.position === at))
  const behind = ofLogin.filter((place) => place !== known && staysBehind(place))
  const tooMany = behind.filter((place) => !hasTabs(place)).slice(0, -mostBehind)

  const next = known ?? shallowReactive({ id: ++count, login: loginNumber.value, position: at, route, notes: {}, entries: new Set<Entry>(), sending: 0 })
  Object.assign(next, { position: at, route, notes: ownNotes() })
  // in the same order as before: a screen that is moved within the page loses its scrolling
  const isAsleep = (place: Place) => place.login === asleep.value?.login && (place !== left || place.route.meta.keepAlive || place.isFilledIn)
  const stay = places.value.filter((place) => place === known || (behind.includes(place) && !tooMany.includes(place)) || isAsleep(place))
  places.value = known ? stay : [...stay, next]
  inFront.value = next
})

const key: InjectionKey<Place> = Symbol('place')
export const providePlace = (place: Place) => provide(key, place)

/** The place of the screen that asks. */
export const usePlace = () => (hasInjectionContext() ? inject(key, undefined) : undefined) ?? inFront.value!
