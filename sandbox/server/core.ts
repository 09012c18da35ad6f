import { formatDate } from '../../src/core/values/time'
import type { World } from '../world'
import { beginning } from '../world/beginning'
import { dayOf } from '../world/calendar'
import { logins } from '../world/logins'
import { settle } from '../world/money'
import { people, type Member } from '../world/people'
import { newestFor } from '../world/releases'
import { shortLinks } from '../world/shortLinks'
import { Refusal, visitor, type Answers } from './answer'

/** What is special about somebody is so when the world begins: by now they may have moved on. */
function introduced(world: World, { peopleId, nickName, phone, special }: Member) {
  const first = beginning(world).at.slice(0, 10)
  const since = special && first < dayOf(world.now()) ? `on ${new Date(first).toLocaleDateString('en-GB', { day: 'numeric', month: 'long', timeZone: 'UTC' })}: ` : ''
  return { id: peopleId, name: nickName, phone, special: since + special }
}

/** What the frame of the app asks for, whichever screen shows. */
export const core: Answers = {
  'GET /api/app/apple/getToken': visitor(({ world, query }) => {
    const token = logins(world).renew(query.refreshToken ?? '')
    if (!token) throw new Refusal('401', '登录已失效')
    return token
  }),
  'GET /api/notice/getSysDateTime': visitor(({ world }) => formatDate(world.now(), 'yyyy-MM-dd hh:mm:ss')),

  'POST /api/app/refreshAppInfo': visitor(({ body }) => {
    if (!(body as { cid?: string }).cid) throw new Refusal('E001', '缺少设备标识')
  }),
  /** the newest version is the one installed, until `release(world)` says otherwise */
  'GET /api/app/updateVersion': visitor(({ world, query }) => newestFor(world, Number(query.version))),

  'GET /wx/config': visitor(({ query }) => {
    if (!query.url) throw new Refusal('E001', '缺少页面地址')
    return { appid: 'wx0000000000000000', timestamp: 1750210860, nonceStr: 'velmora', signature: `signature of ${query.url}` }
  }),
  'GET messenger/page.js': visitor(() =>
    new Response('window.wx = window.sandboxMessenger', { headers: { 'Content-Type': 'text/javascript' } })),

  'POST /api/buriedPoint': visitor(() => null),

  'GET link/mvelmo/homePage/shortLink': visitor(({ world, query }) => shortLinks(world).shorten(query.urlLink ?? '')),

  /** the panel beside the played phone signs members in */
  'POST sandbox/signIn': visitor(({ world, body }) => logins(world).begin((body as { peopleId: number }).peopleId)),
  'GET sandbox/who': visitor(({ world, peopleId }) => (peopleId ? introduced(world, people(world).get(peopleId)) : null)),
  /** the payment institution reports what was paid outside the app */
  'POST sandbox/paid': visitor(({ world, body }) => settle(world, (body as { outTradeNo: string }).outTradeNo)),
  'GET sandbox/shortLink': visitor(({ world, query }) => shortLinks(world).pageOf(query.link ?? '') ?? null),
  /** for whoever chooses a member to sign in as */
  'GET sandbox/people': visitor(({ world }) =>
    people(world).all()
      .filter((one) => one.special)
      .map((one) => introduced(world, one)),
  ),
}
