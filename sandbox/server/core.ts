import { formatDate } from '../../src/core/time'
import { logins } from '../world/logins'
import { people } from '../world/people'
import { Refusal, visitor, type Answers } from './answer'

/** What the frame of the app asks for, whichever screen shows. */
export const core: Answers = {
  'GET /api/app/apple/getToken': visitor(({ world, query }) => {
    const token = logins(world).renew(query.refreshToken ?? '')
    if (!token) throw new Refusal('401', '登录已失效')
    return token
  }),
  'GET /api/notice/getSysDateTime': visitor(({ world }) => formatDate(world.now(), 'yyyy-MM-dd hh:mm:ss')),

  /** for whoever chooses a member to sign in as */
  'GET sandbox/people': visitor(({ world }) =>
    people(world).all()
      .filter((one) => one.special)
      .map(({ peopleId, nickName, phone, special }) => ({ id: peopleId, name: nickName, phone, special })),
  ),
}
