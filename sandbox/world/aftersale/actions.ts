import type { World } from '..'
import { Refusal } from '../../server/answer'
import { hoursAfter, nextMorning, stamp } from '../calendar'
import { goods } from '../goods'
import { ledger } from '../money/ledger'
import { people, root } from '../people'
import { answersAlone } from '../player'
import { roleOf, type Order } from '../orders/order'
import { signedAt } from '../orders/parcels'
import { orders } from '../orders/store'
import { caseStatusFor, givesBack, isShort, isUrging, resentWords, sentAgain, type Case } from './case'
import { afterSales } from './store'

/** What the two forms send. */
export interface Claim {
  orderNo: string
  trackingNos: string[]
  afterSaleReasonWtj?: string | number
  afterSaleReasonLpj?: string | number
  customerRequirement?: string | number
  afterSaleDesc?: string
  afterSalePercent1?: number | null
  afterSalePercent2?: number | null
  evidenceImageUrls?: string[]
  videoUrl?: string
  /** one claim for each part of the goods */
  goodsSubDS?: { subName: string; afterSaleReasonLpj: string | number; afterSalePercent1: string; afterSalePercent2: string; ratio: number; evidenceImageUrls: string[]; afterSaleDesc: string }[]
}

const isClaimed = (world: World) => ({ trackingNo }: { trackingNo: string }) => afterSales(world).ofParcel(trackingNo).at(-1)?.state === 'open'

/** The parcels that a case is about, in its order. */
function parcelsIn(world: World, { orderNo, trackingNos }: Pick<Case, 'orderNo' | 'trackingNos'>) {
  const all = afterSales(world).parcelsOf(orders(world).find(orderNo)!)
  return trackingNos.flatMap((number) => all.find(({ trackingNo }) => trackingNo === number) ?? [])
}
const worthOf = (some: { worth: number }[]) => some.reduce((sum, { worth }) => sum + worth, 0)

/** How much of a parcel has been made good, from 0 to 1: by money, or by another one. */
const madeGood = (world: World) => ({ trackingNo }: { trackingNo: string }) =>
  afterSales(world).ofParcel(trackingNo).filter(({ state }) => state === 'done')
    .reduce((sum, one) => sum + (one.resent ? 1 : one.share && (one.shares?.[one.trackingNos.indexOf(trackingNo)] ?? one.share / worthOf(parcelsIn(world, one)))), 0)
/** Nothing is left to claim for. */
export const isMadeGood = (world: World, parcel: { trackingNo: string }) => madeGood(world)(parcel) > 0.999

/** What is said where a parcel can't be claimed for any more. What was sent again has its own time. */
function tooLate(world: World, order: Order, { sendTime }: { sendTime: string }, afterSaleType: 1 | 2): Refusal | undefined {
  // as its merchant has set them, if at all
  const one = goods(world).find(order.goodsId)
  const days = afterSaleType === 1 ? one?.afterSaleWtjTimeLimit || 7 : one?.afterSaleTimeLimit || 2
  const limit = afterSaleType === 1 ? `问题件的申请时效（发货后${days}天）` : `理赔件的申请时效（签收后${days}天）`
  const end = hoursAfter(afterSaleType === 1 ? sendTime : signedAt(sendTime), days * 24)
  return end < world.now() ? new Refusal('E002', `已超过${limit}，如有疑问请联系客服`) : undefined
}

/** Refuses where none of the order's parcels can be claimed for now. */
export function checkClaimTime(world: World, peopleId: number, orderNo: unknown, afterSaleType: 1 | 2) {
  const order = orders(world).get(peopleId, orderNo)
  if (order.stage !== 'shipped') throw new Refusal('E001', '订单还未发货，暂不能申请售后')
  const left = afterSales(world).parcelsOf(order).filter((one) => !isMadeGood(world, one))
  if (!left.length) throw new Refusal('E001', '该订单的包裹已全额退款或补发，不能重复申请')
  const free = left.filter((one) => !isClaimed(world)(one))
  if (!free.length) throw new Refusal('E001', '运单正在售后中，请到售后管理查看进展')
  const refusals = free.map((one) => tooLate(world, order, one, afterSaleType))
  if (refusals.every(Boolean)) throw refusals.at(-1)!
  return order
}

const progress = (world: World, processContent: string, processTime = stamp(world.now())) =>
  ({ processTime, processContent, afterSaleProcessImgs: [], afterSaleProcessVideos: [] })

/** Files a case; it lies with the member above next. */
export function fileClaim(world: World, peopleId: number, afterSaleType: 1 | 2, claim: Claim): Case {
  const order = checkClaimTime(world, peopleId, claim.orderNo, afterSaleType)
  const role = roleOf(people(world).get(peopleId))
  const { trackingNos, goodsSubDS: parts = [] } = claim
  const parcels = parcelsIn(world, claim)
  if (!trackingNos.length || parcels.length < trackingNos.length)
    throw new Refusal('E001', '请选择运单号')
  if (parcels.some(isClaimed(world))) throw new Refusal('E001', '运单正在售后中，请到售后管理查看进展')
  if (parcels.some((one) => isMadeGood(world, one))) throw new Refusal('E001', '运单已全额退款或补发，不能重复申请')
  for (const one of parcels) {
    const refusal = tooLate(world, order, one, afterSaleType)
    if (refusal) throw refusal
  }

  // pieces received and pieces bad, or the weight due and what there was of it
  const ratio = (reason: unknown, [all, some]: [number, number]) => {
    const part = Math.min(1, some / all) || 0
    return isShort({ afterSaleType, reason: String(reason) }) ? 1 - part : part
  }
  const from = order.chain.indexOf(role)
  const claimed = parts.map(({ subName: name, afterSaleReasonLpj, afterSalePercent1, afterSalePercent2, ratio: worth }) => (
    { name, reason: String(afterSaleReasonLpj), percent: [Number(afterSalePercent1), Number(afterSalePercent2)] as [number, number], worth }))
  const wanted = afterSaleType === 1 ? 1 : parts.length
    ? claimed.reduce((sum, { reason, percent, worth }) => sum + (ratio(reason, percent) * worth) / 100, 0)
    : ratio(claim.afterSaleReasonLpj, [Number(claim.afterSalePercent1), Number(claim.afterSalePercent2)])
  // nobody gets more back than there was
  const shares = parcels.map((one) => Math.min(wanted, 1 - madeGood(world)(one)))
  return afterSales(world).add({
    afterSaleType, orderNo: order.orderNo, trackingNos, chain: order.chain, from, at: from + 1, state: 'open',
    commitTime: stamp(world.now()), endTime: '',
    reason: String((afterSaleType === 1 ? claim.afterSaleReasonWtj : claim.afterSaleReasonLpj) ?? ''),
    customerRequirement: String(claim.customerRequirement ?? ''),
    afterSaleDesc: claim.afterSaleDesc || parts.map((part) => part.afterSaleDesc).filter(Boolean).join('；'),
    percent: claim.afterSalePercent1 ? [Number(claim.afterSalePercent1), Number(claim.afterSalePercent2)] : null,
    parts: claimed,
    evidenceImageUrls: [...(claim.evidenceImageUrls ?? []), ...parts.flatMap((part) => part.evidenceImageUrls)],
    videoUrl: claim.videoUrl ?? '',
    processes: [progress(world, '提交申请')],
    shares, share: parcels.reduce((sum, { worth }, i) => sum + shares[i]! * worth, 0),
    paidBack: {},
  })
}

function caseFor(world: World, peopleId: number, id: unknown, status: number): { one: Case; role: number; order: Order } {
  const role = roleOf(people(world).get(peopleId))
  const one = afterSales(world).find(id)
  if (!one || !caseStatusFor(one, role)) throw new Refusal('E004', '售后单不存在')
  if (caseStatusFor(one, role) !== status) throw new Refusal('E004', '售后状态已变化，请刷新后再试')
  return { one, role, order: orders(world).find(one.orderNo)! }
}

/** All parcels of a case have arrived. */
const isSigned = (world: World, one: Case, time: string) => parcelsIn(world, one).every(({ sendTime }) => stamp(signedAt(sendTime)) <= time)

/** Passes a case on; the platform's consent finishes it and pays back whoever had paid. */
export function agreeCase(world: World, peopleId: number, id: unknown, time = stamp(world.now())) {
  const { one, role, order } = caseFor(world, peopleId, id, 1)
  if (role !== root) {
    one.at++
    one.processes.unshift(progress(world, '上家已同意并提交', time))
    return
  }
  // before anything changes: a new ledger reads what has happened from the records
  const book = ledger(world)
  if (one.customerRequirement === '1' && !isUrging(one))
    one.resent = sentAgain(order, one.trackingNos, time, parcelsIn(world, one).reduce((sum, parcel) => sum + parcel.worth * (1 - madeGood(world)(parcel)), 0))
  one.state = 'done'
  one.endTime = time
  const urged = isSigned(world, one, time) ? '物流显示包裹已签收，请提醒顾客查收' : '已联系快递公司加急派送，请留意物流信息'
  const answer = isUrging(one) ? urged : one.resent ? resentWords(one.resent) : ''
  // who claims for all of it once more gets what is left
  const isRest = one.trackingNos.every((trackingNo) => isMadeGood(world, { trackingNo }) && afterSales(world).ofParcel(trackingNo).some((other) => other !== one && other.state === 'done' && other.share))
  one.processes.unshift(progress(world, answer || `已核实，${isRest ? '此前退过的部分不再重复，至此该包裹已全额退款，' : ''}${givesBack(world, order)}`, time))
  if (answer) one.share = 0
  if (answer || !order.payment) return
  one.stars = book.payBack(order, { share: one.share, time })
  one.paidBack[order.payment.peopleId] = time
}

/** The morning after a case has reached the platform, its people answer it. Members whom nobody plays need less than a day, and pass on what comes back. */
export function answerCases(world: World, since: string) {
  const now = stamp(world.now())
  const known = (time: string) => [time, since].sort()[1]!
  const later = (time: string, hours: number) => stamp(hoursAfter(known(time), hours))
  for (const one of afterSales(world).all()) {
    while (one.state === 'open') {
      const [holder, reached] = [one.chain[one.at]!, one.processes[0]!.processTime]
      if (holder !== root && !answersAlone(world, holder)) break
      // one after the other
      const time = holder === root ? stamp(hoursAfter(nextMorning(known(reached)), ((one.id * 397) % 1800) / 3600)) : later(reached, 9)
      if (time > now) break
      agreeCase(world, holder, one.id, time)
    }
    for (const [i, below] of one.chain.slice(0, -2).entries()) {
      const creditor = one.chain[i + 1]!
      const paid = one.paidBack[creditor]
      const time = paid && !one.paidBack[below] && answersAlone(world, creditor) && later(paid, 10)
      if (time && time <= now) refundCaseBelow(world, creditor, one.id, time)
    }
  }
}

export function refuseCase(world: World, peopleId: number, id: unknown, refuseReason: string) {
  const { one } = caseFor(world, peopleId, id, 1)
  one.state = 'refused'
  one.endTime = stamp(world.now())
  one.processes.unshift(progress(world, `已拒绝：${refuseReason}`))
}

/** Takes back a case that the next one hasn't decided yet; whoever filed it ends it so. */
export function revokeCase(world: World, peopleId: number, id: unknown) {
  const { one, role } = caseFor(world, peopleId, id, 2)
  if (one.chain[one.at - 1] !== role) throw new Refusal('E004', '上家已处理，不能撤销')
  one.processes.unshift(progress(world, `${people(world).get(role).nickName}撤销了申请`))
  if (one.at > one.from + 1) one.at--
  else {
    one.state = 'revoked'
    one.endTime = stamp(world.now())
  }
}

/** The member gives the one below their part. Returns when. */
export function refundCaseBelow(world: World, peopleId: number, id: unknown, time = stamp(world.now())): string {
  const { one, role, order } = caseFor(world, peopleId, id, 4)
  const below = one.chain[one.chain.indexOf(role) - 1]
  if (below === undefined || !one.share || one.paidBack[below]) throw new Refusal('E004', '该售后单无需退款下家')
  ledger(world).payBack(order, { share: one.share, creditor: role, time })
  return (one.paidBack[below] = time)
}
