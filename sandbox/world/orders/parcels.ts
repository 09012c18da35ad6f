import type { World } from '..'
import { hoursAfter, stamp } from '../calendar'
import { goods } from '../goods'
import { regions } from '../regions'
import type { Order, Parcel } from './order'

const couriers = [
  { expressCompanyName: '中通快递', businessCode: 'zhongtong', begin: '7301' },
  { expressCompanyName: '圆通速递', businessCode: 'yuantong', begin: 'YT80' },
  { expressCompanyName: '顺丰速运', businessCode: 'shunfeng', begin: 'SF14' },
]

/** only where a member asks for it */
const onWish = { expressCompanyName: '京东快递', businessCode: 'jd', begin: 'JD02' }

/** what an order's remarks say where it goes by the pallet, on one waybill */
export const byPallet = '发物流'
const lorry = { expressCompanyName: '德邦物流', businessCode: 'debangwuliu' }

/** By whom it can be sent, as its goods, or the group that it belongs to, says: some don't go to every village. */
export function offeredFor(world: World, { combinationId, goodsId, address }: Pick<Order, 'combinationId' | 'goodsId' | 'address'>): string {
  const all = goods(world).find(combinationId ?? goodsId)?.supportExpress.split('，') ?? []
  const isVillage = /^[^\d路街]{1,6}[乡镇]/.test(regions(world).locate(address).detail)
  return all.filter((one) => !isVillage || !one.includes('不到乡镇')).join('，')
}

/** Each piece is a box of its own. It goes with the courier that was asked for, else with one that the goods is sent by. */
export function parcelsFor(order: Pick<Order, 'id' | 'goodsPieces' | 'expressRemarks'> & Partial<Pick<Order, 'remarks'>>, offered = ''): Parcel[] {
  if (order.remarks === byPallet) return [{ ...lorry, trackingNo: `DPK${String(order.id).padStart(10, '0')}` }]
  const some = couriers.filter((one) => offered.includes(one.expressCompanyName))
  const usual = some.length ? some : couriers
  const courier = [...couriers, onWish].find((one) => one.expressCompanyName === order.expressRemarks) ?? usual[order.id % usual.length]!
  const { expressCompanyName, businessCode, begin } = courier
  return Array.from({ length: Math.min(6, order.goodsPieces) }, (_, i) => ({
    expressCompanyName, businessCode, trackingNo: `${begin}${String(order.id * 10 + i).padStart(10, '0')}`,
  }))
}

/** When a parcel that left at a moment reaches its receiver. */
export const signedAt = (sendTime: string) => hoursAfter(sendTime, 31)

/** What has happened to a parcel by now, newest first. It left with the order, unless told. */
export function parcelSteps(world: World, order: Order, sendTime = order.sendTime) {
  const place = regions(world).locate(order.address)
  const city = place.city?.regionName ?? ''
  const area = place.area?.regionName ?? city
  const on = (hours: number) => hoursAfter(sendTime, hours)
  const steps: [at: Date, opDesc: string, context: string][] = [
    // it has left once the courier has it
    [hoursAfter(sendTime, 0), '已揽收', '快件已由产地仓揽收'],
    [on(7), '运输中', `快件已发往${city}转运中心`],
    [on(20), '运输中', `快件已到达${city}转运中心`],
    [on(27), '派送中', `快件已到达${area}，快递员正在派送`],
    [signedAt(sendTime), '已签收', '快件已签收，如有疑问请联系派送网点'],
  ]
  return steps
    .map(([at, opDesc, context]) => ({ opDesc, context, at }))
    .filter((step) => step.at <= world.now())
    .map(({ opDesc, context, at }) => ({ opDesc, context, ftime: stamp(at) }))
    .reverse()
}
