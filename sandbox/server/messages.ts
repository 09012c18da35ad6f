import { dayFrom, dayOf, stamp } from '../world/calendar'
import type { World } from '../world'
import { messages as desk } from '../world/messages'
import { people, type Member } from '../world/people'
import { dailySales } from '../world/sales'
import { page, type Answers } from './answer'

const applicationOf = (world: World, { peopleId, nickName, phone, applyTime, presetEntryType }: Member) => ({
  id: peopleId, peopleId, nickName, phone, applyTime: applyTime || stamp(dayFrom(world, -1, '10:20')), level: null, transferImageUrl: '',
  entryType: presetEntryType === 8 ? '8' : '6', auditStatus: 0, tryStatus: '0', lastDate: dayOf(dayFrom(world, 3, '00:00')),
})

/** How far a shopkeeper's sales of the last 45 days are from what the next level asks. */
function taskProgress(world: World, peopleId: number) {
  const days = dailySales(world, { from: dayOf(dayFrom(world, -45)), to: dayOf(world.now()), peopleId })
  return Math.min(100, Math.floor(days.reduce((pieces, day) => pieces + day.goodsPieces, 0) / 3))
}

const readAll = (kind: 'announcement' | 'notification') => ({ world, peopleId }: { world: World; peopleId: number }) => {
  const { read, announcementsFor, notificationsFor } = desk(world)
  for (const { id } of kind === 'announcement' ? announcementsFor(peopleId) : notificationsFor(peopleId)) read(peopleId, kind, id)
  return null
}

/** What is told to a member, and how far they are with what goes on. */
export const messages: Answers = {
  'GET /api/peopleApply/list': ({ world, peopleId, query }) =>
    page(desk(world).applicationsFor(peopleId).map((one) => applicationOf(world, one)), query),

  'GET /api/announcement/newest': ({ world, peopleId }) => {
    const [first] = desk(world).announcementsFor(peopleId)
    return first ? { ...first, releaseTimeFrom: first.releaseTime } : null
  },
  'POST /api/announcement/cleanUnread': readAll('announcement'),

  'GET /api/notification/list': ({ world, peopleId, query }) => {
    const { type, keyword = '' } = query
    const wanted = desk(world).notificationsFor(peopleId).filter((one) => (!type || String(one.type) === type) && `${one.title}${one.summary}`.includes(keyword))
    return page(wanted.map((one) => ({ ...one, dataSources: 'ums' })), query)
  },
  'POST /api/notification/removeUnread': ({ world, peopleId, body }) => {
    desk(world).read(peopleId, 'notification', Number((body as { id: number | string }).id))
    return null
  },
  'POST /api/notification/cleanUnread': readAll('notification'),

  // shopkeepers get their deposit back for what they sell in their first three months
  'GET /api/peopleDeposit/checkProgress': ({ world, peopleId }) => {
    const { level, applyTime } = people(world).get(peopleId)
    const from = applyTime.slice(0, 10)
    const days = (world.now().getTime() - new Date(from).getTime()) / 86_400_000
    if (level !== 3 || !(days < 90)) return null
    const sold = dailySales(world, { from, to: dayOf(world.now()), peopleId })
    return { checkStartTime: from, checkEndTime: dayOf(dayFrom(world, Math.floor(90 - days), '00:00')), progress: sold.reduce((sum, day) => sum + day.retailAmount, 0) }
  },
  'GET /api/assessment/taskProgress': ({ world, peopleId }) => ({ progress: taskProgress(world, peopleId) }),
  'GET /api/assessment/teamUpgrade': ({ world, peopleId }) =>
    people(world).below(peopleId).filter((one) => one.level === 3 && taskProgress(world, one.peopleId) >= 80).length,
  'GET /api/activity/welfareProgress': ({ world, peopleId }) => {
    const to = dayOf(world.now())
    const from = `${to.slice(0, 8)}01`
    return { assessmentTime: `${from} 至 ${to}`, goodsPieces: dailySales(world, { from, to, peopleId }).reduce((sum, day) => sum + day.goodsPieces, 0) }
  },
}
