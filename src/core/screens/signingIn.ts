import { memberKey } from '../phone/stored'
import { asleep, loginNumber, readUser, suspendSession, token, wakeSession, type User } from '../servers/session'
import { forgetAsker } from './answers'
import { back, isStillAt } from './back'
import { afterLogin, afterRefusal } from './landing'
import { note, noted, type Origin } from './noted'
import { hasTabs, places, position, type Place } from './places'
import { router } from './router'

declare module 'vue-router' {
  interface RouteMeta {
    /** one of the screens by which members sign in */
    signIn?: true
    /** it goes by who is signed in, and asks no server that would refuse a visitor: they sign in first */
    forMembers?: true
  }
}

let origin: Origin | undefined
let opening: Promise<unknown> | undefined

/**
 * For whatever only members can do, and whenever a login has ended: leads to the login, and from there back here. The same
 * member finds this screen as it is; somebody else begins at home.
 */
export async function askToSignIn(): Promise<void> {
  if (router.currentRoute.value.meta.signIn) return
  opening ??= openLogin().finally(() => (opening = undefined))
  await opening
}
async function openLogin() {
  const landing = afterRefusal({ hasTurnedBack, isMemberAwaited: Boolean(asleep.value?.member) })
  if (landing !== 'login') {
    forgetAsker()
    return void (await (landing === 'homePage' ? router.push({ name: landing }) : back()))
  }
  const sentFrom = { position: position(), start, member: memberKey(readUser()) }
  // a visitor who thinks better of it is still one
  if (token.get()) suspendSession()
  forgetAsker()
  await router.push({ name: 'login', state: { sentFrom } })
}

/** A visitor has gone back from the login by the browser's own button, and hasn't tapped anything since. */
let hasTurnedBack = false
let lastPosition = position()
addEventListener('click', () => (hasTurnedBack = false), true)

router.afterEach((to, from, failure) => {
  if (failure) return
  hasTurnedBack = position() < lastPosition && Boolean(from.meta.signIn) && !to.meta.signIn && !token.get()
  lastPosition = position()
  if (to.meta.forMembers && !token.get()) void askToSignIn()
})

// It stands in the history, as some phones load the page anew while their owner reads an SMS.
router.afterEach((to, from, failure) => {
  if (failure || !to.meta.signIn) return
  const { sentFrom } = noted()
  const isOnTheWay = from.meta.signIn || from.meta.visitorsBackTo
  if (sentFrom || !isOnTheWay) origin = sentFrom
  else if (origin) note({ sentFrom: origin })
})

/** Whether it matters who has signed in: something waits for one member only. */
export const isSomebodyAwaited = () => Boolean(asleep.value?.member || origin?.member)

/** The screens from before the login ended are this member's again; returns the last one where something is filled in. */
function wakeScreens(mine: string): Place | undefined {
  const left = asleep.value
  if (!left || !(left.member ? left.member === mine : origin)) return undefined
  // what a visitor has seen shows a member something else; what they have filled in stays
  const kept = places.value.filter((place) => place.login === left.login && !hasTabs(place) && (left.member || place.isFilledIn))
  for (const place of kept) place.login = loginNumber.value
  wakeSession()
  // also for somebody who has looked around as a visitor meanwhile
  return kept.filter((place) => place.isFilledIn && isStillAt(place)).at(-1)
}

/** Somebody has signed in; `user` tells who, where `isSomebodyAwaited`. They go on where they were sent from. */
export async function goOn(user: User | undefined): Promise<void> {
  // also for whoever has left the form before its answer came: they are signed in all the same
  forgetAsker()
  const from = origin
  const mine = memberKey(user)
  const landing = afterLogin({ at: position(), filledIn: wakeScreens(mine)?.position, from, mine })
  asleep.value = undefined
  origin = undefined
  await (typeof landing === 'number' ? back(landing) : startAtHome(from?.start))
}

/** What lies before the app in a browser's history is none of its business; loaded anew deep inside, it no longer knows. */
let start: number | undefined
router.afterEach(() => {
  if (!noted().back) start = position()
})

let isGoingHome = false
router.beforeEach(({ name }) => {
  if (!isGoingHome) return true
  isGoingHome = false
  return name === 'homePage' || { name: 'homePage', replace: true }
})
/** Opens the home page with nothing of the app behind it. */
async function startAtHome(begin = start) {
  if (begin === undefined || begin === position()) return void (await router.replace({ name: 'homePage' }))
  isGoingHome = true
  await back(position() - begin)
}
