import type { World } from '../world'
import { codes } from '../world/codes'
import { logins } from '../world/logins'
import { people } from '../world/people'
import { accounts } from '../world/people/accounts'
import { Refusal, visitor, type Answers, type Ask } from './answer'

interface Proof {
  phone: string
  verificationCode: string
  appleUserId?: string
  credential?: string
}

/** Whose phone it is; a number that nobody has makes a newcomer. */
function owner(world: World, { phone, verificationCode }: Proof): number {
  codes(world).use('phone', phone, verificationCode)
  return (people(world).byPhone(phone) ?? people(world).newcomer(phone)).peopleId
}

const tokens = (world: World, peopleId: number) => {
  const { token, refreshToken } = logins(world).begin(peopleId)
  return { token, refreshToken }
}
const byPhone = ({ world, body }: Ask) => tokens(world, owner(world, body as Proof))

/** The doors into the app. */
export const signIn: Answers = {
  'GET /sms/getVerificationCode': visitor(({ world, query }) => void codes(world).send('phone', query.phone ?? '')),
  'POST /wx/loginByPhone': visitor(byPhone),
  'POST /loginByPhone': visitor((ask) => byPhone(ask).token),

  'POST /api/app/wx/login': visitor(({ world, query, body }) =>
    tokens(world, accounts(world).messenger(query.openid, (body as Proof).credential))),
  'POST /api/app/apple/login': visitor(({ world, query, body }) => {
    const peopleId = accounts(world).apple(query.appleUserId, (body as Proof).credential)
    if (!peopleId) throw new Refusal('E001', '该Apple账号尚未绑定')
    return tokens(world, peopleId)
  }),
  'POST /api/app/apple/binding': visitor(({ world, body }) => {
    const proof = body as Proof
    accounts(world).apple(proof.appleUserId, proof.credential)
    const peopleId = owner(world, proof)
    accounts(world).bindApple(proof.appleUserId ?? '', peopleId)
    return tokens(world, peopleId)
  }),

  'POST /api/app/loginOut': ({ world, header }) => logins(world).end(header('Authorization') ?? ''),
}
