import type { HistoryState } from 'vue-router'
import { memberKey } from '../phone/stored'
import { readUser } from '../servers/session'
import type { Id } from '../values/record'

/** From where somebody was sent to the login: a place in the history, and whose it is; "" for a visitor. */
export interface Origin {
  position: number
  /** where the app begins in the history */
  start?: number
  member: string
}

/** Where a member is in a list with tabs. */
export interface Whereabouts {
  /** who that is, and on which day */
  of: string
  tab: number
  keyword: string
  /** what the tab was narrowed down to */
  status: string
}

/** What stands in the browser's history with the screen in front; whoever has to note more adds it. */
interface Noted {
  /** by the router: the addresses behind and ahead of it, and how many screens lie behind */
  back?: string | null
  forward?: string | null
  position?: number
  /** whose all below is; nobody's where a visitor has left it */
  of?: string
  /** what it was opened with, see `useGiven` */
  given?: Record<string, string>
  /** and by whom; "" by a visitor */
  givenTo?: string
  /** a step inside the app has led here, see `steps.ts` */
  isStep?: boolean
  sentFrom?: Origin
  /** tells this opening of a screen from its others, see `form.ts` */
  visit?: string
  /** what another screen was opened to pick, see `picks.ts` */
  picking?: { name: string; which: number }
  /** an exam has had its paper */
  hadPaper?: boolean
  /** the spec that was chosen for an import */
  spec?: Id
  /** phones that are short of memory load the page anew, most often while photos are taken */
  list?: Whereabouts
}

const routers = ['back', 'current', 'forward', 'position', 'replaced', 'scroll']
const pick = (isRouters: boolean) => Object.fromEntries(Object.entries((history.state ?? {}) as HistoryState).filter(([key]) => routers.includes(key) === isRouters))

/** What a step leads to belongs to whoever takes it: the next member on this phone may come by. */
export const owned = (state: HistoryState): HistoryState => ({ ...state, of: memberKey(readUser()) })

/** What a screen has noted, without the router's part: where it opens again elsewhere in the history, that is noted anew. */
export function ownNotes(): HistoryState {
  const own = pick(false)
  return own.of && own.of !== memberKey(readUser()) ? {} : own
}

/**
 * It outlives loading the page anew, as old phones do by themselves, and ends with the screen. A screen that takes the place
 * of another finds what was noted there, unless the way to it, `state`, says otherwise. Another member finds nothing of it.
 */
export const noted = () => ({ ...pick(true), ...ownNotes() }) as Readonly<Noted>
export const note = (more: Noted) => history.replaceState({ ...pick(true), ...owned({ ...ownNotes(), ...more } as HistoryState) }, '')
