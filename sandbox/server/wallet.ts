import { cards } from '../world/money'
import { people } from '../world/people'
import type { Answers } from './answer'

export const wallet: Answers = {
  'GET /api/bank/cardList': ({ world, peopleId, query }) =>
    cards(world).of(peopleId).filter((one) => !query.bindStatus || one.bindStatus === query.bindStatus),
  'GET /api/bank/defaultAcc': ({ world, peopleId }) => cards(world).of(peopleId).find((one) => one.defaultReceiveFlag) ?? null,
  'GET /api/bank/getUserInfo': ({ world, peopleId }) => {
    const { identity, phone } = people(world).get(peopleId)
    return { realName: identity?.realName ?? '', idNo: identity?.idNo ?? '', phone }
  },
}
