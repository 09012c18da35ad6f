import { draw } from '../pictures'
import { people } from '../world/people'
import { subAccounts } from '../world/people/subAccounts'
import { pictureServer } from '../world/pictures'
import { Bare, visitor, type Answers, type Ask } from './answer'
import { invitation } from './invitation'

const idIn = ({ body }: Ask) => (body as { peopleId: number }).peopleId

function manage({ world, peopleId, body }: Ask, may: boolean) {
  const { subId, lowerIds } = body as { subId: string; lowerIds: number[] }
  subAccounts(world).manage(peopleId, subId, lowerIds, may)
  return new Bare({ code: '200', message: '设置成功', data: null })
}

export const subAccountCalls: Answers = {
  'GET /api/user/subList': ({ world, peopleId }) => subAccounts(world).of(peopleId),
  'POST /api/user/agreeSub': (ask) => subAccounts(ask.world).accept(ask.peopleId, idIn(ask)),
  'POST /api/user/refuseSub': (ask) => subAccounts(ask.world).remove(ask.peopleId, idIn(ask)),
  'POST /api/user/deleteSub': (ask) => subAccounts(ask.world).remove(ask.peopleId, idIn(ask)),

  'GET /api/user/subLowerList': ({ world, peopleId, query }) =>
    subAccounts(world).lower(peopleId, query.subId, query.keyword ?? '', query.lastId ?? ''),
  'POST /api/user/saveSubLower': (ask) => manage(ask, true),
  'POST /api/user/deleteSubLower': (ask) => manage(ask, false),

  /** a picture: whoever scans it asks to join; the type says as what */
  'GET /wx/createQrcode': visitor(({ context }) =>
    new Response(draw(`qr/${encodeURIComponent(context.req.url.replace('createQrcode', 'scan'))}.png`), {
      headers: { 'Content-Type': 'image/svg+xml' },
    })),
  /** what the code says: who invites, and the way in. Whoever signs in next has been asked in. */
  'GET /wx/scan': visitor(({ world, query, context }) => {
    const { origin, search } = new URL(context.req.url)
    const page = invitation(people(world).get(query.peopleId), query.type === '2' ? undefined : query.presetEntryType ?? '1', `${origin}/#/login`).replaceAll(pictureServer, `${origin}/servers/pictures/`)
    return new Response(page, { headers: { 'Content-Type': 'text/html; charset=utf-8', 'Set-Cookie': `scanned=${encodeURIComponent(search)}; Path=/` } })
  }),
}
