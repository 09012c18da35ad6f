import { dice, type World } from '..'
import { buyers } from '../buyers'
import { dayFrom, dayOf, stamp } from '../calendar'
import { freightTo, goods } from '../goods'
import { cut, sum } from '../money/amounts'
import { mainDistributor, people, root } from '../people'
import { regions } from '../regions'
import { draft, type Draft } from './draft'
import { priceAt } from './order'
import { parcelsFor } from './parcels'

/** Hours since the order was saved, and how far it has come. */
type Age = [hours: number, stage: 'own' | 'new' | 'checked' | 'late' | 'paid' | 'reconciled' | 'exported' | 'shipped']

const favourites = [1001, 1201, 1002, 1008, 1001, 1006, 1011, 1103, 1201, 1302, 1401, 1012, 1017, 1301, 1102, 1305]

/** What the members have sold before today: the same orders every time, counted back from the world's now. */
export function pastOrders(world: World): Draft[] {
  const { int, pick, next } = dice(7)
  const { get: member, all } = people(world)
  const past: Draft[] = []

  function sell(sellerId: number, [hours, stage]: Age, goodsId = pick(favourites), goodsPieces = pick([1, 1, 1, 2, 2, 3])) {
    const buyer = pick(buyers(world).of(sellerId))
    const one = goods(world).get(goodsId)
    const place = regions(world).pathTo(buyer.regionCode)
    const reaches = freightTo(one.freight, place) !== undefined
    const at = new Date(world.now().getTime() - hours * 3600_000 - int(0, 3500) * 1000)
    const line = { address: buyer.address, receiverName: buyer.name, receiverPhone: buyer.phone, goodsPieces }
    const order = draft(world, reaches ? one : goods(world).get(1012), line, place, sellerId, at)
    const seller = member(sellerId)
    const payer = seller.payFlag ? seller : member(seller.parentId)
    past.push(order)
    if (stage === 'own') return
    if (payer !== seller) order.chain.push(payer.peopleId)
    order.checked = stage !== 'new' || payer === seller
    if (stage === 'late') order.lapsed = 'late'
    if (stage === 'new' || stage === 'checked' || stage === 'late') return

    order.chain.push(root)
    order.checked = stage !== 'paid'
    order.stage = stage === 'reconciled' ? 'paid' : stage
    const amount = sum(priceAt(order, payer.level) * order.goodsPieces, order.freight)
    const discount = payer.level === 2 ? cut(amount * 0.015) : 0
    const time = stamp(new Date(at.getTime() + 40 * 60_000))
    order.payment = {
      peopleId: payer.peopleId, time, outTradeNo: `T${time.replace(/\D/g, '')}${past.length}`, amount: sum(amount, -discount),
      discount, way: past.length % 4 ? 'messenger' : 'wallet', couponAmount: 0, couponName: '', stars: 0,
    }
    if (stage === 'paid' || stage === 'reconciled') return
    order.exportTime = stamp(new Date(at.getTime() + 9 * 3600_000))
    order.exportBatchNo = `P${order.exportTime.slice(0, 10).replaceAll('-', '')}01`
    if (stage === 'exported') return
    const sent = new Date(at.getTime() + 14 * 3600_000)
    order.sendTime = stamp(sent)
    order.parcels = parcelsFor({ id: 200000 + past.length, goodsPieces: order.goodsPieces, expressRemarks: '' })
    order.visited = next() < 0.6
    if (one.goodsCategoryId === 5 && next() < 0.5) order.goodsManufactureData = dayOf(sent)
  }
  const many = (count: number, each: (i: number) => void) => Array.from({ length: count }, (_, i) => each(i))

  // the main distributor and the shopkeepers who submit to them
  const submitters = all().filter((one) => one.level === 3 && !one.payFlag && one.parentId === mainDistributor && !one.steps.toBind)
  const [busy, busier] = [10000003, 10000005]
  const anybody = () => pick([mainDistributor, busy, busy, busier, busier, pick(submitters).peopleId])
  sell(busy, [0, 'checked'], 1001, 2)
  sell(busier, [0.8, 'checked'], 1201, 10)
  many(22, (i) => sell(i % 6 ? pick([busy, busier, 10000024]) : mainDistributor, [1 + i * 0.9, 'checked'], undefined, i % 6 ? 1 : 2))
  many(6, (i) => sell(i % 2 ? busy : busier, [0.5 + i, 'new']))
  many(3, (i) => sell(busier, [30 + i * 20, 'late']))
  many(9, (i) => sell(anybody(), [2 + i * 2, i % 2 ? 'paid' : 'reconciled']))
  many(16, (i) => sell(anybody(), [13 + i * 0.6, 'exported']))
  many(138, (i) => sell(anybody(), [38 + i * 4.6, 'shipped']))
  many(70, (i) => sell(anybody(), [780 + i * 20, 'shipped']))
  many(4, (i) => sell(busy, [1 + i * 3, 'own']))

  // who pays alone, and the other distributors with theirs
  many(5, (i) => sell(10000004, [1 + i * 4, 'own']))
  many(60, (i) => sell(10000004, [40 + i * 30, 'shipped']))
  for (const one of all())
    if (one.level !== 1 && one.payFlag && one.peopleId !== mainDistributor && one.peopleId !== 10000004)
      many(one.level === 2 ? 20 : 4, () => sell(one.peopleId, [int(30, 1400), 'shipped']))
  many(3, (i) => sell(10000008, [2 + i, 'own']))

  const days = dayOf(dayFrom(world, -100))
  return past.filter((one) => one.commitTime > days).sort((a, b) => (a.commitTime < b.commitTime ? -1 : 1))
}
