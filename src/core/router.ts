import { createRouter, createWebHashHistory } from 'vue-router'

declare module 'vue-router' {
  interface RouteMeta {
    title?: string
    /** the screen stays in memory when it is left */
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
