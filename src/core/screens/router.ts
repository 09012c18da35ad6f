import { shallowRef } from 'vue'
import { owned } from './noted'
import { createRouter, createWebHashHistory, type HistoryState, type RouteLocationRaw, type RouteRecordRaw } from 'vue-router'

declare module 'vue-router' {
  interface RouteMeta {
    title?: string
    /** going back finds the screen as it was left, also where nothing was typed: see `places.ts` */
    keepAlive?: boolean
    hideNav?: boolean
    /** ground of the navigation bar and of the phone's status bar */
    bcolor?: string
    /** back arrow */
    color?: string
    /** where going back leads while nobody is signed in, whatever lies behind: what does may ask for a login again */
    visitorsBackTo?: string
    /** it shows dated data: the server's date is asked for anew when it opens */
    isDated?: true
    /** it was closed to members: what still leads there shows the home page */
    isClosed?: true
    /** a share button stands in the navigation bar; 'link': once the screen has set what it shares */
    share?: boolean | 'link'
  }
}

/** The app's router. `src/routes.ts` fills it, so that services can open screens without knowing them. */
export const router = createRouter({ history: createWebHashHistory(), routes: [] })

// The router hears of other addresses only once the first screen is there; a link that comes sooner opens then.
let next = ''
const noteNext = () => (next = location.hash.slice(1))
addEventListener('popstate', noteNext)
router.isReady().catch(() => {}).then(() => {
  removeEventListener('popstate', noteNext)
  if (next) void router.push(next)
})

let loadOthers: (() => Promise<RouteRecordRaw[]>) | undefined
let adding: Promise<void> | undefined

/** Resolves once the router knows every screen. */
export function everyScreen(): Promise<void> {
  adding ??= (loadOthers?.() ?? Promise.resolve([])).then((routes) => routes.forEach((route) => router.addRoute(route)))
  return adding
}

/**
 * Tells the router all screens. The first ones are there at once, as the app opens on one of them; a slow phone needs as
 * long to load and learn the hundreds of others as to draw it, so they follow a moment later, or when one is wanted.
 */
export function addScreens(first: RouteRecordRaw, others: () => Promise<RouteRecordRaw[]>) {
  loadOthers = others
  router.addRoute(first)
  router.addRoute({ path: '/', redirect: first.path })
  router.addRoute({
    path: '/:rest(.*)*',
    name: 'unknown',
    component: {},
    // an address that nobody knows leads home, once everybody was asked
    async beforeEnter({ fullPath }) {
      await everyScreen()
      const { name, path, query, hash } = router.resolve(fullPath)
      // what was typed stands in the history already, and going back would lead to it again
      return name === 'unknown' ? { path: first.path, replace: location.hash === `#${fullPath}` } : { path, query, hash, replace: true }
    },
  })
  setTimeout(everyScreen, 1000)
}

const isKnown = (to: RouteLocationRaw) =>
  typeof to === 'object' && 'name' in to && to.name ? router.hasRoute(to.name) : router.resolve(to).name !== 'unknown'
const { push, replace } = router

/** What was asked for and can't be seen yet: its files or its guards take their time. */
export const opening = shallowRef<RouteLocationRaw>()
const endOpening = (to: RouteLocationRaw) => {
  if (opening.value === to) opening.value = undefined
}
router.beforeEach((to) => void (opening.value = to))
router.afterEach(endOpening)
router.onError((_error, to) => endOpening(to))

/** The newest step of the app itself, for where its screen can be had only after loading the page anew. */
export const newest = { path: '', state: undefined as HistoryState | undefined, replaces: false }

const onceKnown = (go: typeof push): typeof push => async (asked) => {
  const to = typeof asked === 'object' && asked.state ? { ...asked, state: owned(asked.state) } : asked
  if (isKnown(to)) {
    Object.assign(newest, { path: router.resolve(to).fullPath, state: typeof to === 'object' ? to.state : undefined, replaces: go === replace })
    return go(to)
  }
  opening.value = to
  const areThere = await everyScreen().then(() => true, () => false)
  // something else was asked for meanwhile, or nothing any more
  if (opening.value !== to) return undefined
  // the guard of unknown addresses fails, too, and says so
  return go(areThere ? to : '/unknown')
}
Object.assign(router, { push: onceKnown(push), replace: onceKnown(replace) })
