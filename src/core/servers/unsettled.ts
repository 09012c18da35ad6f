import { watch } from 'vue'
import { stored } from '../phone/stored'
import { loginNumber } from './session'

/** Something on its way to the server, kept until it is known what became of it. */
export interface Sending {
  id: number
  kind: string
  /** as much of it as `keeps` allows */
  what: unknown
  /** tells what is alike, also once that is gone from the phone */
  trace?: number
  /** what it is about: of a step all that was filled in, of a row its `names`, each as `traceOf` has it */
  about?: number[]
  /** of which of that the member wants another one */
  wanted?: number[]
  /** names of what the server had already that looks like it, where that could be read */
  rows?: string[] | undefined
  /** when, by the phone's clock */
  at: number
  /** before that moment, "not there" may still become "done" */
  sureFrom: number
  /** another app was at it, and hasn't said how it ended */
  isUntold?: boolean
  /** the trade number under which that app takes the money */
  trade?: string
  /** it has succeeded: remembered for a moment, as whoever does the same again may only have missed it */
  doneAt?: number
  /** only a message has told so: remembered for a day */
  isMissed?: boolean
}

/** Changes with each word of what was filled in, which is too long, or too private, to be kept itself. */
export const traceOf = (filled: unknown) => [...(JSON.stringify(filled) ?? '')].reduce((sum, char) => (Math.imul(sum, 31) + char.codePointAt(0)!) | 0, 0)

const minute = 60_000
const day = 24 * 60 * minute
/** so soon nobody makes a second row without being asked */
const again = 2 * minute

/** Outlives the page and a login that ran out; only the same member finds it again. */
const kept = stored<Sending[]>('unsettled', 'member')
/** the same for this login, since a phone may have no room left */
let remembered: Sending[] = []
watch(loginNumber, () => (remembered = []), { flush: 'sync' })
/** refused with the login that has ended: nothing was done, but what was kept is out of reach until the member is back */
export const refused = new Set<number>()

export function unsettled(): Sending[] {
  const all = [...(kept.get() ?? []), ...remembered]
  const isKept = ({ id, at, doneAt, isMissed }: Sending) => (doneAt ? doneAt > Date.now() - (isMissed ? day : again) : at > Date.now() - 3 * day) && !refused.has(id)
  return all.filter((one, i) => isKept(one) && i === all.findIndex(({ id }) => id === one.id))
}
function save(all: Sending[]) {
  remembered = all
  if (all.length) kept.set(all)
  else kept.remove()
}
/** until the page is loaded anew: nothing has been sent yet */
export const remember = (sending: Sending) => void (remembered = [...remembered, sending])
/** how it stands by now; nothing where it was refused */
export const newest = ({ id }: Sending) => unsettled().find((one) => one.id === id)
export const forget = ({ id }: Sending) => save(unsettled().filter((one) => one.id !== id))
export function keep(sending: Sending) {
  forget(sending)
  save([...unsettled(), sending])
}
/** rises with whatever is done */
export let deeds = 0
export function noteDone(sending: Sending) {
  deeds++
  keep({ ...sending, what: undefined, rows: undefined, doneAt: Date.now() })
}
