import { dice, type World } from '.'
import { hoursAfter, stamp, workedOn } from './calendar'
import { ledger } from './money/ledger'
import { commitOrder, flagsOf } from './orders/actions'
import { paidBy } from './orders/pastSale'
import { applyRefund, refunds } from './orders/refunds'
import { orders } from './orders/store'
import { people, root } from './people'
import { letPlatformAnswer, passDays } from './platform'
import { actsAlone, player } from './player'

/** What came up to members whom nobody plays, or came to them by itself, doesn't lapse: within hours they pay for it, as far as that is before the world goes on at `until`. */
function payWhatWaits(world: World, until: string) {
  // it has read everything that was paid so far
  const book = ledger(world)
  book.balance(root, 'wallet')
  const byItself = new Set(orders(world).since())
  for (const order of orders(world).all()) {
    if (order.stage !== 'open' || order.lapsed || (order.chain.length < 2 && !byItself.has(order))) continue
    const time = stamp(workedOn(hoursAfter(world.now(), 1 + ((order.id * 37) % 180) / 60)))
    if (time > until || time > order.invalidDate) continue
    for (let holder = order.chain.at(-1)!; people(world).get(holder).level && actsAlone(world, holder) && order.stage === 'open'; holder = order.chain.at(-1)!) {
      if (!order.checked) orders(world).note(order, '对账', holder, time)
      order.checked = true
      const { payFlag, commitFlag } = flagsOf(world, holder, order)
      if (commitFlag === '1') {
        commitOrder(world, holder, order.orderNo, time)
        continue
      }
      if (payFlag !== '1') break
      order.payment = {
        peopleId: holder, time, outTradeNo: `T${time.replace(/\D/g, '')}${order.id}`, way: 'messenger', couponAmount: 0, couponName: '', stars: 0,
        ...paidBy(people(world).get(holder), order, order.goodsPieces, order.freight),
      }
      order.chain.push(root)
      order.stage = 'paid'
      orders(world).note(order, '在线支付', holder, time)
      book.book(order)
    }
  }
}

/** A few customers change their minds before their parcel leaves, as on days that are passed over. Who is played isn't asked. */
function giveUpSome(world: World) {
  for (const order of orders(world).since()) {
    const isOnItsWay = order.stage === 'paid' || order.stage === 'exported'
    if (isOnItsWay && !refunds(world).of(order) && dice(order.id).next() < 0.02 && order.chain.every((one) => actsAlone(world, one))) applyRefund(world, order.chain[0]!, order.orderNo, 1 + (order.id % 4))
  }
}

/** The world goes on to a later moment. `played` holds the phone: what waits for them goes on waiting, everybody else acts by themselves meanwhile. */
export function letDaysPass(world: World, until: string, played: number) {
  player(world).peopleId = played
  player(world).held.set(played, until)
  giveUpSome(world)
  payWhatWaits(world, until)
  passDays(world, until)
  // who wanted a parcel back has it before it would have left
  letPlatformAnswer(world)
  // parcels have left, and what wasn't paid has given its pieces back, before anybody looks at goods or refunds
  orders(world).all()
}
