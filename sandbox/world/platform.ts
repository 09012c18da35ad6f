import { passTo, room, type World } from '.'
import { answerCases } from './aftersale'
import { applications, internship } from './applications'
import { hoursAfter, monthsAfter, stamp, yearAfter } from './calendar'
import { exits } from './exits'
import { countsSales, internships } from './internships'
import { ledgers } from './ledgers'
import { answerRefunds } from './orders'
import { people } from './people'
import { promotion } from './promotion'
import { promotionTasks } from './promotionTasks'
import { velstar } from './velstar'

/** Since when the platform's people are at work. What had reached them before is answered as if it came then. */
const since = room((world) => stamp(world.now()))

/** Interns go on selling: who hasn't renewed the year card within a month after its end does so on the last day. */
function renewCards(world: World) {
  for (const one of people(world).all())
    while (one.memberDeadline && hoursAfter(one.memberDeadline, 29 * 24) <= world.now()) {
      const next = countsSales(one) ? yearAfter(one.memberDeadline) : monthsAfter(one.memberDeadline, internship)
      internships(world).prolong(one, `${next} 23:59:59`)
    }
}

/** Others open a shop, leave, are let in or rise. */
function letMembersMove(world: World) {
  people(world).letTimePass()
  exits(world).letTimePass()
  applications(world).letTimePass(since(world))
  promotion(world).letTimePass(since(world))
}

/** Who is whose member, day by day up to a later moment: each of these steps goes by how everybody stood on its own day. */
export function passDays(world: World, until: string) {
  since(world)
  passTo(world, stamp(world.now()))
  for (let next = stamp(hoursAfter(world.now(), 24)); next < until; next = stamp(hoursAfter(next, 24))) {
    world.setNow(next)
    letMembersMove(world)
  }
  world.setNow(until)
}

/**
 * What else happens by itself while days pass: the platform answers what has come up to it, members whom nobody plays
 * what lies with them, and others join or leave. The played member has some days for what waits for them.
 */
export function letPlatformAnswer(world: World) {
  if (hoursAfter(since(world), 2) > world.now()) return
  // first of all: whoever has opened a shop sells from then on, who leaves sells no more, who has risen earns more, and looking at orders brings theirs
  letMembersMove(world)
  answerRefunds(world, since(world))
  answerCases(world, since(world))
  renewCards(world)
  internships(world).letTimePass()
  ledgers(world).reviewByDay()
  promotionTasks(world).reviewByDay()
  velstar(world).rewardContests(since(world))
}
