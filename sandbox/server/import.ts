import type { LogisticsApplication } from '../../src/import/logistics/api'
import { addressHistory } from '../world/addressHistory'
import { activitiesOf, awards } from '../world/activities'
import { coupons } from '../world/money/coupons'
import { goods, goodsInFull, sendDays } from '../world/goods'
import { logistics } from '../world/logistics'
import { materials } from '../world/materials'
import { checkAddresses, checkMember, saveOrders, type Line, type SaveRequest } from '../world/orders'
import { people } from '../world/people'
import { picture, pictureServer } from '../world/pictures'
import { page, Refusal, visitor, type Answer, type Answers } from './answer'

const inFull: Answer = ({ world, peopleId, query }) => {
  const one = goods(world).get(query.id)
  return { ...goodsInFull(world, one, peopleId), courseId: one.courseId, activityList: activitiesOf(world, one.id) }
}
const specsOf: Answer = ({ world, query }) => ({
  innerGoods: goods(world).specs(goods(world).get(query.id).id)
    .map((one) => ({ id: one.id, goodsCategorySpecAlias: one.goodsCategorySpecAlias, stock: one.stock, preStock: one.preStock, showFlag: one.showFlag, saleFlag: one.saleFlag })),
})
const dayAndWeekDay = (day: string) => ({ dateStr: day, weekDay: new Date(`${day}T00:00`).getDay() })

/** The goods of order import with all that is shown beside it, and the saving of orders. */
export const orderImport: Answers = {
  'GET /api/goods/getGoodsSpec': specsOf,
  'GET /api/goods/getPriceNew': inFull,
  'GET /api/goods/getPrice2'({ world, peopleId, query }) {
    const one = goods(world).get(query.id)
    const drawn = (kind: string, n: number) => picture(`${kind}/${encodeURIComponent(one.goodsName.replaceAll(' ', ''))}-${one.id + n}.png`)
    const details = [{ imgUrl: drawn('wide', 0).slice(pictureServer.length), textCont: one.goodsIntroduce }, { imgUrl: drawn('goods', 2).slice(pictureServer.length), textCont: '' }]
    return { ...goodsInFull(world, one, peopleId), introImageList: [{ filePath: drawn('goods', 1) }], goodsDetails: JSON.stringify(details) }
  },
  // the members' shop shows its goods to visitors, too
  'GET /api/goods/getDetail': visitor((ask) => inFull(ask)),
  // what is ordered again is one of several sizes: the page opens with it chosen among them
  'GET /api/goods/getGoodsDetail': (ask) => {
    const { goodsCategorySpecId, goodsType } = goods(ask.world).get(ask.query.id)
    return { ...inFull(ask) as object, goodsType: goodsCategorySpecId ? 2 : goodsType }
  },
  'GET /api/goods/getExpress': visitor((ask) => inFull(ask)),
  'GET /api/goods/getInstructions': inFull,

  'GET /api/goods/images'({ world, query }) {
    const { id, goodsName, goodsImageUrl } = goods(world).get(query.goodsId)
    const other = (kind: string, n: number) => picture(`${kind}/${encodeURIComponent(goodsName.replaceAll(' ', ''))}-${id + n}.png`)
    return { videoUrl: '', goodsImageUrl, goodsImageSubUrls: [other('goods', 1), other('wide', 0)] }
  },

  'GET /api/goods/firstSendTime': ({ world, query }) => ({ data: goods(world).firstSendDays(Number(query.weekDay)) }),
  'GET /api/goods/allSendTime': ({ world, query }) => ({
    data: sendDays(goods(world).get(query.goodsId), query.firstSendTime ?? '').slice(1).map(dayAndWeekDay),
  }),

  'GET /api/goods/couponList': ({ world, peopleId, query }) =>
    coupons(world).forGoods(peopleId, Number(query.goodsId)).filter((one) => query.showAll === 'true' || one.collectStatus >= 1),

  'POST /api/coupon/collect'({ world, peopleId, body }) {
    checkMember(people(world).get(peopleId), '领取优惠券')
    return coupons(world).take(peopleId, (body as { userCouponId: unknown }).userCouponId)
  },

  'GET content/material/relation/goodsCount': ({ world, query }) =>
    materials(world).ofGoods(Number(query.goodsId)).length,
  'GET content/material/relation/getMaterialByGoodsId': ({ world, query }) => materials(world).groupOf(Number(query.goodsId)),

  'POST /api/order/checkAddress': ({ world, body }) => void checkAddresses(world, body as SaveRequest),
  'POST /api/order/save'({ world, peopleId, body }) {
    const request = body as SaveRequest
    if (!request.orders?.length) throw new Refusal('E001', '请填写订单信息')
    const count = saveOrders(world, peopleId, request)
    return { count }
  },

  'GET /api/orderAddress/search': ({ world, peopleId, query }) => page(addressHistory(world).search(peopleId, query.keyword), query),
  'POST /api/orderAddress/delete': ({ world, peopleId, body }) =>
    addressHistory(world).change(peopleId, (body as { docId: string }).docId, null),
  'POST /api/orderAddress/update'({ world, peopleId, body }) {
    const { docId, receiverName, receiverPhone, address } = body as Record<'docId' | 'receiverName' | 'receiverPhone' | 'address', string>
    addressHistory(world).change(peopleId, docId, { receiverName, receiverPhone, address })
  },

  'GET /api/activity/salesCompetition': ({ world, peopleId, query }) => awards(world).get(peopleId, query.activityId),
  'POST /api/activity/addSalesCompetitionAddress'({ world, peopleId, body }) {
    const { activityId, orders } = body as { activityId: string; orders: Line[] }
    const award = awards(world).get(peopleId, activityId)
    if (world.now().getTime() > award.dealTime) throw new Refusal('E001', '已过截止时间，视为放弃')
    if (orders.reduce((sum, one) => sum + one.goodsPieces, 0) !== award.pieces) throw new Refusal('E001', '收货件数与奖励件数不符')
    award.orders = orders
  },

  'GET /api/goods/getPrice': inFull,
  'GET /api/goods/getLogisticsGoodsSpec': specsOf,
  'POST /api/logisticsApply/save'({ world, peopleId, body }) {
    const { goodsId, receiveName, receivePhone, address, goodsPieces } = body as LogisticsApplication
    logistics(world).apply(peopleId, goodsId, { address, receiverName: receiveName, receiverPhone: receivePhone, goodsPieces })
  },
  'GET /api/logisticsApply/list': ({ world, peopleId, query }) => page(logistics(world).list(peopleId), query),
  'GET /api/logisticsApply/get': ({ world, peopleId, query }) => logistics(world).detail(peopleId, query.id),
  'POST /api/logisticsApply/placeOrder': ({ world, peopleId, body }) => logistics(world).order(peopleId, (body as { id: string }).id),
}
