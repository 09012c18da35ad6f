import { people } from '../world/people'
import type { Answers } from './answer'

export const wallet: Answers = {
  'GET /api/bank/cardList': ({ world, peopleId, query }) =>
    people(world).get(peopleId).cards.filter((one) => !query.bindStatus || one.bindStatus === query.bindStatus),
  'GET /api/bank/defaultAcc': ({ world, peopleId }) => people(world).get(peopleId).cards.find((one) => one.defaultReceiveFlag) ?? null,
  'GET /api/bank/getUserInfo': ({ world, peopleId }) => {
    const { identity, phone } = people(world).get(peopleId)
    return { realName: identity?.realName ?? '', idNo: identity?.idNo ?? '', phone }
  },
}
