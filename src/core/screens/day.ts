import { shallowRef } from 'vue'
import { today } from '../values/time'

/** The day that screens show. It changes when the app looks at the clock: after a return, a navigation, news of the server's time. */
export const dayShown = shallowRef(today())

export function lookAtClock() {
  const day = today()
  if (day.getTime() !== dayShown.value.getTime()) dayShown.value = day
}
