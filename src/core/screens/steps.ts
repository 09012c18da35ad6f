import type { RouteLocationNamedRaw } from 'vue-router'
import { noted } from './noted'

declare module 'vue-router' {
  interface RouteMeta {
    /** it reports what was just done: a link to it shows the home page */
    isResult?: true
  }
}

/**
 * The way to a screen that reports what was done, or begins what can't be taken back: `router.replace(stepTo({ name: 'paySuccess' }))`.
 * Links have no such way, whoever sends them.
 */
export const stepTo = (to: RouteLocationNamedRaw): RouteLocationNamedRaw => ({ ...to, state: { ...to.state, isStep: true } })
/** Whether a step inside the app has led to the screen in front. Loading the page anew changes nothing about it. */
export const isStep = () => Boolean(noted().isStep)
