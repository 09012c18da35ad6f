import { room } from '.'
import { dayFrom, stamp } from './calendar'

/** When the world began, whatever day it is by now: what happens afterwards is new to its members. */
export const beginning = room((world) => {
  const moment = world.now()
  return {
    at: stamp(moment),
    /** so many days from the world's first one */
    daysFrom: (days: number, time: string) => stamp(dayFrom({ ...world, now: () => new Date(moment) }, days, time)),
  }
})
