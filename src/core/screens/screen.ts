import { computed, getCurrentScope, onActivated, onBeforeUnmount, onDeactivated, onMounted, onScopeDispose, shallowReactive, shallowRef, watch } from 'vue'
import type { RouteLocationNormalizedLoaded } from 'vue-router'
import { memberKey } from '../phone/stored'
import { readUser } from '../servers/session'
import { forgetAsker } from './answers'
import { note, noted } from './noted'
import { inFront, position, usePlace } from './places'
import { router } from './router'

/** The newest navigation. Screens learn it through `onShown` and `onLeft`. */
let from: RouteLocationNormalizedLoaded | undefined
let to: RouteLocationNormalizedLoaded = router.currentRoute.value
/** A push is opened: the screen in front had no part in it. */
let isPushed = false
/** The newest navigation came from one, or from an address typed in the browser's bar. */
let isAside = false
router.beforeResolve((next, previous) => {
  from = previous.matched.length ? previous : undefined
  to = next
  // the app itself moves on in the history only once this is through
  isAside = isPushed || position() > (inFront.value?.position ?? Infinity)
})

/** Opens what a push tells of. */
export async function openAside(open: () => Promise<unknown>) {
  isPushed = true
  await open().finally(() => (isPushed = false))
}

export interface Shown {
  /** name of the screen the member came from; "" at the start of the app */
  from: string
  /** the screen was just built: what building it loads anyway needs no second load */
  first: boolean
  /** the member has only looked at what a push told of, or at a typed address, and goes on where they were */
  aside: boolean
}

const nameOf = (route?: RouteLocationNormalizedLoaded) => String(route?.name ?? '')

/** Runs each time the screen comes into sight, kept or newly built. */
export function onShown(handler: (shown: Shown) => void) {
  let first = true
  let wasAside = false
  onDeactivated(() => (wasAside = isAside))
  const shown = () => {
    handler({ from: nameOf(from), first, aside: wasAside })
    first = false
  }
  // a kept screen is activated right after it was mounted, too
  let justBuilt = true
  onMounted(() => {
    shown()
    void Promise.resolve().then(() => (justBuilt = false))
  })
  onActivated(() => justBuilt || shown())
}

/** Runs each time the screen goes out of sight, whether it is kept or ends. */
export function onLeft(handler: (left: { to: string }) => void) {
  let visible = true
  const left = () => {
    if (visible) handler({ to: nameOf(to) })
    visible = false
  }
  onActivated(() => (visible = true))
  onDeactivated(left)
  onBeforeUnmount(left)
}

/** The screen's own query. It stands still while another screen is shown. */
export function useQuery(): Readonly<Partial<Record<string, string>>> {
  const place = usePlace()
  const { name } = place.route
  const query = shallowReactive<Partial<Record<string, string>>>({})
  watch(
    () => place.route,
    (route) => {
      // another tab has its own
      if (route.name !== name) return
      for (const key of Object.keys(query)) if (!(key in route.query)) delete query[key]
      for (const [key, value] of Object.entries(route.query)) query[key] = String((Array.isArray(value) ? value[0] : value) ?? '')
    },
    { immediate: true, flush: 'sync' },
  )
  return query
}

/**
 * What a screen is opened with, where names and phones are among it: those don't belong into an address, which is shared and
 * logged. They stand in the history, and outlive loading the page anew; links that carry them in their query still work.
 *   router.push({ name: 'myOrder', query: { peopleId }, state: { given: { keyword } } })
 *   const { keyword, peopleId } = useGiven<'keyword' | 'peopleId'>()
 */
export function useGiven<K extends string>() {
  const { given, givenTo } = noted()
  // the next member on the phone may go back to it
  const isTheirs = !givenTo || givenTo === memberKey(readUser())
  return { ...useQuery(), ...(isTheirs && given) } as Partial<Record<K, string>>
}
router.afterEach((_to, _from, failure) => {
  if (!failure && noted().given && noted().givenTo === undefined) note({ givenTo: memberKey(readUser()) })
})

/** Whether the screen that calls this is in sight; a hidden kept screen isn't. */
export function useVisible() {
  const place = usePlace()
  // the place of the tabs is still in front when one of them has ended
  const ended = shallowRef(false)
  if (getCurrentScope()) onScopeDispose(() => (ended.value = true))
  return computed(() => inFront.value === place && !ended.value)
}

/** `later(ms, work)` for one screen: nothing runs any more once the screen was left. Each call returns what cancels it. */
export function useLater() {
  const timers = new Set<ReturnType<typeof setTimeout>>()
  onLeft(() => {
    timers.forEach(clearTimeout)
    timers.clear()
  })
  return (ms: number, work: () => void) => {
    const timer = setTimeout(() => {
      timers.delete(timer)
      // another screen's answer may have arrived just now
      forgetAsker()
      work()
    }, ms)
    timers.add(timer)
    return () => clearTimeout(timer)
  }
}

/**
 * Seconds left until a moment, by the clock rather than by ticks: right again after the phone slept.
 * `until` is in milliseconds since 1970; a new value starts anew, 0 stops.
 */
export function countdown(until: () => number) {
  const now = shallowRef(Date.now())
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  watch(
    until,
    (end) => {
      stop()
      now.value = Date.now()
      if (end <= now.value) return
      timer = setInterval(() => {
        now.value = Date.now()
        if (now.value >= end) stop()
      }, 250)
    },
    { immediate: true },
  )
  onScopeDispose(stop)
  return computed(() => Math.max(0, Math.ceil((until() - now.value) / 1000)))
}
