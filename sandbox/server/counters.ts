import { waitingCases } from '../world/aftersale'
import { dayOf } from '../world/calendar'
import { contacts } from '../world/contacts'
import { courses } from '../world/courses'
import { messages } from '../world/messages'
import { billOf, coupons, ledger, sum } from '../world/money'
import { consumerOrders, matchingOrders } from '../world/orders'
import type { Answers } from './answer'

/** How many of each thing wait for a member, or belong to them. */
export const counters: Answers = {
  'GET /api/order/getCount': ({ world, peopleId, query }) =>
    ({ [{ '3,4': 'commitCount', 5: 'exportCount' }[query.orderStatus ?? ''] ?? 'count']: matchingOrders(world, peopleId, query).length }),
  'GET /api/order/consumer/countUnpaid': ({ world, peopleId }) =>
    consumerOrders(world).filter((one) => one.sellerId === peopleId && one.orderStatus === 1).length,
  'GET /api/afterSale/getDCLCount': ({ world, peopleId }) => waitingCases(world, peopleId),
  'GET /api/coupon/unusedCount': ({ world, peopleId }) => coupons(world).unused(peopleId).length,

  'GET /api/announcement/getCount': ({ world, peopleId }) => ({ count: messages(world).unread(peopleId).announcements }),
  'GET content/ums/message/getCount': ({ world, peopleId }) => ({ count: messages(world).unread(peopleId).notifications }),
  // nobody has asked for help
  'GET content/bc/course/getCount': ({ world, peopleId }) => courses(world).newOnes(peopleId, courses(world).all),

  'GET /api/myBill/myRevenue': ({ world, peopleId }) => {
    const day = dayOf(world.now())
    return { totalProfits: billOf(world, peopleId, `${day.slice(0, 8)}01`, day).total, balance: ledger(world).balance(peopleId, 'wallet') }
  },
  'GET /api/marketingStaff': ({ world, peopleId }) => {
    // all so far, like the customers beside them: no month is named there
    const sold = contacts(world).sales(peopleId)
    return {
      customerNum: contacts(world).customersOf(peopleId, contacts(world).linesOf(sold)).length,
      agentNum: contacts(world).seenBy(peopleId, 2).length,
      totalSales: sum(...sold.map((one) => one.retailAmount)),
    }
  },
}
