import { stamp } from '../world/calendar'
import { room, type World } from '../world'
import { messages as desk } from '../world/messages'
import { announcements, type Announcement } from '../world/messages/announcements'
import { people } from '../world/people'
import { welfareOf } from '../world/welfare'
import { page, plain, Refusal, said, visitor, webPage, type Answers, type Ask } from './answer'

/** who doesn't want to be recommended to new customers */
const unlisted = room(() => new Set<number>())

/** The web page that stands behind an announcement; it marks what was searched for. */
const announcementPage = visitor(({ world, query, context }: Ask) => {
  const word = plain(query.keyword ?? '')
  const found = announcements(world).list.find((one) => context.req.path.endsWith(`/${one.id}.html`))
  if (!found) return new Response('', { status: 404 })
  const text = found.anncContent.replace(/(^|>)([^<]+)/g, (_all, tag: string, words: string) => tag + (word ? words.replaceAll(word, `<mark>${word}</mark>`) : words))
  return webPage(plain(found.anncTitle), text)
})

/** Staff publish and change announcements. */
function written({ world, peopleId, body }: Ask) {
  if (people(world).get(peopleId).level !== 1) throw new Refusal('E001', '没有权限')
  const { id, anncTitle, anncContent, anncType, receiver, topFlag, releaseTime } = body as Record<keyof Announcement, string>
  if (!anncTitle || anncTitle.length > 100 || !anncContent || !['0', '1', '2', '3', '4'].includes(receiver)) throw new Refusal('E001', '公告信息不完整')
  announcements(world).write(id ? Number(id) : undefined, { anncTitle, anncContent, anncType, receiver, topFlag: Number(topFlag) ? 1 : 0, releaseTime })
  return said(id ? '保存成功' : '发布成功')
}

const readAll = (kind: 'announcement' | 'notification') => ({ world, peopleId }: { world: World; peopleId: number }) => {
  const { read, announcementsFor, notificationsFor } = desk(world)
  for (const { id } of kind === 'announcement' ? announcementsFor(peopleId) : notificationsFor(peopleId)) read(peopleId, kind, id)
  return null
}

/** What is told to a member, and how far they are with what goes on. */
export const messages: Answers = {
  'GET /api/announcement/newest': ({ world, peopleId }) => {
    const [first] = desk(world).announcementsFor(peopleId)
    return first ? { ...first, releaseTimeFrom: first.releaseTime } : null
  },
  'GET /api/announcement/list': ({ world, peopleId, query }) => {
    const { anncType, keyword = '', lastId } = query
    const wanted = desk(world).announcementsFor(peopleId)
      .filter((one) => (!anncType || one.anncType === anncType) && `${one.anncTitle}${one.anncContent}`.includes(keyword))
      .map((one) => {
        const isPlanned = one.releaseTime > stamp(world.now())
        return { ...one, releaseTimeFrom: one.releaseTime, releaseType: isPlanned ? 1 : 0, status: isPlanned ? 0 : 1 }
      })
    const from = lastId ? wanted.findIndex((one) => one.id === Number(lastId)) + 1 : 0
    return wanted.slice(from, from + Number(query.pageSize ?? 20))
  },
  'GET /api/announcement/get': ({ world, peopleId, query, context }) => {
    const found = desk(world).announcementsFor(peopleId).find((one) => one.id === Number(query.id))
    return { ...found, htmlUrl: found ? `${new URL(context.req.url).origin}/servers/announcements/${found.id}.html` : '', pageView: 12 }
  },
  'GET announcements/*': announcementPage,
  'GET /api/announcement/getByDel'({ world, query }) {
    const found = announcements(world).list.find((one) => one.id === Number(query.id))
    if (!found) throw new Refusal('E001', '公告不存在')
    return found
  },
  'POST manage/api/announcement/save': written,
  'POST /api/announcement/removeUnread': ({ world, peopleId, body }) => {
    desk(world).read(peopleId, 'announcement', Number((body as { id: number | string }).id))
    return null
  },
  'POST /api/announcement/delete': ({ world, peopleId, body }) => {
    if (people(world).get(peopleId).level !== 1) throw new Refusal('E001', '没有权限')
    announcements(world).withdraw(Number((body as { id: number | string }).id))
    return said('删除成功')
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

  'GET /api/switch/status': ({ world, peopleId }) => (unlisted(world).has(peopleId) ? '0' : '1'),
  'POST /api/switch/update': ({ world, peopleId, body }) => {
    if ((body as { operationType: string }).operationType === '1') unlisted(world).delete(peopleId)
    else unlisted(world).add(peopleId)
    return null
  },

  'GET /api/activity/welfareProgress': ({ world, peopleId }) => {
    const { activityId, assessmentTime, goodsPieces } = welfareOf(world, peopleId)
    return { activityId, assessmentTime, goodsPieces }
  },
}
