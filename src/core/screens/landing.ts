import type { Origin } from './noted'

/** Where somebody is led: so many steps back in the history, none being the same place loaded anew, or to the screen of that name. */
export type Landing = number | 'homePage' | 'login'

/**
 * After a login, at a place in the history: where the same member had filled something in, else where they were sent from.
 * Somebody else begins at home, and sees nothing of it.
 */
export function afterLogin({ at, filledIn, from, mine }: { at: number; filledIn?: number; from?: Origin; mine: string }): Landing {
  if (filledIn !== undefined) return at - filledIn
  return from && (!from.member || from.member === mine) ? Math.max(0, at - from.position) : 'homePage'
}

/** After going back so many steps: to what lies there, and where the app itself begins, home. */
export const afterBack = ({ at, steps, isFirst }: { at: number; steps: number; isFirst: boolean }): Landing => (at >= steps && !isFirst ? steps : 'homePage')

/**
 * After something that only members may do: to the login. A visitor who has just turned back there would be sent again and
 * again by a screen that asks by itself: they leave it, too; and home, where a member's screens wait behind.
 */
export function afterRefusal({ hasTurnedBack, isMemberAwaited }: { hasTurnedBack: boolean; isMemberAwaited: boolean }): Landing {
  if (!hasTurnedBack) return 'login'
  return isMemberAwaited ? 'homePage' : 1
}
