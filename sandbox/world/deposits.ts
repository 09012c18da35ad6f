import { room } from '.'
import { Refusal } from '../server/answer'
import { applications } from './applications'
import { dayFrom, dayOf, hoursAfter, stamp } from './calendar'
import { sum } from './money/amounts'
import { allSold } from './orders/inShops'
import { people, type Member } from './people'

/** yuan: what is paid in, and what has to be sold to get it back */
export const deposit = 388
/** yuan that others pay, and don't get back */
export const fee = 338
const period = 90
/** the way in that asks for one, as `entryType` says: all others cost something else, or nothing */
const byDeposit = 10

/** Shopkeepers get their deposit back for what they sell in their first three months, or for two others who sell. */
export const deposits = room((world) => {
  /** the first to pay one are still being checked when the world begins */
  const since = dayOf(dayFrom(world, 1 - period, '00:00'))
  /** when somebody asked for theirs */
  const asked = new Map<number, Date>()
  /** how far those were who have earned theirs back, and since when: what is given back afterwards takes nothing away */
  const earned = new Map<number, { time: string; reached: object }>()
  const arrivalOf = (peopleId: number) => hoursAfter(asked.get(peopleId)!, 72)
  const hasArrived = (peopleId: number) => arrivalOf(peopleId) <= world.now()
  /** also in the own shop, where customers pay */
  const soldBy = (peopleId: number) => allSold(world).filter((one) => one.chain[0] === peopleId && one.payment && one.stage !== 'refunded')
  /** until then it may be given back */
  const hasLeft = ({ stage }: { stage: string }) => stage === 'shipped'
  /** whoever has risen since did so, too */
  const hasPaidIn = ({ peopleId, applyTime, memberDeadline }: Member) =>
    !memberDeadline && (applyTime >= since || people(world).isNewcomer(peopleId)) && (applications(world).wayOf(peopleId) ?? byDeposit) === byDeposit
  /** their sales count towards it */
  const hasPaid = (one: Member) => one.level === 3 && hasPaidIn(one)

  /** nothing for whoever has paid none */
  function of(peopleId: number) {
    const one = people(world).get(peopleId)
    if (!hasPaid(one)) return null
    const from = one.applyTime.slice(0, 10)
    const last = dayOf(hoursAfter(`${from} 12:00:00`, period * 24))
    // what is sold on that day still counts
    const end = stamp(hoursAfter(`${last} 00:00:00`, 24))
    const soldInTime = (who: number) => soldBy(who).filter(({ payment }) => payment!.time >= from && payment!.time < end)
    const sold = soldInTime(peopleId)
    // ten days after it has left, which may be later
    const settled = stamp(hoursAfter(world.now(), -240))
    const amount = (counts: boolean) =>
      sum(...sold.filter((order) => (order.stage === 'shipped' && order.sendTime < settled) === counts).map((order) => order.retailPrice * order.goodsPieces))
    const [checkQualifyAmount, pending] = [amount(true), amount(false)]
    const checkQualifyPeopleCount = people(world).referredBy(peopleId).filter((other) => other.applyTime >= from && soldInTime(other.peopleId).some(hasLeft)).length
    const isPassed = checkQualifyAmount >= deposit || checkQualifyPeopleCount >= 2
    const isMissed = !isPassed && end <= stamp(world.now()) && sum(checkQualifyAmount, pending) < deposit
    return {
      checkStatus: isPassed ? 1 : isMissed ? 2 : 0, checkStartTime: from, checkEndTime: last,
      checkQualifyAmount, pendingSettleAmount: isMissed ? 0 : pending, checkQualifyPeopleCount,
      ...earned.get(peopleId)?.reached, status: !asked.has(peopleId) ? 1 : hasArrived(peopleId) ? 3 : 2,
    }
  }
  /** the moment at which enough of what somebody sold counts, or a second one whom they brought in has sold something; "" before */
  function passedTime(peopleId: number) {
    const known = earned.get(peopleId)
    if (known) return known.time
    if (of(peopleId)?.checkStatus !== 1) return ''
    let left = deposit
    const counting = soldBy(peopleId).filter((order) => order.stage === 'shipped').sort((one, other) => (one.sendTime < other.sendTime ? -1 : 1))
    const last = counting.find((order) => (left -= order.retailPrice * order.goodsPieces) <= 0)
    const [, second] = people(world).referredBy(peopleId).flatMap((one) => soldBy(one.peopleId).filter(hasLeft).map(({ sendTime }) => sendTime).sort().slice(0, 1)).sort()
    return [...(last ? [stamp(hoursAfter(last.sendTime, 240))] : []), ...(second ? [second] : [])].sort()[0] ?? ''
  }
  return {
    of,
    passedTime,
    /** when a deposit that was earned back arrived; "" before */
    returnedTime: (peopleId: number) => (asked.has(peopleId) && of(peopleId)?.checkStatus === 1 && hasArrived(peopleId) ? stamp(arrivalOf(peopleId)) : ''),
    hasPaid,
    /** whoever leaves gets theirs back, unless it is on its way already; false where there is none to pay */
    giveToLeaver(peopleId: number, time: string) {
      if (asked.has(peopleId) || !hasPaidIn(people(world).get(peopleId))) return false
      asked.set(peopleId, new Date(time.replace(' ', 'T')))
      return true
    },
    giveBack(peopleId: number) {
      const one = of(peopleId)
      if (one?.checkStatus !== 1) throw new Refusal('E001', '考核未完成，暂不能退还保证金')
      if (one.status !== 1) throw new Refusal('E001', '保证金退还中，请勿重复申请')
      earned.set(peopleId, { time: passedTime(peopleId), reached: one })
      asked.set(peopleId, world.now())
    },
  }
})
