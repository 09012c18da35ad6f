import { room, type World } from '..'
import { beginning } from '../beginning'
import { dayOf, stamp } from '../calendar'
import { people } from '../people'
import { announcements } from './announcements'
import { monthly, staysAway } from './months'
import type { Notification } from './notification'
import { adviceAnswered, earlier, invoiceIssued, reminded, reportsAnswered, toMidsummerBox } from './offers'
import { claimed, invited, lost, onSale, parcels, refunded } from './orders'
import { accepted, applied, byPallet, confirmed, depositOf, gone, halfway, helping, internshipOf, notRisen, onTrial, owed, recruited, refused, risen, toVouchFor, transferred, unopened, welcomed } from './standing'

const aboutOrders = [parcels, refunded, lost, onSale, claimed]
const aboutTheRest = [
  earlier, invoiceIssued, reportsAnswered, adviceAnswered, reminded, invited, accepted, depositOf, onTrial, owed, unopened, staysAway, recruited, applied, toVouchFor, internshipOf, confirmed, risen, notRisen, monthly, helping, transferred, byPallet,
]

/** What has happened to a member lately, besides their orders. */
function newsFor(world: World, peopleId: number): Notification[] {
  const { level = null, applyTime = '' } = people(world).find(peopleId) ?? {}
  // who isn't in yet hears of what they asked for alone, and who has left of the money that comes back
  if (!level) return [welcomed, transferred, refused, halfway, helping, gone].flatMap((tell) => tell(world, peopleId))
  // nobody hears of what was before them
  return aboutTheRest.flatMap((tell) => tell(world, peopleId)).filter(({ createDate }) => createDate <= stamp(world.now()) && createDate > applyTime)
}

type Kind = 'announcement' | 'notification'

/** What reaches members, and what they have read of it. */
export const messages = room((world) => {
  const read = new Set<string>()
  const key = (peopleId: number, kind: Kind, id: number) => `${peopleId} ${kind} ${id}`
  const greeted = new Set<number>()

  function welcome(peopleId: number) {
    if (greeted.has(peopleId)) return
    greeted.add(peopleId)
    // whoever has been here for a while has read the older ones; what came since the world began is new, whenever they look
    const { at } = beginning(world)
    announcements(world).list.filter(({ releaseTime }) => releaseTime <= at).slice(3).forEach((one) => read.add(key(peopleId, 'announcement', one.id)))
    // an applicant has only one thing to hear of, and hasn't yet
    const { level, left } = people(world).find(peopleId) ?? {}
    const known = level ? [...parcels(world, peopleId).slice(8), ...newsFor(world, peopleId).filter(({ createDate }) => createDate <= at)] : left ? parcels(world, peopleId) : []
    known.forEach((one) => read.add(key(peopleId, 'notification', one.id)))
  }
  const withStatus = <T extends { id: number }>(peopleId: number, kind: Kind, rows: T[]) => {
    welcome(peopleId)
    return rows.map((one) => ({ ...one, viewStatus: read.has(key(peopleId, kind, one.id)) ? 1 : 0 }))
  }
  const announcementsFor = (peopleId: number) => withStatus(peopleId, 'announcement', announcements(world).for(peopleId))
  const notificationsFor = (peopleId: number) => withStatus(peopleId, 'notification',
    [...aboutOrders.flatMap((tell) => tell(world, peopleId)), ...newsFor(world, peopleId)].sort((a, b) => (a.createDate < b.createDate ? 1 : -1)))

  return {
    announcementsFor,
    notificationsFor,
    read: (peopleId: number, kind: Kind, id: number) => void read.add(key(peopleId, kind, id)),
    unread(peopleId: number) {
      const count = (rows: { viewStatus: number }[]) => rows.filter((one) => !one.viewStatus).length
      return {
        announcements: count(announcementsFor(peopleId)),
        notifications: count(notificationsFor(peopleId)),
      }
    },

    /** the line that runs through the personal centre, and the one above it */
    notices: [
      { noticeTitle: '《Velmora用户协议》', noticeType: '6', typeId: '7' },
      { noticeTitle: '《Velmora平台规则》', noticeType: '1', typeId: '5' },
    ],
    noticeBar: (peopleId: number) => [
      ...(dayOf(world.now()) <= '2025-06-20' ? [{ advertisingSpaceCopywriting: '夏至礼盒开始预订，6月20日截止', jumpAddressUrl: toMidsummerBox }] : []),
      // whoever pays gets the invoice
      ...(people(world).get(peopleId).payFlag === 1 ? [{ advertisingSpaceCopywriting: '订单发货满7天，可以申请发票', jumpAddressUrl: 'https://m.velmora.example/bill' }] : []),
    ],
  }
})
