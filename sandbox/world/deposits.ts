import { room } from '.'
import { Refusal } from '../server/answer'
import { dayFrom, dayOf, hoursAfter, stamp } from './calendar'
import { sum } from './money/amounts'
import { orders } from './orders/store'
import { people } from './people'

/** yuan: what is paid in, and what has to be sold to get it back */
export const deposit = 388
const period = 90

/** Shopkeepers get their deposit back for what they sell in their first three months, or for two others who sell. */
export const deposits = room((world) => {
  /** when somebody asked for theirs */
  const asked = new Map<number, Date>()
  const hasArrived = (peopleId: number) => hoursAfter(asked.get(peopleId)!, 72) <= world.now()
  const soldBy = (peopleId: number) => orders(world).all().filter((one) => one.chain[0] === peopleId && one.payment && one.stage !== 'refunded')

  /** nothing for whoever pays none */
  function of(peopleId: number) {
    const { level, applyTime } = people(world).get(peopleId)
    const from = applyTime.slice(0, 10)
    const days = Math.floor((world.now().getTime() - new Date(from).getTime()) / 86_400_000)
    if (level !== 3 || !(days < period)) return null
    const sold = soldBy(peopleId).filter((one) => one.commitTime >= from)
    // counts ten days after it has left
    const settled = stamp(hoursAfter(world.now(), -240))
    const amount = (counts: boolean) =>
      sum(...sold.filter((one) => (one.stage === 'shipped' && one.sendTime < settled) === counts).map((one) => one.retailPrice * one.goodsPieces))
    const checkQualifyAmount = amount(true)
    const checkQualifyPeopleCount = people(world).referredBy(peopleId).filter((one) => soldBy(one.peopleId).length).length
    return {
      status: !asked.has(peopleId) ? 1 : hasArrived(peopleId) ? 3 : 2,
      checkStatus: checkQualifyAmount >= deposit || checkQualifyPeopleCount >= 2 ? 1 : 0,
      checkStartTime: from, checkEndTime: dayOf(dayFrom(world, period - days, '00:00')),
      checkQualifyAmount, pendingSettleAmount: amount(false), checkQualifyPeopleCount,
    }
  }
  return {
    of,
    isAskedBack: (peopleId: number) => asked.has(peopleId),
    /** yuan of all that somebody has sold */
    soldFor: (peopleId: number) => sum(...soldBy(peopleId).map((one) => one.retailPrice * one.goodsPieces)),
    giveBack(peopleId: number) {
      const one = of(peopleId)
      if (one?.checkStatus !== 1) throw new Refusal('E001', '考核未完成，暂不能退还保证金')
      if (one.status !== 1) throw new Refusal('E001', '保证金退还中，请勿重复申请')
      asked.set(peopleId, world.now())
    },
  }
})
