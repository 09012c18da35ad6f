import type { World } from '..'
import { dayOf, hoursAfter, stamp } from '../calendar'
import { freightTo, goods, type Goods } from '../goods'
import { yuan } from '../money/amounts'
import { people } from '../people'
import type { Place } from '../regions'
import type { Order } from './order'

export interface Line {
  address: string
  receiverName: string
  receiverPhone: string
  goodsPieces: number
}

export type Draft = Omit<Order, 'id' | 'orderNo'>

/** An order as it is when it was just saved by a member; of what comes week by week, one delivery after the other. */
export function draft(world: World, one: Goods, line: Line, place: Place, peopleId: number, at: Date, delivery = 0): Draft {
  const ahead = goods(world).isPresale(one)
  /** it is sold once: all of them cost what the goods does */
  const until = (price: number, count: number) => yuan((price * count) / one.deliveries)
  const each = (price: number) => yuan(until(price, delivery + 1) - until(price, delivery))
  const lapses = hoursAfter(ahead ? one.estimatedShelfTime! : at, one.invalidDuration || 24)
  return {
    goodsId: one.id, goodsName: one.goodsName, goodsImageUrl: one.goodsImageUrl, supplierId: one.supplierId,
    combinationId: null, combinationName: '', goodsPieces: line.goodsPieces,
    retailPrice: each(one.retailPrice), specialAgentPrice: each(one.specialAgentPrice), exclusiveAgentPrice: each(one.exclusiveAgentPrice),
    freight: yuan((freightTo(world, one.freight, place) ?? 0) * line.goodsPieces),
    receiverName: line.receiverName, receiverPhone: line.receiverPhone, address: line.address,
    regionCode: (place.area ?? place.city ?? place.province)?.regionCode ?? '',
    chain: [peopleId], checked: true, stage: 'open', lapsed: '', link: null,
    commitTime: stamp(at), invalidDate: stamp(lapses), shelfTime: ahead ? one.estimatedShelfTime : null,
    presetSendTime: dayOf(hoursAfter(ahead ? one.estimatedShelfTime! : at, 24)),
    exportTime: '', exportBatchNo: '', sendTime: '', parcels: [], payment: null,
    expressRemarks: '', remarks: '', goodsManufactureData: '', visited: false, deletedBy: [],
    operations: [{ operateType: '导入订单', operateTime: stamp(at), operatorName: people(world).get(peopleId).nickName }],
  }
}
