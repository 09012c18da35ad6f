import type { World } from '../world'
import { applications } from '../world/applications'
import { codes } from '../world/codes'
import { logins } from '../world/logins'
import { people } from '../world/people'
import { accounts } from '../world/people/accounts'
import { subAccounts } from '../world/people/subAccounts'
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

/** Whoever came by somebody's code may now do what it asks them to. */
function follow({ world, header, context }: Ask, peopleId: number) {
  const [, code] = /\bscanned=([^;]+)/.exec(header('Cookie') ?? '') ?? []
  if (!code) return
  // it was theirs alone
  context.header('Set-Cookie', 'scanned=; Path=/; Max-Age=0')
  const asked = new URLSearchParams(decodeURIComponent(code))
  const by = people(world).find(asked.get('peopleId') ?? undefined)
  if (by?.level && asked.get('type') === '1') applications(world).invite(peopleId, by, Number(asked.get('presetEntryType')))
  if (by?.level && asked.get('type') === '2') subAccounts(world).apply(by.peopleId, peopleId)
}

const tokens = (ask: Ask, peopleId: number) => {
  follow(ask, peopleId)
  const { token, refreshToken } = logins(ask.world).begin(peopleId)
  return { token, refreshToken }
}
const byPhone = (ask: Ask) => tokens(ask, owner(ask.world, ask.body as Proof))

/** The doors into the app. */
export const signIn: Answers = {
  'GET /sms/getVerificationCode': visitor(({ world, query }) => void codes(world).send('phone', query.phone ?? '')),
  'POST /wx/loginByPhone': visitor(byPhone),
  'POST /loginByPhone': visitor((ask) => byPhone(ask).token),

  'POST /api/app/wx/login': visitor((ask) =>
    tokens(ask, accounts(ask.world).messenger(ask.query.openid, (ask.body as Proof).credential))),
  'POST /api/app/apple/login': visitor((ask) => {
    const peopleId = accounts(ask.world).apple(ask.query.appleUserId, (ask.body as Proof).credential)
    if (!peopleId) throw new Refusal('E001', '该Apple账号尚未绑定')
    return tokens(ask, peopleId)
  }),
  'POST /api/app/apple/binding': visitor((ask) => {
    const { world } = ask
    const proof = ask.body as Proof
    accounts(world).apple(proof.appleUserId, proof.credential)
    const peopleId = owner(world, proof)
    accounts(world).bindApple(proof.appleUserId ?? '', peopleId)
    return tokens(ask, peopleId)
  }),

  'POST /api/app/loginOut': ({ world, header }) => logins(world).end(header('Authorization') ?? ''),
}
