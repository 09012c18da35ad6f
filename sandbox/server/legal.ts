import { agreements } from '../world/agreements'
import { Refusal, type Answers } from './answer'

export const legal: Answers = {
  'POST /api/agreement/sign': ({ world, peopleId, body }) => {
    const code = Number((body as { agreementType?: string }).agreementType)
    if (!(code >= 1 && code <= 14)) throw new Refusal('E001', '协议不存在')
    agreements(world).sign(peopleId, code)
  },
  'GET /api/agreement/isSign': ({ world, peopleId, query }) => agreements(world).has(peopleId, Number(query.agreementType)),
  'POST /api/user/signPromise': ({ world, peopleId, body }) => {
    if (Number((body as { partBId?: number }).partBId) !== peopleId) throw new Refusal('E001', '只能签订本人的承诺书')
    agreements(world).sign(peopleId, 4)
  },
}
