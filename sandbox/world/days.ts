import { passTo, type World } from '.'
import { answerCases } from './aftersale'
import { applications } from './applications'
import { hoursAfter, stamp } from './calendar'
import { exits } from './exits'
import { internships } from './internships'
import { ledgers } from './ledgers'
import { answerRefunds, orders, payWhatCameUp } from './orders'
import { player } from './player'
import { promotion } from './promotion'
import { promotionTasks } from './promotionTasks'

/** The platform answers what has come up to it, and members whom nobody plays what lies with them. */
export function letOthersAnswer(world: World) {
  const { since } = player(world)
  if (hoursAfter(since, 2) > world.now()) return
  // first of all: who leaves sells no more, and who has risen earns more
  exits(world).letTimePass()
  applications(world).letTimePass(since)
  promotion(world).letTimePass(since)
  answerRefunds(world, since)
  answerCases(world, since)
  internships(world).letTimePass()
  ledgers(world).reviewByDay()
  promotionTasks(world).reviewByDay()
}

/** A later day. `played` holds the phone: what waits for them goes on waiting. */
export function letDaysPass(world: World, until: string, played: number) {
  Object.assign(player(world), { peopleId: played, since: stamp(world.now()) })
  payWhatCameUp(world, until)
  passTo(world, until)
  letOthersAnswer(world)
  // parcels have left, and what wasn't paid has given its pieces back, before anybody looks at goods
  orders(world).all()
}
