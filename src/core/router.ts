import { createRouter, createWebHashHistory, type RouteRecordRaw } from 'vue-router'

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
    /** a share button stands in the navigation bar */
    share?: boolean
  }
}

/** The app's router. `src/routes.ts` fills it, so that services can open screens without knowing them. */
export const router = createRouter({ history: createWebHashHistory(), routes: [] })

let addOthers: (() => void) | undefined
function complete() {
  addOthers?.()
  addOthers = undefined
}

/**
 * Tells the router all screens. The first is there at once, as the app opens on it; a slow phone needs as long to learn
 * the hundreds of others as to draw it, so they follow a moment later, or when one of them is wanted.
 */
export function addScreens([first, ...others]: [RouteRecordRaw, ...RouteRecordRaw[]]) {
  router.addRoute(first)
  router.addRoute({ path: '/', redirect: first.path })
  addOthers = () => others.forEach((route) => router.addRoute(route))
  // an address that nobody knows leads home, once everybody was asked
  router.addRoute({
    path: '/:rest(.*)*',
    name: 'unknown',
    redirect(to) {
      if (!addOthers) return first.path
      complete()
      return to.fullPath
    },
  })
  setTimeout(complete, 1000)
}

const { push, replace, resolve } = router
const completed = <A extends unknown[], R>(work: (...given: A) => R) => (...given: A) => {
  complete()
  return work(...given)
}
Object.assign(router, { push: completed(push), replace: completed(replace), resolve: completed(resolve) })
