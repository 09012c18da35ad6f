import { room } from '.'
import { Refusal } from '../server/answer'
import { dayFrom, stamp } from './calendar'
import { goods, palletFreight } from './goods'
import { checkAddresses, orders, saveOrders, type Line, type Order } from './orders'
import { palletOrder } from './orders/history'
import { voidNames } from './orders/order'
import { byPallet } from './orders/parcels'
import { mainDistributor, people, type Member } from './people'
import { regions } from './regions'

interface Application {
  id: number
  peopleId: number
  goodsId: number
  line: Line
  applied: Date
  refused: boolean
  /** the order that it has become */
  orderNo: string
}

const hour = 3600_000

/** What there is to do about an order that came of an application. */
function stateOf({ lapsed, stage }: Order, { payFlag }: Member) {
  if (lapsed) return `订单${voidNames[lapsed]}`
  return stage === 'refunded' ? '订单已退款' : stage === 'open' ? `订单已生成，请在订单列表中${payFlag ? '支付' : '提交'}` : '订单已支付，请在订单列表中查看进展'
}

/** Applications for delivery by the pallet: answered after an hour, then good for a day. */
export const logistics = room((world) => {
  const all: Application[] = []
  const apply = (peopleId: number, goodsId: number, line: Line, applied = world.now()) =>
    all.push({ id: 801 + all.length, peopleId, goodsId, line, applied, refused: (goods(world).get(goodsId).stock ?? Infinity) < line.goodsPieces, orderNo: '' })

  const { goodsId, line: market, days } = palletOrder
  apply(mainDistributor, goodsId, market, dayFrom(world, days, '14:06:22'))
  apply(mainDistributor, 1202, { ...market, goodsPieces: 60 }, dayFrom(world, -4, '08:41:05'))
  apply(mainDistributor, 1201, { ...market, goodsPieces: 100 }, dayFrom(world, -2, '16:23:48'))
  apply(mainDistributor, 1201, { ...market, goodsPieces: 150 }, new Date(world.now().getTime() - 3 * hour))
  all[0]!.orderNo = orders(world).past().find((one) => one.address === market.address && one.goodsPieces === market.goodsPieces)!.orderNo
  all[1]!.refused = true

  const freightOf = ({ goodsId, line }: Application) => palletFreight(world, goods(world).get(goodsId).freight, regions(world).locate(line.address), line.goodsPieces)
  const untilOf = (one: Application) => new Date(one.applied.getTime() + 25 * hour)
  /** 1 waits, 2 approved, 3 ordered, 4 refused, 5 lapsed */
  function statusOf(one: Application) {
    if (one.orderNo) return 3
    if (world.now().getTime() < one.applied.getTime() + hour) return 1
    if (one.refused) return 4
    return world.now() < untilOf(one) ? 2 : 5
  }
  const remarks = ['', '平台将在1小时内审核', '申请已通过，请尽快下单', '', '近期货源不足，暂不能整车发货', '申请已失效']

  function get(peopleId: number, id: unknown) {
    const found = all.find((one) => one.peopleId === peopleId && one.id === Number(id))
    if (!found) throw new Refusal('E001', '申请不存在')
    return found
  }

  return {
    /** what has become of a member's applications, and when they heard of it */
    answers: (peopleId: number) =>
      all.filter((one) => one.peopleId === peopleId).map((one) =>
        ({ id: one.id, goodsName: goods(world).get(one.goodsId).goodsName, time: stamp(new Date(one.applied.getTime() + hour)), refused: one.refused, until: stamp(untilOf(one)) })),
    apply(peopleId: number, goodsId: unknown, line: Line) {
      const one = goods(world).get(Number(goodsId))
      const least = one.logisticsLeastPieces
      if (!least) throw new Refusal('E001', '该商品不支持物流配送')
      if (line.goodsPieces < least) throw new Refusal('E001', `最小配送件数为${least}件`)
      if (Number(one.form.logisticsIncrType) === 1 && line.goodsPieces % least) throw new Refusal('E001', `配送件数应为${least}的倍数`)
      // what is approved can be ordered
      checkAddresses(world, { orders: [line], goodsId: one.id }, true)
      apply(peopleId, one.id, line)
    },
    list: (peopleId: number) =>
      all.filter((one) => one.peopleId === peopleId).reverse().map((one) => {
        const { goodsImageUrl, goodsName } = goods(world).get(one.goodsId)
        return { id: one.id, goodsImageUrl, goodsName, status: statusOf(one), applyTime: stamp(one.applied), goodsPieces: one.line.goodsPieces }
      }),
    detail(peopleId: number, id: unknown) {
      const one = get(peopleId, id)
      const { goodsImageUrl, goodsName, retailPrice } = goods(world).get(one.goodsId)
      const status = statusOf(one)
      return {
        ...one.line, goodsId: one.goodsId, goodsImageUrl, goodsName, retailPrice, freight: freightOf(one), status,
        remarks: one.orderNo ? stateOf(orders(world).get(peopleId, one.orderNo), people(world).get(peopleId)) : remarks[status],
        commitFlag: status === 2 ? 1 : status === 5 ? 2 : 0, expireTime: stamp(untilOf(one)),
      }
    },
    order(peopleId: number, id: unknown) {
      const one = get(peopleId, id)
      if (statusOf(one) !== 2) throw new Refusal('E001', '该申请不能下单')
      saveOrders(world, peopleId, { orders: [one.line], goodsId: one.goodsId }, freightOf(one))
      one.orderNo = Object.assign(orders(world).all()[0]!, { remarks: byPallet }).orderNo
    },
  }
})
