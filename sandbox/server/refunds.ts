import { stamp } from '../world/calendar'
import { confirmRefund, matchingRefunds, refundBelow, refundRow, refundSummary, revokeRefund } from '../world/orders'
import { brief, page, said, type Answers, type Ask } from './answer'

const orderNoOf = ({ body }: Ask) => (body as { orderNo: unknown }).orderNo

/** Money asked back for orders that haven't left yet, on its way along the chain of members. */
export const refunds: Answers = {
  'GET /api/order/refundList': ({ world, peopleId, query }) =>
    page(matchingRefunds(world, peopleId, query), query).map((one) => brief(refundRow(world, one, peopleId))),
  'GET /api/order/getRefundInfo': ({ world, peopleId, query }) =>
    ({ count: matchingRefunds(world, peopleId, query).length, limitTime: stamp(world.now()) }),
  'GET /api/order/getRefundNote': ({ world, peopleId, query }) => refundSummary(world, peopleId, query),

  'POST /api/order/confirmRefund'(ask) {
    return said(confirmRefund(ask.world, ask.peopleId, orderNoOf(ask)) ? '已同意退款，等待平台处理' : '已同意退款')
  },
  'POST /api/order/revokeRefund'(ask) {
    revokeRefund(ask.world, ask.peopleId, orderNoOf(ask))
    return said('已撤销退款')
  },
  'POST /api/order/successRefund': (ask) =>
    said('退款成功', { refundSuccessTimeLower: refundBelow(ask.world, ask.peopleId, orderNoOf(ask)) }),
}
