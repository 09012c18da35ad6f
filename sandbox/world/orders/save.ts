import type { World } from '..'
import { Refusal } from '../../server/answer'
import { dayOf, hoursAfter, stamp } from '../calendar'
import { freightTo, goods, sendDays, type Goods } from '../goods'
import { yuan } from '../money/amounts'
import { people, type Member } from '../people'
import { regions, type Place } from '../regions'
import { draft, type Line } from './draft'
import { roleOf, type LinkCode, type Order } from './order'
import { orders } from './store'

export interface SaveRequest {
  orders: Line[]
  goodsId: number | string
  /** periodic goods: day of the first delivery */
  firstSendTime?: string
}

const clean = (text: unknown) => String(text ?? '').replace(/[\s\u202a-\u202f]/g, '')

/** Reads a customer's line as the server does; the refusal names the line. What goes by the pallet is one alone, of as many pieces as there are. */
function readLine(world: World, one: Goods, line: Line, n: number, isPallet: boolean): { line: Line; place: Place } {
  const address = clean(line.address)
  const receiverPhone = clean(line.receiverPhone)
  const goodsPieces = Number(line.goodsPieces)
  const least = one.placeLeastPieces ?? 1
  const which = isPallet ? '' : `第${n}条`
  const refuse = (what: string) => new Refusal('E001', which + what)

  if (!clean(line.receiverName)) throw refuse('姓名不正确!')
  if (!/^1\d{10}$/.test(receiverPhone)) throw refuse('手机号不正确!')
  if (!Number.isInteger(goodsPieces) || goodsPieces < 1 || (goodsPieces > 300 && !isPallet)) throw refuse('数量不正确!')
  if (goodsPieces < least) throw refuse(`数量不足，该商品${least}件起售`)
  if (one.placeIncrType === '1' && goodsPieces % least) throw refuse(`数量应为${least}的倍数`)

  const place = regions(world).locate(address)
  const complete = place.city && (place.area || !place.city.children.length) && place.detail
  if (!complete) {
    const recommendedAddress = regions(world).suggest(address)
    if (recommendedAddress) throw new Refusal('A001', `${which}地址不正确`, { lineNum: n, recommendedAddress })
    throw refuse('地址不正确，请补全省市区和详细地址')
  }
  if (freightTo(world, one.freight, place) === undefined) throw refuse('收货地区不在该商品的配送范围内')
  return { line: { address, receiverName: clean(line.receiverName), receiverPhone, goodsPieces }, place }
}

/** Refuses with E001 for a wrong line and with A001 where a better address is known. */
export function checkAddresses(world: World, { orders: lines, goodsId }: SaveRequest, isPallet = false) {
  const one = goods(world).get(goodsId)
  return lines.map((line, i) => readLine(world, one, line, i + 1, isPallet))
}

/** A group only while each of its parts is there, too. */
export const canOrder = (world: World, one: Goods): boolean =>
  Boolean(one.showFlag && (one.saleFlag || goods(world).isPresale(one))) && one.parts.every((id) => canOrder(world, goods(world).get(id)))

/** Some goods are sold to a member up to so many pieces in so many days. */
export function checkLimit(world: World, one: Goods, role: number, pieces: number) {
  const { piecesLimitFlag, goodsLimitType, goodsLimitList } = one.form as { piecesLimitFlag?: boolean; goodsLimitType?: string; goodsLimitList?: Record<string, unknown>[] }
  const limit = piecesLimitFlag && String(goodsLimitType) === '0' ? goodsLimitList?.find(({ consumerType }) => consumerType === 0) : undefined
  if (!limit) return
  const since = stamp(hoursAfter(world.now(), -24 * Number(limit.timeLimit)))
  // what comes week by week is bought once, and stands in several orders
  const isBought = ({ id, link, lapsed, stage }: Order) => !lapsed && stage !== 'refunded' && (link?.code !== 'C002' || link.id === id)
  const had = orders(world).all().filter((order) => order.goodsId === one.id && order.chain[0] === role && isBought(order) && order.commitTime > since)
  if (had.reduce((sum, order) => sum + order.goodsPieces, pieces) > Number(limit.piecesLimit)) throw new Refusal('E001', `该商品每${limit.timeLimit}天限购${limit.piecesLimit}件`)
}

/** Refuses whoever isn't in, or not any more. */
export function checkMember({ left, level, referrerId }: Member, deed = '下单') {
  if (left) throw new Refusal('E005', `您已退出Velmora，不能再${deed}`)
  // whoever was invited is on their way in
  if (!level) throw new Refusal('E005', `您还不是会员，无法${deed}${referrerId ? '' : '。请用微信扫描掌柜分享的入驻海报加入'}`)
}

/**
 * Saves one order for each line; groups and periodic goods make several that belong together. Those of members who
 * pay alone wait for payment, the others to be submitted. Returns how many orders were made.
 * @param freight yuan for each order, where it was agreed on beforehand
 */
export function saveOrders(world: World, peopleId: number, request: SaveRequest, freight?: number): number {
  const { get, take, firstSendDays } = goods(world)
  const one = get(request.goodsId)
  const member = people(world).get(peopleId)
  checkMember(member)
  if (!canOrder(world, one)) throw new Refusal('E006', '商品已下架')
  if (one.goodsType === 2) throw new Refusal('E006', '请选择商品规格')
  if (one.goodsTypeNew && request.firstSendTime && request.firstSendTime <= dayOf(world.now())) throw new Refusal('E001', '首次发货日期已过，请重新选择')
  const lines = checkAddresses(world, request, freight !== undefined)

  const parts = one.parts.map(get)
  const pieces = lines.reduce((sum, { line }) => sum + line.goodsPieces, 0)
  checkLimit(world, one, roleOf(member), pieces)
  take([one, ...parts], pieces)
  const days = one.goodsTypeNew ? sendDays(one, request.firstSendTime || firstSendDays(1)[0]!) : ['']
  const code: LinkCode | undefined = one.roziZone ? 'C001' : one.goodsTypeNew ? 'C002' : one.goodsType === 4 ? 'C003' : undefined
  let count = 0
  let link = 0
  for (const { line, place } of lines) {
    // orders of the members' zone hang together across receivers
    if (!one.roziZone) link = 0
    // a group is sent on its own terms: the first of its orders bears the freight
    const ofGroup = (freightTo(world, one.freight, place) ?? 0) * line.goodsPieces
    for (const [i, each] of (parts.length ? parts : [one]).entries())
      for (const [delivery, day] of days.entries()) {
        const made = draft(world, each, line, place, roleOf(member), world.now(), delivery)
        const order = orders(world).add({ ...made, freight: freight ?? (parts.length ? yuan(i ? 0 : ofGroup) : made.freight) })
        link ||= order.id
        if (code) order.link = { code, id: link }
        if (parts.length) Object.assign(order, { combinationId: one.id, combinationName: one.goodsName })
        if (day) order.presetSendTime = day
        count++
      }
  }
  return count
}
