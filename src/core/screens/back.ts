import { onActivated, onDeactivated, onScopeDispose } from 'vue'
import type { LocationQueryRaw } from 'vue-router'
import { forgetAsker, untilInFront } from './answers'
import { afterBack } from './landing'
import { noted } from './noted'
import { holdsEntries, inFront, position, type Place } from './places'
import { everyScreen, router } from './router'
import { token } from '../servers/session'

/** How the wish to go back is told: by the phone's back key, or by an arrow, a button or a swipe. */
export type BackWay = 'key' | 'arrow'
/** Returns true when the screen deals with the wish to go back itself; then nothing else happens. */
type BackHandler = (way: BackWay) => boolean | Promise<boolean>

const handlers: BackHandler[] = []
let ours = false

const landingOf = (steps: number) => afterBack({ at: position(), steps, isFirst: !noted().back })

let going: Promise<void> | undefined
let since = 0

/**
 * Goes back so many screens and resolves when the earlier one shows. Where there is none, that is the home page. A screen
 * that was left before its answer came goes as soon as the member is back on it.
 */
export async function back(steps = 1): Promise<void> {
  if (!(await untilInFront())) return
  forgetAsker()
  // what goes back is tapped twice before the earlier screen shows
  if (!going || Date.now() - since > 1000) {
    since = Date.now()
    going = goBack(steps).finally(() => (going = undefined))
  }
  await going
}

async function goBack(steps: number): Promise<void> {
  if (landingOf(steps) === 'homePage') return void (await router.replace({ name: 'homePage' }))
  await new Promise<void>((resolve) => {
    const end = router.afterEach(() => {
      end()
      ours = false
      // the earlier screen is rendered in the next tick
      setTimeout(resolve)
    })
    ours = true
    router.go(-steps)
  })
}

/** names of the screens in the history, by their position; from before a reload they aren't known */
const trail: string[] = []
router.afterEach((route, _from, failure) => {
  if (!failure) trail[position()] = String(route.name)
})
/** Whether going back still finds a screen where it was. */
export const isStillAt = (place: Place) => place.position < position() && trail[place.position] === place.route.name

/** Whether one of these screens is the one to which the next step back leads. */
export function liesBehind(...names: string[]) {
  const { back: behind } = noted()
  return Boolean(behind) && names.includes(String(router.resolve(behind!).name))
}

/** Goes back to a screen that lies behind; where it doesn't, it takes the place of the screen before this one. */
export async function backTo(name: string, query?: LocationQueryRaw): Promise<void> {
  if (!(await untilInFront())) return
  const at = position() > 0 ? trail.lastIndexOf(name, position() - 1) : -1
  if (at >= 0) return back(position() - at)
  await back()
  if (router.currentRoute.value.name === name) return
  await everyScreen()
  if (liesBehind(name)) await back()
  else await router.replace({ name, query })
}

/** Answers where no layer lies over the screen, before the screen itself does. */
let atLast: BackHandler = () => false
export const answerAtLast = (handler: BackHandler) => void (atLast = handler)

/** Asks whoever answers the wish to go back; false when nobody keeps the member here. */
export const isKept = async (way: BackWay = 'arrow') => Boolean(await (handlers.at(-1) ?? atLast)(way))

/** Leaves the screen: one step back, or to where the route says that visitors go. */
export async function leaveScreen(): Promise<void> {
  const { visitorsBackTo } = router.currentRoute.value.meta
  if (visitorsBackTo && !token.get()) await router.replace({ name: visitorsBackTo })
  else await back()
}

/** The member wants to go back: by the arrow, the phone's key or a swipe. */
export async function wishBack(): Promise<void> {
  if (!(await isKept())) await leaveScreen()
}

/** Whether the wish to go back would lead anywhere inside the app. */
export const canGoBack = () => landingOf(1) === 1

/** Answers the wish to go back until the returned function is called. What shows over a screen does so. */
export function answerBack(handler: BackHandler): () => void {
  handlers.push(handler)
  return () => {
    const i = handlers.lastIndexOf(handler)
    if (i >= 0) handlers.splice(i, 1)
  }
}

/**
 * Lets the visible screen answer arrow, key and swipe alike, unless it looks at the way; the newest handler is asked.
 * A return of true keeps the member here (the handler may call `back()` itself).
 */
export function onBack(handler: BackHandler) {
  let remove = () => {}
  const add = () => {
    remove()
    remove = answerBack(async (way) => (await atLast(way)) || handler(way))
  }
  add()
  onActivated(add)
  onDeactivated(() => remove())
  onScopeDispose(() => remove())
}

// A browser's own back button and the system's swipe only show up as a step in the history. Where somebody may answer, that
// step is taken back first: whoever answers by leading elsewhere starts from their own screen.
let lastPosition = position()
router.beforeEach(() => {
  const steps = lastPosition - position()
  if (steps <= 0 || ours || !(handlers.length || (inFront.value && holdsEntries(inFront.value)))) return true
  addEventListener('popstate', () => void isKept().then((kept) => (kept ? undefined : back(steps))), { once: true })
  return false
})
router.afterEach((_to, _from, failure) => {
  if (!failure) lastPosition = position()
})
