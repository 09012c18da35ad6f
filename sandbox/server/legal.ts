import type { World } from '../world'
import { agreements } from '../world/agreements'
import { materials } from '../world/materials'
import { Bare, Refusal, type Answers } from './answer'

function sign(world: World, peopleId: number, code: number) {
  agreements(world).sign(peopleId, code)
  return new Bare({ code: '200', message: '签订成功', data: null })
}

/** The rules of the material community are accepted there. */
const hasAccepted = (world: World, peopleId: number, code: number) =>
  code === 14 ? materials(world).signed.has(peopleId) : agreements(world).has(peopleId, code)

export const legal: Answers = {
  'POST /api/agreement/sign': ({ world, peopleId, body }) => {
    const code = Number((body as { agreementType?: string }).agreementType)
    if (!(code >= 1 && code <= 14)) throw new Refusal('E001', '协议不存在')
    return sign(world, peopleId, code)
  },
  'GET /api/agreement/isSign': ({ world, peopleId, query }) => agreements(world).has(peopleId, Number(query.agreementType)),
  'GET /api/user/agreementList': ({ world, peopleId }) =>
    Object.fromEntries([1, 2, 3, 4, 8, 10, 11, 12, 14].map((code) =>
      [`agreement${code}Flag`, hasAccepted(world, peopleId, code) ? '1' : '0'])),
  'POST /api/user/signPromise': ({ world, peopleId, body }) => {
    if (Number((body as { partBId?: number }).partBId) !== peopleId) throw new Refusal('E001', '只能签订本人的承诺书')
    return sign(world, peopleId, 4)
  },
}
