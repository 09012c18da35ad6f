import { stamp } from '../world/calendar'
import { codes } from '../world/codes'
import { parcelSteps, type Line, type Order } from '../world/orders'
import { parcelsFor } from '../world/orders/parcels'
import { incentives } from '../world/incentives'
import { checkCard } from '../world/money/cards'
import { people } from '../world/people'
import { isMistyped } from '../world/people/identity'
import { regions } from '../world/regions'
import { winnings, type Cash, type Winning } from '../world/winnings'
import { activityOpenTo } from './activities'
import { page, Refusal, visitor, type Answers, type Ask } from './answer'

interface Claim {
  winningRecordId: string
  orders: Line[]
  realName?: string
}

/** As the lists show it: what belongs to the claim is asked for apart. */
const row = (one: Winning) => ({
  ...one, line: undefined, cash: undefined, realName: undefined, exceedReceiveEndTimeFlag: one.exceedReceiveEndTimeFlag ? 2 : null, auditStatus: one.auditStatus && String(one.auditStatus),
  receiveTime: one.receiveTime.slice(0, 16) || null, sendTime: one.sendTime.slice(0, 16) || null,
})

const groups: Partial<Record<string, (one: Winning) => boolean>> = {
  1: (one) => one.receiveStatus <= 0 && !one.receiveTime && one.auditStatus !== 2,
  // money that is on its way, too
  2: (one) => (one.receiveStatus === 0 && Boolean(one.receiveTime) && one.auditStatus !== 2) || (one.receiveStatus === 1 && one.provideWay === 3 && one.prizeType !== 4 && one.auditStatus !== 2),
  3: (one) => one.receiveStatus === 2 || (one.receiveStatus === 1 && (one.provideWay !== 3 || one.prizeType === 4)),
}

/** A prize that its winner may say something about: not one that won't come, or can't be claimed yet. */
function wonBy({ world, peopleId }: Ask, id: unknown) {
  const won = winnings(world).get(peopleId, id)
  if (won.auditStatus === 2) throw new Refusal('E006', '奖品已取消')
  if (won.receiveStatus === -1) throw new Refusal('E006', `${won.receiveStartTime.slice(0, 16)}后才能领取`)
  return won
}

/** Takes the address of a prize; one that was given before only where it is changed. */
function address(ask: Ask, isChange: boolean) {
  const { world } = ask
  const { winningRecordId, orders: [line, ...more] = [], realName = '' } = ask.body as Claim
  const won = wonBy(ask, winningRecordId)
  if (!line || more.length || line.goodsPieces !== 1) throw new Refusal('E001', '只允许1个收货地址')
  if (won.prizeType === 4) throw new Refusal('E001', '现金奖品请填写领奖信息')
  if (won.receiveStatus !== Number(isChange)) throw new Refusal('E006', isChange ? '奖品已发货，无法修改地址' : '奖品已领取或已截止')
  if (won.prizeType === 5 && !realName.trim()) throw new Refusal('E001', '请填写真实姓名')
  if (!regions(world).locate(line.address.replace(/\s/g, '')).city) throw new Refusal('E001', '收货地址不正确，请补全省市区')
  Object.assign(won, { line, realName, receiveStatus: 1, receiveTime: won.receiveTime || stamp(world.now()) })
}

const parcelOf = (one: Winning) => ({ ...parcelsFor({ id: one.id, goodsPieces: 1, expressRemarks: '' })[0]!, receiverPhone: one.line!.receiverPhone })

export const winningCalls: Answers = {
  'POST /api/lotteryActivity/lottery'({ world, peopleId, query }) {
    const activity = activityOpenTo(world, peopleId, query.activityId)
    // staff may look on
    if (activity.activityType === 1 && people(world).get(peopleId).level === 1) throw new Refusal('E001', '该活动仅限特定身份参与')
    const { prizeName, prizeType, prizePrice } = winnings(world).draw(peopleId, activity)
    return { prizeName, prizeType, prizePrice }
  },

  'GET /api/lotteryActivity/winning/list'({ world, peopleId, query }) {
    incentives(world).settle(peopleId)
    return page(winnings(world).all()
      .filter((one) => one.peopleId === peopleId && (!query.activityId || one.activityId === Number(query.activityId)))
      .filter(groups[query.type ?? ''] ?? (() => true))
      .sort((a, b) => b.winningTime.localeCompare(a.winningTime)), query).map(row)
  },
  'GET /api/lotteryActivity/winning/listC': ({ world, peopleId, query }) =>
    page(winnings(world).all().filter((one) => one.sharePeopleId === peopleId), query).map((one) => {
      const { headImageUrl, nickName, phone } = people(world).get(one.peopleId)
      return { ...row(one), headImageUrl, nickname: nickName, phone }
    }),

  'GET /api/lotteryActivity/getCashPrize'({ world, peopleId, query }) {
    const { cash } = winnings(world).get(peopleId, query.winningRecordId)
    const { identity } = people(world).get(peopleId)
    return cash ?? { realName: identity?.realName ?? '', idNo: identity?.idNo ?? '', bankCardNo: '', bankName: '', bankPhone: '' }
  },
  'GET /sms/receiveCashPrize': visitor(({ world, query }) => void codes(world).send('cash prize', query.phone ?? '')),
  'POST /api/lotteryActivity/receiveCashPrize'(ask) {
    const { world } = ask
    const { winningRecordId, smsCode, ...cash } = ask.body as Cash & { winningRecordId: string; smsCode: string }
    const won = wonBy(ask, winningRecordId)
    if (won.prizeType !== 4 || won.receiveStatus !== 0 || won.receiveTime) throw new Refusal('E006', '奖品已领取或已截止')
    if (isMistyped(cash.idNo)) throw new Refusal('E001', '身份证号不正确，请逐位核对')
    checkCard(cash.bankCardNo)
    codes(world).use('cash prize', cash.bankPhone, smsCode)
    Object.assign(won, { cash, receiveTime: stamp(world.now()) })
  },

  'GET /api/lotteryActivity/receiving'({ world, peopleId, query }) {
    const { line, realName } = winnings(world).get(peopleId, query.winningRecordId)
    if (!line) return null
    const place = regions(world).locate(line.address)
    return {
      province: place.province?.regionName ?? '', city: place.city?.regionName ?? '', area: place.area?.regionName ?? '', address: place.detail,
      receiver: line.receiverName, phone: line.receiverPhone, realName,
    }
  },
  'POST /api/lotteryActivity/receive': (ask) => address(ask, false),
  'POST /api/lotteryActivity/updateReceiving': (ask) => address(ask, true),

  'GET /api/lotteryActivity/winning/trackingPackage'({ world, peopleId, query }) {
    const won = winnings(world).get(peopleId, query.winningRecordId)
    return won.line && won.receiveStatus === 2 ? [parcelOf(won)] : []
  },
  'GET /api/lotteryActivity/winning/logisticsDetails'({ world, query }) {
    const won = winnings(world).all().find((one) => one.line && parcelOf(one).trackingNo === query.trackingNo)
    if (!won || won.line!.receiverPhone !== query.receiverPhone) throw new Refusal('E001', '暂无物流信息')
    return parcelSteps(world, { address: won.line!.address } as Order, won.sendTime)
  },
}
