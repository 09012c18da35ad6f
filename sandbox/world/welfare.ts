import { room, type World } from '.'
import { Refusal } from '../server/answer'
import { dayOf, monthOf } from './calendar'
import { piecesOf } from './orders/groups'
import { people } from './people'
import { salesLines } from './sales'

/** The months in which distributors can earn a free product. */
const [firstMonth, lastMonth] = ['2025-01', '2025-12']
const goal = 30

/** A month "2025-06" has a gift of its own, for which an address is named. */
export const giftOf = (month: string) => Number(`602${month.slice(2, 7).replace('-', '')}`)
export const isGift = (activityId = '') => /^602\d{4}$/.test(activityId)

const soldIn = (world: World, peopleId: number, from: string, to: string) => piecesOf(salesLines(world, { from, to, peopleId }).filter((one) => !one.refunded))

/** what a month has brought, as it stood on the 5th after it */
const counted = room((world) => {
  const known = new Map<string, number>()
  return (peopleId: number, month: string) => {
    const key = `${peopleId} ${month}`
    const pieces = known.get(key) ?? soldIn(world, peopleId, ...monthOf(`${month}-01`))
    known.set(key, pieces)
    return pieces
  }
})
/** who has earned the gift of a month */
export const welfareEarned = (world: World, peopleId: number, month: string) =>
  people(world).get(peopleId).level === 2 && month >= firstMonth && month <= lastMonth && counted(world)(peopleId, month) >= goal

/**
 * What a member's orders bring towards it. On the 5th the month before is counted, and who has reached the goal says by
 * the 10th where the product goes; only then is the new month in sight.
 */
export function welfareOf(world: World, peopleId: number) {
  const today = dayOf(world.now())
  const date = Number(today.slice(8))
  const [from, end] = monthOf(today, date < 10 ? -1 : 0)
  const month = from.slice(0, 7)
  if (month < firstMonth || month > lastMonth) return { gift: null, activityId: null, isReached: null, assessmentTime: '活动已结束', goodsPieces: 0 }
  const to = end < today ? end : today
  const isCounted = people(world).get(peopleId).level === 2 && date >= 5 && date < 10
  const goodsPieces = isCounted ? counted(world)(peopleId, month) : soldIn(world, peopleId, from, to)
  const gift = giftOf(month)
  return { gift, activityId: isCounted ? gift : null, isReached: isCounted ? goodsPieces >= goal : null, assessmentTime: `${from} 至 ${to}`, goodsPieces }
}

/** Where the gift goes is said by who has earned it, while there is time. */
export function checkGift(world: World, peopleId: number, gift: number) {
  const { activityId, isReached } = welfareOf(world, peopleId)
  if (activityId !== gift) throw new Refusal('E001', '不在领取时间内')
  if (!isReached) throw new Refusal('E001', '您上月的订单量未达标，不能领取')
}
