import { coupons } from '../world/money/coupons'
import { goods, goodsInFull, sendDays } from '../world/goods'
import { checkAddresses, saveOrders, type SaveRequest } from '../world/orders'
import { picture } from '../world/pictures'
import { Refusal, type Answer, type Answers } from './answer'

const inFull: Answer = ({ world, peopleId, query }) => goodsInFull(world, goods(world).get(query.id), peopleId)
const dayAndWeekDay = (day: string) => ({ dateStr: day, weekDay: new Date(`${day}T00:00`).getDay() })

/** The goods of order import with all that is shown beside it, and the saving of orders. */
export const orderImport: Answers = {
  'GET /api/goods/getGoodsSpec': ({ world, query }) => ({
    innerGoods: goods(world).specs(goods(world).get(query.id).id)
      .map(({ id, goodsCategorySpecAlias, stock, preStock, showFlag, saleFlag }) => ({ id, goodsCategorySpecAlias, stock, preStock, showFlag, saleFlag })),
  }),
  'GET /api/goods/getPriceNew': inFull,
  'GET /api/goods/getDetail': inFull,
  'GET /api/goods/getExpress': inFull,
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

  'POST /api/order/checkAddress': ({ world, body }) => void checkAddresses(world, body as SaveRequest),
  'POST /api/order/save'({ world, peopleId, body }) {
    const request = body as SaveRequest
    if (!request.orders?.length) throw new Refusal('E001', '请填写订单信息')
    return { count: saveOrders(world, peopleId, request) }
  },
}
